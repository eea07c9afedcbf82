#pragma once
#include "engine/math/Vector.h"
#include "geometry/UpToThree.h"
#include <array>
#include <optional>
#include <span>
#include <type_traits>

namespace game {

enum class Axis { X, Y, Z };

constexpr float Coordinate(const engine::Vector2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }
constexpr float Coordinate(const engine::Vector3& v, Axis axis) { return axis == Axis::X ? v.x : axis == Axis::Y ? v.y : v.z; }

/// The box around a curve, and the curve's outermost points on each axis.
template <class V> struct CurveExtent {
    static constexpr int Dimensions = std::is_same_v<V, engine::Vector2> ? 2 : 3;

    /// The box is 0.001 wider than the curve on every side.
    V min;
    V max;
    std::array<V, Dimensions> minPoints{};
    std::array<V, Dimensions> maxPoints{};
};

/// One cubic Bézier curve, with its power form, extent and length worked out once. Its parameter t runs from 0 to 1.
template <class V> class BezierSegment {
public:
    /// Copies four control points, from `firstIndex` on. Throws `IndexError` when there are fewer.
    explicit BezierSegment(std::span<const V> points, std::size_t firstIndex = 0);

    const V& Start() const { return controls_[0]; }
    const V& End() const { return controls_[3]; }
    const CurveExtent<V>& Extent() const { return extent_; }
    /// An estimate: the mean of the chord and the control polygon.
    float Length() const { return length_; }

    /// Returns exactly `Start` or `End` outside 0 to 1.
    V PointAt(float t) const {
        if (t <= 0) return Start();
        if (t >= 1) return End();
        return ((cubic_ * t + square_) * t + linear_) * t + Start();
    }
    float XAt(float t) const { return PointAt(t).x; }
    float YAt(float t) const { return PointAt(t).y; }
    /// Not normalised, and t is not clamped.
    V DerivativeAt(float t) const { return (derivativeSquare_ * t + square_ * 2) * t + linear_; }

    /// Returns where the coordinate has the value, as `SolveCubic` orders it. Returns none for a curve that runs along the value.
    UpToThree<float> ParametersAt(Axis axis, float value) const;
    UpToThree<float> ParametersAtX(float x) const { return ParametersAt(Axis::X, x); }
    UpToThree<float> ParametersAtY(float y) const { return ParametersAt(Axis::Y, y); }
    std::optional<float> FirstParameterAtY(float y) const;

    /// Returns the point at t with its x or y set to exactly the value, and z set to 0.
    V CrossingAt(Axis axis, float value, float t) const { return axis == Axis::X ? V(value, YAt(t)) : V(XAt(t), value); }
    UpToThree<V> CrossingsAtX(float x) const { return CrossingsAt(Axis::X, x); }
    UpToThree<V> CrossingsAtY(float y) const { return CrossingsAt(Axis::Y, y); }

protected:
    /// The power form is cubic·t³ + square·t² + linear·t + start.
    V cubic_;
    V square_;
    V linear_;

private:
    UpToThree<V> CrossingsAt(Axis axis, float value) const;
    void MeasureExtent();

    std::array<V, 4> controls_;
    V derivativeSquare_;
    float length_ = 0;
    CurveExtent<V> extent_;
};

/// A cubic of an outline. A cubic coefficient between 0 and 0.005 is raised to 0.005, which moves the curve by as much at most.
class BezierSegment2 : public BezierSegment<engine::Vector2> {
public:
    using BezierSegment::BezierSegment;

    /// Returns the crossings with the straight line between the points, which counts as 0.5 % longer at both ends.
    UpToThree<engine::Vector2> LineCrossings(const engine::Vector2& from, const engine::Vector2& to) const;
};

/// A cubic of a path in space.
class BezierSegment3 : public BezierSegment<engine::Vector3> {
public:
    using BezierSegment::BezierSegment;

    float ZAt(float t) const { return PointAt(t).z; }
};

}
