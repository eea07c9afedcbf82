/*
 * Reshapes outlines and finds nearest points and line crossings on them. The nearest-point search
 * samples the whole curve first, then the segments whose boxes could hold something closer;
 * snapping a point builds on it. Methods that write to `points` directly must finish with
 * `Rebuild`, which `PinEndsToOutlineAtX` reaches through `ClampEndHandles`. `Transformed` and
 * `SubOutline` leave the outline alone and return a new one.
 */
#include "geometry/Outline2D.h"
#include "base/Errors.h"
#include <limits>

namespace game {
using engine::Vector2;
namespace Mathf = engine::Mathf;

namespace {

// Each pass takes eleven samples and narrows the window tenfold. From a half width of 0.5, the
// fifth pass has 0.00005 and samples 0.00001 apart.
constexpr int SearchPasses = 5;
constexpr int SearchSteps = 10;
/// How closely the search finds a point, as a fraction of the curve's length.
constexpr float SearchAccuracy = 2e-5f;

struct Nearest {
    float parameter = 0.5f;
    float distance = std::numeric_limits<float>::max();
};

/// The parameters that a search starts with.
struct Window {
    float centre = 0.5f;
    float halfWidth = 0.5f;
};

/// A segment that doubles back can mislead the search over its whole length, so its quarters are searched as well.
constexpr Window SegmentWindows[] = {{}, {0.125f, 0.125f}, {0.375f, 0.125f}, {0.625f, 0.125f}, {0.875f, 0.125f}};

/// Samples the curve in ever narrower windows around the best sample so far.
template <class Curve> Nearest SearchNearest(const Curve& curve, const Vector2& point, Window window = {}) {
    auto best = window.centre;
    auto bestSquared = std::numeric_limits<float>::max();
    auto halfWidth = window.halfWidth;
    for (int pass = 0; pass < SearchPasses; ++pass) {
        auto low = best - halfWidth;
        auto high = best + halfWidth;
        for (int step = 0; step <= SearchSteps; ++step) {
            // A window around a sample near an end reaches past the curve. Clamping only repeats
            // the end there, which cannot replace an equal best.
            auto parameter = Mathf::Clamp01(Mathf::Lerp(low, high, float(step) / SearchSteps));
            auto squared = (curve.PointAt(parameter) - point).SqrMagnitude();
            if (squared < bestSquared) {
                best = parameter;
                bestSquared = squared;
            }
        }
        halfWidth /= SearchSteps;
    }
    return {best, std::sqrt(bestSquared)};
}

float DistanceToBox(const CurveExtent<Vector2>& box, const Vector2& point) {
    // Clamping the point to the box gives the nearest place in it, so a point inside has distance
    // 0.
    return Vector2::Distance(point, Vector2::Max(box.min, Vector2::Min(box.max, point)));
}

void RequirePoint(const Outline2D& outline, std::size_t index) {
    if (index >= outline.points.size()) throw IndexError("The outline has no such point.");
}

/// Returns whether any segment was split.
bool SplitLongSegmentsOnce(Outline2D& outline, float maxLength) {
    auto breaks = outline.SegmentBreakParameters();
    // Middles are collected before anything is split, because splitting changes the segments being
    // walked.
    std::vector<float> middles;
    for (std::size_t i = 0; i < outline.Segments().size(); ++i)
        if (outline.Segments()[i].Length() > maxLength) middles.push_back((breaks[i] + breaks[i + 1]) / 2);
    auto anySplit = false;
    // `|=` still calls `SplitAt` after an earlier success, where `||` would stop at the first.
    for (auto middle : middles) anySplit |= outline.SplitAt(middle, SplitMode::SkipNearJoint);
    return anySplit;
}

}

Outline2D Outline2D::Transformed(const Vector2& offset, const Vector2& scale) const {
    auto moved = points;
    for (auto& point : moved) point = offset + Vector2::Scale(scale, point);
    return Outline2D(std::move(moved));
}

Outline2D Outline2D::SubOutline(float from, float to) const {
    if (from > to) throw ArgumentRangeError("A stretch of an outline cannot end before it starts.");
    auto copy = Clone();
    // Returns the number of the joint at u, splitting the segment if u falls inside it. A place at
    // about 0 or 1 uses the joint already there, which avoids a segment of no length.
    auto jointAt = [&copy](float u) {
        auto place = copy.Locate(Mathf::Clamp01(u));
        if (Mathf::Approximately(place.t, 0)) return place.index;
        if (!Mathf::Approximately(place.t, 1)) copy.SplitSegment(place.index, place.t, SplitMode::Force);
        return place.index + 1;
    };
    auto firstJoint = jointAt(from);
    // `from` goes first: a later split further along does not renumber its joint. The maximum
    // keeps the count below from going negative should rounding put the second joint earlier.
    auto lastJoint = std::max(firstJoint, jointAt(to));
    // Joints 1 and 3 keep seven points from index 3, which is two segments. Equal joints keep a
    // single point.
    auto kept = std::span(copy.points).subspan(3 * firstJoint, 3 * (lastJoint - firstJoint) + 1);
    return Outline2D(std::vector<Vector2>(kept.begin(), kept.end()));
}

float Outline2D::AverageSegmentLength() const { return Segments().empty() ? 0 : Length() / float(Segments().size()); }

bool Outline2D::IsClockwise() const {
    // Sums twice the signed area under each edge of the control polygon, handles included; the
    // modulo closes it. The square (0, 0), (0, 1), (1, 1), (1, 0) gives 2, so it is clockwise with
    // y pointing up.
    float sum = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const auto& next = points[(i + 1) % points.size()];
        sum += (points[i].y + next.y) * (next.x - points[i].x);
    }
    return sum > 0;
}

