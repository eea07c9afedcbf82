#pragma once
#include "engine/math/Vector.h"
#include <span>
#include <vector>

namespace game {

enum class CurveEnds { Open, Closed };

/// Returns the control points of a smooth curve, whose direction at each of the points is that from the one before to the one after.
std::vector<engine::Vector2> CurveThrough(std::span<const engine::Vector2> points, CurveEnds ends);

}
