#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "support/PictureTest.h"
#include "support/WorldFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/glass/ReflectionSurface.h"

namespace game {
namespace {

using namespace engine;

constexpr auto Flat = R"(
@property vec4 tint 1 1 1 1
@include Mesh.glsl
@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = tint; }
)";

/// A mirror in the plane z = 0, and a camera before it.
struct ReflectionTest : WorldFixture {
    ReflectionTest() {
        manager->GetCameraRig().GetCamera().SetEnabled(false);
        camera->clearFlags = CameraClearFlags::SolidColor;
        camera->cullingMask = LayerMask::Of({0});
        camera->GetTransform().SetPosition({0, 0, -10});
        manager->GetPlanarReflection().SetViewCamera(*camera);
    }
    Ref<MeshRenderer> AddCard(const Vector3& place, float yaw, const Color& colour, int layer) {
        auto card = New<GameObject>();
        card->SetLayer(layer);
        card->GetTransform().SetPositionAndRotation(place, Quaternion::Euler(0, yaw, 0));
        card->AddComponent<MeshFilter>(PictureTest::Quad(-2, -2, 2, 2));
        auto renderer = card->AddComponent<MeshRenderer>();
        renderer->SetSharedMaterial(PictureTest::MaterialOf(Flat));
        renderer->SharedMaterial()->SetColor("tint", colour);
        return renderer;
    }
    Ref<ReflectionSurface> AddMirror(MirrorView view, const Vector3& normal = Vector3::back) {
        ReflectionSetup setup{.cullingMask = manager->Layers().ReflectionMask(), .normal = normal, .view = view};
        auto mirror = ReflectionSurface::AddTo(*AddCard({}, 0, Color::white, 0), *manager, setup);
        manager->Reflections().RegisterReflectionSurface(mirror);
        return mirror;
    }

    Ref<Camera> camera = Add<Camera>();
};

TEST_F(ReflectionTest, AMirrorShowsWhatStandsBeforeItAndCreaturesOnlyWhenItKeepsUp) {
    StartDrawing(32, 32);
    auto mirror = AddMirror(MirrorView::Front);
    mirror->GetTransform().SetLocalScale({9, 9, 1});   // only what it can show is drawn
    AddCard({4, 0, -4}, 180, PictureTest::Red, manager->Layers().itemRenderLayer);
    AddCard({-4, 0, -4}, 180, PictureTest::Green, manager->Layers().creatureRenderLayer);
    AddCard({0, 0, 3}, 180, PictureTest::Blue, manager->Layers().itemRenderLayer);
    RunFrames();
    EXPECT_TRUE(mirror->IsDirty()) << "a skipped frame draws no mirror";

    DrawFrame();
    Picture picture(mirror->GetTexture());
    EXPECT_THAT(picture.At(48, 32), LooksLike(PictureTest::Red));
    EXPECT_THAT(picture.At(16, 32), LooksLike(PictureTest::Green));
    EXPECT_EQ(picture.Share(PictureTest::Blue), 0);
    EXPECT_FALSE(Shader::IsKeywordEnabled(ShaderKeywords::OneSidedReflection));

    manager->Options().SetContinuousReflections(false);
    DrawFrame();
    EXPECT_EQ(Picture(mirror->GetTexture()).Share(PictureTest::Green), 0);
}

TEST_F(ReflectionTest, ARequestWaitsUntilTheMirrorIsSeen) {
    auto front = AddMirror(MirrorView::Front, Vector3::forward);
    auto bothSides = AddMirror(MirrorView::BothSides, Vector3::forward);
    auto ahead = AddMirror(MirrorView::FarRay, Vector3::forward);
    auto parallel = AddMirror(MirrorView::FarRay, Vector3::right);
    RunFrames();
    EXPECT_TRUE(front->IsDirty());
    EXPECT_FALSE(bothSides->IsDirty());
    EXPECT_EQ(bothSides->GetSignedNormal(), Vector3::back);
    EXPECT_FALSE(ahead->IsDirty());
    EXPECT_TRUE(parallel->IsDirty());

    camera->GetTransform().SetPositionAndRotation({0, 0, 10}, Quaternion::Euler(0, 180, 0));
    RunFrames();
    EXPECT_FALSE(front->IsDirty());
}

TEST_F(ReflectionTest, OnlyAnotherResolutionMakesANewTexture) {
    auto mirror = AddMirror(MirrorView::Front);
    auto first = mirror->GetTexture();
    mirror->SetResolution(first->Width());
    EXPECT_EQ(mirror->GetTexture(), first);
    mirror->SetResolution(16);
    EXPECT_FALSE(Alive(first));
    EXPECT_EQ(mirror->GetRenderer()->SharedMaterial()->GetTexture(ShaderProperties::MirrorTexture)->Width(), 16);
}

TEST_F(ReflectionTest, ANewSetupMovesThePictureToItsMaterials) {
    auto mirror = AddMirror(MirrorView::Front);
    auto material = PictureTest::MaterialOf(Flat);
    auto setup = mirror->GetSetup();
    setup.materials = {material};
    mirror->SetSetup(setup);
    EXPECT_EQ(material->GetTexture(ShaderProperties::MirrorTexture), mirror->GetTexture());
    EXPECT_FALSE(mirror->GetRenderer()->SharedMaterial()->GetTexture(ShaderProperties::MirrorTexture));
}

}
}
