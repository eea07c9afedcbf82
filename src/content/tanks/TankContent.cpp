#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "content/tanks/BuiltInLampDefinition.h"
#include "content/tanks/BuiltInShapeDefinition.h"
#include "content/tanks/BuiltInTankService.h"
#include "tank/collections/TankCollections.h"
#include "tank/definition/TankData.h"

namespace game {

namespace {

constexpr NamedRow TankRows[]{
    {"1", "TankModel.Classic"},
    {"2", "TankModel.Rimless"},
    {"3", "TankModel.Panorama"},
};

/// Passes every filter but that for fresh water, which only the names divisible by 3 pass.
struct TankDataDefinition final : BuiltInDefinition<TankData> {
    bool Test(ItemKind kind) const override { return kind != ItemKind::FreshWater || NameIsMultipleOf(3, identity); }
};

class ColourDefinition final : public ITankColourDefinition {
public:
    FloatRange FirstRange() const override { return {0.4f, 1}; }
    FloatRange SecondRange() const override { return {0.1f, 0.5f}; }
    float FirstValue(const VesselShape&) const override { return 0.5f; }
    float SecondValue(const VesselShape&) const override { return 0.3f; }
    engine::Color32 Colour(const VesselShape&) const override { return {0, 0, 0, 255}; }
};

/// The standard list has only the first kind of tank.
class Content final : public BuiltInContent<TankModule> {
public:
    explicit Content(Ref<Table> table)
        : BuiltInContent(std::move(table),
                         [](const ServiceSetup<TankModule>& setup) -> Ref<ITankModel> { return New<BuiltInTankService>(setup); }) {}

    std::vector<Ref<TankData>> List(const CatalogueQuery& query) const override {
        auto entries = BuiltInContent::List(query);
        if (query.scope == CatalogueScope::Standard) entries.resize(1);
        return entries;
    }
};

TankLightingDefinition DefaultLighting() {
    const BarLightDefinition bar{.levelRange = ranges::Unit,
                                 .colourFilter = ColourMapping::FromBrightness(1),
                                 .defaultLevel = 0.34f,
                                 .defaultColour = {0, 255, 0, 255}};
    return {.lamps = New<BuiltInLampDefinition>(), .bar = bar, .defaultKind = LightingKind::Lamps};
}

TankContents DefaultContents(const ServiceContainer& services) {
    TankContents contents;
    contents.fish = {services.Resolve<DefinitionTable<FishData>>().Entries().at(0)};
    contents.decorations = {services.Resolve<DefinitionTable<DecorationData>>().Entries().at(0)};
    contents.dressing = services.Resolve<DefinitionTable<DressingData>>().Entries().at(2);
    auto& materials = services.Resolve<DefinitionTable<GroundMaterialData>>().Entries();
    contents.groundMaterials = {materials.at(0), materials.at(1)};
    contents.groundCoating = services.Resolve<DefinitionTable<GroundCoatingData>>().Entries().at(1);
    contents.room = services.Resolve<DefinitionTable<RoomData>>().Entries().at(0);
    return contents;
}

}

void RegisterTanks(ServiceContainer& services) {
    auto& table = RegisterTable<TankData>(services, Lookup::ByIdentity);
    services.Register<IModuleContent<TankModule>>(New<Content>(&table));

    const auto lighting = DefaultLighting();
    for (auto& row : TankRows) {
        auto& tank = table.Add<TankDataDefinition>(TankModule::Source, row.name);
        tank.nameKey = row.nameKey;
        tank.valuePair = {.firstRange = {5, 15}, .secondRange = {0.25f, 2}, .firstValue = 10, .secondValue = 0.5f};
        tank.colours = New<ColourDefinition>();
        tank.lighting = lighting;
        tank.shape = New<BuiltInShapeDefinition>();
        tank.contents = DefaultContents(services);
    }
}

}
