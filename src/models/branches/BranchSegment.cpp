/*
 * Places a segment by its parent's end and its drawn length and lean, measures distances between
 * segments in the plane, and bends each into a quadratic curve. The curve depends on the children,
 * so it is settled only when growth is over.
 */
#include "models/branches/BranchSegment.h"
#include "core/values/VectorMath.h"

namespace game {

using namespace engine;

namespace {

float SquaredDistance(const Segment2& line, const Vector2& point) { return (line.ClosestPoint(point) - point).SqrMagnitude(); }

}

float DrawInHundredths(SubtractiveRandom& random, float from, float to) { return Mathf::Lerp(from, to, float(random.Next(101)) / 100); }

BranchSegment::BranchSegment(const BranchSegment* parent, float angle, float chance, const BranchSettings& settings,
                             SubtractiveRandom& random)
    : parent(parent),
      depth(parent ? parent->depth + 1 : 0),
      angle(angle),
      chance(chance),
      length(DrawInHundredths(random, settings.minLength, settings.maxLength)) {
    // An angle of 30 and a length of 10 reach 5 to the side and 8.66 up.
    auto offset = Vector2(std::sin(angle * Mathf::Deg2Rad), std::cos(angle * Mathf::Deg2Rad)) * length;
    // A depth of 0 cancels the root's lean, but its draw is still taken.
    auto lean = DrawInHundredths(random, -settings.depthWobble, settings.depthWobble) * length * float(depth);
    Vector3 reach(offset.x, offset.y, lean);
    if (parent) start = parent->end;
    end = start + reach;
    direction = reach.Normalized();
    line = {Vector2(start), Vector2(end)};
}

float BranchSegment::EndDistanceSquaredTo(const BranchSegment& other) const {
    return std::min(SquaredDistance(line, other.line.b), SquaredDistance(other.line, line.b));
}

float BranchSegment::DistanceSquaredTo(const BranchSegment& other) const {
    if (SegmentsIntersect(line.a, line.b, other.line.a, other.line.b)) return 0;
    // When two segments don't cross, their shortest distance touches at least one of the four
    // ends, so these checks are enough.
    return std::min({EndDistanceSquaredTo(other), SquaredDistance(line, other.line.a), SquaredDistance(other.line, line.a)});
}

Vector3 BranchSegment::AverageDirection() const {
    auto sum = direction;
    for (auto* child : children) sum += child->direction;
    return sum.Normalized();
}

Vector3 BranchSegment::ControlPoint() const {
    // One guess lies half a length on from the start, the other half a length back from the end,
    // and the control point is their mean. The root and the tips fall back on their own start or
    // end.
    auto ahead = parent ? start + parent->direction * length * 0.5f : start;
    auto behind = IsTip() ? end : end - children.front()->direction * length * 0.5f;
    return (ahead + behind) * 0.5f;
}

Vector3 BranchSegment::PointAt(float t) const { return (1 - t) * (1 - t) * start + 2 * (1 - t) * t * ControlPoint() + t * t * end; }

// The derivative of `PointAt`; it is not normalised.
Vector3 BranchSegment::TangentAt(float t) const {
    auto control = ControlPoint();
    return 2 * (1 - t) * (control - start) + 2 * t * (end - control);
}

}
