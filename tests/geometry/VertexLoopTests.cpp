/*
 * Checks a closed loop of vertex ids with their points: how it grows at both ends and in the
 * middle, and how spans are read from it in either direction, past the end if need be.
 */
#include "base/Errors.h"
#include "geometry/VertexLoop.h"
#include <gmock/gmock.h>

namespace game {
namespace {
using testing::ElementsAre;
using testing::IsEmpty;

TEST(VertexLoop, KeepsIdsAndPointsTogetherAndSkipsRepeats) {
    VertexLoop loop;
    loop.Append(2, {2, 0});
    // A repeat next to the same id is dropped with its point; the nines would show up below if it
    // were not.
    loop.Append(2, {9, 9});
    loop.Prepend(2, {9, 9});
    loop.Prepend(1, {1, 0});
    loop.InsertAfter(2, 3, {3, 0});
    loop.InsertBefore(1, 0, {0, 0});
    loop.InsertAfter(77, 9, {9, 9});
    // Accepted, because the last id is now 3: an id may return elsewhere in the loop.
    loop.Append(2, {2, 0});
    ASSERT_THAT(loop.Ids(), ElementsAre(0, 1, 2, 3, 2));
    for (std::size_t i = 0; i < loop.Ids().size(); ++i) EXPECT_EQ(loop.Points()[i].x, float(loop.Ids()[i]));
}

TEST(VertexLoop, SpansRunEitherWayRound) {
    VertexLoop loop;
    EXPECT_THAT(loop.SpanFromNearestXY({0, 0}), IsEmpty());
    EXPECT_EQ(loop.NearestIdXY({0, 0}), 0);
    for (int i = 0; i < 4; ++i) loop.Append(10 + i, {0, float(i), float(-i)});
    EXPECT_THAT(loop.SpanBetweenXY({0, 1}, {0, 3}, LoopDirection::Forward), ElementsAre(11, 12, 13));
    EXPECT_THAT(loop.SpanBetweenXZ({0, -1}, {0, -3}, LoopDirection::Backward), ElementsAre(11, 10, 13));
    EXPECT_THAT(loop.Span(3, 0, LoopDirection::Forward), ElementsAre(13, 10));
    // Ids 11 and 12 are equally near. The earlier one wins, and the span runs backward through the
    // whole loop.
    EXPECT_THAT(loop.SpanFromNearestXY({0, 1.5f}), ElementsAre(11, 10, 13, 12));
    EXPECT_THROW(loop.Span(0, 4, LoopDirection::Forward), IndexError);
}

}
}
