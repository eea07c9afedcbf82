#pragma once
#include "geometry/BezierChain.h"
#include "geometry/Segment2.h"

namespace game {

/// The plane curve from which bodies, fins and markings are drawn. `BezierChain` has most of its operations.
/// Every operation that moves points rebuilds the segments.
class Outline2D : public BezierChain<Outline2D, BezierSegment2, engine::Vector2> {
public:
    using Vector2 = engine::Vector2;
    using BezierChain::BezierChain;

    /// Returns a copy whose points are offset + scale · point.
    Outline2D Transformed(const Vector2& offset, const Vector2& scale) const;
    /// Returns the stretch between two parameters.
    Outline2D SubOutline(float from, float to) const;

    /// 0 without segments.
    float AverageSegmentLength() const;
    /// Uses the closed polygon of all control points.
    bool IsClockwise() const;
    /// Returns the parameter, in 0 to 1, of the outline's point nearest to the given one.
    float ClosestParameter(const Vector2& point) const;
    /// Returns the crossings with a straight line, in segment order. A crossing at a joint may come twice.
    std::vector<Vector2> LineCrossings(const Vector2& from, const Vector2& to) const;
    std::vector<Vector2> LineCrossings(const Segment2& line) const { return LineCrossings(line.a, line.b); }

    /// Halves segments until none is longer than `maxLength`, or until they are too short to split (0.2 % of the outline).
    void SubdivideLongSegments(float maxLength);
    /// Sets the handles of every inner joint parallel to the line between its neighbours, an eighth of it long.
    void SmoothHandles();
    /// Keeps the first handle at least 1 below the start and the last at least 1 above the end, neither left of its end.
    void ClampEndHandles();
    /// Moves the start to the upper and the end to the lower of `side`'s first two crossings at x, then clamps the end handles.
    /// Does nothing when there are fewer than two.
    void PinEndsToOutlineAtX(float x, const Outline2D& side);
    /// Moves a control point to the nearest point of `target`.
    void SnapPointToOutline(std::size_t index, const Outline2D& target);
    /// Moves a control point sideways to the first crossing of `target` at its height, if there is one.
    void SnapPointToOutlineAtY(std::size_t index, const Outline2D& target);
};

}
