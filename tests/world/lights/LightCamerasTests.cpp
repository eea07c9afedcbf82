#include "engine/graphics/Graphics.h"
#include "engine/view/MeshRenderer.h"
#include "support/PictureTest.h"
#include "support/WorldFixture.h"
#include "world/ShaderGlobals.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/lights/HostDepthCamera.h"

namespace game {
namespace {

using namespace engine;

struct OpenWaterHost : PlacementSceneHost {
    OpenWaterHost() : PlacementSceneHost({{10, 0, 0}, {500, 50, 500}}) {}
    HostKind GetKind() const override { return HostKind::DiveSite; }
    float DepthValue() const override { return 7; }
};

struct LightCamerasTest : WorldFixture {
    static Ref<Texture> DepthMap() { return Shader::Globals().GetTexture(ShaderGlobals::DepthMapTexture); }
    /// The depth map shows it at (12, 12).
    void AddItem() {
        auto item = New<GameObject>();
        item->SetLayer(manager->Layers().itemRenderLayer);
        item->GetTransform().SetPositionAndRotation({15, 10, 12}, Quaternion::Euler(90, 0, 0));
        item->AddComponent<MeshFilter>(PictureTest::Quad(-6, -6, 6, 6));
        item->AddComponent<MeshRenderer>()->SetSharedMaterial(New<Material>(Shader::Find("common/Lit")));
    }
    static Picture PictureOf(PropertyId globalTexture) {
        auto copy = New<RenderTexture>(16, 16, 0);
        Graphics::Blit(Shader::Globals().GetTexture(globalTexture), copy);
        return Picture(copy);
    }
};

TEST_F(LightCamerasTest, TheDepthMapShowsWhereAnItemIsWhileShadingIsOn) {
    StartDrawing(8, 8);
    Show(New<PlainSceneSource>(Vector3(60, 40, 50)));
    EXPECT_EQ(std::pair(DepthMap()->Width(), DepthMap()->Height()), std::pair(2048, 1024));

    AddItem();
    RunFrames();
    EXPECT_EQ(PictureOf(ShaderGlobals::DepthMapTexture).At(12, 12).r, 1);

    manager->Options().SetShadingMode(ShadingMode::Simple);
    RunFrames();
    auto map = PictureOf(ShaderGlobals::DepthMapTexture);
    EXPECT_NEAR(map.At(12, 12).r, 0.25f, 0.01f);
    EXPECT_EQ(map.At(3, 12).r, 1);
    EXPECT_EQ(map.At(12, 3).r, 1);
}

TEST_F(LightCamerasTest, TheDepthMapIsDrawnOnlyOnceTheTankIsComplete) {
    StartDrawing(8, 8);
    manager->Options().SetShadingMode(ShadingMode::Simple);
    auto source = New<PlainSceneSource>(Vector3(60, 40, 50));
    source->looseParts = 1;
    Show(source);
    AddItem();
    RunFrames();
    EXPECT_EQ(PictureOf(ShaderGlobals::DepthMapTexture).At(12, 12).r, 1);
    source->DeliverPart();
    RunFrames(2);
    EXPECT_NEAR(PictureOf(ShaderGlobals::DepthMapTexture).At(12, 12).r, 0.25f, 0.01f);
}

TEST_F(LightCamerasTest, ADiveSitesMapFollowsItsBoundsAndGoesWithTheCamera) {
    auto site = Add<OpenWaterHost>();
    auto& camera = manager->DepthCamera();
    manager->Options().SetShadingMode(ShadingMode::Fine);
    camera.Setup(*site);
    auto former = DepthMap();
    manager->overheadResolution = 32;
    camera.Setup(*site);
    camera.Render(site.Get());
    EXPECT_FALSE(Alive(former));
    EXPECT_EQ(DepthMap()->Height(), 32);
    EXPECT_EQ(Shader::Globals().GetVector(ShaderGlobals::DepthMapMin), Vector4(-490, -50, -500));
    EXPECT_EQ(Shader::Globals().GetFloat(ShaderGlobals::DepthMapScale), 7);
    EXPECT_EQ(Shader::Globals().GetFloat(ShaderGlobals::DepthMapShading), 0.45f);

    Object::DestroyImmediate(&camera);
    EXPECT_FALSE(DepthMap());
}

TEST_F(LightCamerasTest, TheCausticsAreThereWithTheHostAndMoveWhileLightEffectsAreOn) {
    StartDrawing(8, 8);
    Show();
    auto rowAfter = [&](bool lightEffects) {
        manager->Options().SetLightEffects(lightEffects);
        RunFrames(20);
        DrawFrame();
        auto picture = PictureOf(ShaderGlobals::CausticsTexture);
        std::vector<Color> row;
        for (int x = 0; x < picture.Width(); ++x) row.push_back(picture.At(x, 8));
        return row;
    };
    auto first = rowAfter(false);
    EXPECT_THAT(first, testing::Contains(testing::Not(LooksLike(first.front()))));
    EXPECT_EQ(rowAfter(false), first);
    EXPECT_NE(rowAfter(true), first);
}

}
}
