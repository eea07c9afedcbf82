#include "engine/view/Projector.h"
#include "support/WorldFixture.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/WalkCamera.h"
#include "world/glass/HostSurround.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldLighting.h"
#include "world/rooms/RoomRegistry.h"
#include "world/rooms/RoomRenderer.h"
#include "world/rooms/WorldRooms.h"

using namespace game;
using namespace engine;

namespace {

struct SourceInRoom : PlainSceneSource {
    SourceInRoom(RoomPlace place, const Vector3& size) : PlainSceneSource(size), place(std::move(place)) {}
    RoomPlace GetRoom() const override { return place; }
    RoomPlace place;
};

struct MarkedMirror : IReflectionSurface {
    void MarkDirty() override { isDirty = true; }
    void RenderIfDirty() override {}
    void SetResolution(int) override {}
    bool isDirty = false;
};

struct RoomTest : WorldFixture {
    static RoomPlace Place(std::string_view key) { return RoomRegistry::Instance()->ParseKey(key); }
    SceneHost& ShowIn(const RoomPlace& place, const Vector3& size = {60, 40, 40}) { return Show(New<SourceInRoom>(place, size)); }
    RoomRenderer& Renderer() const { return *rooms.GetRoomRenderer(); }
    /// Whether glass and lacquer find a room that holds the tank.
    static bool IsReflected() {
        auto& globals = Shader::Globals();
        auto min = globals.GetVector(ShaderGlobals::RoomMin);
        auto max = globals.GetVector(ShaderGlobals::RoomMax);
        return globals.GetTexture(ShaderGlobals::RoomProbe) && min.x < -30 && max.x > 30 && min.z < -20 && max.z > 20;
    }

