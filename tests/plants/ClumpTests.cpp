/*
 * Grows clumps of plants in a test scene and checks their meshes, bodies and joints. Settings
 * describes a small plant with known measures, Grow builds a clump from it, and Flow pushes the
 * clump while physics frames run. Results are read from the bodies or from the mesh baked in its
 * current pose. The tests cover bending, swinging, growing, wilting and standing on the ground,
 * and also who owns the meshes and whether a step allocates memory.
 */
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "plants/clumps/PlantClump.h"
#include "plants/clumps/PlantRenderer.h"
#include "plants/clumps/PlantTextureSet.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stems/PlantBuilder.h"
#include "plants/stock/PlantFacts.h"
#include "plants/stock/PlantStock.h"
#include "rendering/ShaderNames.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>
#include <sanitizer/allocator_interface.h>

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

constexpr PlantKind Kinds[] = {PlantKind::SplitStem, PlantKind::EvenStem, PlantKind::Branching};

// The margin itself still counts as near.
MATCHER_P2(IsNear, point, margin, "") { return Vector3::Distance(arg, point) <= margin; }

struct ClumpTest : SceneTest {
    ClumpTest() {
        // Both stocks and the leaf service must be in the scene before a clump is built from them.
        RenderStock::AddToScene(RenderQuality::Small);
        PlantStock::AddToScene(RenderQuality::Small);
        auto layer = LeafMeshService::Instance()->segmentLayer;
        // Segments don't collide with one another, so neighbours on a stem can't push each other
        // apart.
        Physics::IgnoreLayerCollision(layer, layer);
    }

    /// Upright plants with four segments in a stem of 12. A branching one forks at its second node.
    static Ref<PlantClumpSettings> Settings(PlantKind kind, int count = 1) {
        auto plant = New<PlantSettings>();
        plant->kind = kind;
        plant->leafShapes = {LeafShapes::Create(kind == PlantKind::EvenStem ? StockLeaf::Tape : StockLeaf::Sword)};
        // In a stem of 12, a spacing of 3 gives four parts, and so does the segment length factor
        // of 0.25 below.
        plant->nodeSpacing = 3;
        // There is one entry per node along the stem. A chance of 0 rules a fork out and 2 makes
        // it certain, so the seed has no say in it.
        plant->branchChances = {0, 2};
        plant->tubeUvRect = {0, 0, 1, 1};
        plant->branchRadiusFactor = 2;
        auto clump = New<PlantClumpSettings>();
        clump->plantSettings = {plant};
        // Equal limits leave nothing to chance, so a test knows how many plants it gets.
        clump->minCount = clump->maxCount = count;
        clump->minSpread = clump->maxSpread = 2;
        clump->segmentLengthFactor = 0.25f;
        return clump;
    }
    Ref<PlantClump> Grow(const Ref<PlantClumpSettings>& settings, int seed = 1, float size = 12) {
        auto clump = Add<PlantClump>();
        clump->Build(settings, seed, size, *New<PlantTextureSet>());
        return clump;
    }
    static std::vector<Vector3> PosedVertices(const PlantClump& clump) {
        auto posed = New<Mesh>();
        // The shared mesh holds the shape at rest. Baking applies the present pose of the bones,
        // which is what the tests want to see.
        clump.GetMeshRenderer()->BakeMesh(*posed);
        return posed->Vertices();
    }
    void Flow(PlantClump& clump, const Vector3& velocity, int steps) {
        for (int step = 0; step < steps; ++step) {
            // The flow is applied anew before each frame of 0.02 seconds, so 50 steps make one
            // second. It is the same at every point.
            clump.ApplyFlow([&](const Vector3&) { return velocity; });
            world.RunFrame(0.02f);
        }
    }
};

TEST_F(ClumpTest, EachStockPlantStandsUpAsItsSeedSays) {
    for (auto& facts : PlantFacts::All()) {
        SCOPED_TRACE(facts.name);
        auto settings = facts.CreateSettings();
        settings->minCount = settings->maxCount = 2;
        // The smallest size that the facts allow. The limits below grow with it, except for the
        // depth of 2 that a plant may reach below the ground.
        auto size = facts.size.min;
        auto vertices = PosedVertices(*Grow(settings, 5, size));
        EXPECT_THAT(vertices, testing::Each(IsNear(Vector3::zero, 2 * size)));
        EXPECT_GT(std::ranges::min(vertices, {}, &Vector3::y).y, -2);
        EXPECT_GT(std::ranges::max(vertices, {}, &Vector3::y).y, size / 2);
        // The same seed must give exactly the same vertices, without a tolerance, and another seed
        // must give different ones.
        EXPECT_TRUE(vertices == PosedVertices(*Grow(settings, 5, size)));
        EXPECT_FALSE(vertices == PosedVertices(*Grow(settings, 6, size)));
    }
    EXPECT_FALSE(world.log.HadError());
}

