#include "modules/decorations/DecorationSeed.h"
#include "records/catalogue/NameSet.h"
#include "water/VesselSize.h"

namespace game {

DecorationSeed DecorationSeed::Of(const Ref<DecorationLink>& link, int choice, const VesselSize& vessel) {
    DecorationSeed seed({link, {.size = link->GetOrCreate()->size.InitialFor(vessel.Litres())}, choice});
    seed.coating = DefaultCoatingOf(*link);
    return seed;
}

Verdict DecorationSeed::TestWith(ItemCondition condition, const Shared* argument) const {
    auto verdict = TestTag(values.tag, condition, argument);
    return verdict ? *verdict : link->TestWith(condition, argument);
}

DecorationCoating::Seed DefaultCoatingOf(const DecorationLink& link) {
    auto& data = *link.GetOrCreate();
    if (!data.HasCoatings() || !data.defaultCoating) return {};
    return DecorationCoating::Seed::Of(link.Context().Resolve<ModuleLinks>().Get(data.defaultCoating));
}

}
