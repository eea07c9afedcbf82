/*
 * Checks the painting code on the processor, without a camera or a scene. Patterns are functions
 * of uv, SampleTexels evaluates such functions once per texel, and the other painters turn heights
 * or colours into textures.
 */
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "support/Picture.h"

using namespace game;
using namespace engine;

TEST(Patterns, RepeatWithoutASeamAndUseTheirRange) {
    using namespace Patterns;
    // Static, so that the lambdas below can use it without a capture and still convert to function
    // pointers. Columns and rows differ, so mixing up the axes would open a seam.
    static constexpr Grid Grid{.columns = 5, .rows = 3, .seed = 7};
    const std::pair<const char*, float (*)(Vector2)> patterns[] = {
        {"noise", [](Vector2 uv) { return Noise(uv, Grid); }},
        {"clouds", [](Vector2 uv) { return Clouds(uv, Grid); }},
        {"cells", [](Vector2 uv) { return Cells(uv, Grid).toBorder; }},
        {"warped bands", [](Vector2 uv) { return Bands(Warp(uv, Grid, 0.1f).x, 3); }},
        {"blobs", [](Vector2 uv) { return Blobs(uv, Grid); }},
    };
    for (auto [name, pattern] : patterns) {
        SCOPED_TRACE(name);
        const auto values = TexturePainter::SampleTexels(24, 24, [pattern = pattern](Vector2 uv) {
            const auto value = pattern(uv);
            EXPECT_NEAR(pattern({0.00001f, uv.y}), pattern({0.99999f, uv.y}), 0.01f);
            EXPECT_NEAR(pattern({uv.x, 0.00001f}), pattern({uv.x, 0.99999f}), 0.01f);
            // Whole steps, here into negative coordinates, must give the same value.
            EXPECT_NEAR(pattern(uv - Vector2(2, 1)), value, 0.01f);
            return value;
        });
        auto [lowest, highest] = std::ranges::minmax(values);
        EXPECT_GE(lowest, 0);
        EXPECT_LE(highest, 1);
        // Keeps a constant pattern, which has no seam either, from passing.
        EXPECT_GT(highest - lowest, 0.3f);
    }
}

/// Large enough for several threads, whose shares of the rows differ in height.
TEST(TexturePainter, ThreadsSampleEachTexelInItsPlace) {
    constexpr int Width = 160, Height = 203;
    const auto texels =
        TexturePainter::SampleTexels(Width, Height, [](Vector2 uv) { return int(uv.y * Height) * Width + int(uv.x * Width); });
    ASSERT_EQ(texels.size(), std::size_t(Width * Height));
    for (std::size_t i = 0; i < texels.size(); ++i) ASSERT_EQ(texels[i], int(i));

    // Throws only in the top tenth of the rows, so the error may arise on a worker thread and must
    // still reach the caller.
    auto fails = [](Vector2 uv) { return uv.y > 0.9f ? throw ArgumentError("") : 0; };
    EXPECT_THROW(TexturePainter::SampleTexels(Width, Height, fails), ArgumentError);
}

TEST(TexturePainter, NormalsLeanAwayFromRisingGround) {
    // a ridge along v whose flanks rise by 45 degrees
    HeightMap ridge(8, [](Vector2 uv) { return 1 - 2 * std::abs(uv.x - 0.5f); });
    auto normals = TexturePainter::PaintNormals(ridge, 0.5f);
    // The slope of 2 times the strength 0.5 is 1, so the normal is (-0.707, 0, 0.707), stored as
    // half of it plus 0.5. Alpha holds the height: texel 1 has its centre at 0.1875, which gives
    // 0.375.
    EXPECT_THAT(normals->GetPixel(1, 0), LooksLike(Color(0.146f, 0.5f, 0.854f, 0.375f)));
    EXPECT_THAT(normals->GetPixel(5, 7), LooksLike(Color(0.854f, 0.5f, 0.854f, 0.625f)));
}

TEST(TexturePainter, AGradientPassesThroughItsColoursAndHoldsItsEnds) {
    const Color colors[] = {Color::black, {1, 0, 0}, Color::white};
    // The four centres become -0.25, 0.25, 0.75 and 1.25. The outer two lie beyond the ends and
    // are held; the inner two fall halfway between neighbouring colours.
    auto strip = TexturePainter::Paint(4, 1, [&](Vector2 uv) { return TexturePainter::Gradient(colors, uv.x * 2 - 0.5f); });
    EXPECT_THAT(strip->GetPixels(),
                testing::ElementsAre(Color::black, LooksLike(Color(0.5f, 0, 0)), LooksLike(Color(1, 0.5f, 0.5f)), Color::white));
}
