#include "content/Registration.h"
#include "content/devices/BuiltInDevice.h"
#include "modules/supplies/Supply.h"

namespace game {

void RegisterSupplies(ServiceContainer& services) {
    auto& items = RegisterTable<SupplyItemData>(services, Lookup::ByName);
    auto& item = items.Add<DeviceDefinition<SupplyItemData>>(IdentityKind::SupplyItem, "01");
    item.kind = SupplyItemKind::PlainSupplyItem;
    item.nameKey = SupplyItemData::NameKeyOf(item.kind);

    constexpr auto kind = SupplyKind::PlainSupply;
    auto facts = SupplyFacts::Of(kind);
    auto& supplies = RegisterModule<SupplyModule, BuiltInDeviceService<SupplyModule>>(services, Lookup::ByName);
    auto& supply = AddDevice<SupplyModule>(supplies, "01", facts.nameKey);
    supply.kind = kind;
    supply.allowedItems = items.FirstOfEach(facts.itemKinds, &SupplyItemData::kind);
}

}