TEST_F(ClumpTest, PlantsStayRootedBendWithTheFlowAndComeBack) {
    for (auto kind : Kinds) {
        SCOPED_TRACE(int(kind));
        auto settings = Settings(kind);
        // Moves the certain fork to the first node.
        settings->plantSettings[0]->branchChances = {2};
        auto clump = Grow(settings);
        // The clump is moved after it was built, so the root has to be found through its transform
        // and not from the origin.
        clump->GetTransform().SetPosition({30, 0, 0});
        auto& base = *clump->Bodies().front();
        auto& top = *clump->Bodies().back();
        auto root = clump->GetTransform().TransformPoint(clump->Plants()[0]->BaseOffset());
        auto rest = top.GetTransform().Position();

        // 80 steps are 1.6 seconds of flow, and the 250 steps without flow below give the plant 5
        // seconds to come back.
        Flow(*clump, {0, 0, 12}, 80);
        EXPECT_THAT(base.Position(), IsNear(root, 0.11f));
        EXPECT_GT(top.Position().z, rest.z + 1);
        Flow(*clump, Vector3::zero, 250);
        EXPECT_THAT(top.Position(), IsNear(rest, 0.2f));
        // Removes the clump before the next kind is grown, so that the two don't stand in the same
        // place.
        Object::DestroyImmediate(&clump->GetGameObject());
    }
}

TEST_F(ClumpTest, ASwingMovesTheImageOfSleepingPlantsMostAtTheirTips) {
    auto clump = Grow(Settings(PlantKind::EvenStem));
    // Gives the bodies time to fall asleep. The swing must then move the image without waking
    // them.
    Flow(*clump, Vector3::zero, 60);
    auto before = PosedVertices(*clump);
    clump->Swing(1, 1);
    auto after = PosedVertices(*clump);
    // The allowed shift is 2 percent of the height, 0.24 at a height of 12, and stays at 0.02 for
    // vertices lower than 1.
    for (std::size_t i = 0; i < before.size(); ++i) EXPECT_LE(Vector3::Distance(before[i], after[i]), 0.02f * std::max(before[i].y, 1.0f));
    auto tip = std::size_t(std::ranges::max_element(before, {}, &Vector3::y) - before.begin());
    EXPECT_GT(Vector3::Distance(before[tip], after[tip]), 0.05f);
    EXPECT_TRUE(clump->Bodies().back()->IsSleeping());

    // A kinematic clump ignores the swing, so its image stays as the first swing left it.
    clump->SetKinematic(true);
    clump->Swing(1, 1);
    EXPECT_EQ(PosedVertices(*clump), after);
}

TEST_F(ClumpTest, AStepAllocatesNothing) {
    // The hooks are plain function pointers and can't capture, so the counter is static. It also
    // has to outlive the test, which doesn't remove the hooks.
    static int allocations;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    auto clump = Grow(Settings(PlantKind::Branching, 2));
    Flow(*clump, {3, 0, 0}, 5);
    // The first steps may still allocate buffers. A count above zero proves that the hooks work,
    // as the zero expected at the end would mean nothing otherwise. The exchange resets the
    // counter for the steps that matter.
    ASSERT_GT(std::exchange(allocations, 0), 0);
    Flow(*clump, {-3, 0, 0}, 20);
    EXPECT_EQ(allocations, 0);
}

TEST_F(ClumpTest, AStemGetsLighterAndSofterTowardsItsTip) {
    auto clump = Grow(Settings(PlantKind::SplitStem));
    auto& joints = clump->Joints();
    ASSERT_EQ(joints.size(), 4u);
    EXPECT_FLOAT_EQ(clump->Bodies()[0]->Mass(), 12);
    // The top segment of four has a quarter of the lowest one's mass.
    EXPECT_FLOAT_EQ(clump->Bodies()[3]->Mass(), 3);
    EXPECT_EQ(joints[0]->SlerpDrive(), (JointDrive{.positionSpring = 1500, .positionDamper = 1500, .useAcceleration = true}));
    // The spring is as strong as at the base, but the damper has a tenth of its value and the
    // drive doesn't use acceleration.
    EXPECT_EQ(joints[3]->SlerpDrive(), (JointDrive{.positionSpring = 1500, .positionDamper = 150}));
    EXPECT_TRUE(As<CapsuleCollider>(clump->Colliders()[1])) << "the stalk";
    auto hull = As<MeshCollider>(clump->Colliders()[2])->SharedMesh();
    ASSERT_TRUE(Alive(hull));
    // The test still holds a reference to the hull, so it takes more than dropping the last
    // reference: the clump must destroy its hull when it goes.
    Object::DestroyImmediate(clump);
    world.RunFrame(0.02f);
    EXPECT_FALSE(Alive(hull));
}

