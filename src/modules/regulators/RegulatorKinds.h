#pragma once
#include "api/kinds/ItemKind.h"
#include "api/kinds/RecordKind.h"
#include "api/kinds/RegulatorKind.h"
#include "base/Ranges.h"

namespace game {

class VesselShape;

/// What all regulators of one kind share. The defaults are those of an unknown kind.
/// The level of a temperature device is its power in watts, that of a gas device what it feeds in mg/l a day.
struct RegulatorFacts {
    RecordKind recordKind = RecordKind::Heater;
    ItemKind listedAs = ItemKind::Never;   ///< TemperatureDevice or GasDevice
    FloatRange levelRange{};
    float defaultLevel = 0;
    float defaultLevelPerLitre = 0;   ///< added to `defaultLevel`
    double fullFlow = 0;              ///< the flow that it causes in a small tank at its highest level

    bool ControlsTemperature() const { return listedAs == ItemKind::TemperatureDevice; }
    float DefaultLevel(const VesselShape& tank) const;
    /// In degrees Celsius. A temperature device has one setpoint, a gas device none.
    std::span<const FloatRange> SetpointRanges() const;
    std::vector<float> DefaultSetpoints() const;
    /// Returns the flow that such a regulator causes in the tank, for `WaterFlow::regulators`.
    double Share(const VesselShape& tank, float level) const;
};

const RegulatorFacts& FactsOf(RegulatorKind kind);

}
