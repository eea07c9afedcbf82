#pragma once
#include "genome/body/BodySurface.h"

namespace game {

// Sliding mouths and belly gills are drawn in the top view, where y is the distance from the mid-plane, and lie on the underside.

/// Returns the level under a point of the top view. A point beside the body gets the level of the body's widest place.
float UndersideLevel(const BodySurface& surface, const engine::Vector2& topPoint);
/// Returns the vertex at that level.
MeshVertex UndersideVertex(const BodySurface& surface, const engine::Vector2& topPoint);
/// Returns the design's x and z of a point of the top view.
constexpr engine::Vector2 TopViewToXZ(const engine::Vector2& topPoint) { return {topPoint.x, -topPoint.y}; }

}
