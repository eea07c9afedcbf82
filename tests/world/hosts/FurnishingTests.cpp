/*
 * Checks how a layout and a seed become the contents of a tank. A build is started on the host and
 * then advances with the frames, while physics is stepped by script; when it ends or is
 * interrupted, the physics mode and the active scene must be as before. The fixture drives builds
 * to their end and writes the result as text, so that two builds can be compared. Further tests
 * cover composites on their own and the names used by the built-in layouts.
 */
#include "core/values/SeededRandom.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "models/scatter/ShapeRegistry.h"
#include "plants/stock/PlantNames.h"
#include "support/ItemFixture.h"
#include "world/hosts/DressingCounts.h"
#include "world/hosts/furnishing/HostFurnishing.h"
#include "world/hosts/furnishing/stock/TankLayouts.h"
#include "world/items/CompositeItem.h"
#include "world/items/ModelObject.h"
#include "world/walls/BackgroundWall.h"
#include "world/walls/WallModelRegistry.h"

namespace game {
namespace {

using namespace engine;

struct Furnishing : ItemFixture {
    Furnishing() {
        auto materials = GroundMaterialRegistry::Instance();
        layout->groundEntries = {{.firstSource = materials->TryGet("Soil"),
                                  .secondSource = materials->TryGet("FineSand"),
                                  .heightLow = 3,
                                  .heightHigh = 5,
                                  .heightSlope = 1}};
    }

    // Scales are fractions of 40 here, so the items come out between 8 and 12 in size. Without
    // simulation they stay where they are placed, and tests that want them to tumble switch it
    // back on.
    static PlacementRule Standing(PlacementCandidate candidate, int count, RegionSpec region = {.reach = 0.5f}) {
        return {.candidates = {std::move(candidate)},
                .count = count,
                .scaleMin = 0.2f,
                .scaleMax = 0.3f,
                .noSimulation = true,
                .region = region};
    }
    // Sizes and offsets of the parts are relative to the reference size. Built at 30, they are all
    // multiplied by 3.
    static Ref<CompositeDefinition> Pair() {
        auto pair = New<CompositeDefinition>();
        pair->referenceSize = 10;
        pair->parts = {{.key = "Pot", .size = 5, .offset = {-4, 0, 0}},
                       {.key = "Pot", .size = 4, .offset = {4, 1, 0}, .angles = {0, 90, 0}}};
        return pair;
    }

    void Begin(int seed) { host.Furnishing().BeginBuild(layout, {}, seed); }
    // Gives up after ten rounds, so a build that hangs fails in the check at the end rather than
    // blocking the run. The extra draws would upset any build that relied on the shared generator.
    void Furnish(int seed) {
        Begin(seed);
        for (int frame = 0; frame < 10 && host.Furnishing().IsBuilding(); ++frame) {
            Random::Value();   // as anything else in a running world may
            RunFrames();
        }
        ExpectNoBuild();
    }
    // Each living root object must be in the fixture's own scene, so nothing may remain in a scene
    // used by the build. Destroyed roots are passed over.
    void ExpectNoBuild() {
        EXPECT_EQ(Physics::GetSimulationMode(), SimulationMode::FixedUpdate);
        EXPECT_EQ(world.scenes.GetActiveScene(), ownScene);
        for (auto& root : world.RootObjects()) EXPECT_TRUE(!Alive(root) || root->GetScene() == ownScene) << root->name;
    }
    const std::vector<Ref<PlacedItem>>& Items() const { return host.Contents().SceneObjects(); }

    /// All that a seed decides, as text.
    std::string Description() const {
        std::ostringstream text;
        // Hexadecimal floats keep every bit, so equal texts mean equal numbers and not merely
        // equal rounding.
        text << std::hexfloat << host.GetGround()->SampleWorldHeight(7, 3, host.GetVolumeBounds());
        for (auto& item : Items()) {
            auto position = item->GetPosition();
            text << "\n" << item->GetGameObject().name << item->Size() << position.x << position.y << position.z << item->GetRotation().w;
        }
        for (auto [settings, count] : DressingCounts::GetContentCounts(host)) text << "\n" << settings->name << count;
        if (auto wall = As<BackgroundWall>(host.GetBackgroundWall())) text << "\nwall " << wall->Seed();
        return text.str();
    }
    /// A mesh may be a little larger than its colliders.
    void ExpectAllInside() const {
        auto glass = host.GetVolumeBounds();
        glass.Expand(2 * 0.6f);
        for (auto& item : Items()) {
            EXPECT_TRUE(glass.Contains(item->GetPosition())) << item->GetGameObject().name;
            for (auto& filter : item->GetGameObject().GetComponentsInChildren<MeshFilter>()) {
                // A copy, because the points are transformed in place and the mesh may be shared
                // with other items.
                auto vertices = filter->sharedMesh->Vertices();
                filter->GetTransform().TransformPoints(vertices);
                EXPECT_TRUE(std::ranges::all_of(vertices, [&](auto& vertex) { return glass.Contains(vertex); }))
                    << item->GetGameObject().name;
            }
        }
    }

