/*
 * Resolves species identities to links, taking catalogue species from the shared module links and
 * bred ones from the game, and prices both sorts.
 */
#include "modules/fish/SpeciesLink.h"
#include "modules/fish/BredSpeciesLink.h"
#include "records/catalogue/ModuleLinks.h"

namespace game {

Ref<SpeciesLink> FindFishLink(IGameState& game, const TypedValue& species) {
    switch (species.GetKind()) {
        case IdentityKind::Species: return game.Context().Resolve<ModuleLinks>().Find<FishData>(species);
        case IdentityKind::BredSpecies: return game.FindBredSpeciesLink(species);
        default: return {};
    }
}

Ref<SpeciesLink> GetFishLink(IGameState& game, const TypedValue& species) {
    auto link = FindFishLink(game, species);
    if (!link) throw ArgumentError("The species " + species.GetText() + " is unknown.");
    return link;
}

Amount PriceOf(const SpeciesLink& species) {
    // The type of the link decides: a bred species is priced by its link, without creating its
    // data here.
    auto bred = dynamic_cast<const BredSpeciesLink*>(&species);
    return bred ? bred->CombinedAmounts() : species.GetOrCreate()->price;
}

}
