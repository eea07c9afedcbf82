#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/view/RenderSettings.h"
#include "rendering/ViewportScaleCamera.h"
#include "rendering/effects/PostEffect.h"
#include "support/PlainCreature.h"
#include "support/WorldFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/ColourAnalysis.h"
#include "world/cameras/SideSnapshotCamera.h"
#include "world/cameras/WalkCamera.h"
#include "world/glass/HostSurround.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/SuspendedParticles.h"
#include "world/hosts/tank/WallPaint.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldOptions.h"

namespace game {
namespace {

using namespace engine;

struct ViewTest : WorldFixture {
    Ref<BoxCollider> AddBlock(const Vector3& centre, const Vector3& size) {
        auto object = New<GameObject>();
        object->SetLayer(manager->Layers().itemLayer);
        object->GetTransform().SetPosition(centre);
        auto box = object->AddComponent<BoxCollider>();
        box->SetSize(size);
        return box;
    }
    Camera* MirroredCamera() const { return manager->GetPlanarReflection().ViewCamera().Get(); }

    CameraRig& rig = manager->GetCameraRig();
    WalkCamera& walker = manager->GetWalkCamera();
    Transform& eye = walker.GetTransform();
};

TEST_F(ViewTest, TheWalkerTakesTheViewOnlyWhileItsHostIsShown) {
    walker.SetActive(true);
    walker.Move(Vector3::one, 1);
    walker.Look({9, 9});
    walker.Zoom(1);
    EXPECT_FALSE(walker.IsCameraEnabled());
    EXPECT_EQ(eye.LocalToWorldMatrix(), Matrix4x4::identity);
    EXPECT_EQ(walker.GetCamera().fieldOfView, 60);

    for (auto [size, speed] : {std::pair{Vector3(30, 20, 20), 10.0f}, {Vector3(120, 40, 30), 15.6f}, {Vector3(240, 90, 90), 30.0f}}) {
        Show(New<PlainSceneSource>(size));
        EXPECT_EQ(rig.GetMode(), CameraMode::Orbit);
        EXPECT_EQ(&manager->ViewCamera(), &rig.GetCamera());
        EXPECT_EQ(MirroredCamera(), &rig.GetCamera());
        walker.SetActive(true);
        EXPECT_EQ(rig.GetMode(), CameraMode::External);
        EXPECT_EQ(MirroredCamera(), &walker.GetCamera());
        EXPECT_NEAR(walker.MoveSpeed(), speed, 0.01f);
    }
    manager->Fog().SetFogColor({0, 1, 0, 0.25f});
    RunFrames();
    EXPECT_EQ(RenderSettings::Current().fogStartDistance, -50);
}

TEST_F(ViewTest, TheWalkerStaysInTheWaterAndOutOfItems) {
    Show();
    auto block = AddBlock({0, -10, 0}, {20, 20, 20});
    walker.SetActive(true);
    Bounds reach;
    for (int step = 0; step < 300; ++step) {
        walker.Look({Random::Range(-300.0f, 300.0f), Random::Range(-300.0f, 300.0f)});
        walker.Move(Vector3::forward, 2);
        reach.Encapsulate(eye.Position());
        ASSERT_FALSE((Bounds{{0, -10, 0}, Vector3::one * 10.5f}).Contains(eye.Position()));
        ASSERT_LE(std::abs(Mathf::DeltaAngle(0, eye.EulerAngles().x)), 85.1f);
        ASSERT_NEAR(eye.Right().y, 0, 1e-3f);
    }
    EXPECT_LT(Vector3::Distance(reach.Min(), {-29, -19, -19}), 0.1f);
    EXPECT_LT(Vector3::Distance(reach.Max(), {29, 18, 19}), 0.1f);

    eye.SetPositionAndRotation({20, 10, 0}, Quaternion::identity);
    walker.Move(Vector3::right, 2);
    auto place = eye.Position();
    walker.SetActive(false);
    walker.SetActive(true);
    EXPECT_EQ(eye.Position(), place);
    block->GetTransform().SetPosition(place);
    RunFrames();
    walker.SetActive(true);
    EXPECT_GT(Vector3::Distance(eye.Position(), place), 10);
    EXPECT_LT(Vector3::Distance(eye.Forward(), -eye.Position().Normalized()), 0.01f) << "it looks at the middle";
}

TEST_F(ViewTest, TheWalkersPitchAndZoomHaveLimits) {
    Show();
    walker.SetActive(true);
    struct Case {
        float pitch, pointer, expected;
    };
    for (auto [pitch, pointer, expected] : {Case{0, 40, -10}, Case{-84, 999, -85}, Case{84, -999, 85}, Case{87, -9, 87}, Case{87, 4, 86}}) {
        eye.SetLocalEulerAngles({pitch, 0, 0});
        walker.Look({0, pointer});
        EXPECT_NEAR(Mathf::DeltaAngle(0, eye.EulerAngles().x), expected, 0.02f);
    }
    for (auto [amount, fieldOfView] : {std::pair{-1.0f, 57.0f}, {99.0f, 70.0f}, {-99.0f, 30.0f}}) {
        walker.Zoom(amount);
        EXPECT_EQ(walker.GetCamera().fieldOfView, fieldOfView);
    }
}

TEST_F(ViewTest, CreaturesChooseTheirDetailForWhoeverLooks) {
    auto& host = Show();
    auto creature = New<GameObject>()->AddComponent<PlainCreature>();
    host.AddCreature(creature);
    for (bool walks : {false, true, false}) {
        walker.SetActive(walks);
        for (int frame = 0; frame < 10; ++frame) {
            RunFrames();
            if (creature->viewer) EXPECT_EQ(std::exchange(creature->viewer, nullptr), &manager->ViewCamera()) << walks;
        }
    }
    EXPECT_EQ(creature->detailUpdates, 3);
}

TEST_F(ViewTest, ASideSnapshotFramesTheFrontAndLeavesTheWorldAsItWas) {
    StartDrawing();
    auto snapshots = SideSnapshotCamera::Create();
    EXPECT_FALSE(snapshots->Capture(8, 8, SnapshotBackdrop::Shown));
    auto& host = Show(New<PlainSceneSource>(Vector3(80, 30, 20)));
    host.Surround().ApplyDefaultWallBackground();
    auto creature = New<GameObject>()->AddComponent<PlainCreature>();
    host.AddCreature(creature);
    walker.SetActive(true);
    manager->GetSuspendedParticles().SetSuspendedParticlesHidden(true);

    snapshots->GetCamera().fieldOfView = 60;
    auto picture = snapshots->Capture(32, 16, SnapshotBackdrop::Shown);
    EXPECT_LT(Vector3::Distance(snapshots->GetTransform().Position(), {0, 0, -(34.64f + 10 + 6)}), 0.01f);
    EXPECT_EQ(picture->Width(), 32);
    EXPECT_EQ(picture->GetPixel(16, 8).a, 1);
    EXPECT_TRUE(manager->GetSuspendedParticles().AreSuspendedParticlesHidden());

    manager->GetSuspendedParticles().SetSuspendedParticlesHidden(false);
    EXPECT_EQ(snapshots->Capture(32, 16, SnapshotBackdrop::Hidden)->GetPixel(16, 8).a, 0);
    EXPECT_FALSE(manager->GetSuspendedParticles().AreSuspendedParticlesHidden());
    EXPECT_TRUE(host.Surround().IsSurroundShown());
    EXPECT_EQ(MirroredCamera(), &walker.GetCamera());
    EXPECT_THAT(creature->calls, testing::ElementsAre("suspend", "revive", "suspend", "revive"));
}

TEST_F(ViewTest, ColoursAreCountedByHueSaturationAndValue) {
    StartDrawing();
    auto picture = New<Texture2D>(4, 1);
    picture->filterMode = FilterMode::Point;
    picture->SetPixels(std::vector<Color>{{1, 0, 0.3f}, {0.4f, 0.4f, 0.38f}, {0, 0.6f, 0.6f}, {1, 1, 0.6f}});
    auto shares = manager->Colours().AnalyseColours(picture);
    EXPECT_THAT(shares.hues, testing::Pointwise(testing::FloatNear(0.002f), {0.25f, 0.0f, 0.0f, 0.1f, 0.0f, 0.15f}));
    EXPECT_EQ(shares.grey, 0.25f);
    EXPECT_TRUE(ColourAnalysis::InHueWindow(0.083f));
    EXPECT_FALSE(ColourAnalysis::InHueWindow(0.0831f));
    EXPECT_THROW(manager->Colours().AnalyseColours({}), NullReferenceError);
}

TEST_F(ViewTest, PaintShadesTheWallBackgroundWhereItsPointsLie) {
    StartDrawing();
    manager->Options().ApplyDefaultOptions();
    auto& host = dynamic_cast<PlacementSceneHost&>(Show(New<PlainSceneSource>(Vector3(30.4f, 20.5f, 10))));
    auto& paint = host.Paint();
    EXPECT_THAT(paint.GetPaintPoints(), testing::IsEmpty());
    paint.ClearPaint();
    host.Surround().ApplyDefaultWallBackground();
    paint.PaintValues(std::vector<float>(31 * 20));
    EXPECT_FALSE(paint.PaintTexture());

    std::vector<float> values;
    for (auto& point : paint.GetPaintPoints()) values.push_back(point.x < 0 && point.y > 0 ? 0 : 1);
    // The wall reaches into the glass on both sides.
    ASSERT_EQ(values.size(), 31 * 20);
    EXPECT_EQ(paint.GetPaintNormals().back(), Vector3::back);
    paint.PaintValues(std::span(values).first(9));
    EXPECT_FALSE(paint.PaintTexture());

    auto before = DrawFrame();
    paint.PaintValues(values);
    auto painted = DrawFrame();
    EXPECT_LT(painted.At(22, 30).b, before.At(22, 30).b - 0.1f);
    EXPECT_THAT(painted.At(42, 30), LooksLike(before.At(42, 30)));
    EXPECT_THAT(painted.At(22, 16), LooksLike(before.At(22, 16)));
    paint.ClearPaint();
    EXPECT_THAT(DrawFrame().At(22, 30), LooksLike(before.At(22, 30)));
}

}
}
