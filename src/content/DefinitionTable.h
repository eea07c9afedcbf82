#pragma once
#include "api/ICatalogue.h"
#include "base/Map.h"
#include "content/BuiltInDefinition.h"
#include "core/ServiceContainer.h"
#include <span>
#include <vector>

namespace game {

/// How a table matches identities.
enum class Lookup {
    ByIdentity,
    ByName   ///< ignores the identity's kind; Find also takes "1" for the entry "01"
};

/// The row of an entry that has no facts but its names.
struct NamedRow {
    std::string_view name, nameKey;
};

/// The built-in catalogue entries of one type, in the order in which they were added.
template <class Data> class DefinitionTable : public ICatalogue<Data> {
public:
    explicit DefinitionTable(Lookup lookup) : lookup_(lookup) {}

    /// Adds an entry and returns it, to be filled in. Throws DuplicateKeyError if the table has the identity already.
    template <class Definition = BuiltInDefinition<Data>> Definition& Add(IdentityKind kind, std::string_view name) {
        auto entry = New<Definition>();
        entry->identity = {kind, std::string(name)};
        entry->rank = int(entries_.size());
        index_.Add(KeyOf(entry->identity), entry);
        entries_.push_back(entry);
        return *entry;
    }
    void AddAll(IdentityKind kind, std::span<const NamedRow> rows) {
        for (auto& row : rows) Add(kind, row.name).nameKey = row.nameKey;
    }

    /// Lets lookups find an entry of this table under a second name too.
    void AddAlias(std::string_view name, Data& entry) { index_.Add(KeyOf({entry.identity.GetKind(), std::string(name)}), &entry); }

    std::optional<TypedValue> Find(const TypedValue& identity) const override {
        auto entry = GetData(identity);
        if (!entry && lookup_ == Lookup::ByName && identity.GetKey() == "1") entry = GetData({identity.GetKind(), "01"});
        return entry ? std::optional(entry->identity) : std::nullopt;
    }
    Ref<Data> GetData(const TypedValue& identity) const override {
        auto entry = lookup_ == Lookup::ByIdentity ? index_.TryGetValue(identity) : index_.TryGetValue(KeyOf(identity));
        return entry ? *entry : nullptr;
    }

    const std::vector<Ref<Data>>& Entries() const { return entries_; }
    /// Returns, for each code in turn, the first entry that has it in `field`. Codes without an entry are skipped.
    template <class Codes, class Field> std::vector<Ref<Data>> FirstOfEach(const Codes& codes, Field Data::*field) const {
        std::vector<Ref<Data>> found;
        for (auto& code : codes) {
            auto entry = std::find_if(entries_.begin(), entries_.end(), [&](auto& each) { return (*each).*field == code; });
            if (entry != entries_.end()) found.push_back(*entry);
        }
        return found;
    }

private:
    TypedValue KeyOf(const TypedValue& identity) const {
        return lookup_ == Lookup::ByName ? TypedValue(IdentityKind::None, identity.GetKey()) : identity;
    }

    Lookup lookup_;
    std::vector<Ref<Data>> entries_;
    Map<TypedValue, Ref<Data>> index_;
};

/// Registers an empty table as the catalogue of Data, and returns it. Later tables can resolve it as DefinitionTable<Data>.
template <class Data> DefinitionTable<Data>& RegisterTable(ServiceContainer& services, Lookup lookup) {
    auto table = New<DefinitionTable<Data>>(lookup);
    services.Register<ICatalogue<Data>, DefinitionTable<Data>>(table);
    return *table;
}

}