TEST_F(ClumpTest, AlikeClumpsShareAMeshWhichTheLastOneTakesAlong) {
    auto settings = Settings(PlantKind::SplitStem);
    auto first = Grow(settings), second = Grow(settings);
    // A weak reference, so that the test itself doesn't keep the mesh alive.
    WeakRef<Mesh> mesh = first->GetMeshRenderer()->sharedMesh;
    EXPECT_EQ(second->GetMeshRenderer()->sharedMesh, mesh.Lock());
    // The exchange also empties the test's own reference. The second clump still uses the mesh, so
    // it has to survive.
    Object::DestroyImmediate(std::exchange(first, {}));
    EXPECT_TRUE(Alive(mesh.Lock()));
    Object::DestroyImmediate(std::exchange(second, {}));
    world.RunFrame(0.02f);
    EXPECT_FALSE(mesh.Lock());
}

TEST_F(ClumpTest, AStemHasTwoSegmentsAtLeastAndMayHaveMoreThanItsLeafHasRings) {
    auto settings = Settings(PlantKind::EvenStem);
    // This factor asks for 1.4 segments, which would leave one, but a stem gets two at least.
    settings->segmentLengthFactor = 1 / 1.4f;
    EXPECT_EQ(Grow(settings)->Bodies().size(), 2u);
    settings->segmentLengthFactor = 0.1f;
    // The leaf gets the fewest rings possible while the stem has ten segments. No vertex may land
    // far outside the plant, which is 12 long.
    settings->plantSettings[0]->leafShapes[0]->ringsPerLength = 0;
    EXPECT_THAT(PosedVertices(*Grow(settings)), testing::Each(IsNear(Vector3::zero, 13)));
}

TEST_F(ClumpTest, BranchesStartBesideTheirForkAndGapsWidenAsNodesAreAdded) {
    auto settings = Settings(PlantKind::Branching)->plantSettings[0];
    settings->spacingGrowth = 1;
    SeededRandom random(1);
    auto layout = BranchLayout::GrowBranches(*settings, 12, random);
    // With a growth of 1 the gaps are 3, 4 and 5, which add up to 12. They are laid out with the
    // widest first, so the nodes lie at 0, -5, -9 and -12.
    EXPECT_THAT(layout.branches[0],
                ElementsAre(StemNode{0, -1, 0, 0}, StemNode{1, 0, -5, 1}, StemNode{2, 1, -9, 2}, StemNode{-1, 2, -12, 3}));
    // The second branch starts at -5 like node 1, but as a node of its own whose parent is node 0.
    // The stem's four nodes and these three make seven.
    EXPECT_THAT(layout.branches[1], ElementsAre(StemNode{3, 0, -5, 1}, StemNode{4, 3, -9, 2}, StemNode{-1, 4, -12, 3}));
    EXPECT_EQ(layout.NodeCount(), 7);
    EXPECT_EQ(layout.maxDepth, 4);
    settings->nodeSpacing = 0;
    EXPECT_THROW(BranchLayout::GrowBranches(*settings, 12, random), ArgumentError);
}

TEST_F(ClumpTest, LeavesGrowAtTheStationsAboveTheirStartAndOnlyWithLeafAngles) {
    auto settings = Settings(PlantKind::Branching);
    auto& plant = *settings->plantSettings[0];
    plant.branchChances = {};
    plant.leafScaleMin = plant.leafScaleMax = 1;
    plant.leafShapes[0]->variation = 0;
    // A new clump is grown at each call, so it shows the changes made to the plant in between.
    auto vertexCount = [&] { return Grow(settings)->GetMeshRenderer()->sharedMesh->VertexCount(); };
    constexpr int Tube = 5 * 6 + 1;
    auto leaf = int(LeafMeshService::Instance()->GenerateLeaf(plant.leafShapes[0], 0, 12, true).vertices.size());

    EXPECT_EQ(vertexCount(), Tube);
    plant.leafRingAngles = {0};
    // One angle gives one leaf at each of the four stations.
    EXPECT_EQ(vertexCount(), Tube + 4 * leaf);
    plant.leafCounts = {3};
    plant.leafStartDistance = 9;
    // A start at 9 leaves two of the four stations, with three leaves each. A count of 0 then
    // removes the leaves although there is an angle.
    EXPECT_EQ(vertexCount(), Tube + 2 * 3 * leaf);
    plant.leafCounts = {0};
    EXPECT_EQ(vertexCount(), Tube);
}

