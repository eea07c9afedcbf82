/*
 * Checks the queries of a line segment: the point at a given x or y, the crossing with another
 * segment, and the nearest point.
 */
#include "CurveFixture.h"

namespace game {
namespace {

TEST(Segment2, EndsCountAtXButNotAtY) {
    Segment2 falling({4, 0}, {0, 8});
    EXPECT_EQ(falling.PointAtX(1), Vector2(1, 6));
    // The parameter counts from the end with the smaller x, here the second: 1 / 4, not 3 / 4.
    EXPECT_EQ(falling.ParameterAtX(1), 0.25f);
    EXPECT_EQ(falling.PointAtX(4), Vector2(4, 0));
    EXPECT_EQ(falling.PointAtX(5), std::nullopt);
    EXPECT_EQ(falling.PointAtY(2), Vector2(3, 2));
    EXPECT_EQ(falling.PointAtY(8), std::nullopt);
    // An upright segment has many points at this x; the second end is the answer.
    EXPECT_EQ(Segment2({1, 0}, {1, 5}).PointAtX(1), Vector2(1, 5));
}

TEST(Segment2, IntersectsAlikeInBothDirections) {
    struct Case {
        Segment2 other;
        std::optional<Vector2> crossing;
    };
    // Touching an end counts as a crossing, but lying along the same line gives none, even with an
    // overlap.
    const Case cases[] = {{{{1, -1}, {1, 3}}, Vector2(1, 0)}, {{{4, 0}, {5, 5}}, Vector2(4, 0)}, {{{0, 2}, {0, 0}}, Vector2(0, 0)},
                          {{{5, -1}, {5, 1}}, std::nullopt},  {{{1, 1}, {1, 3}}, std::nullopt},  {{{1, 0}, {6, 0}}, std::nullopt}};
    Segment2 base({0, 0}, {4, 0});
    for (const auto& [other, crossing] : cases) {
        EXPECT_EQ(base.Intersect(other.a, other.b), crossing) << other.ToText();
        EXPECT_EQ(base.Intersect(other.b, other.a), crossing) << other.ToText();
    }
}

TEST(Segment2, FindsAndContainsPointsEvenWithoutLength) {
    Segment2 upright({0, 4}, {0, 0});
    float t = 0;
    EXPECT_EQ(upright.ClosestPoint({3, -4}, t), Vector2(0, 0));
    // The point is held to the segment but t is not: 8 units along a length of 4 give 2.
    EXPECT_EQ(t, 2);
    EXPECT_TRUE(upright.Contains({0.0001f, 1}));
    EXPECT_FALSE(upright.Contains({0.01f, 1}));
    EXPECT_FALSE(upright.Contains({0, 5}));

    Segment2 dot({1, 1}, {1, 1});
    EXPECT_EQ(dot.ClosestPoint({3, 3}, t), Vector2(1, 1));
    EXPECT_EQ(t, 0);
    EXPECT_FALSE(dot.Contains({1, 7}));
}

}
}
