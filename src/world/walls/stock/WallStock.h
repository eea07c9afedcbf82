#pragma once
#include "rendering/stock/RenderStock.h"

/// The relief walls that come with the game.
namespace game::WallStock {

/// Puts their registry into the current world, and registers the addresses of their settings, which are painted when they are loaded.
/// Does nothing when the world has a registry already.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
