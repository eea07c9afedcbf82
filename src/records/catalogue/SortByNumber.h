#pragma once
#include "text/language/TextOrder.h"
#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>

namespace game {

/// Sorts items by a number, which it reads once for each. NaN counts as smaller than every number. The sort is stable.
template <class Item, class NumberOfItem> void SortByNumber(std::vector<Item>& items, SortDirection direction, NumberOfItem&& numberOf) {
    struct Key {
        double number;
        std::size_t index;
    };
    std::vector<Key> keys;
    keys.reserve(items.size());
    for (auto& item : items) {
        double number = std::invoke(numberOf, item);
        number = std::isnan(number) ? -std::numeric_limits<double>::infinity() : std::max(number, std::numeric_limits<double>::lowest());
        keys.push_back({direction == SortDirection::Ascending ? number : -number, keys.size()});
    }
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.number < b.number; });

    std::vector<Item> sorted;
    sorted.reserve(items.size());
    for (auto& key : keys) sorted.push_back(std::move(items[key.index]));
    items = std::move(sorted);
}

}
