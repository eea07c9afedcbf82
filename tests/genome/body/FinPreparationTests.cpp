#include "genome/body/BodyFixture.h"
#include "genome/body/FinPreparation.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using engine::Vector2;

struct FinPreparation : SceneTest {
    /// Prepares a fin of three straight sides, of which the first and the last are its outer rays, at a detail count of 40.
    FinLayout Prepared(FishPart fin, std::initializer_list<Vector2> corners) {
        fin.outline = Polyline(corners);
        fin.startParameter = fin.outline.SegmentBreakParameters()[1];
        fin.endParameter = fin.outline.SegmentBreakParameters()[2];
        PrepareFin(fin, DesignBodySurface(*design), {.baseRings = 30, .ringsPerSize = 1}, 10);
        return fin.layout;
    }

    Ref<FishDesign> design = DiamondFish();
};

TEST_F(FinPreparation, ADorsalFinIsPaddedWhereItsRaysPoint) {
    auto layout = Prepared({.kind = FinKind::Dorsal}, {{40, -20}, {52, -36}, {66, -28}, {60, -20}});
    EXPECT_NEAR(layout.startDirection.x, 0.6f, 0.01f);
    EXPECT_NEAR(layout.endDirection.y, -0.8f, 0.01f);
    EXPECT_FLOAT_EQ(layout.span, 20);
    EXPECT_EQ(layout.ringCount, 7);
    EXPECT_EQ(layout.columnCount, 3);
    EXPECT_THAT(layout.boundsMin, IsCloseTo(Vector2(40, -38.4f)));
    EXPECT_THAT(layout.boundsMax, IsCloseTo(Vector2(69.9f, -20)));
}

TEST_F(FinPreparation, ACaudalFinSpansTheEndOfTheBody) {
    auto layout = Prepared({.kind = FinKind::Caudal, .large = true}, {{96, -12}, {120, -22.5f}, {120, 22.5f}, {96, 12}});
    EXPECT_THAT(layout.sideLengths, testing::Pointwise(testing::FloatNear(0.1f), {4.47f, 20.0f, 4.47f}));
    EXPECT_NEAR(layout.span, 28.94f, 0.2f);
    EXPECT_EQ(layout.ringCount, 23);
    EXPECT_EQ(layout.columnCount, 6);
}

TEST_F(FinPreparation, APectoralFinIsSetOntoTheCrossSection) {
    auto layout = Prepared({.kind = FinKind::Pectoral, .crossX = 30}, {{0, 50}, {50, 50}, {25, 100}, {0, 75}});
    EXPECT_THAT(layout.crossOutline->FirstPoint(), IsCloseTo(Vector2(10, 0)));
    EXPECT_THAT(layout.crossOutline->points[3], IsCloseTo(Vector2(27.5f, 0)));
    EXPECT_THAT(layout.crossOutline->LastPoint(), IsCloseTo(Vector2(5, 10)));
    EXPECT_EQ(layout.ringCount, 7);
    EXPECT_EQ(layout.columnCount, 5);
    EXPECT_THAT(layout.crossBoundsMax, IsCloseTo(Vector2(30.875f, 23)));
}

}
}
