#pragma once
#include "core/values/TypedValue.h"
#include <vector>

namespace game {

class IGameState;

/// The groups of a game's records whose identities can be listed. The numbers are fixed.
enum class IdentityCategory : std::int32_t {
    CollectedSpecies,
    SpeciesInTanks,   ///< the species of each fish in the player's tanks
    Species,          ///< both of the above
    OwnTanks,         ///< the player's own tanks, then that of a started stage
    SharedTanks,
    BuiltInTanks,
    Tanks,      ///< own, shared and built-in tanks, then that of a started stage
    DiveSites   ///< the player's sites, then those of started stages
};

/// Lists an identity as often as it is found. An unknown category lists nothing.
std::vector<TypedValue> CollectIdentities(IGameState& game, IdentityCategory category);

}
