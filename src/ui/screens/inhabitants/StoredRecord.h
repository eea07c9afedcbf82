#pragma once
#include "core/values/IIdentified.h"
#include "records/LinkedRecord.h"

namespace game {

/// A fish or a decoration that a stage has in store for its tank. There may be several of one entry, told apart by their tags.
template <class Record> class StoredRecord final : public IIdentified, public IKeyedTable {
public:
    using Seed = typename Record::Seed;
    const Seed seed;

    explicit StoredRecord(const Seed& seed)
        : seed(seed), identity_(seed.link->GetIdentity().GetKind(), seed.link->GetIdentity().GetKey() + seed.values.tag) {}

    const TypedValue& GetIdentity() const override { return identity_; }
    std::string GetDisplayName() const { return seed.link->GetDisplayName(); }
    bool Test(ItemKind kind) const override { return seed.Test(kind); }
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override { return seed.TestWith(condition, argument); }

private:
    const TypedValue identity_;
};

}
