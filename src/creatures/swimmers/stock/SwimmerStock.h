#pragma once
#include "rendering/stock/RenderStock.h"

namespace game::SwimmerStock {

inline constexpr const char* Axolotl = "Axolotl";
inline constexpr const char* MandarinDragonet = "MandarinDragonet";

/// Adds the `SpeciesRegistry` with the game's prepared swimmers. Needs `RenderStock`. Calling it again does nothing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
