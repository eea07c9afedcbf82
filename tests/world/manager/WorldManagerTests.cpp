#include "engine/view/RenderSettings.h"
#include "rendering/effects/HazeEffect.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectIds.h"
#include "support/WorldFixture.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/manager/ScreenEffects.h"
#include "world/manager/WorldFog.h"

namespace game {
namespace {

using namespace engine;

using WorldManagerTest = WorldFixture;

struct CountingMirror : IReflectionSurface {
    void MarkDirty() override { ++marks; }
    void RenderIfDirty() override { ++renders; }
    void SetResolution(int side) override { resolution = side; }

    int marks = 0;
    int renders = 0;
    int resolution = 0;
};

Vector4 Global(PropertyId id) { return Shader::Globals().GetVector(id); }

TEST_F(WorldManagerTest, TimeRunsOnlyWhileAHostIsShownUnpaused) {
    RunFrames(5);
    EXPECT_EQ(manager->TimeVector(), Vector4());

    manager->Hosts().SetCurrentHost(New<PlainSceneSource>());
    RunFrames(50);
    manager->Options().SetPaused(true);
    RunFrames(5);
    EXPECT_LT(Vector4::Distance(Global(ShaderGlobals::WorldTime), {0.05f, 1, 2, 3}), 1e-4f);
}

TEST_F(WorldManagerTest, MirrorsAreMarkedOnceARequestOrInEveryFrame) {
    auto mirror = New<CountingMirror>();
    auto& reflections = manager->Reflections();
    reflections.RegisterReflectionSurface(mirror);
    RunFrames(3);
    EXPECT_EQ(std::exchange(mirror->marks, 0), 3);

    manager->Options().SetContinuousReflections(false);
    manager->RequestRefresh();
    RunFrames(3);
    reflections.SetReflectionResolution(reflections.ReflectionResolution());
    RunFrames();
    EXPECT_EQ(std::exchange(mirror->marks, 0), 1);

    reflections.SetReflectionResolution(256);
    RunFrames();
    EXPECT_EQ(mirror->resolution, 256);
    manager->RequestRefresh(true);
    EXPECT_EQ(mirror->marks, 2);
    EXPECT_TRUE(reflections.UnregisterReflectionSurface(mirror));
    EXPECT_FALSE(reflections.UnregisterReflectionSurface(mirror));
}

TEST_F(WorldManagerTest, TheDefaultOptionsAreSetAndSavedOnce) {
    auto& options = manager->Options();
    options.ApplyDefaultOptions();
    EXPECT_TRUE(Shader::IsKeywordEnabled(ShaderKeywords::LightEffects));
    EXPECT_TRUE(Shader::IsKeywordEnabled(ShaderKeywords::SimpleShading));
    EXPECT_EQ(options.Values().fishLimit, 50);

    options.SetLightEffects(false);
    RenderSettings::Current().skybox = {};
    options.ApplyDefaultOptions();
    EXPECT_FALSE(Shader::IsKeywordEnabled(ShaderKeywords::LightEffects));
    EXPECT_TRUE(RenderSettings::Current().skybox);
    EXPECT_EQ(shell->saveCount, 1);
}

TEST_F(WorldManagerTest, OptionsKeepToTheirLimits) {
    auto& options = manager->Options();
    for (auto [mode, count] : {std::pair{-1, 0}, {1, 1}, {4, 4}, {5, 0}}) {
        options.SetVSyncMode(mode);
        EXPECT_EQ(options.Values().vSyncMode, mode);
        EXPECT_EQ(world.quality.vSyncCount, count);
    }
    options.SetCameraSpeed(2);
    EXPECT_EQ(options.Values().cameraSpeed, 1);

    auto& effects = manager->Effects();
    effects.ApplyDepthOfField(true);
    options.SetDepthOfFieldAllowed(true);
    EXPECT_FALSE(effects.IsDepthOfFieldOn());
    effects.ApplyDepthOfField(true);
    EXPECT_TRUE(effects.IsDepthOfFieldOn());
    options.SetDepthOfFieldAllowed(false);
    EXPECT_FALSE(effects.IsDepthOfFieldOn());
}

TEST_F(WorldManagerTest, TheOptionsReachTheEffectsOfEveryCamera) {
    auto& effects = manager->Effects();
    auto& options = manager->Options();
    options.ApplyDefaultOptions();
    auto walker = New<GameObject>();
    effects.AddEffects(EffectCamera::Walk, *walker);
    auto& main = effects.GetPostEffect(EffectCamera::Main)->Settings();
    auto& walk = effects.GetPostEffect(EffectCamera::Walk)->Settings();
    walker->SetActive(false);
    walker->SetActive(true);
    EXPECT_EQ(std::tuple(main.BloomEnabled, main.DirtEnabled, main.DirtThreshold), std::tuple(true, true, 0.4f));
    EXPECT_EQ(std::tuple(walk.BloomEnabled, walk.DirtEnabled, walk.DirtThreshold), std::tuple(false, true, 0.75f));
    EXPECT_TRUE(effects.Haze(EffectCamera::Walk)->IsEnabled());

    effects.ApplyDepthOfField(true);
    effects.SetDepthOfFieldTarget(&walker->GetTransform());
    EXPECT_TRUE(main.FocusEnabled && !walk.FocusEnabled);
    EXPECT_FLOAT_EQ(main.FocusSize, 720 / 4.75f);
    EXPECT_EQ(main.FocusTarget.Peek(), &walker->GetTransform());

    options.SetBloom(false);
    options.SetLensDirt(false);
    options.SetHaze(false);
    options.SetDepthOfFieldAllowed(false);
    EXPECT_FALSE(main.BloomEnabled || main.DirtEnabled || walk.DirtEnabled || main.FocusEnabled);
    EXPECT_FALSE(effects.Haze(EffectCamera::Main)->IsEnabled());
}

TEST_F(WorldManagerTest, TheMainCamerasDepthOfFieldRendersItsMasks) {
    StartDrawing();
    Show();
    manager->Options().SetDepthOfFieldAllowed(true);
    manager->Effects().ApplyDepthOfField(true);
    RunFrames();
    auto effect = manager->Effects().GetPostEffect(EffectCamera::Main);
    EXPECT_FALSE(effect->GetMaterial()) << "no frame was drawn yet";

    DrawFrame();
    EXPECT_EQ(effect->GetMaterial()->GetTexture(PostEffectIds::FocusDepthMask)->Width(), 32);
}

TEST_F(WorldManagerTest, ACaptureRaisesTheOptionsAndRestoresThem) {
    auto mirror = New<CountingMirror>();
    manager->Reflections().RegisterReflectionSurface(mirror);
    auto& options = manager->Options();
    options.SetContinuousReflections(false);
    options.SetShadingMode(ShadingMode::Simple);
    auto values = options.Values();
    auto keywords = Shader::Globals().Keywords();

    options.RaiseOptionsForCapture();
    options.RaiseOptionsForCapture();
    EXPECT_TRUE(Shader::IsKeywordEnabled(ShaderKeywords::FineShading));
    EXPECT_FALSE(Shader::IsKeywordEnabled(ShaderKeywords::SimpleShading));
    EXPECT_EQ(mirror->renders, 1);

    options.RestoreOptionsAfterCapture();
    EXPECT_EQ(options.Values(), values);
    EXPECT_EQ(Shader::Globals().Keywords(), keywords);
    options.SetBloom(true);
    options.RestoreOptionsAfterCapture();
    EXPECT_TRUE(options.Values().bloom);
}

TEST_F(WorldManagerTest, ATankHasItsPictureTakenWhenTheProgramEnds) {
    StartDrawing();
    auto source = New<PlainSceneSource>();
    Show(source);
    EXPECT_FALSE(source->thumbnail);
    world.Quit();
    EXPECT_TRUE(source->thumbnail);
}

TEST_F(WorldManagerTest, TheCameraSeesWhatTheModeNeeds) {
    struct ModeAccess : SceneHost {
        static void Set(SceneHost& host, HostMode mode) { host.*& ModeAccess::mode_ = mode; }
    };
    struct Case {
        HostMode mode;
        bool creatures;
        bool gizmo;
    };
    auto& host = Show();
    auto& mask = manager->GetCameraRig().GetCamera().cullingMask;
    using enum HostMode;
    for (auto [mode, creatures, gizmo] : {Case{Normal, true, false},
                                          {EditFish, true, false},
                                          {EditGround, false, false},
                                          {EditDecorations, false, true},
                                          {Thumbnail, false, false}}) {
        ModeAccess::Set(host, mode);
        manager->Options().ApplyCameraCulling();
        EXPECT_EQ(mask.Contains(manager->Layers().creatureRenderLayer), creatures) << int(mode);
        EXPECT_EQ(mask.Contains(WorldLayers::GizmoLayer), gizmo) << int(mode);
        EXPECT_TRUE(mask.Contains(manager->Layers().waterLayer));
        EXPECT_FALSE(mask.Contains(manager->Layers().mirrorCopyLayer));
    }
}

TEST_F(WorldManagerTest, ShadersAreToldWhereTheWaterIs) {
    Show();
    EXPECT_EQ(Global(ShaderGlobals::VolumeMin), Vector4(-29.98f, -19.98f, -19.98f, 0));
    EXPECT_EQ(Global(ShaderGlobals::VolumeMaxOpenTop), Vector4(29.98f, 999999, 19.98f, 0));
    EXPECT_EQ(Global(ShaderGlobals::FootprintSize), Vector4(59.96f, 39.96f, 0, 0));
    EXPECT_EQ(Shader::Globals().GetFloat(ShaderGlobals::SurfaceHeight), 19);

    manager->Hosts().ClearCurrentHost();
    EXPECT_EQ(Global(ShaderGlobals::VolumeMin), Vector4(-999999, -999999, -999999, 0));
    EXPECT_EQ(Shader::Globals().GetFloat(ShaderGlobals::SurfaceHeight), 9999999);
    EXPECT_EQ(Global(ShaderGlobals::WaterSize), Vector4(60, 40, 40, 0));
}

TEST_F(WorldManagerTest, FogAndHazeFollowTheCamera) {
    Show(New<PlainSceneSource>(Vector3(40, 20, 40)));   // its diagonal is 60
    auto& settings = RenderSettings::Current();
    auto& fog = manager->Fog();
    fog.SetFogColor({0, 1, 0, 0.001f});
    EXPECT_FALSE(settings.fog);
    fog.SetFogColor({0, 1, 0, 0.5f});
    EXPECT_TRUE(settings.fog);

    auto& camera = manager->GetCameraRig().GetTransform();
    for (auto [yaw, toWater] : {std::pair{0.0f, 100.0f}, {180.0f, 50.0f}}) {
        camera.SetPositionAndRotation({0, 0, -120}, Quaternion::Euler({0, yaw, 0}));
        fog.UpdateFogDistances();
        EXPECT_FLOAT_EQ(settings.fogStartDistance, toWater - 100);
        EXPECT_FLOAT_EQ(settings.fogEndDistance, toWater + 60 + 100);
    }

    manager->Effects().UpdateHazeDistances();
    EXPECT_EQ(manager->Effects().Haze(EffectCamera::Main)->settings, HazeSettings());
    manager->Options().SetHaze(true);
    manager->Effects().UpdateHazeDistances();
    EXPECT_EQ(manager->Effects().Haze(EffectCamera::Main)->settings, (HazeSettings{.distance = 150, .range = 37.5f}));
}

TEST_F(SceneTest, AWorldWithCoincidingLayersLogsOneError) {
    auto& profile = RenderStock::AddToScene(RenderQuality::Small)->Profile();
    profile.itemLayer = profile.creatureLayer;
    CreateWorld(New<PlainShell>());
    EXPECT_EQ(world.log.Count(LogKind::Error, "layers"), 1);
}

TEST(CreateWorld, ASecondWorldStartsClean) {
    TempFolder folder;
    Ref<WorldManager> earlier;
    for (int round = 0; round < 2; ++round) {
        World world(Application::Below(folder.path));
        world.log.SetPrinted(false);
        EXPECT_FALSE(WorldManager::Instance());
        earlier = CreateWorld(New<PlainShell>());
        EXPECT_EQ(WorldManager::Instance(), earlier);
        EXPECT_FALSE(earlier->CurrentHost());
        EXPECT_FALSE(Shader::IsKeywordEnabled(ShaderKeywords::LightEffects));
        earlier->Options().ApplyDefaultOptions();
        earlier->Hosts().SetCurrentHost(New<PlainSceneSource>());
        world.RunFrames(3, 0.02f);
    }
}

}
}
