#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "geometry/noise/CellularNoise.h"
#include "geometry/noise/FractalNoiseSource.h"
#include "geometry/noise/LatticeNoise.h"
#include "geometry/noise/NoisePreview.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

using namespace game;

TEST(Noise, EveryKindHasTheValuesThatSavedModelsRelyOn) {
    PerlinNoiseSource perlin(1, 0.5f, 2);
    SimplexNoiseSource simplex(1, 0.5f, 2);
    ValueNoiseSource value(1, 0.5f, 2);
    WorleyNoiseSource worley(1, 0.5f, 2);
    NoiseField field(1, 0.5f, 1, 2);
    // with one, two and three coordinates; computed apart from this code, in double precision
    const std::pair<INoiseSource&, std::array<float, 3>> cases[] = {
        {perlin, {-0.38250f, 0.86689f, -0.52441f}}, {simplex, {0.14937f, -1.46593f, 1.55095f}}, {value, {-1.45265f, -0.02556f, -0.49855f}},
        {worley, {0.20739f, 0.02902f, 0.28089f}},   {field, {1.73878f, 0.18367f, 0.14286f}},
    };
    for (auto& [noise, expected] : cases) {
        noise.Reseed(5);
        noise.offset = {1, 0, -0.5f};
        EXPECT_NEAR(noise.Evaluate(-3.3f), expected[0], 1e-4f);
        EXPECT_NEAR(noise.Evaluate(-3.3f, 7.1f), expected[1], 1e-4f);
        EXPECT_NEAR(noise.Evaluate(-3.3f, 7.1f, 2.6f), expected[2], 1e-4f);
    }
}

TEST(Noise, SimplexNoiseHasNoJumpsBetweenItsTetrahedra) {
    SimplexNoiseSource noise(3, 1, 1);
    auto at = [&](float t) { return noise.Evaluate(t, 5 * std::sin(t), 5 * std::cos(1.7f * t)); };
    for (float t = -20; t < 20; t += 0.002f) ASSERT_NEAR(at(t), at(t + 0.002f), 0.06f) << t;
}

TEST(Noise, CellsWithoutJitterAreMeasuredFromTheirCentres) {
    using enum CellDistanceMetric;
    using enum CellCombination;
    const std::tuple<CellDistanceMetric, CellCombination, float> cases[] = {{SquaredEuclidean, Nearest, 0.078125f},
                                                                            {Manhattan, Nearest, 0.375f},
                                                                            {Chebyshev, SecondLessNearest, 0.5f},
                                                                            {Chebyshev, ThirdLessNearest, 0.625f},
                                                                            {CellDistanceMetric(7), Nearest, 0}};
    NoiseField field(1, 1, 0, 1);
    for (auto [metric, combination, expected] : cases) {
        field.metric = metric;
        field.combination = combination;
        EXPECT_EQ(field.Evaluate(0.25f, -0.375f), expected);
    }
}

TEST(Noise, AFractalSumsFinerAndWeakerOctaves) {
    auto coarse = std::make_shared<PerlinNoiseSource>(1, 1.0f, 1.0f);
    auto fine = std::make_shared<ValueNoiseSource>(2, 1.0f, 1.0f);
    FractalNoiseSource noise({coarse, fine}, 3, 2, 10);
    noise.offset.x = 0.1f;
    auto expected = [&](float x, float y) {
        return 10 * (0.5f * coarse->Evaluate(2 * x, 2 * y) + 0.25f * fine->Evaluate(4 * x, 4 * y) + 0.125f * fine->Evaluate(8 * x, 8 * y));
    };
    EXPECT_FLOAT_EQ(noise.Evaluate(0.3f, 0.7f), expected(0.3f + 0.1f, 0.7f));
    EXPECT_FLOAT_EQ(noise.EvaluateOctave(2, 0.3f), 10 * 0.125f * fine->Evaluate(8 * (0.3f + 0.1f)));
    EXPECT_EQ(noise.EvaluateOctave(3, 0.3f), 0);
    EXPECT_THROW(noise.RebuildOctaves({}), IndexError);
}

TEST(Noise, ThePreviewUsesAllGreys) {
    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    for (int kind = 0; kind < 5; ++kind) {
        for (int width : {16, 1}) {
            auto preview = New<engine::GameObject>()->AddComponent<NoisePreview>();
            preview->kind = NoiseKind(kind);
            preview->width = width;
            preview->height = width;
            world.RunFrame(0.02f);
            std::vector<int> greys;
            for (auto pixel : preview->GetTexture()->GetPixels32()) greys.push_back(pixel.g);
            auto [darkest, lightest] = std::ranges::minmax(greys);
            EXPECT_EQ(darkest, 0);
            EXPECT_EQ(lightest, width > 1 ? 255 : 0);
        }
    }
}
