/*
 * Turns the ground and dressing named in a tank's catalogue entry into new records: the entry's
 * data are resolved to links through the ModuleLinks of the tank's context, and the links become
 * the seeds.
 */
#include "tank/collections/DefaultRecords.h"
#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/ITank.h"
#include "tank/definition/TankData.h"

namespace game {

GroundSeed DefaultGroundSeed(ModuleLinks& links, const TankContents& contents) {
    GroundSeed seed{.materials = links.GetAll(contents.groundMaterials)};
    // The coating is optional; without one the seed keeps its default coating.
    if (contents.groundCoating) seed.coating = GroundCoating::Seed::Of(links.Get(contents.groundCoating));
    return seed;
}

Ref<Ground> CreateDefaultGround(const ITank& tank) {
    return New<Ground>(tank.Owner(), DefaultGroundSeed(tank.Context().Resolve<ModuleLinks>(), tank.GetData().contents));
}

Ref<Dressing> CreateDefaultDressing(const ITank& tank) {
    auto link = tank.Context().Resolve<ModuleLinks>().Get(tank.GetData().contents.dressing);
    return New<Dressing>(tank.Owner(), Dressing::Seed::Of(link));
}

}
