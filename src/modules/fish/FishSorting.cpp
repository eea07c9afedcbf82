#include "modules/fish/FishSorting.h"
#include "modules/LivingSort.h"

namespace game {

void SortSpecies(std::vector<Ref<SpeciesLink>>& species, SortCode code, ServiceContainer& context) {
    SortLivingEntries(species, code, context, std::identity(), &FishData::adultLength);
}

void SortFishSeeds(std::vector<FishSeed>& seeds, SortCode code, ServiceContainer& context) {
    SortLivingEntries(seeds, code, context, &FishSeed::link, &FishData::adultLength);
}

void SortFish(std::vector<Ref<Fish>>& fish, SortCode code, ServiceContainer& context) { SortLivingRecords(fish, code, context); }

}
