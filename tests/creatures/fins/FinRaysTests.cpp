#include "creatures/fins/FinRays.h"
#include "genome/body/BodyFixture.h"
#include "genome/body/FinPreparation.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using engine::Vector2;

struct FinRays : SceneTest {
    /// Lays out a fin of straight sides, of which the first and the last are its outer rays.
    std::vector<FinRay> RaysOf(FishPart fin, std::initializer_list<Vector2> corners, int count, std::vector<float> ringParameters = {}) {
        fin.outline = Polyline(corners);
        auto joints = fin.outline.SegmentBreakParameters();
        fin.startParameter = joints[1];
        fin.endParameter = joints[joints.size() - 2];
        PrepareFin(fin, surface, {.baseRings = 30}, 10);
        fin.layout.ringCount = count;
        return LayOutRays(fin, surface, ringParameters);
    }

    Ref<FishDesign> design = DiamondFish();
    DesignBodySurface surface{*design};
};

TEST_F(FinRays, RunFromJustInsideTheBodyToTheOutline) {
    auto rays = RaysOf({.kind = FinKind::Dorsal}, {{40, -20}, {40, -40}, {60, -30}, {60, -20}}, 3);
    EXPECT_NEAR(rays[1].base.x, 50, 0.05f);
    EXPECT_NEAR(rays[1].base.y, -19.5f, 0.01f);
    EXPECT_NEAR(rays[1].tip.y, -35, 0.05f);
    EXPECT_THROW(LayOutRays({.kind = FinKind::Dorsal}, surface, {}), InvalidOperationError);
}

TEST_F(FinRays, ReachBeyondAConvexOutlineButNeverFallShortOfAHollowOne) {
    auto gable = RaysOf({.kind = FinKind::Dorsal}, {{40, -20}, {40, -30}, {43, -36}, {60, -36}, {60, -20}}, 3);
    EXPECT_NEAR(gable[0].tip.y, -36, 0.05f);
    auto notch = RaysOf({.kind = FinKind::Dorsal}, {{40, -20}, {40, -36}, {43, -30}, {60, -30}, {60, -20}}, 3);
    EXPECT_NEAR(notch[0].tip.y, -36, 0.05f);
}

TEST_F(FinRays, ADirectionProfileHoldsTheRaysBack) {
    FishPart fin{.kind = FinKind::Dorsal, .directionProfile = Polyline({{0, 0}, {1, 0}})};
    auto rays = RaysOf(fin, {{40, -20}, {40, -40}, {80, -40}, {60, -20}}, 3);
    EXPECT_THAT(rays[1].direction, IsCloseTo(Vector2(0, -1)));
}

TEST_F(FinRays, ATailHasARayOnEachCornerOfTheBody) {
    auto rays = RaysOf({.kind = FinKind::Caudal}, {{90, -15}, {130, -25}, {130, 25}, {90, 15}}, 9);
    const Vector2 bases[]{{90, -15},   {94.74f, -12.63f}, {100, -10},       {100, -5.3f}, {100, 0},
                          {100, 5.3f}, {100, 10},         {94.74f, 12.63f}, {90, 15}};
    for (std::size_t i = 0; i < rays.size(); ++i) EXPECT_LT(Vector2::Distance(rays[i].base, bases[i]), 0.1f) << i;

    auto onEndAlone = RaysOf({.kind = FinKind::Caudal}, {{100, -10}, {130, -25}, {130, 25}, {100, 10}}, 5);
    for (std::size_t i = 0; i < 5; ++i) EXPECT_LT(Vector2::Distance(onEndAlone[i].base, {100, -10 + 5 * float(i)}), 0.1f) << i;
}

TEST_F(FinRays, ATailStandsOnTheMeshWhereThatCutsACurveOfTheBody) {
    // Rings on the snout and the tail alone: the body's mesh is a triangle, 9 above and below the axis at x = 90.
    auto rays = RaysOf({.kind = FinKind::Caudal}, {{90, -15}, {130, -25}, {130, 25}, {90, 15}}, 9, {0, 0.5f, 1});
    EXPECT_NEAR(rays.front().base.y, -9, 0.2f);
    EXPECT_NEAR(rays.back().base.y, 9, 0.2f);
}

TEST_F(FinRays, APectoralFinStandsOnTheFlank) {
    auto rays = RaysOf({.kind = FinKind::Pectoral, .crossX = 30}, {{0, 25}, {60, 25}, {60, 75}, {0, 75}}, 3);
    EXPECT_THAT(rays[0].base, IsCloseTo(Vector2(5, -10)));
    EXPECT_THAT(rays[1].base, IsCloseTo(Vector2(10, 0)));
    EXPECT_THAT(rays[1].tip, IsCloseTo(Vector2(29, 0)));
}

TEST_F(FinRays, AMedianFinMarksAHollowInTheBodyBetweenTwoRays) {
    design->sideOutline = Polyline({{100, 10}, {80, 20}, {45, 14}, {20, 20}, {0, 0}, {20, -20}, {45, -14}, {80, -20}, {100, -10}});
    auto joints = design->sideOutline.SegmentBreakParameters();
    for (auto [kind, up] : {std::pair{FinKind::Dorsal, -1.0f}, {FinKind::Anal, 1.0f}, {FinKind::Pelvic, 1.0f}}) {
        auto rays = RaysOf({.kind = kind}, {{32.5f, 17 * up}, {32.5f, 40 * up}, {74, 40 * up}, {74, 19 * up}}, 3, joints);
        EXPECT_FALSE(rays[2].seam);
        ASSERT_EQ(rays[1].seam.has_value(), kind != FinKind::Pelvic);
        if (rays[1].seam) EXPECT_THAT(*rays[1].seam, IsCloseTo(Vector2(45, 14 * up)));
    }
}

}
}
