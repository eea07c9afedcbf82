/*
 * Builds a grid's edges and cells from point indices and finds positions inside a cell.
 */
#include "genome/skin/GridCell.h"
#include "base/Errors.h"

namespace game {

using namespace engine;

GridEdge GridEdge::Create(int startIndex, int endIndex, std::span<const Vector2> points) {
    // The cast turns a negative index into a huge one, so one comparison catches both ends.
    if (std::size_t(startIndex) >= points.size() || std::size_t(endIndex) >= points.size())
        throw IndexError("An edge ends at a point that its grid doesn't have.");
    return {startIndex, endIndex, {points[std::size_t(startIndex)], points[std::size_t(endIndex)]}};
}

GridCell GridCell::Create(int lowerFront, int upperFront, int lowerRear, int upperRear, std::span<const Vector2> points) {
    auto front = GridEdge::Create(lowerFront, upperFront, points);
    auto rear = GridEdge::Create(lowerRear, upperRear, points);
    auto bottom = GridEdge::Create(lowerFront, lowerRear, points);
    auto top = GridEdge::Create(upperFront, upperRear, points);
    // The box relies on the front lying at smaller x and the bottom at smaller y.
    return {front, rear, bottom, top, {front.segment.Min().x, bottom.segment.Min().y}, {rear.segment.Max().x, top.segment.Max().y}};
}

Vector2 GridCell::PointAt(float u, float v) const {
    // The edge lookups clamp but the blend between edges doesn't: with upright edges at x 0 and
    // 10, u = 1.5 gives 15.
    return {Mathf::LerpUnclamped(front.XAt(v), rear.XAt(v), u), Mathf::LerpUnclamped(bottom.YAt(u), top.YAt(u), v)};
}

}
