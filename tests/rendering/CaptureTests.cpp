/*
 * Checks cutting a region out of a texture and drawing through a camera at reduced resolution.
 * Regions are given as fractions of the source, and the result is a square whose side depends on
 * the region's pixels and a limit. The service front drops transparency, which the underlying
 * capture can keep.
 */
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/CaptureServiceFront.h"
#include "rendering/ViewportScaleCamera.h"
#include "support/PictureTest.h"

namespace game {
namespace {

using namespace engine;

using CaptureTest = PictureTest;

TEST_F(CaptureTest, ARegionBecomesASquareOfAPowerOfTwo) {
    struct Case {
        Rect region;
        int maxSize, side;
    };
    TextureRegionCapture capture;
    auto source = New<Texture2D>(512, 200);
    // The longer side counts: 0.1 * 512 = 51.2 by 0.5 * 200 = 100 gives 128, the next power of
    // two. The limit wins even if it is no power of two, as with 100, and an empty region still
    // gives one pixel.
    for (auto [region, maxSize, side] : {Case{{0, 0, 0.1f, 0.5f}, 4096, 128}, Case{{0, 0, 0.1f, 0.5f}, 64, 64},
                                         Case{{0, 0, 0.5f, 1}, 4096, 256}, Case{{0, 0, 0, 0}, 4096, 1}, Case{{0, 0, 1e30f, 1}, 100, 100}}) {
        auto result = capture.Capture(source, region, CaptureAlpha::Kept, maxSize);
        EXPECT_EQ(result->Width(), side);
        EXPECT_EQ(result->Height(), side);
    }
}

TEST_F(CaptureTest, TheServiceCutsUprightAndDropsAlpha) {
    constexpr Color FaintRed{1, 0, 0, 0.5f};
    auto source = New<Texture2D>(4, 2);
    // Without point filtering, neighbouring pixels would blend and the colours could not be
    // compared.
    source->filterMode = FilterMode::Point;
    // Rows start at the bottom, so the right half holds faint red and blue below two greens. An
    // upside-down cut would put the greens first.
    source->SetPixels(std::vector{Blue, Blue, FaintRed, Blue, Blue, Blue, Green, Green});
    constexpr Rect RightHalf{0.5f, 0, 0.5f, 1};

    auto result = New<CaptureServiceFront>()->Capture(source, RightHalf);
    EXPECT_THAT(result->GetPixels(), testing::ElementsAre(LooksLike(Red), LooksLike(Blue), LooksLike(Green), LooksLike(Green)));
    EXPECT_THAT(TextureRegionCapture().Capture(source, RightHalf, CaptureAlpha::Kept, 8)->GetPixel(0, 0), LooksLike(FaintRed));
    EXPECT_FALSE(RenderTexture::Active());
}

TEST_F(CaptureTest, AScaledCameraDrawsFewerPixelsAndStillFillsItsRectangle) {
    auto object = New<GameObject>();
    auto camera = object->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = 1;
    auto scale = object->AddComponent<ViewportScaleCamera>();
    scale->filterMode = FilterMode::Point;
    auto columns = New<GameObject>();
    columns->GetTransform().SetPosition({0, 0, 5});
    columns->AddComponent<MeshFilter>(Quad());
    // Each pixel writes its own column divided by 32, so the colour reveals how many columns were
    // really drawn.
    columns->AddComponent<MeshRenderer>()->SetSharedMaterial(
        MaterialOf("@include Mesh.glsl\n@pass 0 Draw\n@vertex\nvoid main() { PlaceVertex(); }\n"
                   "@fragment\nvoid main() { result = vec4(gl_FragCoord.x / 32.0, 1, 0, 1); }"));

    auto halved = DrawFrame();
    // At half size the last column is 15, whose centre gives 15.5 / 32 = 0.48; at full size it is
    // 31.5 / 32 = 0.98.
    EXPECT_THAT(halved.At(Side - 1, Side - 1), LooksLike(Color(0.48f, 1, 0)));
    // Both screen columns are stretched from the same drawn column, 10.
    EXPECT_EQ(halved.At(20, 5), halved.At(21, 5));
    // The reduced rectangle may apply only while drawing and must be restored afterwards.
    EXPECT_EQ(camera->rect, (Rect{0, 0, 1, 1}));
    scale->SetEnabled(false);
    EXPECT_THAT(DrawFrame().At(Side - 1, Side - 1), LooksLike(Color(0.98f, 1, 0)));
}

}
}
