#pragma once
#include "geometry/fitting/SphereShape.h"
#include <span>

namespace game::EnclosingSphere {

/// Returns the smallest sphere around the points, or the default one when there are none. The points must be finite.
/// A point may lie outside by 0.05 % of the radius. The time is in proportion to the number of points. The points are shuffled by the
/// world's random numbers, so two calls may differ within that tolerance.
SphereShape Compute(std::span<const engine::Vector3> points);

}
