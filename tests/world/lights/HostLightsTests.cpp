#include "engine/view/RenderSettings.h"
#include "support/BoxLamp.h"
#include "support/WorldFixture.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/lights/BarFixtureObject.h"
#include "world/lights/HostLights.h"
#include "world/lights/LampObject.h"
#include "world/lights/LightDefinition.h"
#include "world/manager/WorldLighting.h"

namespace game {
namespace {

using namespace engine;

struct LampFacts {
    Vector2 place;
    float intensity = 1;
    Color colour = Color::white;
};

struct HostLightsTest : WorldFixture {
    HostLights& ShowLamps(std::vector<LampFacts> lamps, float baseLevel) {
        source->createLights = [=](SceneHost& host, int) {
            SourceLights lights{.definitions = {}, .objects = {}, .baseLevel = baseLevel};
            for (auto& lamp : lamps) {
                lights.definitions.push_back(New<LightDefinition>(host, lamp.place, 5.0f, 45.0f, lamp.intensity, lamp.colour));
                auto object = New<GameObject>()->AddComponent<BoxLamp>();
                object->Initialize(host, PartMotion::Static);
                object->box = {{lamp.place.x, 21, lamp.place.y}, {5, 1, 5}};
                lights.objects.push_back(object);
            }
            return lights;
        };
        return Show(source).Lights();
    }
    float Sky() const { return manager->Assets().skybox->GetFloat(ShaderProperties::EnvironmentLight); }
    static float Global(PropertyId id) { return Shader::Globals().GetFloat(id); }

