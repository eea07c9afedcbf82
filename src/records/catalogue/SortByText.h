#pragma once
#include "text/language/TextOrder.h"
#include <functional>

namespace game {

/// Puts the items into the order of `indices`, which names each of them once.
template <class Item> void ReorderItems(std::vector<Item>& items, const std::vector<std::size_t>& indices) {
    std::vector<Item> sorted;
    for (auto index : indices) sorted.push_back(std::move(items[index]));
    items = std::move(sorted);
}

/// Sorts records by a text, in the collation order of the player's culture. The sort is stable.
template <class T, class TextOfRecord>
void SortByText(std::vector<Ref<T>>& records, SortDirection direction, ServiceContainer& context, TextOfRecord&& textOf) {
    std::vector<Text> texts;
    for (auto& record : records) texts.push_back(std::invoke(textOf, *record));
    ReorderItems(records, SortedIndices(texts, context, direction));
}

}
