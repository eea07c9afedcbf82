#pragma once
#include "modules/IDeviceService.h"
#include "modules/regulators/RegulatorKinds.h"
#include "records/RecordSnapshot.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"
#include "records/containers/SetCodes.h"
#include "text/keys/DeviceKeys.h"

namespace game {

/// The saved values of a regulator.
struct RegulatorValues {
    float level = 0;
    std::vector<float> setpoints{};   ///< degrees Celsius
    std::int64_t created = 0;         ///< real time, in its stored form; with 0 a new record takes the current time
    bool enabled = true;
    bool operator==(const RegulatorValues&) const = default;
};

/// A regulator model in the catalogue.
struct RegulatorData : CatalogueData {
    bool Test(ItemKind listed) const override { return listed != ItemKind::Never && listed == FactsOf(kind).listedAs; }
    RegulatorValues InitialValues(const VesselShape& tank) const {
        return {.level = FactsOf(kind).DefaultLevel(tank), .setpoints = FactsOf(kind).DefaultSetpoints()};
    }

    RegulatorKind kind = RegulatorKind::Heater;
};

/// The devices of a tank that control its temperature or feed it a gas.
struct RegulatorModule : SetCodes {
    using Record = class Regulator;
    using Data = RegulatorData;
    using Values = RegulatorValues;
    using Service = IPoweredDeviceService;
    static constexpr RecordKind Kind = RecordKind::Heater;   ///< each regulator has that of its model
    static constexpr IdentityKind Identity = IdentityKind::Regulator, Source = IdentityKind::RegulatorModel;
    static constexpr FailureCode Failure = FailureCode::Regulator;
    static constexpr auto AddTexts = AddTextsOf(DeviceKeys::NoRoom, DeviceKeys::Unsuitable);

    static constexpr std::int32_t MaxSetpoints = 256;
    static constexpr VersionRange VersionsWithoutSwitch{10, 11};

    static void Fields(auto& stream, auto& regulator) {
        stream.Fields(regulator.identity, regulator.name, regulator.source, Finite(regulator.level));
        stream.Fields(FiniteArray(regulator.setpoints, MaxSetpoints), regulator.created);
        stream.Fields(MissingIn{VersionsWithoutSwitch, regulator.enabled}, regulator.State(stream));
    }
};

using RegulatorLink = ModuleLink<RegulatorData>;
using RegulatorSnapshot = RecordSnapshot<RegulatorModule>;

}
