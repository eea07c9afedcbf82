#include "scenes/stock/StartingTanks.h"
#include "api/IGameState.h"
#include "base/EnumName.h"
#include "base/ScopeExit.h"
#include "core/texts/LocalizedText.h"
#include "editing/layout/LayoutGrid.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "models/FixedNames.h"
#include "records/living/SizeRule.h"
#include "scenes/catalogue/NamedAssetRegistry.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/game/WorldBridge.h"
#include "scenes/stock/TankDesign.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneGround.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/collections/TankCollections.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/storage/TankSaveHolder.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/items/ModelLibrary.h"

namespace game::StartingTanks {

using namespace engine;

namespace {

Bounds VolumeOf(const TankDesign& design) { return {.center = {}, .extents = design.size * 0.5f}; }
TypedValue IdentityOf(const TankDesign& design) { return {TankModule::Identity, design.key}; }

/// Throws KeyNotFoundError if the table lacks the key.
template <class Entry> Ref<ModuleLink<typename Entry::Data>> LinkOf(IGameState& game, const LazyTable<Entry>& table, std::string_view key) {
    auto entry = std::ranges::find(table.All(), key, &Entry::Key);
    if (entry == table.All().end()) throw KeyNotFoundError("The catalogue has no " + std::string(key) + ".");
    return game.Context().Resolve<ModuleLinks>().Get(Ref<typename Entry::Data>(*entry));
}

TankSeeds SeedsOf(const TankDesign& design, IGameState& game, const VesselShape& vessel) {
    auto& catalogue = game.Context().Resolve<SceneCatalogue>();
    constexpr float SizeShares[]{1, 0.8f, 0.9f, 0.72f, 0.95f};   // so that no fish is its neighbour's twin
    TankSeeds seeds;
    for (auto& shoal : design.fish) {
        auto species = LinkOf(game, *catalogue.creatures, shoal.species);
        // Two variants are enough to tell fish apart, and each further one has its own skin to bake.
        for (int fish = 0; fish < shoal.count; ++fish) {
            auto& seed = seeds.fish.emplace_back(NewSeed<Fish>(species, fish % std::min(species->GetOrCreate()->choiceCount, 2), vessel));
            seed.values.size =
                SizeRule::Snap(species->GetOrCreate()->size.range.maximum * shoal.growth * SizeShares[fish % std::size(SizeShares)]);
        }
    }
    for (auto& item : design.items) {
        auto& seed = seeds.decorations.emplace_back(NewSeed<Decoration>(LinkOf(game, *catalogue.models, item.model), item.variant, vessel));
        seed.values.size = item.size;
    }
    seeds.ground = GroundSeed{.materials = {LinkOf(game, *catalogue.groundMaterials, design.firstMaterial),
                                            LinkOf(game, *catalogue.groundMaterials, design.secondMaterial)},
                              .coating = GroundCoating::Seed::Of(LinkOf(game, *catalogue.groundCoatings, CoatingNames::Moss))};
    seeds.dressing = Dressing::Seed::Of(LinkOf(game, *catalogue.scatterShapes, DressingNames::Default));
    seeds.wallBackgrounds = {WallBackgroundSeed::Of(LinkOf(game, *catalogue.wallBackgrounds, design.wall), 0, MountClass{})};
    for (auto& filter : design.filters) {
        auto& seed = seeds.waterFilters.emplace_back(NewSeed<WaterFilter>(LinkOf(game, *catalogue.waterFilters, filter.model), 0, vessel));
        auto& facts = FactsOf(seed.link->GetOrCreate()->kind);
        for (auto medium : filter.media)
            seed.values.entries.push_back(
                {{}, LinkOf(game, *catalogue.filterMedia, medium)->GetIdentity(), facts.CapacityPerSlot(seed.values.sizeClass)});
    }
    auto thermostat = LinkOf(game, *catalogue.regulators, EnumName(RegulatorKind::Thermostat));
    seeds.regulators.emplace_back(NewSeed<Regulator>(thermostat, 0, vessel)).values.setpoints = {design.degrees};
    return seeds;
}

void RaiseBanks(GroundGrid& cells, const TankDesign& design) {
    cells.ForEach([&](GroundCell& cell, int column, int row) {
        const float x = (float(column) / float(cells.Columns() - 1) - 0.5f) * design.size.x;
        const float z = (float(row) / float(cells.Rows() - 1) - 0.5f) * design.size.z;
        float rise = 0;
        for (auto& bank : design.banks) {
            const Vector2 offset((x - bank.centre.x) / bank.radii.x, (z - bank.centre.y) / bank.radii.y);
            rise += Mathf::SmoothStep(bank.height, 0, offset.Magnitude());
        }
        cell.height += rise;
        cell.blend = Mathf::Clamp01(1 + 0.5f * cell.blend - 0.6f * rise);
    });
}

/// Returns the place of the ground's point in the ground's own space, which starts at the volume's corner.
Vector3 GroundPointAt(const GroundGrid& cells, const TankDesign& design, const Vector2& place) {
    const Vector2 fromCorner(place.x + 0.5f * design.size.x, place.y + 0.5f * design.size.z);
    return {fromCorner.x, cells.Sample(&GroundCell::height, fromCorner.x / design.size.x, fromCorner.y / design.size.z), fromCorner.y};
}

Vector3 PositionOf(const TankDesign::Item& item, const GroundGrid& cells, const TankDesign& design) {
    return GroundPointAt(cells, design, {item.place.x, item.place.z}) - design.size * 0.5f + Vector3::up * item.place.y;
}

void AddAnchor(DressingSource& anchors, const TankDesign::Cover& cover, const Vector3& position, float radius, const Vector3& normal) {
    auto& list = anchors.GetOrAdd(cover.dressing);
    list.push_back({.position = position,
                    .radius = radius,
                    .densityCap = cover.density,
                    .seed = std::int32_t(list.size()) + 1,
                    .pieceScale = cover.pieceScale,
                    .normal = normal});
}

DressingSource CoverOf(const TankDesign::Item& item) {
    constexpr float Height = 0.3f, Radius = 0.36f;   // fractions of the item's size
    DressingSource anchors;
    const auto outwards = Quaternion::Inverse(Quaternion::Euler(item.angles)) * Quaternion::Euler(-item.coverLean, 0, 0) * Vector3::up;
    if (item.cover.dressing) AddAnchor(anchors, item.cover, outwards * (Height * item.size), Radius * item.size, -outwards);
    return anchors;
}

GroundState GroundOf(const TankDesign& design) {
    auto& randomState = World::Current().randomState;
    ScopeExit restore([&, before = randomState] { randomState = before; });
    Random::InitState(design.groundSeed);

    GroundState ground{
        .cells = GroundBuilder::GridFor(VolumeOf(design)), .textureOffset = GroundGenerators::DrawTextureOffset(), .anchors = {}};
    auto materials = GroundMaterialRegistry::Instance();
    GroundGenerators::FillHills(ground.cells, design.hills, *materials->TryGet(design.firstMaterial),
                                *materials->TryGet(design.secondMaterial));
    RaiseBanks(ground.cells, design);
    for (auto& bed : design.beds)
        AddAnchor(ground.anchors, bed.cover, GroundPointAt(ground.cells, design, bed.centre), bed.radius, Vector3::down);
    return ground;
}

/// A showpiece is lit more brightly than a new tank.
Ref<TankLighting> LightingOf(const Ref<IGameState>& game, const TankData& kind, const VesselShape& vessel) {
    auto lighting = kind.lighting;
    lighting.bar.defaultLevel = 0.95f;
    return TankLighting::FromDefinition(game, lighting, vessel);
}

Ref<ITank> CreateTank(const TankDesign& design, const Ref<IGameState>& game) {
    auto kind = LinkOf(*game, *game->Context().Resolve<SceneCatalogue>().tanks, TankNames::Classic);
    auto config =
        BareTankConfig(game, kind, TankShape(BoxDimensions{.length = design.size.x, .width = design.size.z, .height = design.size.y}));
    config.identity = IdentityOf(design);
    config.name = LocalizedText::Create(design.nameKey, game->Context());
    config.waterType = design.water;
    config.lighting = LightingOf(game, *kind->GetOrCreate(), config.shape.GetEquipmentShape());
    config.seeds = SeedsOf(design, *game, config.shape.GetEquipmentShape());

    auto tank = New<TankModel>(game, config);
    const auto ground = GroundOf(design);
    SceneGround::Of(*tank->GetGroundSlot().CurrentRecord()).SetState(ground);
    for (int index = 0; auto& item : design.items) {
        auto& sceneDecoration = SceneDecoration::Of(*tank->GetDecorations().Items()[index++]);
        sceneDecoration.SetPose(ItemPose{PositionOf(item, ground.cells, design), item.angles});
        sceneDecoration.SetAnchors(CoverOf(item));
    }
    tank->SetOrigin(TankOrigin::BuiltIn);
    tank->GetService().NotifyReady();
    return tank;
}

/// Estimates what a capture would give: a plant fills a column, anything else a ball.
LayoutGrid LayoutOf(const TankDesign& design) {
    constexpr float BallRadius = 0.25f, ColumnRadius = 0.1f, ColumnHeight = 0.8f;   // fractions of the item's size
    LayoutGrid grid(VolumeOf(design), LayoutGrid::CapturedCellSize);
    const auto ground = GroundOf(design);
    for (auto& item : design.items) {
        const auto position = PositionOf(item, ground.cells, design);
        const auto flags = LayoutGrid::MapItemFlags(ModelLibrary::GetInstance()->GetModelInfo(item.model).groups);
        const bool isPlant = flags == LayoutFlags::Plant;
        const float reach = std::max(item.size * (isPlant ? ColumnRadius : BallRadius), LayoutGrid::CapturedCellSize.x);
        grid.ForEachCell([&](const LayoutGrid::Cell& cell) {
            auto offset = grid.CentreOf(cell) - position;
            if (isPlant) offset.y -= Mathf::Clamp(offset.y, 0.f, item.size * ColumnHeight);
            if (offset.Magnitude() <= reach) grid.At(cell) |= flags;
        });
    }
    grid.Dilate();
    return grid;
}

}

std::vector<StoredTank> All() {
    std::vector<StoredTank> tanks;
    for (auto design : {&TankDesigns::Planted, &TankDesigns::Reef})
        tanks.push_back({IdentityOf(*design), [design](const Ref<IGameState>& game) { return CreateTank(*design, game); }});
    return tanks;
}

Ref<ITank> GiveCopy(const Ref<IGameState>& game, const TankDesign& design) {
    auto tank = CreateTank(design, game)->Clone(game, false);
    return game->GetTankSet().Add(tank) == TankModule::Add.ok ? tank : nullptr;
}

std::vector<DesignedItem> ListStageItems(const Ref<IGameState>& game) {
    auto& design = TankDesigns::Planted;
    const auto ground = GroundOf(design);
    std::vector<DesignedItem> items;
    for (auto& item : design.items)
        items.push_back({LinkOf(*game, *game->Context().Resolve<SceneCatalogue>().models, item.model),
                         PositionOf(item, ground.cells, design) - Vector3::up * item.place.y});
    return items;
}

Ref<NamedAssetEntry> FindStageEntry(const Ref<IGameState>& game) {
    auto& design = TankDesigns::Planted;
    auto registry = NamedAssetRegistry::Instance();
    if (!registry) return {};
    if (auto entry = registry->Get(design.key)) return entry;

    auto entry = New<NamedAssetEntry>();
    entry->name = design.key;
    DataWriter writer(game->Context());
    writer.WriteObject(TankSaveHolder{TankSnapshot::Capture(*CreateTank(design, game))});
    entry->tank = writer.Finish();
    entry->layoutGrid = WorldBridge(game->Context()).SaveVolumeGrid(LayoutOf(design));
    registry->entries.push_back(entry);
    registry->BuildIndex();
    return entry;
}

}
