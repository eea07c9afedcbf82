#include "content/DefinitionRegistry.h"
#include "content/WallCoatingContent.h"
#include "content/devices/DosingContent.h"
#include "content/devices/SupplyContent.h"
#include "content/furnishing/DressingContent.h"
#include "content/furnishing/GroundContent.h"
#include "content/furnishing/RoomContent.h"

namespace game {

void DefinitionRegistry::Register(ServiceContainer& services) {
    services.Register<IGameApi>(New<DefinitionRegistry>());

    // A table stands above the tables that refer to its entries.
    RegisterDosingUnits(services);
    RegisterDressings(services);
    RegisterGrounds(services);
    RegisterRooms(services);
    RegisterSupplies(services);
    RegisterWallCoatings(services);
}

}
