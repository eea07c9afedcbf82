#pragma once
#include "engine/scene/Transform.h"
#include "motion/TweenArgs.h"
#include "motion/TweenDefaults.h"

namespace game {

/// The points of a path, given as such or as the world positions of transforms.
struct PathPoints {
    PathPoints(std::vector<engine::Vector3> points) : points(std::move(points)) {}
    PathPoints(const std::vector<Ref<engine::Transform>>& transforms);
    /// Throws `CastError` unless the value is one of the two lists.
    static PathPoints From(const TweenArg& value);

    std::vector<engine::Vector3> points;
};

/// The smooth curve through a path's points. A path of fewer than two points has no curve.
namespace Tweens {

/// 0 without a curve.
float PathLength(const PathPoints& path);
/// 0 is the first point and 1 the last. Throws `ArgumentError` without a curve.
engine::Vector3 PointOnPath(const PathPoints& path, float t);
/// Sets the world position; does nothing without a curve.
void PutOnPath(engine::Transform& target, const PathPoints& path, float t);

enum class DrawMethod : std::uint8_t {
    Gizmo,   ///< as `engine::DebugLines`
    Debug,   ///< not available: logs an error for each line
};
/// Draws straight lines between the points.
void DrawLine(const PathPoints& path, const engine::Color& colour = TweenDefaults::DrawColour, DrawMethod method = DrawMethod::Gizmo);
/// Draws the curve.
void DrawPath(const PathPoints& path, const engine::Color& colour = TweenDefaults::DrawColour, DrawMethod method = DrawMethod::Gizmo);

}

}
