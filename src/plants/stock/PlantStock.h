#pragma once
#include "rendering/stock/RenderStock.h"

/// What all plants of the game share.
namespace game::PlantStock {

/// Of their `PlantTextureSet`.
inline constexpr auto TextureAddress = "plants/Textures";

/// Puts the `LeafMeshService` into the current world, and registers the textures, which are painted when they are loaded.
/// Requires a render manager. Does nothing when the world has the service already.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
