/*
 * Connects a bred species to its two parents, which are looked up in the holder's game on first
 * use and then serve for prices and for walking the ancestry.
 */
#include "modules/fish/BredSpeciesLink.h"
#include "api/ICatalogue.h"
#include "records/money/AmountSlots.h"

namespace game {

static Ref<FishData> Load(ServiceContainer& context, const TypedValue& identity) {
    return context.Resolve<ICatalogue<FishData>>().GetData(identity);
}

BredSpeciesLink::BredSpeciesLink(IGameState& holder, const TypedValue& identity)
    : SpeciesLink(holder.Context(), identity, &Load),
      holder_(&holder),
      firstParent_([this] { return ResolveParent(&ParentPair::first); }),
      secondParent_([this] { return ResolveParent(&ParentPair::second); }),
      name_(holder.Context(), *this) {}

// Loads this species' own data first, because the parents' identities are stored there; `value()`
// throws if none are set.
Ref<SpeciesLink> BredSpeciesLink::ResolveParent(TypedValue ParentPair::*parent) const {
    return GetFishLink(*Holder(), GetOrCreate()->parents.value().*parent);
}

Amount BredSpeciesLink::CombinedAmounts() const {
    AmountSlots amounts(PriceOf(*FirstParent()));
    amounts.Add(PriceOf(*SecondParent()));
    // Rounding up is requested for the sum, not for each price.
    return amounts.Total(AmountKind::Ten, RoundingMode::Up);
}

void BredSpeciesLink::CollectIdentified(IdentifiedSet& found) {
    // Stopping here keeps an ancestor that is reached through both parents from being expanded
    // twice.
    if (!found.Add(this)) return;
    FirstParent()->CollectIdentified(found);
    SecondParent()->CollectIdentified(found);
}

}
