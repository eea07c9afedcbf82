#pragma once
#include "geometry/Segment2.h"
#include "geometry/SubtractiveRandom.h"
#include "models/branches/BranchSettings.h"

namespace game {

/// Returns one of 101 evenly spaced values, both ends included.
float DrawInHundredths(SubtractiveRandom& random, float from, float to);

/// One straight piece of a tree. It is grown in the plane z = 0 and leans out of it afterwards.
struct BranchSegment {
    using Vector3 = engine::Vector3;

    /// Draws its length, then its lean. The root has no parent.
    BranchSegment(const BranchSegment* parent, float angle, float chance, const BranchSettings& settings, SubtractiveRandom& random);

    const BranchSegment* parent;
    std::vector<const BranchSegment*> children;
    int index = 0;   ///< in the order of growth
    int depth;       ///< 0 for the root
    float angle;     ///< degrees from straight up towards +x
    float chance;    ///< that it forks
    float length;    ///< in the plane
    Segment2 line;   ///< in the plane
    Vector3 start;
    Vector3 end;
    Vector3 direction;

    bool IsTip() const { return children.empty(); }
    /// Returns the squared distance in the plane from either one's end to the other segment. Siblings, which share their start, are
    /// compared by this.
    float EndDistanceSquaredTo(const BranchSegment& other) const;
    /// Returns the squared distance in the plane; 0 when the two cross.
    float DistanceSquaredTo(const BranchSegment& other) const;
    /// Of its own direction and its children's.
    Vector3 AverageDirection() const;

    /// The curve from `start` to `end` that leaves in about the parent's direction and arrives in about the first child's.
    Vector3 PointAt(float t) const;
    Vector3 TangentAt(float t) const;
    std::string ToText() const { return line.ToText(); }

private:
    Vector3 ControlPoint() const;
};

}
