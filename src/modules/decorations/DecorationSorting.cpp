/*
 * Passes lists of decorations to the shared sorting functions; links and seeds use the same one,
 * with a projection that yields the link of an element.
 */
#include "modules/decorations/DecorationSorting.h"
#include "modules/LivingSort.h"

namespace game {

void SortDecorationLinks(std::vector<Ref<DecorationLink>>& links, SortCode code, const VesselSize* vessel, ServiceContainer& context) {
    SortLivingEntries(links, code, vessel, context, std::identity());
}

void SortDecorationSeeds(std::vector<DecorationSeed>& seeds, SortCode code, const VesselSize* vessel, ServiceContainer& context) {
    SortLivingEntries(seeds, code, vessel, context, &DecorationSeed::link);
}

void SortDecorations(std::vector<Ref<Decoration>>& decorations, SortCode code, ServiceContainer& context) {
    SortLivingRecords(decorations, code, context);
}

}
