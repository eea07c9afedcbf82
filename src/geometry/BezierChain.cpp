#include "geometry/BezierChain.h"
#include "base/Errors.h"
#include "core/values/VectorMath.h"
#include "geometry/BezierPath3.h"
#include "geometry/CubicSolver.h"
#include "geometry/Outline2D.h"

namespace game {
namespace Mathf = engine::Mathf;

namespace {

/// Room for this many keeps nearly every query to one allocation.
constexpr std::size_t UsualCrossingCount = 4;

template <class V> void Include(CurveExtent<V>& extent, const CurveExtent<V>& other) {
    extent.min = V::Min(extent.min, other.min);
    extent.max = V::Max(extent.max, other.max);
    for (std::size_t i = 0; i < extent.minPoints.size(); ++i) {
        auto axis = Axis(i);
        if (Coordinate(other.minPoints[i], axis) < Coordinate(extent.minPoints[i], axis)) extent.minPoints[i] = other.minPoints[i];
        if (Coordinate(other.maxPoints[i], axis) > Coordinate(extent.maxPoints[i], axis)) extent.maxPoints[i] = other.maxPoints[i];
    }
}

/// A segment reaches a little beyond its ends, so two neighbours can both find a crossing near their joint. Separate crossings
/// that follow each other run in opposite directions: two that run the same way are one, and only one of them is kept.
template <class Segment>
void MergeRootsAtJoint(Axis axis, const Segment& before, UpToThree<float>& rootsBefore, const Segment& after,
                       UpToThree<float>& rootsAfter) {
    if (rootsBefore.empty() || rootsAfter.empty()) return;
    const auto* last = std::ranges::max_element(rootsBefore);
    const auto* first = std::ranges::min_element(rootsAfter);
    auto isNearJoint = *last >= 1 - RootTolerance || *first <= RootTolerance;
    if (!isNearJoint) return;
    if (Coordinate(before.DerivativeAt(*last), axis) * Coordinate(after.DerivativeAt(*first), axis) <= 0) return;
    if (*last > 1) rootsBefore.Erase(last);
    else rootsAfter.Erase(first);
}

/// Calls `visit(segment, t, distance)` for every place where the coordinate has the value.
template <class Segment, class Visit> void VisitRoots(const std::vector<Segment>& segments, Axis axis, float value, Visit visit) {
    if (segments.empty()) return;
    auto roots = segments.front().ParametersAt(axis, value);
    float passed = 0;
    for (std::size_t i = 0; i < segments.size(); ++i) {
        const auto& segment = segments[i];
        UpToThree<float> nextRoots;
        if (i + 1 < segments.size()) {
            nextRoots = segments[i + 1].ParametersAt(axis, value);
            MergeRootsAtJoint(axis, segment, roots, segments[i + 1], nextRoots);
        }
        for (auto t : roots) visit(segment, t, t * segment.Length() + passed);
        passed += segment.Length();
        roots = nextRoots;
    }
}

/// The inner joints that each of two curves needs in order to have all of the other's.
struct MissingBreaks {
    std::vector<float> intoA;
    std::vector<float> intoB;
};

MissingBreaks FindMissingBreaks(const std::vector<float>& a, const std::vector<float>& b) {
    MissingBreaks missing;
    std::size_t i = 1;
    std::size_t j = 1;
    while (i + 1 < a.size() && j + 1 < b.size()) {
        if (ApproxEqual(a[i], b[j])) {
            ++i;
            ++j;
        } else if (b[j] <= a[i]) missing.intoA.push_back(b[j++]);
        else missing.intoB.push_back(a[i++]);
    }
    // a joint at the very end counts too: without it the point counts would not agree
    for (; j + 1 < b.size(); ++j) missing.intoA.push_back(b[j]);
    for (; i + 1 < a.size(); ++i) missing.intoB.push_back(a[i]);
    return missing;
}

ArgumentError UnequalCountsError(std::size_t a, std::size_t b) {
    return ArgumentError("Curves of " + std::to_string(a) + " and " + std::to_string(b) + " points cannot be blended point by point.");
}

}

template <class Curve, class Segment, class V>
BezierChain<Curve, Segment, V>::BezierChain(std::vector<V> controlPoints) : points(std::move(controlPoints)) {
    Rebuild();
}

template <class Curve, class Segment, class V> void BezierChain<Curve, Segment, V>::Rebuild() {
    segments_.clear();
    segments_.reserve(points.size() / 3);
    for (std::size_t first = 0; first + 3 < points.size(); first += 3) segments_.emplace_back(points, first);
    if (segments_.empty()) return;
    extent_ = segments_.front().Extent();
    length_ = 0;
    for (const auto& segment : segments_) {
        Include(extent_, segment.Extent());
        length_ += segment.Length();
    }
}

template <class Curve, class Segment, class V> Curve BezierChain<Curve, Segment, V>::Clone() const { return Curve(points); }

template <class Curve, class Segment, class V> V BezierChain<Curve, Segment, V>::FirstPoint() const {
    if (points.empty()) throw IndexError("The curve has no points.");
    return points.front();
}

template <class Curve, class Segment, class V> V BezierChain<Curve, Segment, V>::LastPoint() const {
    if (points.empty()) throw IndexError("The curve has no points.");
    return points.back();
}

template <class Curve, class Segment, class V> std::vector<float> BezierChain<Curve, Segment, V>::SegmentBreakParameters() const {
    std::vector<float> breaks;
    breaks.reserve(segments_.size() + 1);
    float passed = 0;
    for (const auto& segment : segments_) {
        breaks.push_back(ParameterAtDistance(passed));
        passed += segment.Length();
    }
    breaks.push_back(1);
    return breaks;
}

template <class Curve, class Segment, class V> void BezierChain<Curve, Segment, V>::RequireSegments() const {
    if (segments_.empty()) throw InvalidOperationError("The curve has no segments.");
}

template <class Curve, class Segment, class V> auto BezierChain<Curve, Segment, V>::Locate(float u) const -> Place {
    RequireSegments();
    auto last = segments_.size() - 1;
    if (last == 0) return {0, u};
    if (Mathf::Approximately(u, 1)) return {last, 1};
    auto distance = u * length_;
    for (std::size_t index = 0; index <= last; ++index) {
        auto length = segments_[index].Length();
        if (distance <= length) return {index, length > 0 ? distance / length : 0};
        distance -= length;
    }
    return {last, 1};
}

template <class Curve, class Segment, class V> V BezierChain<Curve, Segment, V>::PointAt(float u) const {
    auto place = Locate(u);
    return segments_[place.index].PointAt(place.t);
}

template <class Curve, class Segment, class V> V BezierChain<Curve, Segment, V>::TangentAt(float u) const {
    if (segments_.size() > 1 && u > 1 && !Mathf::Approximately(u, 1)) return V::zero;
    auto place = Locate(u);
    return segments_[place.index].DerivativeAt(place.t);
}

template <class Curve, class Segment, class V> std::vector<V> BezierChain<Curve, Segment, V>::CrossingsAt(Axis axis, float value) const {
    auto other = axis == Axis::X ? Axis::Y : Axis::X;
    std::vector<V> crossings;
    VisitRoots(segments_, axis, value, [&](const Segment& segment, float t, float) {
        auto point = segment.CrossingAt(axis, value, t);
        if (crossings.empty()) crossings.reserve(UsualCrossingCount);
        else if (ApproxEqual(Coordinate(point, other), Coordinate(crossings.back(), other))) return;
        crossings.push_back(point);
    });
    return crossings;
}

template <class Curve, class Segment, class V>
std::vector<float> BezierChain<Curve, Segment, V>::ParametersAt(Axis axis, float value) const {
    std::vector<float> parameters;
    VisitRoots(segments_, axis, value, [&](const Segment&, float, float distance) {
        auto u = ParameterAtDistance(distance);
        if (parameters.empty()) parameters.reserve(UsualCrossingCount);
        else if (ApproxEqual(u, parameters.back())) return;
        parameters.push_back(u);
    });
    return parameters;
}

template <class Curve, class Segment, class V> std::optional<float> BezierChain<Curve, Segment, V>::FirstParameterAtY(float y) const {
    float passed = 0;
    for (const auto& segment : segments_) {
        if (auto t = segment.FirstParameterAtY(y)) return ParameterAtDistance(*t * segment.Length() + passed);
        passed += segment.Length();
    }
    return std::nullopt;
}

template <class Curve, class Segment, class V> bool BezierChain<Curve, Segment, V>::SplitAt(float u, SplitMode mode) {
    RequireSegments();
    auto breaks = SegmentBreakParameters();
    std::size_t index = 0;
    for (; index + 1 < segments_.size(); ++index) {
        if (mode == SplitMode::SkipNearJoint && ApproxEqual(breaks[index + 1], u)) return false;
        if (breaks[index + 1] >= u) break;
    }
    auto share = breaks[index + 1] - breaks[index];
    return SplitSegment(index, share > 0 ? (u - breaks[index]) / share : 0, mode);
}

template <class Curve, class Segment, class V>
bool BezierChain<Curve, Segment, V>::SplitSegment(std::size_t index, float t, SplitMode mode) {
    if (index >= segments_.size() || 3 * index + 3 >= points.size()) throw IndexError("The curve has no such segment.");
    if (mode == SplitMode::SkipNearJoint && (ApproxEqual(t, 0.0f) || ApproxEqual(t, 1.0f))) return false;

    // de Casteljau's construction
    auto between = [t](const V& a, const V& b) { return a * (1 - t) + b * t; };
    auto p = points.begin() + std::ptrdiff_t(3 * index);
    auto firstHandle = between(p[0], p[1]);
    auto middle = between(p[1], p[2]);
    auto lastHandle = between(p[2], p[3]);
    auto beforeJoint = between(firstHandle, middle);
    auto afterJoint = between(middle, lastHandle);
    p[1] = firstHandle;
    p[2] = lastHandle;
    points.insert(p + 2, {beforeJoint, between(beforeJoint, afterJoint), afterJoint});
    Rebuild();
    return true;
}

template <class Curve, class Segment, class V> std::pair<Curve, Curve> BezierChain<Curve, Segment, V>::SplitAtOrigin() const {
    if (points.empty()) return {};
    std::size_t index = 0;
    while (index < points.size() && !ApproxEqual(engine::Vector2(points[index]), engine::Vector2::zero)) index += 3;
    auto joint = points.begin() + std::ptrdiff_t(index < points.size() ? index : 0);
    return {Curve(std::vector<V>(points.begin(), joint + 1)), Curve(std::vector<V>(joint, points.end()))};
}

template <class Curve, class Segment, class V>
Curve BezierChain<Curve, Segment, V>::Blend(const Curve& a, const Curve& b, float t, OutlineBlendMode mode) {
    if (mode == OutlineBlendMode::PerHalf) {
        auto [firstOfA, secondOfA] = a.SplitAtOrigin();
        auto [firstOfB, secondOfB] = b.SplitAtOrigin();
        auto joined = BlendResampled(firstOfA, firstOfB, t).points;
        auto second = BlendResampled(secondOfA, secondOfB, t).points;
        if (!second.empty()) joined.insert(joined.end(), second.begin() + 1, second.end());
        return Curve(std::move(joined));
    }
    auto countsAgree = a.points.size() == b.points.size();
    if (mode == OutlineBlendMode::Pointwise && !countsAgree) throw UnequalCountsError(a.points.size(), b.points.size());
    auto pointwise = mode == OutlineBlendMode::Pointwise || (mode == OutlineBlendMode::Automatic && countsAgree);
    return pointwise ? BlendPointwise(a, b, t) : BlendResampled(a, b, t);
}

template <class Curve, class Segment, class V>
std::optional<Curve> BezierChain<Curve, Segment, V>::Blend(const std::optional<Curve>& a, const std::optional<Curve>& b, float t,
                                                           OutlineBlendMode mode) {
    if (a && b) return Blend(*a, *b, t, mode);
    if (a) return a->Clone();
    if (b) return b->Clone();
    return std::nullopt;
}

template <class Curve, class Segment, class V>
Curve BezierChain<Curve, Segment, V>::BlendPointwise(const Curve& a, const Curve& b, float t) {
    if (b.points.size() < a.points.size()) throw UnequalCountsError(a.points.size(), b.points.size());
    auto blended = a.points;
    for (std::size_t i = 0; i < blended.size(); ++i) blended[i] = V::Lerp(a.points[i], b.points[i], t);
    return Curve(std::move(blended));
}

template <class Curve, class Segment, class V>
Curve BezierChain<Curve, Segment, V>::BlendResampled(const Curve& a, const Curve& b, float t) {
    auto splitA = a.Clone();
    auto splitB = b.Clone();
    auto missing = FindMissingBreaks(splitA.SegmentBreakParameters(), splitB.SegmentBreakParameters());
    for (auto u : missing.intoA) splitA.SplitAt(u, SplitMode::Force);
    for (auto u : missing.intoB) splitB.SplitAt(u, SplitMode::Force);
    if (splitA.points.size() != splitB.points.size())
        throw ArgumentError("The curves still differ in their number of points after " + std::to_string(missing.intoA.size()) + " and " +
                            std::to_string(missing.intoB.size()) + " splits.");
    return BlendPointwise(splitA, splitB, t);
}

template class BezierChain<Outline2D, BezierSegment2, engine::Vector2>;
template class BezierChain<BezierPath3, BezierSegment3, engine::Vector3>;

}
