/*
 * Merges three registries into one species table and makes bred species on demand beside it.
 * `Find` turns a name into the key that `GetData` needs: a name with a separator becomes a
 * BredSpecies key, which leads to `GetBredCreature`, and a former name becomes its current Species
 * key. `GetData` does neither translation itself.
 */
#include "scenes/catalogue/CreatureTable.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "genome/BredName.h"
#include "genome/FishDesignRegistry.h"
#include "models/FixedNames.h"

namespace game {

// The order counts: it sets each entry's rank, and if two sources share a key, the earlier one
// wins.
static CreatureTable::Entries BuildCreatures() {
    CreatureTable::Entries entries;
    auto designs = FishDesignRegistry::Instance();
    for (auto& key : designs->GetAll()) entries.push_back(New<CreatureEntry>(key, *designs->FindByName(key)));
    for (auto& walker : WalkerRegistry::Instance()->GetEntries()) entries.push_back(New<CreatureEntry>(*walker, CreatureSource::Walker));
    for (auto& swimmer : SpeciesRegistry::Instance()->GetEntries())
        entries.push_back(New<CreatureEntry>(*swimmer, CreatureSource::Swimmer));
    return entries;
}

CreatureTable::CreatureTable() : LazyTable(BuildCreatures) {}

std::optional<TypedValue> CreatureTable::Find(const TypedValue& key) const {
    if (key.GetKind() != IdentityKind::Species && key.GetKind() != IdentityKind::BredSpecies) return {};
    // Decided by the name alone, so a Species key with a bred name also comes back as BredSpecies.
    if (NameHasSeparator(key.GetKey())) {
        if (!FishDesignRegistry::Instance()->ParseBredName(key.GetKey())) return {};
        return TypedValue(IdentityKind::BredSpecies, key.GetKey());
    }
    for (auto& [former, current] : SpeciesNames::Aliases)
        if (key.GetKey() == former) return LazyTable::Find({IdentityKind::Species, current});
    return LazyTable::Find(key);
}

Ref<FishData> CreatureTable::GetData(const TypedValue& key) const {
    if (key.GetKind() == IdentityKind::BredSpecies) return GetBredCreature(key);
    return TryGet(key);
}

// Failures aren't cached, so a name that fails now can succeed later.
Ref<BredFishEntry> CreatureTable::GetBredCreature(const TypedValue& key) const {
    if (auto cached = bred_.TryGetValue(key)) return *cached;
    auto cross = FishDesignRegistry::Instance()->ParseBredName(key.GetKey());
    if (!cross) return {};
    auto first = TryGet({IdentityKind::Species, cross->first->name});
    auto second = TryGet({IdentityKind::Species, cross->second->name});
    if (!first || !second) return {};
    return bred_.Add(key, New<BredFishEntry>(key, *first, *second, cross->number));
}

// Both must go: a cached entry is returned without asking the registry again.
void CreatureTable::ForgetBredCreature(const TypedValue& key) {
    bred_.Remove(key);
    FishDesignRegistry::Instance()->RemoveBred(key.GetKey());
}

}
