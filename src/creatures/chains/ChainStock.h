#pragma once
#include "creatures/chains/RigidChain.h"
#include "creatures/chains/SteeredChain.h"
#include "creatures/chains/TrailChain.h"
#include "creatures/chains/UndulatingChain.h"

/// The game's jointed swimmers: a row of settings for each, and what their segments look like. One unit is a centimetre.
namespace game::ChainStock {

inline const UndulatingChainSettings Eel{.strength = 0.2f, .propel = true};
inline const TrailChainSettings Snake{.speed = 6, .wiggleAngle = 30, .wiggleRate = 20, .targetHeightFactor = 0.2f};
inline const SteeredChainSettings Newt{.segmentWeights = {0.25f, 0.5f, 0.75f, 1}};
inline const RigidChain::Settings Plain{};

/// Returns a dark, rounded segment with a `BoxCollider`. Its copies share mesh and material. Requires the render manager.
Ref<engine::Prefab> CreateSegmentVisual();

}
