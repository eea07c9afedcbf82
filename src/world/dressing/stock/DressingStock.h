#pragma once
#include "rendering/stock/RenderStock.h"

/// The dressings that come with the game.
namespace game::DressingStock {

/// Puts their service into the current world; their textures and meshes are made at first use. Does nothing when the world has one.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