TEST_F(ClumpTest, AYoungPlantIsScaledAsItsKindGrows) {
    auto scaleOf = [](const PlantClump& clump, std::size_t segment) { return clump.Bodies()[segment]->GetTransform().LocalScale(); };
    const std::tuple<PlantKind, std::size_t, Vector3> cases[] = {
        {PlantKind::SplitStem, 2, {0.25f, 0.25f, 0.25f}},
        {PlantKind::EvenStem, 2, {0.25f, 0.75f, 0.75f}},
        // With five nodes it starts at 0.4, which puts the front a fifth into the third segment.
        {PlantKind::Branching, 1, {0.76f, 0.76f, 0.76f}},
        {PlantKind::Branching, 2, {0.152f, 0.34f, 0.34f}},
        {PlantKind::Branching, 3, {0, 0, 0}},
    };
    for (auto [kind, segment, young] : cases) {
        auto clump = Grow(Settings(kind));
        clump->SetGrowth(0);
        clump->SetGrowth(0.005f);
        // The scales are read after two frames with flow. Full growth, in contrast, must show at
        // once, and values above 1 count as 1.
        Flow(*clump, Vector3::right, 2);
        EXPECT_THAT(scaleOf(*clump, segment), IsNear(young, 0.001f));
        clump->SetGrowth(1.5f);
        EXPECT_EQ(scaleOf(*clump, segment), Vector3::one);
    }
    EXPECT_FALSE(world.log.HadError());
}

TEST_F(ClumpTest, WiltSlackensTheJointsUntilItIsGone) {
    auto clump = Grow(Settings(PlantKind::EvenStem));
    auto& joint = *clump->Joints()[1];
    // This is a copy, so it keeps the values from before the wilting.
    auto built = joint.SlerpDrive();
    auto material = clump->GetMeshRenderer()->SharedMaterial();
    clump->SetWilt(0.5f);
    EXPECT_FLOAT_EQ(joint.SlerpDrive().positionSpring, 0.75625f * built.positionSpring);
    EXPECT_TRUE(material->IsKeywordEnabled(ShaderKeywords::Weak));
    // So little wilt counts as none: the drive is exactly the built one again and the shader
    // keyword is off.
    clump->SetWilt(0.01f);
    EXPECT_EQ(joint.SlerpDrive(), built);
    EXPECT_FALSE(material->IsKeywordEnabled(ShaderKeywords::Weak));
}

TEST_F(ClumpTest, EachPlantKeepsItsOwnFootingAndTheClumpTakesTheHighest) {
    auto clump = Grow(Settings(PlantKind::EvenStem, 3));
    auto& onStone = *clump->Plants()[0];
    auto& overNothing = *clump->Plants()[1];
    auto stone = Add<BoxCollider>();
    // The stone lies on the layer for items, where the search for ground finds it. Its centre is
    // at the plant's base, so its top is 0.5 higher.
    stone->GetGameObject().SetLayer(RenderManager::Instance()->Profile().itemLayer);
    stone->SetCenter(onStone.BaseOffset());
    // The second plant has nothing below it and falls back to -3. The clump takes the higher of
    // the two, 0.5.
    clump->SettleOnGround({.probeTop = 20, .fallbackHeight = -3});
    EXPECT_NEAR(clump->GetTransform().Position().y, 0.5f, 0.01f);
    EXPECT_EQ(onStone.groundCollider, stone);
    EXPECT_FALSE(clump->AllOnTerrain());
    EXPECT_GT(overNothing.Segments().back()->Position().y, 3) << "it stands upright";

    Flow(*clump, Vector3::right, 10);
    // The plant stands at the height found for itself, not at that of the clump. The frames before
    // give its joints time to pull it there.
    EXPECT_THAT(overNothing.GetTransform().Position(), IsNear(overNothing.BaseOffset() + Vector3(0, -3, 0), 0.11f));
    // Aligning gives up the separate heights, so this plant rises from -3 to the clump's 0.5.
    clump->AlignPlants();
    Flow(*clump, Vector3::right, 10);
    EXPECT_NEAR(overNothing.GetTransform().Position().y, 0.5f, 0.11f);
}

TEST_F(ClumpTest, SettingsWithoutPlantsLeaveItUnbuilt) {
    // One has no plant settings at all and the other asks for zero plants.
    for (auto& settings : {New<PlantClumpSettings>(), Settings(PlantKind::EvenStem, 0)}) {
        auto clump = Grow(settings);
        clump->SettleOnGround({});
        clump->SetWilt(1);
        clump->SetHighlighted(true);
        EXPECT_FALSE(clump->RendererObject());
    }
    // One entry per clump, so the calls on an unbuilt clump add nothing to the log.
    EXPECT_EQ(world.log.Entries().size(), 2u);
}

}
