#include "content/BuiltInContent.h"
#include "content/CoatingRows.h"
#include "content/Registration.h"
#include "modules/decorations/DecorationCoating.h"

namespace game {

namespace {

class Service final : public BuiltInService<DecorationCoatingModule, CoatingStateLength> {
public:
    using BuiltInService::BuiltInService;
    /// Built-in decorations are not drawn.
    void SetShare(float) override {}
};

}

void RegisterDecorationCoatings(ServiceContainer& services) {
    auto& table = RegisterModule<DecorationCoatingModule, Service>(services, Lookup::ByIdentity);
    for (auto& row : CoatingRows) {
        auto& coating = table.Add(DecorationCoatingModule::Source, row.name);
        coating.nameKey = row.nameKey;
        coating.shareRange = CoatingRange(coating.identity);
        coating.defaultShare = DefaultCoatingStrength(coating.shareRange);
    }
}

}
