#pragma once
#include "creatures/prefabs/PrefabAsset.h"
#include "creatures/walkers/stock/CrabFacts.h"

/// A crab's three textures, which are one atlas.
namespace game::CrabSkin {

/// Back and belly are mapped from above. On the other patches x runs from a limb's underside to its top, and y towards its tip.
enum class Patch : std::uint8_t { Back, Belly, Mouth, Eye, Leg, Foot, Arm, Palm, Finger, Bristle };

/// Returns the texture coordinate of a point in a patch, from 0 to 1 on both axes.
engine::Vector2 UVOf(Patch patch, engine::Vector2 point);
/// Gives the asset its textures, `size` texels wide.
void Paint(const CrabFacts& facts, int size, PrefabAsset& asset);

}
