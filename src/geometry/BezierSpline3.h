#pragma once
#include "geometry/BezierPath3.h"
#include "geometry/SampledBezierSegment3.h"
#include <compare>

namespace game {

/// A path in space that is edited point by point. Anchors are the points at multiples of 3, with the handles between them.
/// `SplitAt` inserts an anchor without changing the shape.
class BezierSpline3 : public BezierPath3 {
public:
    PathEnds ends;   ///< where `ApplyEndConstraint` puts the ends

    explicit BezierSpline3(std::vector<Vector3> points, PathEnds ends = PathEnds::Free) : BezierPath3(std::move(points)), ends(ends) {}
    virtual ~BezierSpline3() = default;

    void SetPoints(std::vector<Vector3> newPoints);
    /// Returns false when there is no such point, or when it lies there already.
    bool SetPoint(std::size_t index, const Vector3& value);
    /// Rebuilds the spline after its `points` were changed.
    void Refresh();
    /// Returns whether a point changed. Needs a `Refresh` then.
    bool ApplyEndConstraint() { return PinPathEnds(ends, points); }

    /// Whether more than one segment is there.
    bool CanRemoveAnchor() const { return Segments().size() > 1; }
    /// Removes the anchor and two handles: those beside it, or at an end the nearest two. Returns false when the index is not an anchor's,
    /// or when only one segment is left.
    bool RemoveAnchor(std::size_t index);

    /// Returns the unit vector across the tangent and `up`, or zero where those are parallel.
    Vector3 NormalAt(float u, const Vector3& up) const { return Vector3::Cross(up, TangentAt(u)).Normalized(); }
    /// Compares the numbers of points.
    std::strong_ordering CompareTo(const BezierSpline3& other) const { return points.size() <=> other.points.size(); }

protected:
    /// Called when points were set, before the spline is rebuilt.
    virtual void OnPointsChanged() {}
};

}
