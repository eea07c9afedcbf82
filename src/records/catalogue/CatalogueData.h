#pragma once
#include "api/IKeyedTable.h"
#include "core/values/IIdentified.h"
#include "records/catalogue/ChoiceValue.h"
#include "records/money/Amount.h"
#include <algorithm>

namespace game {

class ServiceContainer;

/// The common data of a catalogue entry. Each module adds the fields that its records need,
/// and overrides the tests by which lists are filtered.
struct CatalogueData : IIdentified, IKeyedTable {
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(ItemKind) const override { return false; }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Undecided; }
    /// The test that links use. An entry overrides it if a result depends on the running game.
    virtual bool TestInGame(ItemKind kind, ServiceContainer&) const { return Test(kind); }
    ChoiceValue DefaultChoice() const { return {1, choiceCount}; }

    TypedValue identity;
    std::string nameKey;   ///< the text key of the entry's name
    Amount price;
    int rank = 0;          ///< the position in the default sort order
    int choiceCount = 1;   ///< the number of variants
};

/// Returns true if one of the entries has this identity.
template <class Data> bool ListsEntry(const std::vector<Ref<Data>>& entries, const TypedValue& identity) {
    return std::any_of(entries.begin(), entries.end(), [&](auto& entry) { return entry->identity == identity; });
}

}
