#include "content/BuiltInContent.h"
#include "genome/FishDesignRegistry.h"
#include "scenes/measures/FixtureRules.h"
#include "scenes/measures/Habitats.h"
#include "scenes/measures/RangeResponse.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/services/CoatingServices.h"
#include "support/CatalogueFixture.h"
#include "support/TankFixture.h"
#include "water/parameters/ParameterRanges.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/items/ModelLibrary.h"

namespace game {
namespace {

using engine::Vector2;

/// A decoration without a model, which has the real measure.
struct MeasuredDecoration final : StatelessBehaviour<DecorationModule> {
    using StatelessBehaviour::StatelessBehaviour;
    void SetSize(float) override {}
    void OnCoatingChanged(IDecorationCoatingService*, IDecorationCoatingService*) override {}
    Ref<IDecorationService> CopyFor(Decoration&) const override { return {}; }
    Vector2 GetExtent() const override { return {}; }
    bool IsAdjustable() const override { return false; }
    AdjustStatus CheckAdjust(std::optional<float>) const override { return AdjustStatus::Refused; }
    AdjustStatus Adjust(std::optional<float>) override { return AdjustStatus::Refused; }
    PricedCode CheckAction() const override { return PricedCode::Done; }
    Result<float> RunAction() override { return 0.0f; }
    WaterEffect ComputeWaterEffect() const override {
        return MeasureDecoration(GetRecord().GetData().identity.GetKey(), Choice(), GetRecord().Size());
    }
};

struct Measures : CatalogueFixture {
    static LampSnapshot LampAt(Vector2 position, float radius, float coneAngle = 0, float intensity = 1) {
        LampSnapshot lamp;
        lamp.position = position;
        lamp.radius = radius;
        lamp.coneAngle = coneAngle;
        lamp.intensity = intensity;
        lamp.colour = {255, 255, 255, 255};
        return lamp;
    }
    /// The level between the lamps is 0.25.
    Ref<TankLighting> Lighting(std::vector<LampSnapshot> lamps, float barLevel = 1, engine::Color32 barColour = {255, 255, 255, 255}) {
        LampListSnapshot list;
        list.level = 0.25f;
        list.lamps = std::move(lamps);
        BarLightValues bar;
        bar.level = barLevel;
        bar.colour = barColour;
        return New<TankLighting>(LightingMode::Standard, New<LampList>(tanks.game, list), New<BarLight>(tanks.game, bar));
    }

