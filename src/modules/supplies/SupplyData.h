#pragma once
#include "base/Ranges.h"
#include "modules/supplies/ReferenceAmount.h"

namespace game {

/// The number is fixed, the name is stored.
enum class SupplyKind : std::int32_t { PlainSupply };

/// The saved values of a supply.
struct SupplyValues {
    float value = 0;
    float unused = 0;   ///< has a place in the file; a supply always saves 0
    std::vector<StoredReferenceAmount> entries;
    std::int64_t created = 0;   ///< real time, in its stored form; with 0 a new record takes the current time
    bool operator==(const SupplyValues&) const = default;
};

/// The facts of one kind of supply.
struct SupplyFacts {
    FloatRange valueRange;
    std::string_view nameKey;
    std::span<const SupplyItemKind> itemKinds;   ///< what it can hold

    /// An unknown kind has the value 0, no name and no items.
    static SupplyFacts Of(SupplyKind kind);
};

/// The catalogue entry of a supply.
struct SupplyData : CatalogueData {
    bool Test(ItemKind tested) const override { return tested == ItemKind::Supply; }
    SupplyFacts Facts() const { return SupplyFacts::Of(kind); }
    SupplyValues InitialValues() const { return {.value = Facts().valueRange.GetMidpoint(), .entries = {}}; }

    SupplyKind kind = SupplyKind::PlainSupply;
    std::vector<Ref<SupplyItemData>> allowedItems;
};

}
