/*
 * Turns four control points into polynomial coefficients, a box and a length estimate when a
 * segment is constructed, then uses them to find where the curve meets a coordinate or a straight
 * line. The box rejects hopeless queries before `SolveCubic` is called. Crossings are returned in
 * the solver's order, not sorted along the curve.
 */
#include "geometry/BezierSegment.h"
#include "base/Errors.h"
#include "geometry/CubicSolver.h"

namespace game {
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr float ExtentMargin = 0.001f;
/// How far outside its box a segment is still asked for a coordinate.
constexpr float ReachTolerance = 0.005f;
constexpr float SmallestOutlineCubic = 0.005f;

// Keeps the sign: -0.002 becomes -0.005. A value that is about zero passes unchanged, so a
// straight or quadratic piece is not bent.
float Nudged(float cubic) {
    if (engine::Mathf::Approximately(cubic, 0) || std::abs(cubic) >= SmallestOutlineCubic) return cubic;
    return std::copysign(SmallestOutlineCubic, cubic);
}

}

template <class V> BezierSegment<V>::BezierSegment(std::span<const V> points, std::size_t firstIndex) {
    // The first test must come first, or the unsigned subtraction would wrap round.
    if (firstIndex > points.size() || points.size() - firstIndex < controls_.size()) throw IndexError("A segment needs four points.");
    std::ranges::copy(points.subspan(firstIndex, controls_.size()), controls_.begin());
    const auto& [p0, p1, p2, p3] = controls_;
    cubic_ = -p0 + 3 * p1 - 3 * p2 + p3;
    square_ = 3 * p0 - 6 * p1 + 3 * p2;
    linear_ = -3 * p0 + 3 * p1;
    derivativeSquare_ = 3 * cubic_;
    if constexpr (std::is_same_v<V, Vector2>) cubic_ = V::Each(Nudged, cubic_);
    // Corners of a unit square give a polygon of 3 and a chord of 1, so the estimate is 2.
    length_ = (V::Distance(p1, p0) + V::Distance(p2, p1) + V::Distance(p3, p2) + V::Distance(p3, p0)) * 0.5f;
    MeasureExtent();
}

template <class V> void BezierSegment<V>::MeasureExtent() {
    extent_.min = Start();
    extent_.max = Start();
    for (std::size_t index = 0; index < extent_.minPoints.size(); ++index) {
        auto axis = Axis(index);
        auto& lowest = extent_.minPoints[index];
        auto& highest = extent_.maxPoints[index];
        lowest = Start();
        highest = Start();
        auto include = [&](const V& point) {
            if (Coordinate(point, axis) < Coordinate(lowest, axis)) lowest = point;
            if (Coordinate(point, axis) > Coordinate(highest, axis)) highest = point;
        };
        include(End());
        // A coordinate is extreme at an end or where its derivative is zero. The derivative is
        // quadratic, hence the leading 0.
        auto turns = SolveCubic(0, Coordinate(derivativeSquare_, axis), 2 * Coordinate(square_, axis), Coordinate(linear_, axis));
        // A root slightly outside 0 to 1 does no harm, since `PointAt` returns an end for it.
        for (auto t : turns) include(PointAt(t));
        extent_.min = V::Min(extent_.min, lowest);
        extent_.max = V::Max(extent_.max, highest);
    }
    // Only the box is widened, after all axes are done; the outermost points stay as found.
    extent_.min -= V::one * ExtentMargin;
    extent_.max += V::one * ExtentMargin;
}

template <class V> UpToThree<float> BezierSegment<V>::ParametersAt(Axis axis, float value) const {
    // The solver accepts roots slightly beyond the ends, so values just outside the box must still
    // reach it.
    if (value < Coordinate(extent_.min, axis) - ReachTolerance || value > Coordinate(extent_.max, axis) + ReachTolerance) return {};
    return SolveCubic(Coordinate(cubic_, axis), Coordinate(square_, axis), Coordinate(linear_, axis), Coordinate(Start(), axis) - value);
}

template <class V> std::optional<float> BezierSegment<V>::FirstParameterAtY(float y) const {
    auto roots = ParametersAtY(y);
    // With three roots the first is the largest, not the earliest on the curve.
    if (roots.empty()) return std::nullopt;
    return roots[0];
}

template <class V> UpToThree<V> BezierSegment<V>::CrossingsAt(Axis axis, float value) const {
    UpToThree<V> crossings;
    for (auto t : ParametersAt(axis, value)) crossings.Add(CrossingAt(axis, value, t));
    return crossings;
}

// The member templates are defined in this source file, so other files can link only against the
// instantiations made here.
template class BezierSegment<Vector2>;
template class BezierSegment<Vector3>;

UpToThree<Vector2> BezierSegment2::LineCrossings(const Vector2& from, const Vector2& to) const {
    auto low = Vector2::Min(from, to);
    auto high = Vector2::Max(from, to);
    if (high.x < Extent().min.x || high.y < Extent().min.y || low.x > Extent().max.x || low.y > Extent().max.y) return {};

    auto line = to - from;
    // This is zero for vectors parallel to the line. Applied to each coefficient, it reduces the
    // crossing to one cubic in t, whose roots lie on the endless line.
    auto across = [&](const Vector2& v) { return v.y * line.x - v.x * line.y; };
    auto longerAxis = std::abs(line.y) > std::abs(line.x) ? Axis::Y : Axis::X;
    UpToThree<Vector2> crossings;
    for (auto t : SolveCubic(across(cubic_), across(square_), across(linear_), across(Start() - from))) {
        auto point = PointAt(t);
        // Dividing by the longer component avoids a zero or tiny divisor. From (0, 0) to (10, 2),
        // a crossing at x = 4 gives 0.4. Equal end points never get here, as the solver returns no
        // roots when all coefficients are zero.
        auto along = Coordinate(point - from, longerAxis) / Coordinate(line, longerAxis);
        if (along > -RootTolerance && along < 1 + RootTolerance) crossings.Add(point);
    }
    return crossings;
}

}
