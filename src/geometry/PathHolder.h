#pragma once
#include "geometry/BezierPath3.h"

namespace game {

/// Whether a path's points keep their z, or are laid into the plane z = 0.
enum class PathDepth { Keep, Flatten };

/// The point of a path that stays in place while it is scaled.
enum class PathPivot { FirstPoint, MinXPoint };

/// The centre or edge path of a body part.
struct PathHolder {
    BezierPath3 path;

    bool operator==(const PathHolder&) const = default;

    float Length() const { return path.Length(); }
    engine::Vector3 PointAt(float t, PathDepth depth = PathDepth::Keep) const;
    /// Returns the unit tangent, or zero where there is none.
    engine::Vector3 DirectionAt(float t) const { return path.TangentAt(t).Normalized(); }
    bool RisesToEnd() const { return path.LastPoint().y > path.FirstPoint().y; }

    /// Scales the control points about the pivot, then moves them. Call `Rebuild` before the next query.
    void Transform(const engine::Vector3& offset, float scale, PathPivot pivot);
    void Rebuild() { path.Rebuild(); }
};

}
