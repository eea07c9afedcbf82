#pragma once
#include "rendering/stock/RenderStock.h"

/// The dive sites and the shoals' fish that come with the game.
namespace game::DiveStock {

/// Puts their catalogue and the shoal spawner into the current world. Does nothing when it has a catalogue already.
/// The templates are made at first use, from the grounds, dressings and coatings that the world has then.
/// With `RenderQuality::Small` a site has only two small stones, one thing to scan and no dressing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
