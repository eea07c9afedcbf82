/*
 * Hands out one shared link for each bred species, holding it only weakly, so that entries outlive
 * their links until RemoveExpired clears them.
 */
#include "modules/fish/BredSpeciesLinks.h"
#include "api/ICatalogue.h"
#include "modules/fish/BredSpeciesLink.h"

namespace game {

Ref<BredSpeciesLink> BredSpeciesLinks::Find(const TypedValue& identity) {
    if (identity.GetKind() != IdentityKind::BredSpecies) return {};
    auto known = game_.Context().Resolve<ICatalogue<FishData>>().Find(identity);
    if (!known) return {};
    auto& cached = links_.GetOrAdd(*known);
    if (auto link = cached.Lock()) return link;
    auto link = New<BredSpeciesLink>(game_, *known);
    // `cached` refers to the entry itself, so an expired entry is refilled in place.
    cached = link;
    return link;
}

std::vector<TypedValue> BredSpeciesLinks::RemoveExpired() {
    std::vector<TypedValue> expired;
    for (const auto& [species, link] : links_)
        if (!link.Lock()) expired.push_back(species);
    // Removal waits for a second pass, because the first is still iterating over the table.
    for (auto& species : expired) links_.Remove(species);
    return expired;
}

}
