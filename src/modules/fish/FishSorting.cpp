/*
 * Sorts lists in place through two shared sorters, one for species and seeds, the other for
 * existing fish.
 */
#include "modules/fish/FishSorting.h"
#include "modules/LivingSort.h"

namespace game {

void SortSpecies(std::vector<Ref<SpeciesLink>>& species, SortCode code, const VesselSize* vessel, ServiceContainer& context) {
    SortLivingEntries(species, code, vessel, context, std::identity());
}

void SortFishSeeds(std::vector<FishSeed>& seeds, SortCode code, const VesselSize* vessel, ServiceContainer& context) {
    // The member pointer tells the sorter where a seed keeps its species; in SortSpecies the entry
    // is the link itself.
    SortLivingEntries(seeds, code, vessel, context, &FishSeed::link);
}

void SortFish(std::vector<Ref<Fish>>& fish, SortCode code, ServiceContainer& context) { SortLivingRecords(fish, code, context); }

}
