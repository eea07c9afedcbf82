#include "editing/CreatureFollowPoint.h"
#include "editing/HostPainter.h"
#include "editing/WorldPicking.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshRenderer.h"
#include "plants/clumps/PlantClump.h"
#include "plants/stock/PlantNames.h"
#include "support/EditingFixture.h"
#include "support/PlainCreature.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/food/FoodPool.h"
#include "world/items/RiggedModelObject.h"
#include "world/items/Turntable.h"
#include "world/manager/WorldLighting.h"
#include "world/walls/BackgroundWall.h"
#include "world/walls/WallModelRegistry.h"

namespace game {
namespace {

using namespace engine;
using enum HostMode;
using testing::ElementsAre;

/// Accepts only the kind 1.
struct FedHolder : ICreatureHolder {
    void SetOccupant(const Ref<ISceneCreature>&) override {}
    float GetWeakness() const override { return 0; }
    float GetCapacity() const override { return 0; }
    bool CanInteract(int kind) const override { return kind == 1; }
    bool Interact(int) override { return ++meals == 1; }
    void SetFrozen(bool) override {}

    int meals = 0;
};

struct EditingTest : EditingFixture {
    Ref<GameObject> BallAt(const Vector3& position, Transform* parent = nullptr) {
        auto ball = New<GameObject>("Ball", parent);
        ball->SetLayer(manager->Layers().creatureLayer);
        ball->GetTransform().SetPosition(position);
        ball->AddComponent<SphereCollider>();
        return ball;
    }
    /// Its one segment has a radius of 0.5.
    Ref<PlainCreature> AddFish(const Vector3& position = {0, 10, 0}) {
        auto fish = New<GameObject>("Fish")->AddComponent<PlainCreature>();
        fish->SetPosition(position);
        BallAt(position, &fish->GetTransform());
        host.AddCreature(fish);
        return fish;
    }
    Ref<RiggedModelObject> AddPlant(const Vector3& position) {
        auto plant = As<RiggedModelObject>(Place({.size = 12, .key = PlantNames::Seagrass, .position = position}));
        plant->EvaluateRig();
        return plant;
    }
    static bool IsStill(const RiggedModelObject& plant) { return plant.Rig()->Bodies().back()->IsKinematic(); }
    bool IsPaused() const { return manager->Options().Values().paused; }
    std::size_t AnchorsOn(const PartDressing& dressing) const {
        auto anchors = dressing.Anchors().TryGetValue(shells);
        return anchors ? anchors->size() : 0;
    }

