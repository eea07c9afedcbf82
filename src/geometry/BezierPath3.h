#pragma once
#include "geometry/BezierChain.h"
#include "geometry/Outline2D.h"

namespace game {

class SubtractiveRandom;

/// A curve in space, such as the spine of a barbel. `BezierChain` has most of its operations.
class BezierPath3 : public BezierChain<BezierPath3, BezierSegment3, engine::Vector3> {
public:
    using Vector3 = engine::Vector3;
    using BezierChain::BezierChain;

    /// Returns a smooth line of `extraSegments` + 1 segments whose free control points lie `amplitude` beside the straight
    /// one, each in a random direction. Throws `ArgumentRangeError` for a negative count.
    static BezierPath3 CreateWavyLine(const Vector3& start, const Vector3& end, float amplitude, SubtractiveRandom& random,
                                      int extraSegments);

    const Vector3& MinZPoint() const { return Extent().minPoints[2]; }
    const Vector3& MaxZPoint() const { return Extent().maxPoints[2]; }
    /// Returns a unit vector across the path, or zero where it has no direction. It lies in the xy plane where the tangent does,
    /// and is level elsewhere.
    Vector3 NormalAt(float u) const;

    BezierPath3 Scaled(float factor) const;
    /// Returns the path seen along y or z, whichever shows more of it, scaled to a height of `size`. x is only moved.
    Outline2D ToOutline2D(const engine::Vector2& offset, float size) const;

    /// Splits at the middle of every segment.
    void SplitAllSegments();
    /// Adds a joint at the parameter of each inner joint of `other`.
    void MatchBreaks(const BezierPath3& other);
};

}
