/*
 * Keeps a player's species unique by comparing identities, not link objects, and converts the set
 * to and from texts. The duplicate test precedes the base list's own checks, so a species already
 * held gives AlreadyPresent even if the list is full.
 */
#include "modules/fish/SpeciesSet.h"
#include "records/catalogue/UnknownEntry.h"

namespace game {

bool SpeciesSet::ContainsIdentity(const Item& species) const {
    auto isSame = [&](const Item& held) { return held->GetIdentity() == species->GetIdentity(); };
    // The null test must stay in front, because isSame dereferences the species.
    return species && std::any_of(Items().begin(), Items().end(), isSame);
}

SpeciesSet::AddCode SpeciesSet::CanAdd(const Item& species) const {
    return ContainsIdentity(species) ? AddCode::AlreadyPresent : CheckedRecordList::CanAdd(species);
}

SpeciesSet::AddCode SpeciesSet::Add(const Item& species, const Ref<Shared>& context) {
    return ContainsIdentity(species) ? AddCode::AlreadyPresent : CheckedRecordList::Add(species, context);
}

std::vector<std::string> SpeciesSet::ToTexts() const {
    std::vector<std::string> texts;
    for (auto& species : Items()) texts.push_back(species->GetIdentity().GetText());
    return texts;
}

void SpeciesSet::LoadTexts(IGameState& game, std::span<const std::string> texts) {
    std::vector<Item> loaded;
    for (auto& text : texts) {
        auto identity = TypedValue::Parse(text);
        if (auto species = FindFishLink(game, identity)) loaded.push_back(std::move(species));
        else ReportUnknownEntry(Context(), typeid(*this), identity);
    }
    // The set is untouched up to this point, so a text that fails to parse leaves the old species
    // in place.
    ReplaceAll(std::move(loaded));
    Items().RaiseChanged();
}

}