    WorldRooms& rooms = manager->Rooms();
};

TEST_F(RoomTest, AKeyNamesARoomAndOneOfItsStands) {
    auto registry = RoomRegistry::Instance();
    EXPECT_THAT(registry->GetAllKeys(), testing::ElementsAre("Lounge#0", "Lounge#1", "Library#0", "Library#1"));
    EXPECT_EQ(Place("Library#1").room, registry->TryGetGroup("Library"));
    EXPECT_EQ(Place("Library#1").stand, 1);
    EXPECT_TRUE(registry->GetElement("Library#1"));
    for (auto key : {"", "Lounge", "Lounge#", "Lounge#x", "Lounge#1x", "Lounge#2", "Lounge#-1", "Lounge#0#0", "Cellar#0",
                     "Lounge#99999999999999999999999"}) {
        EXPECT_FALSE(Place(key).room) << key;
        EXPECT_EQ(Place(key).stand, -1) << key;
        EXPECT_FALSE(registry->GetElement(key)) << key;
    }
}

TEST_F(RoomTest, TheRoomMovesSoThatItsStandCarriesTheTank) {
    auto room = Place("Lounge#0").room;
    auto& host = ShowIn({room, 0});
    auto& renderer = Renderer();
    EXPECT_TRUE(renderer.IsLoaded());
    EXPECT_TRUE(renderer.IsShown());
    EXPECT_FALSE(host.Surround().IsSurroundShown() && !host.Surround().SurroundMaterials().empty());
    auto& top = room->stands[0].bounds;
    auto underTank = renderer.GetTransform().TransformPoint({top.center.x, top.Min().y, top.center.z});
    EXPECT_LT(Vector3::Distance(underTank, {0, -20 - host.GlassThickness(), 0}), 0.01f);

    // Stand 3 of two is the raised one. It is turned, and holds the tank against the wall.
    rooms.SetRoom({room, 3});
    ASSERT_EQ(&Renderer(), &renderer);
    EXPECT_EQ(host.Surround().SurroundOffset(), -100);
    auto& floor = room->stands[1].bounds;
    auto atWall = renderer.GetTransform().TransformPoint({floor.center.x + floor.extents.z, 0, floor.center.z});
    EXPECT_LT(Vector3::Distance(atWall, {0, -100 - host.GlassThickness(), 20}), 0.01f);
    EXPECT_LT(Vector3::Distance(renderer.ShadeProjector()->GetTransform().Position(), {0, -9, 0}), 0.01f);
    EXPECT_FLOAT_EQ(renderer.ShadeProjector()->farClipPlane, 99);
    EXPECT_FLOAT_EQ(renderer.CausticsProjector()->aspectRatio, 80.f / 60);
    EXPECT_THROW(renderer.FitsVariant(host, -1), IndexError);
}

TEST_F(RoomTest, AStandThatIsTooSmallOrMissingIsRefused) {
    auto& host = ShowIn(Place("Lounge#1"), {200, 100, 100});
    EXPECT_TRUE(Renderer().IsShown());
    auto position = Renderer().GetTransform().Position();
    rooms.SetRoom(Place("Lounge#0"));
    EXPECT_EQ(Renderer().GetTransform().Position(), position);
    EXPECT_FALSE(Renderer().IsShown());

    expectedError = "rooms/Nowhere";
    auto bare = New<RoomDescription>();
    bare->assetAddress = expectedError;
    rooms.SetRoom({bare, 0});
    RunFrames(2);
    EXPECT_FALSE(Renderer().IsLoaded());
    EXPECT_FALSE(Renderer().SetUpForHost(host, 0));
    EXPECT_FALSE(Renderer().GetView(0));
    EXPECT_FALSE(rooms.CanCycleRoomViews());
}

TEST_F(RoomTest, TheViewsCycleThroughTheFreeCamera) {
    auto place = Place("Library#0");
    ShowIn(place);
    auto& rig = manager->GetCameraRig();
    EXPECT_TRUE(rooms.CanCycleRoomViews());
    for (auto [delta, index] : {std::pair{1, 0}, {1, 1}, {1, -1}, {-1, 1}}) {
        rooms.CycleRoomView(delta);
        EXPECT_EQ(rooms.RoomViewIndex(), index);
        EXPECT_EQ(rig.IsViewpointMode(), index >= 0);
        EXPECT_EQ(Renderer().IsOutsideView(), index < 0);
    }
    EXPECT_EQ(rig.GetTransform().Position(), Renderer().GetTransform().TransformPoint(place.room->views[1]));
    Renderer().RefreshProbe();
    RunFrames();
    EXPECT_FALSE(Renderer().IsOutsideView());

    rig.ApplyMode(CameraMode::FrontView);
    rig.ApplyMode(CameraMode::Orbit);
    rooms.CycleRoomView(1);
    EXPECT_EQ(rooms.RoomViewIndex(), 0) << "the front view has ended the last one";

    manager->GetWalkCamera().SetActive(true);
    EXPECT_FALSE(rooms.CanCycleRoomViews()) << "nobody leaves the water by the arrow keys";
    manager->GetWalkCamera().SetActive(false);

    auto old = rooms.GetRoomRenderer();
    rooms.SetRoom({});
    RunFrames();
    EXPECT_FALSE(Alive(old));
    EXPECT_FALSE(rooms.HasRoom());
    EXPECT_EQ(rig.GetMode(), CameraMode::Orbit);
}

TEST_F(RoomTest, TheGlassMirrorsWhatIsSeenFromEachView) {
    ShowIn(Place("Library#0"));
    manager->Options().SetContinuousReflections(false);
    auto mirror = New<MarkedMirror>();
    manager->Reflections().RegisterReflectionSurface(mirror);
    RunFrames(2);
    for (int view : {0, 1}) {
        mirror->isDirty = false;
        rooms.CycleRoomView(1);
        RunFrames();
        EXPECT_TRUE(mirror->isDirty) << view;
    }
}

TEST_F(RoomTest, AThumbnailLeavesTheViewThatThePlayerHasChosen) {
    StartDrawing();
    auto& host = ShowIn(Place("Library#0"));
    host.SetMode(HostMode::Watch);
    rooms.CycleRoomView(1);
    host.CaptureThumbnail(/*keep*/ false);
    EXPECT_EQ(rooms.RoomViewIndex(), 0);
    EXPECT_TRUE(manager->GetCameraRig().IsViewpointMode());
    host.SetMode(HostMode::Normal);
    EXPECT_FALSE(manager->GetCameraRig().IsViewpointMode());
}

TEST_F(RoomTest, TheCameraStaysInsideButForTheWallBehindTheTank) {
    ShowIn(Place("Lounge#0"));
    auto& rig = manager->GetCameraRig();
    auto placeAt = [&](float yaw, float pitch) {
        rig.SetOrbitState({.distance = 1000, .yaw = yaw, .pitch = pitch});
        RunFrames();
        return Renderer().GetTransform().InverseTransformPoint(rig.GetTransform().Position());
    };
    const Bounds room{{0, 130, -210}, {250, 130, 210}};
    for (auto [yaw, pitch] : {std::pair{180, 0}, {90, 0}, {250, 0}, {180, -45}, {200, 45}})
        EXPECT_TRUE(room.Contains(placeAt(yaw, pitch))) << yaw;
    EXPECT_GT(placeAt(0, 0).z, 500) << "that wall is in the way of the whole view";
    rooms.SetRoomShown(false);
    EXPECT_LT(placeAt(180, 0).z, -900);
}

TEST_F(RoomTest, ItFollowsTheOptionsAndTheHost) {
    ShowIn(Place("Lounge#0"));
    auto renderer = rooms.GetRoomRenderer();
    EXPECT_TRUE(IsReflected());
    manager->Options().SetSceneVisible(false);
    EXPECT_FALSE(renderer->IsShown());
    EXPECT_FALSE(IsReflected());
    manager->Options().SetSceneVisible(true);
    EXPECT_TRUE(renderer->IsShown());
    EXPECT_TRUE(IsReflected());
    manager->ShowSource({});
    EXPECT_FALSE(renderer->IsShown());
    ShowIn(Place("Lounge#0"));
    EXPECT_EQ(rooms.GetRoomRenderer(), renderer);
    EXPECT_TRUE(renderer->IsShown());
    shell->roomDisplay = false;
    ShowIn(Place("Library#0"));
    EXPECT_FALSE(Renderer().IsShown());
    EXPECT_FALSE(IsReflected());
}

TEST_F(RoomTest, TheDayAndTheTanksLampLightTheRoom) {
    StartDrawing(32, 24);
    shell->nightMode = true;
    auto& host = ShowIn(Place("Lounge#0"));
    rooms.CycleRoomView(1);
    auto night = DrawFrame().At(16, 18);
    EXPECT_FALSE(Renderer().ShadeProjector()->GetGameObject().IsActiveSelf());
    manager->Lighting().SetNightMode(false);
    auto day = DrawFrame().At(16, 18);
    EXPECT_GT(day.g, 1.5f * night.g);
    EXPECT_TRUE(Renderer().ShadeProjector()->GetGameObject().IsActiveSelf());

    host.Lights().SetAmbientLight({.intensity = 0});
    host.Lights().RefreshLighting();
    EXPECT_LT(DrawFrame().At(16, 18).g, 0.95f * day.g);
}

}
