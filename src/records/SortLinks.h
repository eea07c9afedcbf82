#pragma once
#include "core/PlainText.h"
#include "records/ModuleLink.h"
#include "records/SortByText.h"
#include <algorithm>

namespace game {

/// Sorts things of the catalogue as their list's header says: 1 and 2 are the column of names, up and down; any other code leaves it to the catalogue.
template <class T> void SortLinks(std::vector<Ref<ModuleLink<T>>>& links, std::uint8_t sortCode, ServiceContainer& context) {
    if (sortCode == 1 || sortCode == 2) {
        auto direction = sortCode == 1 ? SortDirection::Ascending : SortDirection::Descending;
        SortByText(links, direction, context, [](auto& link) { return TextFactory::FromPlainString(link.GetDisplayName()); });
    } else {
        std::stable_sort(links.begin(), links.end(), [](auto& a, auto& b) { return a->GetOrCreate()->rank < b->GetOrCreate()->rank; });
    }
}

}
