#pragma once
#include "engine/assets/Material.h"
#include "engine/scene/GameObject.h"

/// What stays in place in the seabed demo.
namespace game::Scenery {

/// Adds the water with its light, the sand, boulders, grass and bubbles, and a camera that the pointer turns. The world must draw.
void Build();

Ref<engine::Material> Painted(const engine::Color& tint, float gloss = 0);
/// Adds a stone of random shape and heading, with a collider.
Ref<engine::GameObject> AddStone(const engine::Vector3& position, float radius, const engine::Color& tint);
/// Cycles through the colours of pebbles.
engine::Color PebbleColor(int index);

}
