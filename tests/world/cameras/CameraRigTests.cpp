#include "support/WorldFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/HostSurround.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/glass/TankShell.h"
#include "world/manager/ScreenEffects.h"

namespace game {
namespace {

using namespace engine;

struct Room : Component, IViewpointAnchor {
    Transform& GetTransform() const override { return Component::GetTransform(); }
    void SetOutsideView(bool isOutside) override { outside = isOutside; }
    std::optional<bool> outside;
};

struct CameraRigTest : WorldFixture {
    CameraRigTest() { GraphicsSystem::Current().ResizeScreen(64, 32); }
    Vector3 Eye() const { return rig.GetTransform().Position(); }
    Vector3 InView(const Vector3& point) const { return camera.WorldToViewportPoint(point); }

    CameraRig& rig = manager->GetCameraRig();
    Camera& camera = rig.GetCamera();
};

TEST_F(CameraRigTest, AZoomBeforeAnyHostDoesNothing) {
    for (auto mode : {CameraMode::Orbit, CameraMode::FrontView}) {
        rig.ApplyMode(mode);
        RunFrames();
        auto before = Eye();
        rig.Zoom(1, true);
        rig.ZoomFrontView(0);
        RunFrames(2);
        EXPECT_EQ(Eye(), before);
    }
}

TEST_F(CameraRigTest, EachSideIsFramedSoThatItJustFits) {
    Show(New<PlainSceneSource>(Vector3(100, 30, 40)));
    struct Case {
        WallSide side;
        Vector3 edge;
        Vector2 inView;
    };
    for (auto [side, edge, inView] : {Case{WallSide::Front, {50, 0, -20}, {1, 0.5f}}, Case{WallSide::Back, {50, 0, 20}, {0, 0.5f}},
                                      Case{WallSide::Left, {-50, 15, 0}, {0.5f, 1}}, Case{WallSide::Right, {50, -15, 0}, {0.5f, 0}}}) {
        rig.FrameSide(side, false);
        RunFrames(60);
        EXPECT_LT(Vector2::Distance(Vector2(InView(edge)), inView), 0.03f) << int(side);
        EXPECT_GT(Vector3::Dot(Eye(), edge), 0);
    }
}

TEST_F(CameraRigTest, OrbitInputWrapsClampsAndEases) {
    Show();
    rig.AddYaw(170, false);
    rig.AddYaw(30, false);
    rig.AddPitch(70, false);
    rig.Pan({0, -1000, 0});
    EXPECT_EQ(rig.OrbitTarget().yaw, 20);
    EXPECT_EQ(rig.OrbitTarget().pitch, 45);
    EXPECT_EQ(rig.OrbitTarget().pivot, Vector3(0, 20, 0));
    RunFrames();
    EXPECT_FLOAT_EQ(rig.OrbitState().yaw, 148);
    EXPECT_FLOAT_EQ(rig.OrbitState().pitch, 9);
    world.RunFrame(0.04f);   // two steps of the easing in one frame
    EXPECT_NEAR(rig.OrbitState().yaw, 20 + 128 * 0.8f * 0.8f, 0.001f);

    rig.FrameSide(WallSide::Front, true);
    rig.AddYaw(-90, true);
    RunFrames();
    EXPECT_GT(Eye().x, 100);
}

TEST_F(CameraRigTest, AZoomKeepsItsSpeedUntilItReversesAndStaysOutsideTheGlass) {
    Show();
    auto stepOf = [&](float amount) {
        rig.Zoom(amount, false);
        return rig.OrbitTarget().distance - Eye().Magnitude();
    };
    auto step = 0.25f * 0.1f * rig.MaxDistance() * 40 * 0.02f;
    EXPECT_NEAR(stepOf(0.1f), step, 0.01f);
    EXPECT_NEAR(stepOf(0.01f), step, 0.01f);
    EXPECT_NEAR(stepOf(-0.01f), -step / 10, 0.01f);

    rig.Zoom(100, true);
    RunFrames();
    EXPECT_NEAR(Eye().z, -223.2f, 0.1f);
    rig.Zoom(-100, true);
    RunFrames();
    EXPECT_NEAR(Eye().z, -30, 0.01f);
}

TEST_F(CameraRigTest, TheFrontViewNeverLooksPastTheWater) {
    shell->frontView = true;
    Show();
    EXPECT_NEAR(InView({30, 0, -20}).x, 1, 0.001f);
    rig.Zoom(-100, false);
    rig.Pan({-9999, -9999, 0});
    RunFrames();
    EXPECT_EQ(Eye().z, -30);
    EXPECT_LT(Vector2::Distance(Vector2(InView({30, 18, -20})), {1, 1}), 0.001f);

    // A new tank starts zoomed out, and the next zoom goes on from there.
    Show();
    auto zoomedOut = Eye();
    rig.ZoomFrontView(-1);
    RunFrames();
    EXPECT_NEAR(Eye().z, zoomedOut.z, 0.1f);

    rig.Zoom(-100, false);
    rig.FrameSide(WallSide::Front, false);
    RunFrames();
    EXPECT_EQ(Eye(), zoomedOut);
}

TEST_F(CameraRigTest, OnlyTheFrontViewFollowsATargetAndNotWhilePaused) {
    manager->Options().SetDepthOfFieldAllowed(true);
    Show();
    auto fish = New<GameObject>();
    fish->GetTransform().SetPosition({25, 0, 0});
    rig.SetTarget(&fish->GetTransform());
    EXPECT_FALSE(rig.GetTarget());

    rig.ApplyMode(CameraMode::FrontView);
    rig.SetTarget(&fish->GetTransform());
    EXPECT_TRUE(manager->Effects().IsDepthOfFieldOn());
    RunFrames(100);
    auto followed = Eye();
    EXPECT_GT(followed.x, 2);
    manager->Options().SetPaused(true);
    RunFrames(5);
    EXPECT_EQ(Eye(), followed);

    Object::DestroyImmediate(fish);
    RunFrames();
    EXPECT_FALSE(rig.HasTarget());
    rig.Pan({});
    EXPECT_FALSE(manager->Effects().IsDepthOfFieldOn());

    manager->Effects().ApplyDepthOfField(true);
    rig.Pan({});
    EXPECT_TRUE(manager->Effects().IsDepthOfFieldOn()) << "the target didn't change";
}

TEST_F(CameraRigTest, AViewpointLooksAtTheTankAndTurnsInPlace) {
    Show();
    auto room = Add<Room>();
    room->GetTransform().SetPosition({0, -50, 0});
    rig.AttachToViewpoint(Vector3(0, 30, -200), room);
    RunFrames();
    EXPECT_EQ(room->outside, false);
    EXPECT_LT(Vector2::Distance(Vector2(InView({})), {0.5f, 0.5f}), 0.001f);

    auto pitch = rig.GetTransform().EulerAngles().x;
    rig.AddYaw(-100, false);
    rig.AddPitch(50, false);
    rig.Zoom(-100, false);
    RunFrames();
    EXPECT_EQ(Eye(), Vector3(0, -20, -200));
    EXPECT_LT(Vector3::Distance(rig.GetTransform().EulerAngles(), {pitch - 10, 10, 0}), 0.01f);
    EXPECT_EQ(camera.fieldOfView, 10);

    rig.ApplyMode(CameraMode::External);
    EXPECT_FALSE(camera.IsActiveAndEnabled());
    rig.AttachToViewpoint({}, room);
    EXPECT_EQ(rig.GetMode(), CameraMode::Orbit);
    EXPECT_EQ(room->outside, true);
    EXPECT_TRUE(camera.IsActiveAndEnabled());
    EXPECT_EQ(camera.fieldOfView, 25);

    // The room also hears of the other ways out.
    for (auto leave : {+[](CameraRig& rig) { rig.ApplyMode(CameraMode::FrontView); },
                       +[](CameraRig& rig) { rig.FrameSide(WallSide::Front, /*immediate*/ false); }}) {
        rig.AttachToViewpoint(Vector3(0, 30, -200), room);
        EXPECT_EQ(room->outside, false);
        leave(rig);
        EXPECT_FALSE(rig.IsViewpointMode());
        EXPECT_EQ(room->outside, true);
    }
}

struct RenderWatcher : Component {
    void OnPreRender() override { shadingModes.push_back(WorldManager::Instance()->Options().Values().shadingMode); }
    std::vector<ShadingMode> shadingModes;
};

TEST_F(CameraRigTest, AScreenshotHasTheCamerasSizeAndLeavesOptionsAndEffectsAsTheyWere) {
    StartDrawing(24, 16);
    Show();
    auto watcher = rig.GetGameObject().AddComponent<RenderWatcher>();
    auto options = manager->Options().Values();
    rig.CapturePng(CaptureQuality::AsShown);
    auto shot = rig.CapturePng(CaptureQuality::Best);
    CameraRig::CaptureCameraPng(camera, CaptureQuality::AsShown, watcher.Get());
    EXPECT_THAT(watcher->shadingModes, testing::ElementsAre(ShadingMode::Off, ShadingMode::Fine));
    EXPECT_TRUE(watcher->IsEnabled());

    Texture2D decoded(1, 1);
    ASSERT_TRUE(ImageConversion::LoadImage(decoded, shot.png));
    EXPECT_EQ(std::tuple(shot.width, shot.height, decoded.Width(), decoded.Height()), std::tuple(24, 16, 24, 16));
    EXPECT_FALSE(camera.targetTexture);

    manager->Options().SetSmoothEdges(false);
    EXPECT_EQ(CameraRig::RenderCameraToTexture(camera, CaptureQuality::AsShown)->Descriptor().samples, 1);
    EXPECT_EQ(CameraRig::RenderCameraToTexture(camera, CaptureQuality::Best)->Descriptor().samples, 4);

    auto destroyed = Add<Camera>();
    Object::Destroy(destroyed);
    EXPECT_THROW(CameraRig::CaptureCameraPng(*destroyed, CaptureQuality::Best), NullReferenceError);
    EXPECT_EQ(manager->Options().Values(), options);
}

TEST_F(CameraRigTest, AThumbnailLeavesEveryViewAsItWas) {
    StartDrawing(24, 16);
    auto& host = Show();
    auto room = Add<Room>();
    rig.AttachToViewpoint(Vector3(90, 30, -200), room);
    camera.cullingMask = {};
    manager->Options().SetSceneVisible(false);
    for (auto mode : {CameraMode::Viewpoint, CameraMode::Orbit, CameraMode::FrontView}) {
        rig.ApplyMode(mode);
        rig.AddYaw(40, true);
        rig.Zoom(-0.5f, true);
        RunFrames();
        auto view = camera.ProjectionMatrix() * camera.WorldToCameraMatrix();

        auto thumbnail = rig.RenderTankThumbnail(host);
        EXPECT_THAT(thumbnail->GetPixel(3, 3), LooksLike(Color(0.5f, 0.53f, 0.55f)));
        EXPECT_EQ(thumbnail->Width(), thumbnail->Height());
        RunFrames();
        EXPECT_EQ(rig.GetMode(), mode);
        EXPECT_EQ(camera.ProjectionMatrix() * camera.WorldToCameraMatrix(), view);
        EXPECT_EQ(camera.clearFlags, CameraClearFlags::Skybox);
        EXPECT_FALSE(manager->Options().Values().sceneVisible);
    }
    const Ref followed(&room->GetTransform());
    rig.SetTarget(followed);
    rig.RenderTankThumbnail(host);
    EXPECT_EQ(rig.GetTarget(), followed);
}

TEST_F(CameraRigTest, AfterAThumbnailTheTankIsShownForTheCameraThatHasTakenOver) {
    StartDrawing(24, 16);
    auto& host = Show();
    manager->Options().SetSceneVisible(true);
    camera.cullingMask = {};
    auto behind = Add<Camera>();
    behind->GetTransform().SetPositionAndRotation({0, 0, 100}, Quaternion::Euler(0, 180, 0));
    rig.ApplyMode(CameraMode::External);
    CameraRig::SetViewCamera(*behind);

    rig.RenderTankThumbnail(host);
    EXPECT_EQ(rig.GetMode(), CameraMode::External);
    EXPECT_EQ(manager->GetPlanarReflection().ViewCamera(), behind);
    EXPECT_FALSE(host.Surround().GetTankShell()->GetOuterPane(WallSide::Back).gameObject->IsActiveSelf());
}

}
}
