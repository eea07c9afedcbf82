#pragma once
#include "rendering/stock/RenderStock.h"

namespace game {
class WorldManager;
}

/// The dive sites and the shoals' fish that come with the game.
namespace game::DiveStock {

/// Gives the world a diver, and its scene the catalogue of dive sites and the shoal spawner.
/// The templates are made at first use, from the grounds, dressings and coatings that the world has then.
/// With `RenderQuality::Small` a site has only two small stones, one thing to scan and no dressing.
void AddTo(WorldManager& world, RenderQuality quality = RenderQuality::Full);

}
