#pragma once
#include "creatures/walkers/stock/CrabFacts.h"
#include <span>

/// The shape of a crab's shell as seen from above, on which its mesh and its textures agree. A place is (x, z) in the model.
namespace game::CrabShell {

/// The textures of back and belly cover the places up to this far from the centre, along both axes.
inline constexpr float TexturedReach = 0.58f;

/// Returns the rim's place in a direction: radians from the front towards +x, up to a half turn to either side.
engine::Vector2 RimAt(const CrabFacts::Shell& shell, float angle);
/// 0 in the grooves between the plates of the back, towards 1 on a plate.
float PlateBulge(engine::Vector2 place);
/// Returns a smooth curve through evenly spaced values, at `t` from 0 to 1. It is level at both ends.
float SmoothSample(std::span<const float> values, float t);

}