float Outline2D::ClosestParameter(const Vector2& point) const {
    auto best = SearchNearest(*this, point);
    // on a slender outline the coarse first pass can settle on the wrong side, so segments that may be nearer are searched too
    auto margin = SearchAccuracy * Length();
    float passed = 0;
    for (const auto& segment : Segments()) {
        for (auto window : SegmentWindows) {
            // The box is the same for all windows, so one failure ends the segment. Testing again
            // before each window lets an improved best skip the rest.
            if (DistanceToBox(segment.Extent(), point) >= best.distance - margin) break;
            auto found = SearchNearest(segment, point, window);
            // A gain within the search's own accuracy does not count. The segment's parameter is
            // converted as a share of its length: 0.5 on a segment of length 2 after 4 passed
            // becomes distance 5.
            if (found.distance < best.distance - margin)
                best = {ParameterAtDistance(found.parameter * segment.Length() + passed), found.distance};
        }
        // Skipped segments must be added too, or later distances would be too short.
        passed += segment.Length();
    }
    return best.parameter;
}

std::vector<Vector2> Outline2D::LineCrossings(const Vector2& from, const Vector2& to) const {
    std::vector<Vector2> crossings;
    for (const auto& segment : Segments()) {
        // A crossing at a joint can be listed twice, since both neighbouring segments accept roots
        // slightly past their ends.
        auto found = segment.LineCrossings(from, to);
        crossings.insert(crossings.end(), found.begin(), found.end());
    }
    return crossings;
}

void Outline2D::SubdivideLongSegments(float maxLength) {
    // an outline as short as its rounding errors can be split for ever; any other is done long before the last pass
    constexpr int MaxPasses = 32;
    // One pass only halves segments. With a limit of 3, a straight segment of 10 becomes 5, then
    // 2.5, and the third pass finds nothing to split.
    for (int pass = 0; pass < MaxPasses; ++pass)
        if (!SplitLongSegmentsOnce(*this, maxLength)) return;
}

void Outline2D::SmoothHandles() {
    for (std::size_t joint = 3; joint + 3 < points.size(); joint += 3) {
        // An eighth of the way from the next joint to the previous one. Joints at x = 0, 4 and 8
        // put the handles of the middle one at 3 and 5, in line with it. Only joints are read, so
        // handles already moved do not affect later ones.
        auto handle = (points[joint - 3] - points[joint + 3]) * 0.125f;
        points[joint - 1] = points[joint] + handle;
        points[joint + 1] = points[joint] - handle;
    }
    Rebuild();
}

void Outline2D::ClampEndHandles() {
    RequirePoint(*this, 1);
    auto& firstHandle = points[1];
    auto& lastHandle = points[points.size() - 2];
    // The first handle ends up at least 1 below its end point and the last at least 1 above its
    // own: with the start at y = 10, a handle at 9.5 moves to 9. Neither may lie left of its end.
    firstHandle.y = std::min(firstHandle.y, points.front().y - 1);
    lastHandle.y = std::max(lastHandle.y, points.back().y + 1);
    firstHandle.x = std::max(firstHandle.x, points.front().x);
    lastHandle.x = std::max(lastHandle.x, points.back().x);
    Rebuild();
}

void Outline2D::PinEndsToOutlineAtX(float x, const Outline2D& side) {
    auto crossings = side.CrossingsAtX(x);
    if (crossings.size() < 2) return;
    RequirePoint(*this, 1);
    // The start takes the higher of the first two crossings, which suits `ClampEndHandles`: it
    // pulls the first handle down and the last one up.
    points.front() = {x, std::max(crossings[0].y, crossings[1].y)};
    points.back() = {x, std::min(crossings[0].y, crossings[1].y)};
    ClampEndHandles();
}

void Outline2D::SnapPointToOutline(std::size_t index, const Outline2D& target) {
    RequirePoint(*this, index);
    points[index] = target.PointAt(target.ClosestParameter(points[index]));
    Rebuild();
}

void Outline2D::SnapPointToOutlineAtY(std::size_t index, const Outline2D& target) {
    RequirePoint(*this, index);
    auto crossings = target.CrossingsAtY(points[index].y);
    if (crossings.empty()) return;
    // Takes the first crossing the target lists, which need not be the nearest.
    points[index] = crossings.front();
    Rebuild();
}

}
