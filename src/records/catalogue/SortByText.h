#pragma once
#include "text/language/TextOrder.h"
#include <functional>

namespace game {

/// Sorts records by a text that each of them shows, as the player's culture sorts texts. Records that show the same keep their order.
template <class T, class TextOfRecord>
void SortByText(std::vector<Ref<T>>& records, SortDirection direction, ServiceContainer& context, TextOfRecord&& textOf) {
    std::vector<Text> texts;
    for (auto& record : records) texts.push_back(std::invoke(textOf, *record));
    std::vector<Ref<T>> sorted;
    for (auto place : SortedIndices(texts, context, direction)) sorted.push_back(std::move(records[place]));
    records = std::move(sorted);
}

}
