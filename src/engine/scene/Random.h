#pragma once
#include "engine/math/Vector.h"

/// The current world's random numbers, which everybody draws from. The same seed gives the same numbers.
namespace engine::Random {

void InitState(std::int32_t seed);
/// From 0 up to 1, without it.
float Value();
/// Both ends can occur.
float Range(float min, float max);
/// Without the upper end; the lower one when nothing lies between them.
std::int32_t Range(std::int32_t min, std::int32_t max);
Vector3 OnUnitSphere();
Vector2 InsideUnitCircle();

}
