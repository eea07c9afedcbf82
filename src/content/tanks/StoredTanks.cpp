#include "content/tanks/StoredTanks.h"
#include "core/texts/LocalizedText.h"
#include "records/catalogue/ModuleLinks.h"
#include "tank/TankModel.h"
#include "tank/collections/DefaultRecords.h"
#include "tank/collections/TankCollections.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"

namespace game {

namespace {

/// Catalogue entries are given by their names; each name in a list adds one record.
struct Design {
    std::string_view nameKey, kindOfTank;
    WaterType water;
    BoxDimensions box;
    std::array<std::string_view, 6> fish;
    std::array<std::string_view, 4> decorations;
};
constexpr Design Planted{.nameKey = "TankModel.PlantedShowpiece",
                         .kindOfTank = "3",
                         .water = WaterType::Fresh,
                         .box = {.length = 80, .width = 35, .height = 40},
                         .fish = {"3", "3", "3", "3", "15", "24"},
                         .decorations = {"6", "6", "3", "3"}};
constexpr Design Reef{.nameKey = "TankModel.ReefShowpiece",
                      .kindOfTank = "2",
                      .water = WaterType::Salt,
                      .box = {.length = 120, .width = 50, .height = 50},
                      .fish = {"1", "1", "2", "10", "10", "11"},
                      .decorations = {"01", "01", "2", "4"}};

struct StoredTankRow {
    std::string_view key;   ///< no number, so that it differs from the keys of the player's tanks
    const Design& design;
};
constexpr StoredTankRow StoredTankRows[]{{"FirstPlanted", Planted}, {"SecondPlanted", Planted}, {"ThirdPlanted", Planted}, {"Reef", Reef}};

template <class M> Ref<ModuleLink<typename M::Data>> LinkNamed(const IGameState& game, std::string_view name) {
    return game.Context().Resolve<ModuleLinks>().Find<typename M::Data>({M::Source, std::string(name)});
}

TankConfig ConfigOf(const Design& design, const Ref<IGameState>& game) {
    auto config = BareTankConfig(game, LinkNamed<TankModule>(*game, design.kindOfTank), TankShape(design.box));
    config.name = LocalizedText::Create(design.nameKey, game->Context());
    config.waterType = design.water;
    auto& vessel = config.shape.GetEquipmentShape();
    for (auto name : design.fish) config.seeds.fish.push_back(NewSeed<Fish>(LinkNamed<FishModule>(*game, name), 0, vessel));
    for (auto name : design.decorations)
        config.seeds.decorations.push_back(NewSeed<Decoration>(LinkNamed<DecorationModule>(*game, name), 0, vessel));
    return config;
}

Ref<ITank> CreateTank(const Design& design, const TypedValue& identity, const Ref<IGameState>& game) {
    auto config = ConfigOf(design, game);
    config.identity = identity;
    auto tank = New<TankModel>(game, config);
    tank->GetGroundSlot().SetCurrent(CreateDefaultGround(*tank));
    tank->GetDressingSlot().SetCurrent(CreateDefaultDressing(*tank));
    tank->SetOrigin(TankOrigin::BuiltIn);
    tank->GetService().NotifyReady();
    return tank;
}

}

std::vector<StoredTank> BuiltInStoredTanks() {
    std::vector<StoredTank> tanks;
    for (auto& row : StoredTankRows) {
        const TypedValue identity(TankModule::Identity, std::string(row.key));
        tanks.push_back({identity, [&row, identity](const Ref<IGameState>& game) { return CreateTank(row.design, identity, game); }});
    }
    return tanks;
}

}
