#pragma once
#include "rendering/stock/RenderStock.h"

namespace game {
class SpeciesAsset;
struct SwimmerColours;
struct SwimmerShape;
}

namespace game::SwimmerStock {

inline constexpr const char* Axolotl = "Axolotl";
inline constexpr const char* MandarinDragonet = "MandarinDragonet";

/// Returns an asset with meshes and textures, but without a prefab.
Ref<SpeciesAsset> CreateModel(const SwimmerShape& shape, const SwimmerColours& colours, RenderQuality quality);

/// Adds the `SpeciesRegistry` with the game's prepared swimmers. Needs `RenderStock`. Calling it again does nothing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
