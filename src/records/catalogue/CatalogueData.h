#pragma once
#include "api/IKeyedTable.h"
#include "core/values/IIdentified.h"
#include "records/money/Amount.h"

namespace game {

/// What the catalogue says about a thing that records are made from. Each module adds what its records need to know,
/// and what its things answer when lists are filtered.
struct CatalogueData : IIdentified, IKeyedTable {
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(std::uint8_t) const override { return false; }
    Verdict TestWith(std::uint8_t, const Shared*) const override { return Verdict::Undecided; }

    TypedValue identity;
    std::string nameKey;   ///< its name in the text catalogue
    Amount price;
    int rank = 0;   ///< where it stands in lists
};

}
