/*
 * Builds the seed of a new decoration from a link and a vessel's volume, and tests seeds against
 * list filters.
 */
#include "modules/decorations/DecorationSeed.h"
#include "modules/CoatingRule.h"
#include "records/catalogue/NameSet.h"
#include "water/VesselSize.h"

namespace game {

DecorationSeed DecorationSeed::Of(const Ref<DecorationLink>& link, int choice, const VesselSize& vessel) {
    DecorationSeed seed({link, {.size = link->GetOrCreate()->size.InitialFor(vessel.Litres())}, choice});
    seed.coating = DefaultCoatingOf<DecorationCoatingModule>(*link);
    return seed;
}

Verdict DecorationSeed::TestWith(ItemCondition condition, const Shared* argument) const {
    auto verdict = TestTag(values.tag, condition, argument);
    // The entry is asked only when the tag test gives no verdict.
    return verdict ? *verdict : link->TestWith(condition, argument);
}

}