    SceneHost& host = ShowSandyTank();
    // Taken after the tank is shown and before any build, so it is the scene that builds must
    // return to.
    Ref<Scene> ownScene = world.scenes.GetActiveScene();
    Ref<SceneSettings> layout = New<SceneSettings>();
};

TEST_F(Furnishing, TheSameSeedFurnishesTheSameTank) {
    // One pot rule goes through the simulation, so that the comparison below also covers where
    // physics leaves the items.
    auto tumbling = Standing("Pot", 2);
    tumbling.noSimulation = false;
    tumbling.belowTopOnly = true;
    layout->rules = {Standing(Pair(), 1), tumbling, Standing(PlantNames::RedLotus, 1)};
    layout->groundPlacements = {{.candidates = {ShapeRegistry::TryGet("Seashells")}, .coverage = 0.1f, .area = {0.5f, 0.5f, 0.2f, 0.2f}}};
    layout->wallBackgrounds = {{.definition = WallModelRegistry::Instance()->TryGet(WallModelRegistry::SlateKey)}};

    // The first build waits a frame longer, for its ground.
    Furnish(5);
    auto first = Description();
    // One composite, two pots and one plant: a composite counts once, without its members.
    EXPECT_EQ(Items().size(), 4u);
    EXPECT_EQ(host.GetGround()->FirstSource(), layout->groundEntries[0].firstSource);
    EXPECT_TRUE(DressingCounts::HasPlacedContent(host));
    EXPECT_NE(first.find("Seashells"), std::string::npos);
    EXPECT_TRUE(host.GetBackgroundWall()->IsBuilt());
    ExpectAllInside();

    // Another seed in between shows that the seed matters, and that building over old contents
    // leaves no trace in the next result.
    Furnish(6);
    EXPECT_NE(Description(), first);
    Furnish(5);
    EXPECT_EQ(Description(), first);

    host.Furnishing().ClearContents();
    EXPECT_TRUE(Items().empty());
    EXPECT_FALSE(DressingCounts::HasPlacedContent(host));
}

TEST_F(Furnishing, NoItemEndsOutsideTheTank) {
    auto huge = Standing(Pair(), 1);
    // A scale of 2 makes the pair 80 in size, more than the 60 of the tank's width.
    huge.scaleMin = huge.scaleMax = 2;
    // The region runs from 0 to 1 across the tank, so this one and that of the second pair sit in
    // corners, where items are most likely to reach through the glass.
    auto tumbling = Standing("Pot", 2, {.x = 1, .z = 0, .reach = 0.05f});
    tumbling.noSimulation = false;
    tumbling.belowTopOnly = true;
    PlacementRule listed{.candidates = {"Pot"},
                         .explicitPlacements = {{.position = {31, 0, 15}, .scale = 10}, {.position = {900, 0, 0}, .scale = 10}}};
    layout->rules = {huge, Standing(Pair(), 1, {.x = 0, .z = 1, .reach = 0.02f}), tumbling, listed};
    Furnish(1);
    ExpectAllInside();
    EXPECT_GE(Items().size(), 3u);
    EXPECT_TRUE(As<CompositeItem>(Items().front()));
    // The remaining pair has a scale of at most 0.3, so its size is at most 12, whereas the huge
    // one would show 80.
    EXPECT_LT(Items().front()->Size(), 13) << "the composite that is wider than the tank is gone";
}

TEST_F(Furnishing, ARuleWithoutAnythingToPlacePlacesNothing) {
    auto skipped = Standing("Pot", 9);
    skipped.skipBelow = 1;
    auto empty = Pair();
    empty->parts = {{.key = "Unknown"}};
    auto sizeless = Pair();
    sizeless->referenceSize = 0;
    // Each rule fails for its own reason: no candidates, unknown names, an empty model list, a
    // null composite, a composite without a known part, one with a reference size of 0, and one
    // held back by its threshold.
    layout->rules = {
        {.count = 3},
        {.explicitPlacements = {{.scale = 10}}},
        {.candidates = {"Unknown"}, .explicitPlacements = {{.scale = 10}}},
        Standing("Unknown&1", 3),
        Standing(ModelSource{}, 3),
        Standing(Ref<CompositeDefinition>(), 1),
        Standing(empty, 1),
        Standing(sizeless, 1),
        skipped,
    };
    Furnish(1);
    EXPECT_TRUE(Items().empty());
    // Looks beyond the host's list, so that an item built and then dropped would be noticed too.
    EXPECT_TRUE(FindObjectsOfType<PlacedItem>().empty());
}

TEST_F(Furnishing, ListedPlacementsAreExactAndOnlyRandomOnesAreMirrored) {
    auto anchor = New<PlacementAnchor>();
    auto turned = Quaternion::Euler(0, 40, 0);
    layout->mayMirror = true;
    layout->rules = {
        {.candidates = {"Unknown", ModelSource{{"Pot&1", "Pot&2", "Pot&1"}, true}, ModelSource{{"Pot&2"}}},
         .anchor = anchor,
         .explicitPlacements = {{.selector = -4, .seed = 8, .position = {-20, 0, 9}, .rotation = turned, .scale = 10},
                                {.selector = 2, .seed = 8, .position = {0, 0, 9}, .scale = 11}}},
        Standing("Pot", 1, {.x = 0.2f, .z = 0.2f, .reach = 0.05f}),
    };
    std::set<bool> sides;
    for (int seed = 1; seed < 6; ++seed) {
        // The build writes its placements into the anchor, so the entries of the previous seed
        // have to go first.
        anchor->entries.clear();
        Furnish(seed);
        ASSERT_EQ(Items().size(), 3u);
        // Equal entries show that listed placements stay as given, even for the seeds that mirror
        // the layout.
        EXPECT_EQ(anchor->entries, layout->rules[0].explicitPlacements);
        EXPECT_EQ(As<ModelObject>(Items()[0])->GetVariant(), 1);
        // The second pot's variant is the seed of its placement, while the first one has the 1
        // from its model name.
        EXPECT_EQ(As<ModelObject>(Items()[1])->GetVariant(), 8);

        // Predicts the build's choice: mirroring is the first thing drawn from the seed.
        auto mirrored = SeededRandom(seed).NextBool();
        sides.insert(mirrored);
        // A region x of 0.2 lies at (0.2 - 0.5) * 60 = -18, or at 18 when mirrored. The reach of
        // 0.05 allows 3 to either side.
        EXPECT_NEAR(Items()[2]->GetPosition().x, mirrored ? 18 : -18, 3);
        EXPECT_NEAR(Items()[2]->Size(), 0.25f * 40, 2);
    }
    // Makes sure that the five seeds cover both the mirrored and the plain case.
    EXPECT_EQ(sides.size(), 2u);
}

TEST_F(Furnishing, ABuildThatIsInterruptedLeavesNothingBehind) {
    layout->rules = {Standing(Pair(), 1), Standing("Pot", 1)};
    // Settings without any content start no build at all.
    host.Furnishing().BeginBuild(New<SceneSettings>(), {}, 1);
    EXPECT_FALSE(host.Furnishing().IsBuilding());

    Furnish(1);
    auto first = Description();
    // Left unfinished on purpose. The restart and the next build must discard it, or the
    // description and the count below would differ.
    Begin(2);
    EXPECT_EQ(Physics::GetSimulationMode(), SimulationMode::Script);
    EXPECT_EQ(host.Furnishing().GetBuildProgress(), 0);
    host.Furnishing().RestartBuild();
    Furnish(1);
    EXPECT_EQ(Description(), first);
    // The composite, its two members and the single pot.
    EXPECT_EQ(FindObjectsOfType<PlacedItem>().size(), 4u);

    Begin(3);
    // Created in the middle of a build, when another scene may be active. It must survive the end
    // of the host, and the check below demands that it ends up in the fixture's own scene.
    auto bystander = New<GameObject>();
    host.Release();
    RunFrames(2);
    ExpectNoBuild();
    EXPECT_TRUE(Alive(bystander));
    EXPECT_TRUE(FindObjectsOfType<PlacedItem>().empty());
}

TEST_F(Furnishing, AGroundThatFailsToLoadEndsTheBuild) {
    expectedError = "ground/Missing";
    auto missing = New<GroundMaterial>();
    missing->textureKey = expectedError;
    // The pot in the rule could be placed, but without its ground the build has to stop before any
    // item.
    layout->groundEntries[0].firstSource = missing;
    layout->rules = {Standing("Pot", 1)};
    Furnish(1);
    EXPECT_TRUE(Items().empty());
}

TEST_F(Furnishing, ACompositeIsOneBodyWithItsMembers) {
    auto definition = Pair();
    // An unknown part is left out, and the other two still form the composite.
    definition->parts.push_back({.key = "Unknown"});
    auto composite = CompositeItem::Create(host, *definition, 30);
    composite->Register([&](const Ref<ScenePart>&) { ++readyCalls; });
    EXPECT_FALSE(composite->IsBuilt());
    RunFrames(3);
    EXPECT_EQ(readyCalls, 1);
    auto members = composite->Members();
    ASSERT_EQ(members.size(), 2u);
    // The part's size of 4 times 30 / 10.
    EXPECT_EQ(members[1]->Size(), 12);
    EXPECT_FALSE(members[0]->Body());
    EXPECT_EQ(composite->Colliders().size(), members[0]->Colliders().size() + members[1]->Colliders().size());
    // Members have no body of their own: the composite's body carries their colliders and the sum
    // of their masses.
    EXPECT_FLOAT_EQ(composite->Body()->Mass(), As<ModelObject>(members[0])->GetMass() + As<ModelObject>(members[1])->GetMass());

    composite->SetPose({0, 3, 0}, Quaternion::Euler(0, 180, 0));
    // The second offset of 4, 1, 0 becomes 12, 3, 0 at this size. Half a turn makes x -12, and the
    // pose adds 3 to the height.
    EXPECT_LT(Vector3::Distance(members[1]->GetPosition(), {-12, 6, 0}), 1e-4f);
    composite->Unfreeze();
    RunFrames(10);
    // The member started at 6, so it has fallen together with the composite.
    EXPECT_LT(members[1]->GetPosition().y, 5.95f);

    composite->Hide();
    EXPECT_FALSE(Alive(members[0]) || Alive(members[1]));
}

// The parameters are functions, so a layout is made inside the running test and not when the tests
// are registered.
struct BuiltInLayouts : Furnishing, testing::WithParamInterface<Ref<SceneSettings> (*)()> {};

TEST_P(BuiltInLayouts, NameOnlyWhatExists) {
    layout = GetParam()();
    auto keys = library->GetModelKeys();
    // Exactly one match is asked for, so a duplicate key fails as well as a missing one.
    auto expectKnown = [&](const std::string& key) { EXPECT_EQ(std::ranges::count(keys, key), 1) << key; };
    auto brushes = layout->groundPlacements;
    for (auto& rule : layout->rules) {
        // Brushes from the ground, the rules and the walls are gathered first and checked together
        // for null candidates further down.
        brushes.push_back(rule.decoration);
        for (auto& candidate : rule.candidates) {
            if (auto key = std::get_if<std::string>(&candidate)) expectKnown(*key);
            else if (auto models = std::get_if<ModelSource>(&candidate)) std::ranges::for_each(models->names, expectKnown);
            else std::ranges::for_each(std::get<Ref<CompositeDefinition>>(candidate)->parts, expectKnown, &CompositeDefinition::Part::key);
        }
    }
    for (auto& wall : layout->wallBackgrounds) {
        EXPECT_TRUE(wall.definition);
        brushes.insert(brushes.end(), wall.wallPlacements.begin(), wall.wallPlacements.end());
    }
    for (auto& brush : brushes) EXPECT_EQ(std::ranges::count(brush.candidates, Ref<SurfaceScatterSettings>()), 0);
    for (auto& ground : layout->groundEntries) EXPECT_TRUE(ground.firstSource && ground.secondSource);
}
INSTANTIATE_TEST_SUITE_P(, BuiltInLayouts, testing::Values(TankLayouts::Planted, TankLayouts::Reef));

}
}
