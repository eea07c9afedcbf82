#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/RenderManager.h"
#include "support/WorldFixture.h"
#include "world/glass/HostSurround.h"
#include "world/glass/WallBackgroundDefinition.h"
#include "world/items/BubbleEmitter.h"
#include "world/surface/RippleSimulation.h"
#include "world/surface/WaterSurface.h"

namespace game {
namespace {

using namespace engine;

struct WaterSurfaceTest : WorldFixture {
    WaterSurface& ShowTank(const Vector3& size) {
        manager->Options().SetRipples(true);
        surface = Show(New<PlainSceneSource>(size)).GetSurface();
        surface->ClearDripEmitters();
        return *surface;
    }
    /// A tank with a field of 72 × 72 cells, all at rest.
    void ShowDrawnTank() {
        ShowTank({20, 20, 20}).SetSimulationEnabled(false);
        StartDrawing(8, 8);
        surface->SetSimulationEnabled(true);
    }
    Ref<Texture> RippleTexture() { return surface->Materials()[0]->GetTexture(ShaderProperties::RippleTexture); }
    /// Returns the largest height or depth in some columns of the field's middle row.
    float Unrest(int from = 0, int to = 72) {
        Picture field(As<RenderTexture>(RippleTexture()));
        auto unrest = 0.0f;
        for (auto x = from; x < to; ++x) unrest = std::max(std::abs(field.At(x, 36).r), unrest);
        return unrest;
    }
    /// Adds a ball whose upper half is out of the water.
    Ref<Rigidbody> AddBall(float mass, float x) {
        auto ball = New<GameObject>();
        ball->SetLayer(manager->Layers().itemLayer);
        ball->GetTransform().SetPosition({x, surface->GetHost()->GetSurfaceHeight(), 0});
        ball->AddComponent<SphereCollider>()->SetRadius(0.4f);
        auto body = ball->AddComponent<Rigidbody>();
        body->SetUseGravity(false);
        body->SetMass(mass);
        return body;
    }

