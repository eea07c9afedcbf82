#pragma once
#include "rendering/stock/RenderStock.h"

/// The ground materials that come with the game.
namespace game::GroundStock {

/// Puts their registry into the current world, and registers the addresses of their textures, which are painted when they are loaded.
/// Does nothing when the world has a registry already.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
