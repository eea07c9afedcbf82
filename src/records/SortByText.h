#pragma once
#include "core/IText.h"
#include "core/ITextService.h"
#include "core/ServiceContainer.h"
#include "text/TextOrder.h"
#include <algorithm>
#include <functional>
#include <vector>

namespace game {

enum class SortDirection : std::uint8_t { Ascending, Descending };

/// Sorts records by a text that each of them shows, as the player's culture sorts texts. Records that show the same keep their order.
template <class T, class TextOfRecord>
void SortByText(std::vector<Ref<T>>& records, SortDirection direction, ServiceContainer& context, TextOfRecord&& textOf) {
    TextOrder order(context.Resolve<ILanguageSettings>().Culture());
    std::vector<std::pair<std::string, Ref<T>>> keyed;
    for (auto& record : records) {
        const Text text = std::invoke(textOf, *record);
        keyed.emplace_back(order.KeyOf(text->GetString()), record);
    }
    std::stable_sort(keyed.begin(), keyed.end(),
                     [&](auto& a, auto& b) { return direction == SortDirection::Ascending ? a.first < b.first : b.first < a.first; });
    std::transform(keyed.begin(), keyed.end(), records.begin(), [](auto& each) { return std::move(each.second); });
}

}
