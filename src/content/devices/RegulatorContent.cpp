#include "content/Registration.h"
#include "content/devices/BuiltInDevice.h"
#include "modules/regulators/Regulator.h"
#include "modules/regulators/RegulatorTexts.h"

namespace game {

namespace {
struct ModelRow {
    std::string_view name;
    RegulatorKind kind;
};

// clang-format off
constexpr ModelRow RegulatorModels[]{
    {"1", RegulatorKind::CarbonDioxideFeeder},
    {"2", RegulatorKind::Heater},
    {"3", RegulatorKind::AirPump},
    {"4", RegulatorKind::Chiller},
    {"5", RegulatorKind::Thermostat},
};
// clang-format on
}

void RegisterRegulators(ServiceContainer& services) {
    auto& models = RegisterModule<RegulatorModule, BuiltInPoweredDeviceService<RegulatorModule>>(services, Lookup::ByName);
    for (auto& row : RegulatorModels) AddDevice<RegulatorModule>(models, row.name, RegulatorTexts::NameKey(row.kind)).kind = row.kind;
}

}
