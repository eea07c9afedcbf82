/*
 * Draws a white card, tilted by 12 degrees, on black and measures which share of the picture is
 * neither white nor black. The same measurement runs before and after the effect joins the camera,
 * so the rise comes from the effect alone.
 */
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/effects/EdgeEffect.h"
#include "support/PictureTest.h"

namespace game {
namespace {

using namespace engine;

using EdgeEffectTest = PictureTest;

TEST_F(EdgeEffectTest, BlendsTheStairsOfASlantedEdgeAndLeavesTheRest) {
    auto camera = New<GameObject>()->AddComponent<Camera>();
    camera->orthographic = true;
    camera->clearFlags = CameraClearFlags::SolidColor;
    camera->GetTransform().SetPosition({0, 0, -10});
    auto card = New<GameObject>();
    card->GetTransform().SetEulerAngles({0, 0, 12});
    card->AddComponent<MeshFilter>(Quad(-20, -20, 20, 0));
    card->AddComponent<MeshRenderer>()->SetSharedMaterial(
        MaterialOf("@include Mesh.glsl\n@pass 0 Flat\n@vertex\nvoid main() { PlaceVertex(); }\n"
                   "@fragment\nvoid main() { result = vec4(1); }"));
    auto blended = [&] {
        auto picture = DrawFrame();
        // Both calls check these points, one well above the edge and one well below, so an effect
        // that altered flat areas fails too.
        EXPECT_THAT(picture.At(16, 28), LooksLike(Color::black));
        EXPECT_THAT(picture.At(16, 4), LooksLike(Color::white));
        return 1 - picture.Share(Color::white) - picture.Share(Color::black);
    };
    EXPECT_EQ(blended(), 0);
    camera->GetGameObject().AddComponent<EdgeEffect>();
    EXPECT_GT(blended(), 0.015f);
}

}
}
