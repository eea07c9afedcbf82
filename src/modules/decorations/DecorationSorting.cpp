#include "modules/decorations/DecorationSorting.h"
#include "modules/LivingSort.h"

namespace game {

static auto InitialSizeIn(const VesselSize* vessel) {
    constexpr float litresWithoutVessel = 100;
    return [litres = vessel ? vessel->Litres() : litresWithoutVessel](const DecorationData& data) { return data.size.InitialFor(litres); };
}

void SortDecorationLinks(std::vector<Ref<DecorationLink>>& links, SortCode code, const VesselSize* vessel, ServiceContainer& context) {
    SortLivingEntries(links, code, context, std::identity(), InitialSizeIn(vessel));
}

void SortDecorationSeeds(std::vector<DecorationSeed>& seeds, SortCode code, const VesselSize* vessel, ServiceContainer& context) {
    SortLivingEntries(seeds, code, context, &DecorationSeed::link, InitialSizeIn(vessel));
}

void SortDecorations(std::vector<Ref<Decoration>>& decorations, SortCode code, ServiceContainer& context) {
    SortLivingRecords(decorations, code, context);
}

}