    Ref<SurfaceScatterSettings> shells = ScatterMeshService::Instance()->TryGet("Seashells");
    HostSelection& selection = host.Selection();
    HostPainter painter = HostPainter(host);
    WorldPicking picking = WorldPicking(*manager);
    GroundBuilder& ground = *host.GetGround();
};

TEST_F(EditingTest, FromEachModeToEachOtherAndBackLifeGoesOnAndNothingStaysLit) {
    auto fish = AddFish();
    auto pot = PlacePot({0, -11, 0});
    auto plant = AddPlant({20, -15, 0});
    host.GetBrush().settings = shells;
    ground.AddScatter({{-10, 50, 0}, Vector3::down}, {.spread = 1, .densityCap = 1}, shells);
    ground.BuildScatterMeshes();
    auto work = [&](HostMode mode) {
        host.SetMode(mode);
        if (mode == EditDecorations) selection.SetSelected(pot);
        if (mode == EditFish) selection.SetHighlighted(fish);
        if (mode == EditGround) ground.UpdatePointerMarker({{-20, 50, 0}, Vector3::down}, true);
        if (mode == EditDressing || mode == PickSurface) {
            shell->pointer = OnScreen(pot->GetPosition());
            painter.PickUnderPointer();
        }
        EXPECT_EQ(IsLit(*pot), mode == EditDecorations || mode == EditDressing || mode == PickSurface);
        EXPECT_EQ(IsLit(ground), mode == EditGround);
        EXPECT_EQ(fish->highlighted, mode == EditFish);
        EXPECT_EQ(gizmo.GetGizmoMode() != GizmoMode::Hidden, mode == EditDecorations) << "a brush moves nothing";
        EXPECT_EQ(IsStill(*plant), IsEditingMode(mode));
        EXPECT_EQ(host.Contents().Dressing().empty(), mode == EditGround || mode == EditDecorations);
    };
    // Nobody but the capture enters the thumbnail's mode, and that returns to where it came from.
    auto modes = {Normal, Watch, EditGround, EditWallBackground, EditDecorations, EditDressing, EditFish, EditLighting, PickSurface};
    for (auto first : modes) {
        for (auto second : modes) {
            SCOPED_TRACE(testing::Message() << "from " << int(first) << " to " << int(second));
            for (auto mode : {first, second, first, Normal}) work(mode);
            EXPECT_FALSE(fish->suspended || IsPaused() || pot->IsHeld());
        }
    }
}

TEST_F(EditingTest, CreaturesTakeNewPlacesOnlyAfterTheSceneWasReshaped) {
    auto fish = AddFish();
    auto callsFor = [&](HostMode from, HostMode to) {
        host.SetMode(from);
        fish->calls.clear();
        host.SetMode(to);
        return fish->calls;
    };
    EXPECT_THAT(callsFor(EditDecorations, EditWallBackground), ElementsAre("changed", "suspend"));
    EXPECT_THAT(callsFor(EditWallBackground, Normal), ElementsAre("settled", "revive", "resume"));
    EXPECT_THAT(callsFor(EditDressing, EditLighting), ElementsAre("changed", "revive", "resume"));
    EXPECT_THAT(callsFor(EditGround, EditFish), ElementsAre("changed", "settled", "revive", "pause"));
    EXPECT_THAT(callsFor(Thumbnail, Normal), ElementsAre("revive"));
    EXPECT_THAT(callsFor(Normal, Normal), ElementsAre());
}

TEST_F(EditingTest, OnlyMembersAreSelectedAndANewItemPutsTheSelectedOneDown) {
    host.SetMode(EditDecorations);
    auto pot = PlacePot({0, 5, 0});
    selection.SetSelected(pot);
    selection.SetSelected(New<GameObject>("Stranger")->AddComponent<PlacedItem>());
    EXPECT_FALSE(selection.GetSelected() || pot->IsHeld() || gizmo.GetGizmoMode() != GizmoMode::Hidden);

    selection.SetSelected(pot);
    auto second = PlacePot({20, 0, 0});
    EXPECT_FALSE(selection.GetSelected());
    EXPECT_LT(pot->GetPosition().y, -8);

    selection.SetSelected(second);
    manager->ShowSource({});
    EXPECT_EQ(gizmo.GetGizmoMode(), GizmoMode::Hidden);
}

TEST_F(EditingTest, AThumbnailLeavesModeSelectionNightAndPauseAsTheyWere) {
    auto fish = AddFish();
    auto pot = PlacePot();
    auto plant = AddPlant({20, -15, 0});
    manager->Options().SetPaused(true);
    EXPECT_FALSE(host.CaptureThumbnail(false));
    EXPECT_TRUE(source->thumbnail && !Alive(source->thumbnail));
    EXPECT_TRUE(IsPaused() && IsStill(*plant));

    host.SetMode(EditDressing);
    selection.SetSelected(pot);
    selection.SetHighlighted(fish);
    manager->Lighting().SetNightMode(true);
    auto thumbnail = host.CaptureThumbnail(true);
    EXPECT_TRUE(Alive(thumbnail) && thumbnail == source->thumbnail);
    EXPECT_EQ(host.GetMode(), EditDressing);
    EXPECT_TRUE(selection.GetSelected() == pot && fish->highlighted && manager->Lighting().IsNightMode());
    EXPECT_FALSE(manager->GetDefaultSceneHost()->CaptureThumbnail(true));
}

TEST_F(EditingTest, ACreatureIsPickedNearTheRayOrByItsTurntableAndIsFedOrFoodFalls) {
    auto left = AddFish({-1.5f, 0, 0});
    auto right = AddFish({1.5f, 0, 0});
    auto stand = BallAt({15, 0, 0});
    auto renderer = stand->AddComponent<MeshRenderer>();
    renderer->SetSharedMaterial(New<Material>(Shader::Find("common/Lit")));
    stand->AddComponent<Turntable>(renderer, stand->AddComponent<Rigidbody>())->SetMount({.owner = left.Get()});
    for (auto [x, picked] : {std::pair(1.5f, right), {0.3f, right}, {-0.3f, left}, {3.5f, right}, {5, nullptr}, {15, left}})
        EXPECT_EQ(picking.PickObjectAtScreenPoint(OnScreen({x, 0, 0})).Get(), picked.Get()) << x;

    auto holder = New<FedHolder>();
    right->SetHolder(holder);
    RunFrames(50);
    auto give = [&](int kind) {
        auto [handled, succeeded] = picking.TryInteractAtScreenPoint(OnScreen({1.5f, 0, 0}), kind);
        return std::pair(handled, succeeded);
    };
    EXPECT_EQ(give(1), std::pair(true, true));
    EXPECT_EQ(give(1), std::pair(true, false));
    EXPECT_TRUE(manager->Food().ActivePellets().empty());
    EXPECT_EQ(give(2), std::pair(false, true));
    EXPECT_FALSE(manager->Food().ActivePellets().empty());
}

TEST_F(EditingTest, ItemsArePickedThroughTheGroundAndPlantsByTheirLeavesOnlyOnRequest) {
    auto buried = PlacePot({-15, -20, 0});
    auto onSand = picking.PickPlacedObject(OnScreen({-15, -19, 0}), {});
    EXPECT_FALSE(onSand.object);
    EXPECT_NEAR(onSand.point.y, -15, 0.1f);
    EXPECT_TRUE(picking.PickPlacedObjectSimple(OnScreen({-15, -19, 0})) == buried);

    auto plant = AddPlant({15, -15, 0});
    auto leaf = OnScreen(plant->GetGameObject().GetComponentsInChildren<Collider>().back()->GetBounds().center);
    EXPECT_TRUE(picking.PickPlacedObjectSimple(leaf) == plant);
    EXPECT_FALSE(picking.PickPlacedObject(leaf, {}).object);
    EXPECT_EQ(picking.PickPlacedObject(OnScreen({0, 100, 0}), {}).point, Vector3::zero);
}

TEST_F(EditingTest, TheBrushMarksPaintsAndErasesWhatIsUnderThePointer) {
    auto stone = Place({.size = 8, .key = "RiverStone", .position = {-15, -10, 0}});
    auto wall = WallModelRegistry::Instance()->CreateWall(1, "Slate", host);
    host.SetBackgroundWall(wall);
    ground.InitScatter({});
    host.SetMode(EditDressing);
    RunFrames(2);
    struct Case {
        Vector3 point;
        ScenePart* part;
        const PartDressing* dressing;
    };
    const Case cases[] = {{{-15, -10, 0}, stone.Get(), &stone->Dressing()},
                          {{15, 5, 15}, wall.Get(), &wall->Dressing()},
                          {{10, -15, -10}, &ground, &ground.Dressing()}};
    auto changes = [&] { return std::ranges::count(source->events, "changed"); };
    auto changesBefore = changes();
    for (auto& [point, part, dressing] : cases) {
        host.GetBrush().settings = {};
        PointAt(point);
        painter.ApplyBrushAtPointer();
        EXPECT_FALSE(painter.PickUnderPointer().surface || selection.GetSelected());

        host.GetBrush().settings = shells;
        for (auto groundOnly : {true, false}) {
            shells->groundOnly = groundOnly;
            PointAt(point);
            for (auto& other : cases) EXPECT_EQ(IsLit(*other.part), other.part == part && (!groundOnly || part == &ground));
        }
        painter.ApplyBrushAtPointer();
        EXPECT_GT(AnchorsOn(*dressing), 0u);
        EXPECT_EQ(dressing->PaintedObjects().Count(), 1);
        host.GetBrush().radius = 10;
        painter.ApplyAltBrushAtPointer();
        EXPECT_EQ(AnchorsOn(*dressing), 0u);
        host.GetBrush().radius = 3;
        painter.ApplyBrushAtPointer();
    }
    PointAt({0, 100, 0});
    painter.ApplyBrushAtPointer();
    EXPECT_EQ(changes() - changesBefore, 9);
    EXPECT_EQ(ground.BrushSize(), 10);

    for (auto mode : {EditDecorations, EditFish, EditGround, EditWallBackground, EditDressing}) {
        host.SetMode(mode);
        EXPECT_EQ(host.Contents().Dressing().empty(), mode == EditDecorations || mode == EditGround) << int(mode);
    }

    painter.ResetBrushWork();
    for (auto& each : cases) EXPECT_EQ(AnchorsOn(*each.dressing), 0u);
    EXPECT_TRUE(host.Contents().Dressing().empty());
    host.SetMode(EditGround);
    EXPECT_EQ(ground.Materials().front()->GetFloat(ShaderProperties::BrushSize), shell->GroundBrushRadius());
}

TEST_F(EditingTest, TheFollowPointTurnsBeforeItSwimsAndMovesOnToACreature) {
    auto& point = tools.FollowPoint();
    auto x = [&] { return point.GetTransform().Position().x; };
    auto bait = New<GameObject>("Bait");
    point.isActive = true;
    point.SetTarget(&bait->GetTransform());
    bait->GetTransform().SetPosition({20, 0, 0.1f});
    RunFrames(20);
    EXPECT_EQ(x(), 0) << "it heads the other way at first";
    RunFrames(60);
    auto reached = x();
    EXPECT_GT(reached, 5);
    manager->Options().SetPaused(true);
    RunFrames(5);
    EXPECT_EQ(x(), reached);

    manager->Options().SetPaused(false);
    auto fish = AddFish();
    world.RunFrames(80, 0.25f);
    EXPECT_EQ(point.GetTarget().Get(), &fish->GetTransform());
    manager->ShowSource({});
    EXPECT_FALSE(point.isActive || point.GetTarget());
}

}
}
