#pragma once
#include "api/ICatalogue.h"
#include "base/Map.h"
#include <functional>

namespace game {

/// Logs the error of a table whose sources list a key twice.
void ReportRepeatedKey(const TypedValue& key);

/// The entries of one category of the catalogue, by key. It reads its sources at its first use, and never again.
/// Entry derives from a module's data, which it names as `Entry::Data`.
template <class Entry> class LazyTable : public ICatalogue<typename Entry::Data> {
public:
    using Data = typename Entry::Data;
    using Entries = std::vector<Ref<Entry>>;
    using Builder = std::function<Entries()>;

    /// The builder returns the entries in the order of their list. Of two with one key the first is kept, and an error is logged.
    /// If the builder throws, the table stays empty and the next use tries again.
    explicit LazyTable(Builder builder) : builder_(std::move(builder)) {}

    /// Returns null for an unknown key.
    Ref<Entry> TryGet(const TypedValue& key) const {
        auto entry = Built().byKey.TryGetValue(key);
        return entry ? *entry : nullptr;
    }
    /// Throws KeyNotFoundError for an unknown key.
    const Ref<Entry>& Get(const TypedValue& key) const { return Built().byKey.Get(key); }
    /// Each entry's `rank` is its position here.
    const Entries& All() const { return Built().inOrder; }

    std::optional<TypedValue> Find(const TypedValue& key) const override { return TryGet(key) ? std::optional(key) : std::nullopt; }
    Ref<Data> GetData(const TypedValue& key) const override { return TryGet(key); }

private:
    struct Contents {
        Map<TypedValue, Ref<Entry>> byKey;
        Entries inOrder;
    };

    const Contents& Built() const {
        if (contents_) return *contents_;
        Contents built;
        for (auto& entry : builder_()) {
            if (built.byKey.ContainsKey(entry->identity)) {
                ReportRepeatedKey(entry->identity);
                continue;
            }
            entry->rank = int(built.inOrder.size());
            built.byKey.Add(entry->identity, entry);
            built.inOrder.push_back(entry);
        }
        return contents_.emplace(std::move(built));
    }

    Builder builder_;
    mutable std::optional<Contents> contents_;
};

}
