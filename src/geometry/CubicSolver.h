#pragma once
#include "geometry/UpToThree.h"

namespace game {

/// How far outside 0 to 1 a curve's parameter still counts as on the curve.
inline constexpr float RootTolerance = 0.005f;

/// Returns the roots of a·t³ + b·t² + c·t + d in 0 to 1, give or take `RootTolerance`. They are neither clamped nor sorted:
/// of three real roots the largest comes first, then the smallest. A cubic's double root is returned twice.
UpToThree<float> SolveCubic(float a, float b, float c, float d);

}
