#pragma once
#include "text/language/TextOrder.h"
#include <functional>

namespace game {

/// Sorts records by a text, in the collation order of the player's culture. The sort is stable.
template <class T, class TextOfRecord>
void SortByText(std::vector<Ref<T>>& records, SortDirection direction, ServiceContainer& context, TextOfRecord&& textOf) {
    std::vector<Text> texts;
    for (auto& record : records) texts.push_back(std::invoke(textOf, *record));
    std::vector<Ref<T>> sorted;
    for (auto index : SortedIndices(texts, context, direction)) sorted.push_back(std::move(records[index]));
    records = std::move(sorted);
}

}