    const VesselShape box = VesselShape::Box(60, 40, 40);
    TankFixture tanks;
};

TEST_F(Measures, StockChangesTheWaterAsItsMeasuresSay) {
    auto factory = [](const ServiceSetup<DecorationModule>& setup) -> Ref<IDecorationService> { return New<MeasuredDecoration>(setup); };
    auto tank = tanks.EmptyTank();
    tanks.services.Register<IModuleContent<DecorationModule>>(New<BuiltInContent<DecorationModule>>(nullptr, factory));
    tanks.services.Register<ICatalogue<DecorationData>>(catalogue->models);
    auto& water = tank->GetEquipment().GetWaterBody();
    auto add = [&](const char* key, float size) {
        auto link = tanks.Links().Get(catalogue->models->GetData({IdentityKind::DecorationModel, key}));
        auto seed = NewSeed<Decoration>(link, 0, tank->Shape());
        seed.values.size = size;
        seed.coating = {};
        tank->GetDecorations().Buy(CreateRecord<Decoration>(tanks.game, seed, tank->Shape()));
        water.Refresh();
    };
    auto& inputs = water.Inputs();

    add("LavaStone", 10);   // half of its cube, with the rates 1 and 0.1
    EXPECT_NEAR(inputs.nitrifyingRoom.Get(SourceGroup::Decoration), 500, 0.01);
    EXPECT_NEAR(inputs.denitrifyingRoom.Get(SourceGroup::Decoration), 50, 0.01);
    EXPECT_EQ(water.Value(ParameterKind::Tannin), 0);

    add("Driftwood", 20);   // a quarter of its cube, with the rate 0.3; 100 litres hold 10,000
    EXPECT_NEAR(inputs.tannin.Level(100), 0.06, 1e-6);

    add("SwordPlant", 20);
    EXPECT_NEAR(inputs.plants.Decorations().size, 8000 * ModelLibrary::GetInstance()->TryGetRiggedDefinition("SwordPlant")->density, 0.01);

    add("DomeCoral", 10);
    add("TubeCoral", 10);   // soft
    EXPECT_NEAR(inputs.corals.Decorations().Amount(), 100, 0.01);

    const double stillFlow = water.Value(ParameterKind::Flow);
    add("Bubbles", 0.4f);
    EXPECT_GT(water.Value(ParameterKind::Flow), stillFlow);
    EXPECT_EQ(tanks.Errors(), 0);
}

TEST_F(Measures, GroundWallDressingAndCreatures) {
    const auto ground = MeasureGround("FineSand", "Soil", box);
    EXPECT_NEAR(ground.nitrifyingRoom, (0.12 + 0.28) / 2 * 2400, 0.01);
    EXPECT_NEAR(ground.tannin, 0.1 / 2 * 2400, 0.01);
    EXPECT_NEAR(ground.algaeRoom.hardscape.value(), 240, 0.01);
    EXPECT_EQ(MeasureGround("FineSand", "Unknown", box).nitrifyingRoom, 0);

    const auto wall = MeasureModelledWall("ReefRock", box);
    EXPECT_NEAR(wall.nitrifyingRoom, 5 * 2400 * 0.8, 0.01);
    EXPECT_EQ(wall.nitrifyingBacteriaShare, 0);

    PieceCounts counts;
    for (auto key : {"Pebbles", "Hairgrass", "Polyps"}) {
        ShapeRegistry::TryGet(key)->substance = {.pieceSize = 4, .nitrifyingRoom = 0.5f};
        counts.Add(key, 10 * (counts.Count() + 1));
    }
    counts.Add("Unknown", 1000);
    const auto dressing = MeasureDressing(counts);
    EXPECT_DOUBLE_EQ(dressing.nitrifyingRoom, 120);
    EXPECT_DOUBLE_EQ(dressing.plantSize, 80);
    EXPECT_DOUBLE_EQ(dressing.coralSize, 60);
    EXPECT_NEAR(dressing.algaeRoom.plant.value(), 4, 1e-6);
    EXPECT_NEAR(dressing.algaeRoom.hardscape.value(), 8, 1e-6);
    EXPECT_EQ(MeasureDressing({}).coralMagnesiumShare, 0);

    EXPECT_NEAR(MeasureFish("RedClawCrab", 4).fishMass, 0.064 * 20.941856, 0.001);   // its body is a fifth as thick as it is long
    EXPECT_GT(MeasureFish("SunDiscus", 10).fishMass, MeasureFish("RibbonLoach", 10).fishMass);
    EXPECT_EQ(MeasureFish("Unknown", 4), WaterEffect());
    EXPECT_EQ(MeasureDecoration("Unknown", 0, 4), WaterEffect());
}

TEST_F(Measures, LightCoversTheFloor) {
    constexpr double Share = 100 * std::numbers::pi * 100 / 2400;   // of a lamp of radius 10, in percent
    EXPECT_NEAR(LightCoverage(box, *Lighting({}, 1, {0, 102, 0, 255})), 40, 0.01);
    EXPECT_EQ(LightCoverage(box, *Lighting({}, 3, {0, 102, 0, 255})), 100);
    EXPECT_NEAR(LightCoverage(box, *Lighting({LampAt({}, 10)})), 25 + 0.75 * Share, 0.01);
    EXPECT_NEAR(LightCoverage(box, *Lighting({LampAt({}, 10, 80)})), 25 + 0.75 * 2 * Share, 0.01);
    EXPECT_NEAR(LightCoverage(box, *Lighting({LampAt({}, 10, 0, 0.1f)})), 25, 0.01);

    const auto tank = MeasureTank(VesselShape::Box(60, 30, 40), *Lighting({}));
    EXPECT_NEAR(tank.algaeRoom.glass.value(), 720, 0.01);
    EXPECT_NEAR(tank.algaeRoom.water.value(), 1440, 0.01);
}

TEST_F(Measures, LampsKeepClearOfWallsAndEachOther) {
    const FixtureRules rules;
    auto none = Lighting({}), one = Lighting({LampAt({}, 3, 30)});
    auto& lamps = one->GetLampList();
    EXPECT_EQ(rules.NewPosition(none->GetLampList(), box), Vector2(0, 0));
    EXPECT_EQ(rules.NewPosition(lamps, box), Vector2(-27, -17));
    EXPECT_EQ(rules.NewConeAngle(lamps, box), 30);
    EXPECT_EQ(rules.RadiusRange(lamps, box), FloatRange(3, 10));
    EXPECT_TRUE(FixtureRules::CanPlace(lamps, box, 4, {7, 0}));
    EXPECT_FALSE(FixtureRules::CanPlace(lamps, box, 4, {6.9f, 0}));
    EXPECT_FALSE(FixtureRules::CanPlace(lamps, box, 4, {0, 16.1f}));
    EXPECT_FALSE(FixtureRules::CanPlace(none->GetLampList(), VesselShape::Cylinder(40, 40), 3, {}));

    auto four = Lighting({LampAt({-20, 0}, 3), LampAt({-12, 0}, 3), LampAt({10, 0}, 3), LampAt({26, 0}, 3)});
    EXPECT_FALSE(FixtureRules::CanPlace(four->GetLampList(), box, 3, {0, 12}));
    EXPECT_EQ(FixtureRules::LargestRadius(four->GetLampList(), box, 0), 5);
    EXPECT_EQ(FixtureRules::LargestRadius(four->GetLampList(), box, 3), 4);
}

TEST_F(Measures, TanksFitTheirStand) {
    auto& shape = *catalogue->tanks->All().at(0)->shape;
    auto description = New<RoomDescription>();
    description->stands = {{.bounds = {{}, engine::Vector3{80, 300, 50} / 2}}};
    auto room = New<RoomEntry>("Any#0", RoomPlace{description, 0});
    EXPECT_EQ(shape.LimitsOfBox(room.Get()), (BoxLimits{.length = {20, 80}, .width = {20, 50}, .height = {20, 100}}));
    EXPECT_EQ(shape.LimitsOfBox(nullptr).length, FloatRange(20, 200));
}

TEST_F(Measures, EveryCreatureIsAtHomeInANewTank) {
    for (auto type : {WaterType::Fresh, WaterType::Salt}) {
        auto tank = tanks.EmptyTank(type);
        auto& water = tank->GetEquipment().GetWaterBody();
        for (auto& species : catalogue->creatures->All()) {
            if (!Includes(species->waterTypes, type)) continue;
            EXPECT_FALSE(species->needs[1].preferred.IsNone()) << species->Key() << " has a temperature of its own";
            for (auto& need : species->needs) {
                auto resolved = need.ResolveWith([&](ParameterKind kind) { return RangesOf(water, kind, species->Preset()); });
                EXPECT_LT(resolved.Evaluate(water.Value(need.kind)), 0) << species->Key() << ", parameter " << int(need.kind);
            }
        }
    }
}

TEST(Habitats, RangesAreWidenedIntoTolerances) {
    HabitatSettings habitat;
    habitat.phRange = {6, 7};
    habitat.generalHardnessRange = {5, 10};
    habitat.carbonateHardnessRange = {0.5f, 10};
    const auto needs = Habitats::NeedsOf(habitat);
    std::vector<int> codes;
    for (auto& need : needs) codes.push_back(int(need.kind));
    EXPECT_THAT(codes, testing::ElementsAre(0, 6, 5, 2, 1, 9, 8, 7, 3, 4, 10, 11, 14, 15));
    EXPECT_EQ(needs[0].tolerated, DoubleRange(5, 8));
    EXPECT_TRUE(needs[1].preferred.IsNone() && needs[2].tolerated.IsNone());
    EXPECT_NEAR(needs[3].tolerated.minimum, 71.392, 0.001);
    EXPECT_NEAR(needs[3].tolerated.maximum, 196.328, 0.001);
    EXPECT_NEAR(needs[4].tolerated.minimum, 0, 0.001);

    habitat.toleranceValue = 0.02f;
    for (auto [mode, appetite] : {std::pair(0, 0.05), {1, 0.1}, {3, 0.02}}) {
        habitat.toleranceMode = ToleranceMode(mode);
        EXPECT_NEAR(Habitats::AppetiteOf(habitat), appetite, 1e-6);
    }
}

TEST(Habitats, StressGrowsWithTheDistanceFromTheRange) {
    const RequirementEntry need{.reader = {}, .preferred = {12, 18}, .tolerated = {10, 20}};
    struct Case {
        int pace;
        double value, stress;
    };
    for (auto [pace, value, stress] : {Case{3, 12, -0.002},
                                       {3, 20, -0.0005},
                                       {3, 25, 0.0015},
                                       {3, 5, 0.0015},
                                       {3, 50, 0.002},
                                       {5, 15, -0.001},
                                       {5, 50, 0.004},
                                       {1, 15, -0.004},
                                       {1, 50, 0.001}})
        EXPECT_NEAR(RangeResponse(PaceCode(pace)).Evaluate(need, value), stress, 1e-8) << pace << ", " << value;
}

}
}
