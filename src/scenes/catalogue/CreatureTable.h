#pragma once
#include "scenes/catalogue/LazyTable.h"
#include "scenes/catalogue/entries/CreatureEntry.h"

namespace game {

/// The species of the catalogue: fish designs, walkers and swimmers. Bred species are made from their names on request, and cached.
class CreatureTable final : public LazyTable<CreatureEntry> {
public:
    CreatureTable();

    /// Returns a bred name's own key if both parents exist, and for a former name the key of today.
    std::optional<TypedValue> Find(const TypedValue& key) const override;
    /// Also finds bred species.
    Ref<FishData> GetData(const TypedValue& key) const override;

    /// Returns null if the name is malformed or a parent is no design of the catalogue.
    Ref<BredFishEntry> GetBredCreature(const TypedValue& key) const;
    /// Drops a bred species from the cache, and its design from the registry.
    void ForgetBredCreature(const TypedValue& key);

private:
    mutable Map<TypedValue, Ref<BredFishEntry>> bred_;
};

}
