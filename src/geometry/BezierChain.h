#pragma once
#include "geometry/BezierSegment.h"
#include <optional>
#include <utility>
#include <vector>

namespace game {

/// How two curves are brought to the same number of points before they are blended.
enum class OutlineBlendMode {
    /// `Pointwise` when the point counts agree, else `Resampled`.
    Automatic,
    /// Needs equal point counts.
    Pointwise,
    /// Gives each curve the other's joints first.
    Resampled,
    /// Splits both at the origin and resamples each half.
    PerHalf
};

/// Whether a split within 0.001 of a joint is made.
enum class SplitMode { SkipNearJoint, Force };

/// What `Outline2D` and `BezierPath3` share: a chain of cubic segments over one list of control points, as a plain value.
///
/// The parameter u runs from 0 to 1. Each segment has a share of it in proportion to its length; inside a segment it is the
/// segment's own parameter, not arc length. Queries that find nothing return an empty list. Queries change nothing, so threads
/// may share a curve. Evaluating or splitting a curve without segments throws `InvalidOperationError`.
template <class Curve, class Segment, class V> class BezierChain {
public:
    /// 3n + 1 points for n segments: joints at the multiples of 3, handles between them. Further points are ignored.
    /// Call `Rebuild` after changing them; until then the queries use the old shape.
    std::vector<V> points;

    BezierChain() = default;
    /// Builds the segments.
    explicit BezierChain(std::vector<V> controlPoints);
    /// Compares the control points.
    bool operator==(const BezierChain& other) const { return points == other.points; }

    /// Builds the segments, extent and length from `points`. With fewer than four points, extent and length stay as they were.
    void Rebuild();
    /// Returns a copy whose segments are built from the current points.
    Curve Clone() const;

    const std::vector<Segment>& Segments() const { return segments_; }
    /// `FirstPoint` and `LastPoint` throw `IndexError` without points.
    V FirstPoint() const;
    V LastPoint() const;
    /// The sum of the segments' estimated lengths.
    float Length() const { return length_; }
    /// The corners of a box that is 0.001 wider than the curve on every side.
    const V& Min() const { return extent_.min; }
    const V& Max() const { return extent_.max; }
    V GetSize() const { return Max() - Min(); }
    /// The outermost points of the curve; on a tie, the earliest.
    const V& MinXPoint() const { return extent_.minPoints[0]; }
    const V& MaxXPoint() const { return extent_.maxPoints[0]; }
    const V& MinYPoint() const { return extent_.minPoints[1]; }
    const V& MaxYPoint() const { return extent_.maxPoints[1]; }
    /// Returns the parameters of all joints, from 0 to 1; without segments, just 1.
    std::vector<float> SegmentBreakParameters() const;

    /// Returns the nearer end outside 0 to 1.
    V PointAt(float u) const;
    float XAt(float u) const { return PointAt(u).x; }
    float YAt(float u) const { return PointAt(u).y; }
    /// Returns the segment's derivative, not normalised. Beyond the end of a curve of several segments it is zero.
    V TangentAt(float u) const;

    /// These four return crossings in segment order, not sorted, and report a crossing at a joint once. Crossings have z = 0.
    std::vector<V> CrossingsAtX(float x) const { return CrossingsAt(Axis::X, x); }
    std::vector<V> CrossingsAtY(float y) const { return CrossingsAt(Axis::Y, y); }
    std::vector<float> ParametersAtX(float x) const { return ParametersAt(Axis::X, x); }
    std::vector<float> ParametersAtY(float y) const { return ParametersAt(Axis::Y, y); }
    /// Returns a parameter at that height from the first segment that reaches it.
    std::optional<float> FirstParameterAtY(float y) const;

    /// Adds a joint without changing the shape, and returns whether it did.
    bool SplitAt(float u, SplitMode mode);
    /// Like `SplitAt`, at the segment's own parameter t. Throws `IndexError` when there is no such segment.
    bool SplitSegment(std::size_t index, float t, SplitMode mode);
    /// Returns the curve before and after the first joint whose x and y are 0. Without one, the first half is the first point.
    std::pair<Curve, Curve> SplitAtOrigin() const;

    /// Returns the curve between `a` (t = 0) and `b` (t = 1); t is clamped. Throws `ArgumentError` when the mode cannot match
    /// their points.
    static Curve Blend(const Curve& a, const Curve& b, float t, OutlineBlendMode mode = OutlineBlendMode::Automatic);
    /// Returns a copy of the one that is there when the other is missing.
    static std::optional<Curve> Blend(const std::optional<Curve>& a, const std::optional<Curve>& b, float t,
                                      OutlineBlendMode mode = OutlineBlendMode::Automatic);
    static Curve BlendPointwise(const Curve& a, const Curve& b, float t);
    static Curve BlendResampled(const Curve& a, const Curve& b, float t);

protected:
    /// A segment and its own parameter.
    struct Place {
        std::size_t index = 0;
        float t = 0;
    };

    /// Returns the end of the last segment when u lies beyond it.
    Place Locate(float u) const;
    /// Returns the fraction of the whole length that lies before the distance; 0 on a curve without length.
    float ParameterAtDistance(float distance) const { return length_ > 0 ? distance / length_ : 0; }
    const CurveExtent<V>& Extent() const { return extent_; }

private:
    void RequireSegments() const;
    std::vector<V> CrossingsAt(Axis axis, float value) const;
    std::vector<float> ParametersAt(Axis axis, float value) const;

    std::vector<Segment> segments_;
    CurveExtent<V> extent_;
    float length_ = 0;
};

}
