#pragma once
#include "core/texts/PlainText.h"
#include "records/catalogue/ModuleLink.h"
#include "records/catalogue/SortByText.h"
#include <algorithm>

namespace game {

/// Sorts catalogue entries by the sort code of their list's header: by name, or by rank for any other code.
template <class T> void SortLinks(std::vector<Ref<ModuleLink<T>>>& links, std::uint8_t sortCode, ServiceContainer& context) {
    constexpr std::uint8_t nameAscending = 1, nameDescending = 2;
    if (sortCode == nameAscending || sortCode == nameDescending) {
        auto direction = sortCode == nameAscending ? SortDirection::Ascending : SortDirection::Descending;
        SortByText(links, direction, context, [](auto& link) { return TextFactory::FromPlainString(link.GetDisplayName()); });
    } else {
        std::stable_sort(links.begin(), links.end(), [](auto& a, auto& b) { return a->GetOrCreate()->rank < b->GetOrCreate()->rank; });
    }
}

}
