#pragma once
#include "rendering/stock/RenderStock.h"

/// The models and coatings that come with the game.
namespace game::ItemStock {

/// Puts their library into the current world, and registers the addresses of their assets, which are made when they are loaded.
/// The dressings that they carry must be registered first. Does nothing when the world has a library already.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
