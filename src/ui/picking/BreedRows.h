#pragma once
#include "modules/fish/SpeciesLink.h"
#include "ui/lists/RecordList.h"

namespace game {

/// How lists show the species that can be bred from. Their rows are dragged to a parent's place.
extern const ListFacts<SpeciesLink> ParentSpeciesRows;
/// How lists show the breeds that the player has kept, in the player's own order.
extern const ListFacts<SpeciesLink> BreedRows;

}
