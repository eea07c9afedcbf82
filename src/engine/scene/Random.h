#pragma once
#include "engine/math/Quaternion.h"
#include "engine/math/Shapes.h"

/// The current world's shared random number generator. The same seed gives the same numbers.
namespace engine::Random {

void InitState(std::int32_t seed);
/// In [0, 1).
float Value();
/// In [0, 1), from a generator of the caller's own. Any number is a good seed for `state`.
float Value(std::uint64_t& state);
/// In [min, max].
float Range(float min, float max);
/// In [min, max); returns `min` when that range is empty.
std::int32_t Range(std::int32_t min, std::int32_t max);
Vector3 OnUnitSphere();
Vector2 InsideUnitCircle();
/// Draws x, then y, then z.
Vector3 InsideBounds(const Bounds& bounds);
/// All orientations are equally likely.
Quaternion Rotation();

}
