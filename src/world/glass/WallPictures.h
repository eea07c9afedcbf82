#pragma once
#include "engine/math/Color.h"

/// The pictures for a tank's back wall, as functions of the texture coordinate. They are hazy, like things far off in water.
namespace game::WallPictures {

/// Width over height.
inline constexpr int Aspect = 2;

/// Blue water with rays of sunlight.
engine::Color OpenWater(engine::Vector2 uv);
/// Ridges of coral rock over pale sand.
engine::Color Lagoon(engine::Vector2 uv);
/// Thickets of ribbon leaves in green water.
engine::Color Riverbank(engine::Vector2 uv);

}
