/*
 * Keeps a loop's ids and positions in two parallel vectors, finds the vertex nearest to a point in
 * one of two planes, and lists the ids along a stretch of the loop. Insertions all pass through
 * `InsertAt`, which keeps both vectors in step. The searches supply the indices that `Span` walks
 * between.
 */
#include "geometry/VertexLoop.h"
#include "base/Errors.h"
#include <limits>

namespace game {
using engine::Vector2;
using engine::Vector3;

namespace {

/// Compares x with x, and the given coordinate of each vertex with the point's y.
int NearestIndex(const std::vector<Vector3>& vertices, float Vector3::*second, const Vector2& point) {
    auto nearest = -1;
    auto nearestSquared = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        auto squared = (Vector2(vertices[i].x, vertices[i].*second) - point).SqrMagnitude();
        if (squared < nearestSquared) {
            nearest = int(i);
            nearestSquared = squared;
        }
    }
    return nearest;
}

}

void VertexLoop::Append(int id, const Vector3& point) {
    // Just the last id is compared, so the same id may stand elsewhere in the loop.
    if (ids_.empty() || ids_.back() != id) InsertAt(std::ssize(ids_), id, point);
}

void VertexLoop::Prepend(int id, const Vector3& point) {
    if (ids_.empty() || ids_.front() != id) InsertAt(0, id, point);
}

void VertexLoop::InsertBefore(int existingId, int id, const Vector3& point) {
    auto found = std::ranges::find(ids_, existingId);
    if (found != ids_.end()) InsertAt(found - ids_.begin(), id, point);
}

void VertexLoop::InsertAfter(int existingId, int id, const Vector3& point) {
    auto found = std::ranges::find(ids_, existingId);
    // One past the last vertex is a valid place, so inserting after it appends.
    if (found != ids_.end()) InsertAt(found - ids_.begin() + 1, id, point);
}

void VertexLoop::InsertAt(std::ptrdiff_t index, int id, const Vector3& point) {
    ids_.insert(ids_.begin() + index, id);
    points_.insert(points_.begin() + index, point);
}

int VertexLoop::NearestIndexXY(const Vector2& point) const { return NearestIndex(points_, &Vector3::y, point); }

int VertexLoop::NearestIndexXZ(const Vector2& point) const { return NearestIndex(points_, &Vector3::z, point); }

std::vector<int> VertexLoop::Span(int from, int to, LoopDirection direction) const {
    // The searches give -1 for an empty loop, which ends here as an empty span.
    if (from < 0 || to < 0) return {};
    auto count = int(ids_.size());
    if (from >= count || to >= count) throw IndexError("The loop has no such vertex.");
    // Going forward by `count - 1` is one step back without a negative remainder: in a loop of 5,
    // index 0 leads to 4.
    auto step = direction == LoopDirection::Forward ? 1 : count - 1;
    std::vector<int> span;
    // Stops short of `to`, which is added afterwards. From 3 to 1 in a loop of 5 this visits 3, 4,
    // 0 and then 1; equal indices give one id, not a full round.
    for (auto index = from; index != to; index = (index + step) % count) span.push_back(ids_[std::size_t(index)]);
    span.push_back(ids_[std::size_t(to)]);
    return span;
}

std::vector<int> VertexLoop::SpanBetweenXY(const Vector2& from, const Vector2& to, LoopDirection direction) const {
    return Span(NearestIndexXY(from), NearestIndexXY(to), direction);
}

std::vector<int> VertexLoop::SpanBetweenXZ(const Vector2& from, const Vector2& to, LoopDirection direction) const {
    return Span(NearestIndexXZ(from), NearestIndexXZ(to), direction);
}

std::vector<int> VertexLoop::SpanFromNearestXY(const Vector2& point) const {
    auto nearest = NearestIndexXY(point);
    if (nearest < 0) return {};
    // The vertex after the nearest is the last one reached going backwards: from 2 in a loop of 5
    // the way is 2, 1, 0, 4, 3. With a single vertex both indices are 0.
    return Span(nearest, (nearest + 1) % int(ids_.size()), LoopDirection::Backward);
}

}
