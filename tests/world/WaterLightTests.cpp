#include "engine/graphics/Graphics.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/RenderSettings.h"
#include "support/PictureTest.h"
#include "support/WorldFixture.h"
#include "world/ShaderGlobals.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldOptions.h"

namespace game {
namespace {

using namespace engine;

constexpr auto GreyInWater = R"(
@include Mesh.glsl
@include Water.glsl
@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = vec4(ThroughWater(ShadeInWater(Surface(worldPosition, SurfaceNormal(), vec3(0.6), 0.0, 0.0)), worldPosition), 1); }
)";

struct WaterLightTest : WorldFixture {
    WaterLightTest() {
        StartDrawing(16, 16);
        card->AddComponent<MeshFilter>(PictureTest::Quad(-3, -3, 3, 3));
        card->AddComponent<MeshRenderer>()->SetSharedMaterial(PictureTest::MaterialOf(GreyInWater));
        camera->cullingMask = LayerMask::Of({0});
        camera->SetEnabled(false);
        camera->targetTexture = New<RenderTexture>(8, 8, 16);
        camera->fieldOfView = 2;
        manager->Hosts().SetCurrentHost(New<PlainSceneSource>());
        RenderSettings::Current().ambientLight = Color::white;
    }
    /// Returns the colour of a grey card at the place, seen from the front.
    Color ColourAt(const Vector3& place) {
        card->GetTransform().SetPosition(place);
        camera->GetTransform().SetPosition({place.x, place.y, -100});
        camera->Render();
        return Picture(camera->targetTexture).Center();
    }

    Ref<GameObject> card = New<GameObject>();
    Ref<Camera> camera = Add<Camera>();
};

TEST_F(WaterLightTest, WaterTakesTheRedOnlyWhileAHostIsShown) {
    auto front = ColourAt({0, 15, -19});
    auto deep = ColourAt({0, -15, -19});
    auto back = ColourAt({0, 15, 19});
    EXPECT_LT(deep.r, front.r - 0.02f);
    EXPECT_GT(back.b - back.r, front.b - front.r + 0.1f);

    ApplyVolumeBoundsToShaders(nullptr);
    EXPECT_THAT(ColourAt({0, -15, 19}), LooksLike(ColourAt({0, 15, -19})));
}

TEST_F(WaterLightTest, AnItemThrowsASoftShadow) {
    auto item = New<GameObject>();
    item->SetLayer(manager->Layers().itemRenderLayer);
    item->GetTransform().SetPositionAndRotation({0, 5, 0}, Quaternion::Euler(90, 0, 0));
    item->AddComponent<MeshFilter>(PictureTest::Quad(-6, -6, 6, 6));
    item->AddComponent<MeshRenderer>()->SetSharedMaterial(New<Material>(Shader::Find("common/Lit")));
    manager->Options().SetShadingMode(ShadingMode::Simple);
    RunFrames();
    auto shadowAt = [&](const Vector3& place) {
        manager->Options().SetShadingMode(ShadingMode::Off);
        const auto unshaded = ColourAt(place).g;
        manager->Options().SetShadingMode(ShadingMode::Simple);
        return unshaded - ColourAt(place).g;
    };
    const auto edge = shadowAt({6, -18, 0});
    EXPECT_GT(shadowAt({0, -18, 0}), edge + 0.02f);
    EXPECT_GT(edge, 0.02f);
    EXPECT_NEAR(shadowAt({15, -18, 0}), 0, 0.01f);
    EXPECT_NEAR(shadowAt({0, 10, 0}), 0, 0.01f);
}

TEST_F(WaterLightTest, TheCausticsMoveWithTheWorldsTime) {
    auto net = New<RenderTexture>(32, 32, 0);
    auto draw = [&] {
        Graphics::Blit(manager->Assets().waterNoise, net, New<Material>(Shader::Find(Shaders::Caustics)));
        return Picture(net);
    };
    auto before = draw();
    RunFrames(50);
    auto after = draw();
    auto changed = 0;
    for (int x = 0; x < 32; ++x) changed += !IsNear(before.At(x, 16), after.At(x, 16));
    EXPECT_GT(changed, 8);
}

}
}
