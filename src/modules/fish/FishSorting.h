#pragma once
#include "modules/fish/Fish.h"
#include "records/catalogue/SortCode.h"

namespace game {

/// Both sort by the species' name or adult length, or into the order of the catalogue for any other code.
void SortSpecies(std::vector<Ref<SpeciesLink>>& species, SortCode code, ServiceContainer& context);
void SortFishSeeds(std::vector<FishSeed>& seeds, SortCode code, ServiceContainer& context);
/// Sorts by the species' name, or by the fish's own length or stress. Any other code leaves the order as it is.
void SortFish(std::vector<Ref<Fish>>& fish, SortCode code, ServiceContainer& context);

}
