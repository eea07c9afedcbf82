#pragma once
#include "engine/math/Vector.h"
#include <vector>

namespace game {

/// The way round a `VertexLoop`.
enum class LoopDirection { Forward, Backward };

/// A closed loop of mesh vertices: their ids and positions, in order.
class VertexLoop {
public:
    using Vector2 = engine::Vector2;
    using Vector3 = engine::Vector3;

    const std::vector<int>& Ids() const { return ids_; }
    const std::vector<Vector3>& Points() const { return points_; }

    /// `Append` and `Prepend` do nothing when the id already stands at that end.
    void Append(int id, const Vector3& point);
    void Prepend(int id, const Vector3& point);
    /// `InsertBefore` and `InsertAfter` insert beside the first `existingId`, and do nothing when it is absent.
    void InsertBefore(int existingId, int id, const Vector3& point);
    void InsertAfter(int existingId, int id, const Vector3& point);

    /// `NearestIndexXY` and `NearestIndexXZ` return the first of equally near vertices, or -1 when the loop is empty.
    int NearestIndexXY(const Vector2& point) const;
    int NearestIndexXZ(const Vector2& point) const;
    /// `NearestIdXY` and `NearestIdXZ` return 0 when the loop is empty.
    int NearestIdXY(const Vector2& point) const { return IdOrZero(NearestIndexXY(point)); }
    int NearestIdXZ(const Vector2& point) const { return IdOrZero(NearestIndexXZ(point)); }

    /// Returns the ids from one index to another, both included; none for a negative index. Throws `IndexError` beyond the end.
    std::vector<int> Span(int from, int to, LoopDirection direction) const;
    std::vector<int> SpanBetweenXY(const Vector2& from, const Vector2& to, LoopDirection direction) const;
    std::vector<int> SpanBetweenXZ(const Vector2& from, const Vector2& to, LoopDirection direction) const;
    /// Returns the whole loop, backwards from the nearest vertex.
    std::vector<int> SpanFromNearestXY(const Vector2& point) const;

private:
    void InsertAt(std::ptrdiff_t index, int id, const Vector3& point);
    int IdOrZero(int index) const { return index < 0 ? 0 : ids_[static_cast<std::size_t>(index)]; }

    std::vector<int> ids_;
    std::vector<Vector3> points_;
};

}
