#include "tank/setup/TankConfig.h"
#include "api/IGameOptions.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/collections/DefaultRecords.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"

namespace game {
namespace {

template <class Record>
std::vector<SeedOf<Record>> SeedsOf(ModuleLinks& links, const std::vector<Ref<typename Record::Data>>& entries, const VesselShape& shape) {
    std::vector<SeedOf<Record>> seeds;
    for (auto& entry : entries) seeds.push_back(NewSeed<Record>(links.Get(entry), 0, shape));
    return seeds;
}

TankSeeds FirstSeeds(ModuleLinks& links, const TankContents& contents, const VesselShape& shape) {
    TankSeeds seeds{.fish = SeedsOf<Fish>(links, contents.fish, shape),
                    .decorations = SeedsOf<Decoration>(links, contents.decorations, shape),
                    .waterFilters = SeedsOf<WaterFilter>(links, contents.waterFilters, shape),
                    .regulators = SeedsOf<Regulator>(links, contents.regulators, shape),
                    .waterChangers = SeedsOf<WaterChanger>(links, contents.waterChangers, shape),
                    .dosingUnits = SeedsOf<DosingUnit>(links, contents.dosingUnits, shape),
                    .supplies = SeedsOf<Supply>(links, contents.supplies, shape)};
    if (contents.dressing) seeds.dressing = Dressing::Seed::Of(links.Get(contents.dressing));
    if (contents.groundMaterials.size() >= 2) seeds.ground = DefaultGroundSeed(links, contents);
    if (contents.room) seeds.room = Room::Seed::Of(links.Get(contents.room));
    for (auto& wall : contents.wallBackgrounds)
        seeds.wallBackgrounds.push_back(WallBackgroundSeed::Of(links.Get(wall.background), 0, wall.mountClass));
    return seeds;
}

}

TankConfig BareTankConfig(const Ref<IGameState>& game, const Ref<TankDefinitionLink>& link, const TankShape& shape) {
    auto& data = *link->GetOrCreate();
    auto& vessel = shape.GetEquipmentShape();
    return {.link = link,
            .shape = shape,
            .valuePair = TankValuePair::FromDefinition(data.valuePair),
            .colourValues = TankColourValues::FromDefinition(*data.colours, vessel),
            .lighting = TankLighting::FromDefinition(game, data.lighting, vessel),
            .waterType = data.waterType};
}

TankConfig NewTankConfig(const Ref<IGameState>& game, const Ref<TankDefinitionLink>& link, int choice) {
    auto& data = *link->GetOrCreate();
    auto shape = TankShape::FromDefinition(*data.shape, data.contents.room.Get());
    if (!shape) throw ArgumentError("This kind of tank is neither a box nor a cylinder.");
    auto config = BareTankConfig(game, link, *shape);
    config.choice = choice;
    config.simulatesWater = game->GetOptions().CheckWaterSimulation() == OptionStatus::Allowed;
    config.seeds = FirstSeeds(game->Context().Resolve<ModuleLinks>(), data.contents, shape->GetEquipmentShape());
    return config;
}

}
