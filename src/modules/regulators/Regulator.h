#pragma once
#include "modules/RangedValues.h"
#include "modules/regulators/RegulatorModule.h"
#include "records/DatedRecord.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/money/PaidList.h"
#include "records/money/PaidSetting.h"
#include "water/inputs/TemperatureDevices.h"

namespace game {

/// A heater, chiller, thermostat, air pump or carbon dioxide feeder.
class Regulator final : public DatedRecord<RegulatorModule> {
    ChangeStatus CheckEnabled(bool) const { return ChangeStatus::Done; }
    void ApplyEnabled(bool value) { GetService().SetEnabled(value); }
    StatusValue<float, NumberStatus> CheckLevel(float value) const { return LimitToRange(Facts().levelRange, value); }
    void ApplyLevel(float value) { GetService().SetLevel(value); }
    StatusValue<float> CheckSetpoint(float value, int index) const { return CheckRangeAt(Facts().SetpointRanges(), index, value); }
    void ApplySetpoint(float, int) {}

public:
    static constexpr PaidOperation EnabledChange{PricedChange::RegulatorEnabled, &Regulator::CheckEnabled, &Regulator::ApplyEnabled};
    static constexpr PaidOperation LevelChange{PricedChange::RegulatorLevel, &Regulator::CheckLevel, &Regulator::ApplyLevel};
    static constexpr PaidOperation SetpointChange{PricedChange::RegulatorSetpoint, &Regulator::CheckSetpoint, &Regulator::ApplySetpoint};

    /// Clamps the seed's level and setpoints to their ranges. Missing setpoints get their defaults; surplus ones are dropped.
    Regulator(const Ref<IGameState>& owner, const Seed& seed);
    RegulatorValues GetValues() const;
    RecordKind Kind() const override { return Facts().recordKind; }
    Amount Price() const override { return Amount::Zero; }
    RegulatorKind ModelKind() const { return GetData().kind; }
    const RegulatorFacts& Facts() const { return FactsOf(ModelKind()); }

    // What the regulator does while it is switched on. An effect is zero unless the regulator is of its kind.

    /// Returns the flow that it causes in the tank.
    double Share(const VesselShape& tank) const { return Facts().Share(tank, level.Get()); }
    /// In mg/l a day.
    double CarbonDioxideOutput() const { return ModelKind() == RegulatorKind::CarbonDioxideFeeder ? level.Get() : 0; }
    /// In mg/l a day.
    double OxygenOutput() const { return ModelKind() == RegulatorKind::AirPump ? level.Get() : 0; }
    HeatingEntry HeaterEffect(const VesselShape& tank) const;
    CoolingEntry ChillerEffect(const VesselShape& tank) const;
    ThermostatEntry ThermostatEffect(const VesselShape& tank) const;

    PaidSetting<EnabledChange> enabled;
    PaidSetting<LevelChange> level;       ///< a value outside `RegulatorFacts::levelRange` is clamped
    PaidList<SetpointChange> setpoints;   ///< a value outside its `RegulatorFacts::SetpointRanges` is refused
};

using RegulatorSet = KeyedRecordSet<RegulatorModule>;

}
