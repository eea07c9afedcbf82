#include "content/BuiltInContent.h"
#include "content/CoatingRows.h"
#include "content/Registration.h"
#include "modules/walls/WallCoating.h"

namespace game {

namespace {

class BuiltInWallCoatingService final : public BuiltInService<WallCoatingModule, CoatingStateLength> {
public:
    using BuiltInService::BuiltInService;
    /// Built-in walls are not drawn.
    void SetStrength(float) override {}
};

}

void RegisterWallCoatings(ServiceContainer& services) {
    auto& table = RegisterModule<WallCoatingModule, BuiltInWallCoatingService>(services, Lookup::ByIdentity);
    for (auto& row : CoatingRows) {
        auto& coating = table.Add(WallCoatingModule::Source, row.name);
        coating.nameKey = row.nameKey;
        coating.strengthRange = CoatingRange(coating.identity);
        coating.defaultStrength = DefaultCoatingStrength(coating.strengthRange);
    }
}

}
