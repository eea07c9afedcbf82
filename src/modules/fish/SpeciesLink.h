#pragma once
#include "api/IGameState.h"
#include "modules/fish/FishData.h"
#include "records/catalogue/ModuleLink.h"

namespace game {

/// The link to a species. That of a bred species is a BredSpeciesLink.
using SpeciesLink = ModuleLink<FishData>;

/// Returns the link to a species of the catalogue or of this game's breeding, or null if the species is unknown.
Ref<SpeciesLink> FindFishLink(IGameState& game, const TypedValue& species);
/// Like FindFishLink, but throws ArgumentError if the species is unknown.
Ref<SpeciesLink> GetFishLink(IGameState& game, const TypedValue& species);

/// Returns the price of one fish of the species.
Amount PriceOf(const SpeciesLink& species);

}
