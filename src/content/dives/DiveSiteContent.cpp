#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "modules/dives/DiveSite.h"

namespace game {

namespace {

struct Row {
    std::string_view name;
    DiveSiteCode code;
};
constexpr Row Rows[]{{"1", DiveSiteCode::River}, {"2", DiveSiteCode::Lake}, {"3", DiveSiteCode::Lagoon}};

}

void RegisterDiveSites(ServiceContainer& services) {
    auto& table = RegisterModule<DiveSiteModule, BuiltInService<DiveSiteModule, DeviceStateLength>>(services, Lookup::ByIdentity);
    for (auto& row : Rows) {
        auto& site = table.Add<DeviceDefinition<DiveSiteData>>(DiveSiteModule::Source, row.name);
        site.code = row.code;
        site.nameKey = DiveSiteCodes::NameKey(row.code);
    }
}

}
