#pragma once
#include "modules/fish/Fish.h"
#include "records/catalogue/SortCode.h"

namespace game {

/// `SortSpecies` and `SortFishSeeds` sort by the species' name or by its initial size in the vessel, or into the order of the catalogue for
/// any other code. Without a vessel the sizes are those for 100 litres.
void SortSpecies(std::vector<Ref<SpeciesLink>>& species, SortCode code, const VesselSize* vessel, ServiceContainer& context);
void SortFishSeeds(std::vector<FishSeed>& seeds, SortCode code, const VesselSize* vessel, ServiceContainer& context);
/// Sorts by the species' name, or by the fish's own length or stress. Any other code leaves the order as it is.
void SortFish(std::vector<Ref<Fish>>& fish, SortCode code, ServiceContainer& context);

}
