#pragma once
#include "core/texts/PlainText.h"
#include "records/catalogue/SortByNumber.h"
#include "records/catalogue/SortByText.h"
#include "records/catalogue/SortCode.h"
#include "water/VesselSize.h"

namespace game {

// The orders of the lists of fish and of decorations. All sorts are stable.

/// Sorts items by the names of their catalogue entries. `linkOf` returns an item's link.
template <class Item, class LinkOf>
void SortByEntryName(std::vector<Item>& items, SortDirection direction, ServiceContainer& context, LinkOf linkOf) {
    std::vector<Text> names;
    for (auto& item : items) names.push_back(TextFactory::FromPlainString(std::invoke(linkOf, item)->GetDisplayName()));
    ReorderItems(items, SortedIndices(names, context, direction));
}

/// Sorts links or seeds by their entries: by name, by initial size in the vessel, which may be null, or by rank for any other code.
template <class Item, class LinkOf>
void SortLivingEntries(std::vector<Item>& items, SortCode code, const VesselSize* vessel, ServiceContainer& context, LinkOf linkOf) {
    constexpr float litresWithoutVessel = 100;
    float litres = vessel ? vessel->Litres() : litresWithoutVessel;
    auto dataOf = [&](const Item& item) -> auto& { return *std::invoke(linkOf, item)->GetOrCreate(); };
    switch (code) {
        case SortCode::NameAscending:
        case SortCode::NameDescending: return SortByEntryName(items, DirectionOf(code), context, linkOf);
        case SortCode::SizeAscending:
        case SortCode::SizeDescending:
            return SortByNumber(items, DirectionOf(code), [&](const Item& item) { return dataOf(item).size.InitialFor(litres); });
        default: return SortByNumber(items, SortDirection::Ascending, [&](const Item& item) { return dataOf(item).rank; });
    }
}

/// Sorts records by their entry's name, their Size or their Stress. Any other code leaves the order as it is.
template <class Record> void SortLivingRecords(std::vector<Ref<Record>>& records, SortCode code, ServiceContainer& context) {
    switch (code) {
        case SortCode::NameAscending:
        case SortCode::NameDescending: return SortByEntryName(records, DirectionOf(code), context, &Record::GetLink);
        case SortCode::SizeAscending:
        case SortCode::SizeDescending: return SortByNumber(records, DirectionOf(code), &Record::Size);
        case SortCode::StressAscending:
        case SortCode::StressDescending: return SortByNumber(records, DirectionOf(code), &Record::Stress);
        default: return;
    }
}

}
