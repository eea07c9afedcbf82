#pragma once
#include "creatures/prefabs/PrefabAsset.h"
#include "creatures/swimmers/stock/SwimmerFacts.h"

namespace game::SwimmerSkin {

/// The strips of the textures, from the bottom up.
enum class Piece : std::uint8_t { Body, Crest, Limb, Plume, Eye };

/// `along` runs from a piece's front or root to its end. `across` runs from its underside to its top; on the crest, from root to edge.
engine::Vector2 CoordinateOf(Piece piece, float along, float across);

/// Gives the asset its three textures, each `size` square.
void Paint(const SwimmerColours& colours, int size, PrefabAsset& asset);

}
