#include "tank/collections/DefaultRecords.h"
#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/ITank.h"
#include "tank/definition/TankData.h"

namespace game {

Ref<Ground> CreateDefaultGround(const ITank& tank) {
    auto& links = tank.Context().Resolve<ModuleLinks>();
    auto& contents = tank.GetData().contents;
    GroundSeed seed{.materials = links.GetAll(contents.groundMaterials)};
    if (contents.groundCoating) seed.coating = GroundCoating::Seed::Of(links.Get(contents.groundCoating));
    return New<Ground>(tank.Owner(), seed);
}

Ref<Dressing> CreateDefaultDressing(const ITank& tank) {
    auto link = tank.Context().Resolve<ModuleLinks>().Get(tank.GetData().contents.dressing);
    return New<Dressing>(tank.Owner(), Dressing::Seed::Of(link));
}

}
