/*
 * Checks drawing straight into a render target, without scene objects, by reading back the pixels.
 * DrawWith opens an orthographic drawing on a 40 by 40 target, clears it, runs the test's own draw
 * calls and returns the picture. The materials for it come from the manager that the fixture adds
 * to the scene first. The palette tests use its blit material or only the numbers of the palette.
 */
#include "engine/graphics/GL.h"
#include "engine/graphics/Graphics.h"
#include "geometry/SubtractiveRandom.h"
#include "rendering/ColorRemapPalette.h"
#include "rendering/RenderTargetDraw.h"
#include "rendering/stock/RenderStock.h"
#include "support/PictureTest.h"

namespace game {

using namespace engine;

struct FlatDrawingTest : PictureTest {
    static Ref<Texture2D> RowOf(const std::vector<Color>& colours) {
        auto texture = New<Texture2D>(int(colours.size()), 1);
        texture->filterMode = FilterMode::Point;
        texture->SetPixels(colours);
        return texture;
    }
    // The clear comes after BeginOrtho so that it reaches the target and not the texture that was
    // active before. If draw throws, unwinding destroys the drawing, which is what the failure
    // test relies on.
    template <class Draw> Picture DrawWith(Draw draw) {
        auto drawing = RenderTargetDraw::BeginOrtho(target, -100, 100);
        GL::Clear(GL::Buffers::ColorAndDepth);
        draw(drawing);
        return Picture(target);
    }

    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
    Ref<RenderTexture> target = New<RenderTexture>(40, 40, 0);
    Ref<Texture2D> colours = RowOf({Green, Red, Blue, Green});
};

TEST_F(FlatDrawingTest, ASpriteIsTurnedAndThenFlipped) {
    // The rectangle takes only the middle texels, red on the left and blue on the right.
    auto sprite = New<Sprite>(colours, Rect{1, 0, 2, 1});
    SpritePlacement placement{.position = {0.5f, 0.5f}};
    auto draw = [&](RenderTargetDraw& drawing) { drawing.DrawSprite(*sprite, placement); };
    auto upright = DrawWith(draw);
    // The red half covers 14 of 40 pixels each way, so 196 of 1600.
    EXPECT_NEAR(upright.Share(Red), 0.35f * 0.35f, 0.001f);
    EXPECT_THAT(upright.At(10, 20), LooksLike(Red));

    placement.rotation = Quaternion::Euler({0, 0, 90});
    EXPECT_THAT(DrawWith(draw).At(20, 10), LooksLike(Red));
    // Turning by 90 degrees brought red to the bottom. Flipping afterwards swaps it with blue;
    // flipping the single row before the turn would have left red there.
    placement.flipY = true;
    EXPECT_THAT(DrawWith(draw).At(20, 10), LooksLike(Blue));
    // The turned sprite is 28 pixels high, rows 6 to 33. Halved about its centre it keeps rows 13
    // to 26, so row 10 is empty.
    placement.heightScale = 0.5f;
    EXPECT_THAT(DrawWith(draw).At(20, 10), LooksLike(Color::clear));
}

TEST_F(FlatDrawingTest, QuadsLandInTheSameAreaWhileACameraRenders) {
    struct DrawsAfterRender : Component {
        std::function<void()> draw;
        void OnPostRender() override { draw(); }
    };
    auto object = New<GameObject>();
    object->GetTransform().SetPositionAndRotation({5, 6, 7}, Quaternion::Euler({10, 70, 0}));
    auto camera = object->AddComponent<Camera>();
    object->AddComponent<DrawsAfterRender>()->draw = [&] {
        DrawWith([&](RenderTargetDraw& drawing) {
            drawing.DrawTextureGui(colours);
            drawing.GetRectMesh({0.5f, 0, 0.25f, 1});
            drawing.DrawTextureQuad(colours, {0.5f, 0, 0.5f, 0.5f});
        });
    };
    camera->Render();
    auto read = RenderTargetDraw::ReadBack(target, TextureFormat::RGBA32, FilterMode::Point);
    EXPECT_EQ(read->GetPixel(1, 39), Red);
    EXPECT_EQ(read->GetPixel(39, 0), Blue);
    EXPECT_NEAR(Picture(target).Share(Blue), 0.25f, 0.001f);
}

TEST_F(FlatDrawingTest, ADrawingThatFailsRestoresTheTarget) {
    auto earlier = New<RenderTexture>(4, 4, 0);
    RenderTexture::SetActive(earlier);
    // Without its material the quad throws while the drawing is open.
    manager->drawMaterial = nullptr;
    EXPECT_THROW(DrawWith([&](RenderTargetDraw& drawing) { drawing.DrawTextureQuad(colours, {}); }), NullReferenceError);
    EXPECT_EQ(RenderTexture::Active(), earlier);
    // Popping must fail, as a matrix left on the stack by the broken drawing would let it succeed.
    EXPECT_THROW(GL::PopMatrix(), InvalidOperationError);
}

TEST_F(FlatDrawingTest, APaletteMovesItsHuesAndLeavesTheOthers) {
    constexpr Color Grey = {0.4f, 0.4f, 0.4f, 0.6f};
    // The alpha of an entry is its strength: yellow (1, 1, 0) goes halfway to (0, 1, 1) and ends
    // at (0.5, 1, 0.5). Green has no entry and grey has no hue, so both stay.
    ColorRemapPalette{.red = Blue, .yellow = {0, 1, 1, 0.5f}}.ApplyTo(*manager->blitMaterial);
    Graphics::Blit(RowOf({Red, {1, 1, 0}, Green, Grey}), target, manager->blitMaterial);
    Picture picture(target);
    EXPECT_THAT(picture.At(5, 0), LooksLike(Blue));
    EXPECT_THAT(picture.At(15, 0), LooksLike(Color(0.5f, 1, 0.5f)));
    EXPECT_THAT(picture.At(25, 0), LooksLike(Green));
    EXPECT_THAT(picture.At(35, 0), LooksLike(Grey));
}

TEST(ColorRemapPalette, ASeedTurnsAllHuesAlikeAndDrawsTheirStrengthsInOrder) {
    EXPECT_TRUE(ColorRemapPalette::Default().IsDefault());
    auto palette = ColorRemapPalette::FromSeed(42);
    EXPECT_FALSE(palette.IsDefault());
    SubtractiveRandom random(42);
    auto shift = float(random.NextDouble());
    // The rows stand in the order in which the strengths are drawn after the shift, so reordering
    // them breaks the alpha check. The second number is the hue in sixths: green at 2/6 with a
    // shift of 0.8 wraps from 1.133 to 0.133.
    std::pair<Color, float> sixthsOfTheWheel[] = {{palette.red, 0},    {palette.green, 2},   {palette.blue, 4},
                                                  {palette.yellow, 1}, {palette.magenta, 5}, {palette.cyan, 3}};
    for (auto [colour, sixths] : sixthsOfTheWheel) {
        EXPECT_NEAR(Color::RGBToHSV(colour).x, std::fmod(sixths / 6 + shift, 1.0f), 1e-5f);
        EXPECT_NEAR(colour.a, 0.33 + 0.66 * random.NextDouble(), 1e-6);
    }
}

}