    Ref<WaterSurface> surface;
};

TEST_F(WaterSurfaceTest, TheGridFollowsTheTanksSize) {
    ShowTank({60, 40, 40});
    EXPECT_EQ(surface->GetMeshFilter()->sharedMesh->VertexCount(), 205 * 137);
    EXPECT_EQ(RippleTexture()->Width(), 200);
    EXPECT_EQ(RippleTexture()->Height(), 136);
    EXPECT_FALSE(surface->ApplyViewerHeight(19));
    EXPECT_EQ(surface->GetMeshRenderer()->SharedMaterial()->GetShader(), Shader::Find(Shaders::SurfaceBelow));
    EXPECT_TRUE(surface->ApplyViewerHeight(19.1f));

    EXPECT_EQ(RippleSimulation(3, 3).GetOutput()->Width(), 8);
    EXPECT_THROW(WaterSurface::Create(*Add<SceneHost>()), ArgumentError);
}

TEST_F(WaterSurfaceTest, ARippleSpreadsAndDiesAway) {
    ShowDrawnTank();
    surface->Disturb({-5, 0}, -200);
    RunFrames(2);
    EXPECT_GT(Unrest(15, 21), 1);
    EXPECT_LT(Unrest(36, 72), 0.001f);

    surface->SetPaused(true);
    RunFrames(25);
    EXPECT_LT(Unrest(36, 72), 0.001f);
    surface->SetPaused(false);
    RunFrames(25);
    EXPECT_GT(Unrest(36, 72), 0.2f);

    // Long frames must not let it blow up.
    for (int frame = 0; frame < 250; ++frame) world.RunFrame(frame % 3 ? 0.1f : 0.02f);
    EXPECT_LT(Unrest(), 0.02f);
}

TEST_F(WaterSurfaceTest, WavesLeaveNoDarkGapsAtTheWall) {
    StartDrawing(160, 120);
    world.quality.antiAliasing = 4;   // then the middle of a pixel at the rim can lie beside the surface
    ShowTank({20, 20, 20});
    surface->GetHost()->Surround().SetWallBackground(*WallBackgroundDefinition::Create(Color::white, Color::white));
    // where wall and surface meet
    auto findDarkest = [&] {
        auto picture = DrawFrame();
        auto darkest = 1.0f;
        for (int x = 60; x < 100; ++x)
            for (int y = 60; y < 110; ++y) darkest = std::min(picture.At(x, y).b, darkest);
        return darkest;
    };
    const auto calm = findDarkest();
    for (float x : {-3, 0, 3}) surface->Disturb({x, 9}, -200);
    for (int frame = 0; frame < 10; ++frame) EXPECT_GT(findDarkest(), 0.85f * calm);
}

TEST_F(WaterSurfaceTest, TheOptionReleasesTheField) {
    ShowTank({20, 20, 20});
    auto field = RippleTexture();
    manager->Options().SetRipples(true);
    EXPECT_EQ(RippleTexture(), field);
    manager->Options().SetRipples(false);
    surface->Disturb({}, 5);
    EXPECT_FALSE(Alive(field));
    EXPECT_EQ(RippleTexture(), Texture2D::BlackTexture());
}

TEST_F(WaterSurfaceTest, BubblesBurstIntoRipples) {
    ShowDrawnTank();
    RunFrames(5);
    EXPECT_LT(Unrest(), 0.001f);
    BubbleEmitter::Create(manager->CurrentHost(), 0.1f, Vector3::zero);
    RunFrames(5);
    EXPECT_GT(Unrest(), 0.05f);
}

TEST_F(WaterSurfaceTest, TheRoomKeepsTheRipplesOfTheNextTank) {
    ShowTank({20, 20, 20});
    manager->Hosts().SetCurrentHost(New<PlainSceneSource>(Vector3(20, 20, 20)));
    RunFrames();
    surface = manager->CurrentHost()->GetSurface();
    EXPECT_EQ(RenderManager::Instance()->causticsProjectorMaterial->GetTexture(ShaderProperties::RippleTexture), RippleTexture());
}

TEST_F(WaterSurfaceTest, ThePointerTouchesTheWaterOnlyInsideTheTank) {
    ShowDrawnTank();
    auto camera = Add<Camera>();
    surface->SetViewCamera(*camera);
    Vector2 centre(4, 4);
    for (auto [x, pitch] : {std::pair(3.0f, 0.0f), {3.0f, -90.0f}, {11.0f, 90.0f}}) {
        camera->GetTransform().SetPositionAndRotation({x, 50, 0}, Quaternion::Euler(pitch, 0, 0));
        EXPECT_FALSE(surface->TouchWater(centre));
    }
    camera->GetTransform().SetPosition({5, 50, 0});
    EXPECT_LT(Vector3::Distance(surface->PointerHit(centre).value(), {5, 0, 0}), 0.01f);
    EXPECT_EQ(surface->PointerHitAtLevel(centre).value().y, 9);
    EXPECT_TRUE(surface->TouchWater(centre));
    RunFrames();
    EXPECT_GT(Unrest(51, 57), 1);
}

TEST_F(WaterSurfaceTest, BodiesMakeRipplesAndHeavyOnesArePulledUnder) {
    ShowDrawnTank();
    auto light = AddBall(0.01f, -5);
    auto heavy = AddBall(1, 5);
    light->SetVelocity({0, -1, 0});
    RunFrames(5);
    EXPECT_NEAR(light->Velocity().y, -1, 0.01f);
    EXPECT_LT(heavy->Velocity().y, -0.5f);
    EXPECT_GT(Unrest(15, 21), 0.1f);
}

TEST_F(WaterSurfaceTest, EmittersDripAtTheirRateInTheirArea) {
    ShowDrawnTank();
    surface->AddDripEmitter({.x = 4, .y = -0.1f, .width = 2, .height = 0.2f}, 20, 120);
    RunFrames(3);
    EXPECT_GT(Unrest(48, 60), 0.1f);
    EXPECT_LT(Unrest(0, 30), 0.001f);

    // Drips and waves slow down together, so that slow frames raise no peaks.
    auto roughestOf = [&](float frameSeconds) {
        float roughest = 0;
        for (int frame = 0; frame < 30; ++frame) {
            world.RunFrame(frameSeconds);
            roughest = std::max(roughest, Unrest());
        }
        return roughest;
    };
    const auto quick = roughestOf(0.016f);
    EXPECT_LT(roughestOf(0.5f), 2 * quick);

    DripEmitter slow({}, 1, 0.5f);
    EXPECT_EQ(slow.Update(*surface, 0.75f), 0);
    EXPECT_EQ(slow.Update(*surface, 1.5f), 2);
    EXPECT_EQ(slow.Update(*surface, 0.75f), 1);
}

}
}
