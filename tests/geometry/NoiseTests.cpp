#include "geometry/noise/CellularNoise.h"
#include "geometry/noise/LatticeNoise.h"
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