    Ref<PlainSceneSource> source = New<PlainSceneSource>();
};

TEST_F(HostLightsTest, ALampSnapsToTheCentreLinesAndStaysOverTheTank) {
    auto& host = Show(New<PlainSceneSource>(Vector3(60, 20, 40)));
    EXPECT_TRUE(Vector4::Distance(LightDefinition(host).GetShape(), {0, 0, 10, 3.5265f}) < 0.001f);

    LightDefinition lamp(host, {0.6f, -99}, 8, 90, 2, {1, 0.5f, 0});
    EXPECT_EQ(lamp.GetPosition(), Vector2(0, -20));
    EXPECT_EQ(lamp.Angle(), 85);
    EXPECT_EQ(lamp.GetColorWithIntensity(), Color(1, 0.5f, 0, 2));
    lamp.MoveTo({99, -0.7f});
    lamp.SetAngle(-5);
    EXPECT_EQ(lamp.GetShape(), Vector4(22, 0, 8, 0));
}

TEST_F(HostLightsTest, TheBrightestLampSetsTheSceneLight) {
    auto& lights = ShowLamps({{{-10, 3}, 2, {1, 0, 0}}, {{10, 0}, 4, {0, 0, 1}}}, 1);
    EXPECT_EQ(lights.DefaultLightCount(), 0);
    EXPECT_EQ(manager->Lighting().SceneLight().intensity, 8);
    EXPECT_EQ(RenderSettings::Current().ambientLight, Color(4, 4, 4, 4));
    EXPECT_EQ(Global(ShaderGlobals::LightCount), 2);
    EXPECT_EQ(Global(ShaderGlobals::LightNormaliser), 0.25f);
    EXPECT_EQ(Shader::Globals().GetVector(ShaderGlobals::LightColours), Vector4(1, 0, 0, 0.5f));
    EXPECT_TRUE(Vector4::Distance(Shader::Globals().GetVector(ShaderGlobals::LightShapes), {-10, 3, 5, 40}) < 0.001f);
    EXPECT_EQ(Sky(), 1);
    EXPECT_EQ(lights.GetLightSummary(), Vector4(0.5f, 0, 0.5f, 4));
}

TEST_F(HostLightsTest, LampsThatAreAllOffLeaveTheDaylightAndFiniteShares) {
    ShowLamps({{{}, 1}}, 0);
    const auto besideLamp = Global(ShaderGlobals::Daylight);
    ShowLamps({{{}, 0}}, 0);
    EXPECT_GT(Global(ShaderGlobals::Daylight), besideLamp);
    EXPECT_EQ(manager->Lighting().LightIntensity(), 0);
    EXPECT_EQ(Global(ShaderGlobals::LightNormaliser), 0);
    EXPECT_EQ(Shader::Globals().GetVector(ShaderGlobals::LightColours).w, 0);
}

TEST_F(HostLightsTest, ATankWithoutLampsHasOneBarInTheColourOfItsAmbientLight) {
    source->ambientLight = {0.1f, {1, 0.5f, 0}};
    auto& lights = Show(source).Lights();
    lights.RebuildLights();
    EXPECT_EQ(lights.DefaultLightCount(), 1);
    EXPECT_EQ(Sky(), 0.4f);
    EXPECT_EQ(Global(ShaderGlobals::LightNormaliser), 1);
    EXPECT_EQ(lights.GetLightSummary(), Vector4(1, 0.5f, 0, 0.2f));

    RunFrames();
    auto bar = FindObjectOfType<BarFixtureObject>();
    auto material = bar->Materials().front();
    EXPECT_EQ(material->GetColor(ShaderProperties::LampColour), Color(0.2f, 0.1f, 0, 0.2f));
    EXPECT_EQ(material->renderQueue, 2000);
    manager->GetCameraRig().AddPitch(45, true);
    RunFrames(2);
    EXPECT_EQ(material->renderQueue, 3010);
    manager->Options().SetSceneVisible(false);
    EXPECT_FALSE(bar->Visual()->IsActiveSelf());

    manager->ShowSource({});
    RunFrames();
    EXPECT_FALSE(Alive(bar) || Alive(material));
}

TEST_F(HostLightsTest, NightReplacesTheLampsWithADimBlueUntilDay) {
    auto& lights = ShowLamps({{{}, 3}}, 0.3f);
    auto lamp = As<BoxLamp>(lights.GetLightObject(0));
    manager->Lighting().SetNightMode(true);
    EXPECT_EQ(Global(ShaderGlobals::LightCount), 0);
    EXPECT_EQ(Global(ShaderGlobals::Daylight), 0);
    EXPECT_THAT(RenderSettings::Current().ambientLight, LooksLike(Color(0.03f, 0.03f, 0.6f, 0.6f)));
    EXPECT_EQ(lamp->colourOverride, RenderSettings::Current().ambientLight);
    EXPECT_EQ(Sky(), 0.15f);

    manager->Lighting().SetNightMode(false);
    EXPECT_EQ(Global(ShaderGlobals::LightCount), 1);
    EXPECT_FALSE(lamp->colourOverride);
    EXPECT_EQ(Sky(), 0.6f);
}

TEST_F(HostLightsTest, SingleLampsAreEditedPickedAndGivenTheirWalls) {
    auto& lights = ShowLamps({{{-25, 0}}, {{25, 0}}, {{5, -15}}, {{5, 15}}}, 0);
    lights.AssignNearestWalls();
    for (int index = 0; auto wall : {WallSide::Left, WallSide::Right, WallSide::Front, WallSide::Back})
        EXPECT_EQ(lights.GetLightDefinition(index++)->nearestWall, wall);

    EXPECT_FALSE(lights.LightOverlapsOthers(1));
    lights.SetLightRadius(2, 21);
    EXPECT_TRUE(lights.LightOverlapsOthers(1));
    EXPECT_TRUE(As<BoxLamp>(lights.GetLightObject(2))->dirty);
    for (auto unknown : {-1, 4}) {
        lights.SetLightRadius(unknown, 1);
        EXPECT_FALSE(lights.GetLightDefinition(unknown) || lights.GetLightObject(unknown) || lights.LightOverlapsOthers(unknown));
    }

    auto& camera = manager->GetCameraRig().GetCamera();
    EXPECT_EQ(lights.LightIndexUnderPointer(Vector2(camera.WorldToScreenPoint({25, 21, 0}))), 1);
    EXPECT_EQ(lights.LightIndexUnderPointer(Vector2(camera.WorldToScreenPoint({}))), -1);

    auto former = lights.GetLightObject(0);
    lights.RecreateSourceLights();
    EXPECT_FALSE(Alive(former));
    EXPECT_EQ(lights.LightDefinitionCount(), 4);
}

TEST_F(HostLightsTest, AHostThatWasNeverInitialisedLightsNothing) {
    expectedError = "no list of lamps";
    manager->GetDefaultSceneHost()->Lights().RecreateSourceLights();
    manager->GetDefaultSceneHost()->Lights().RefreshLighting();
    EXPECT_EQ(world.log.Entries().size(), 1u);
    EXPECT_EQ(manager->Lighting().LightIntensity(), 0);
}

}
}
