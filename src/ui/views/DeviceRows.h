#pragma once
#include "base/Ref.h"
#include <vector>

namespace game {

class ITank;

/// Whether a filter of the tank, or a medium in one, is in a bad state.
bool HasFilterThatNeedsCare(const ITank& tank);

/// One place in the panel of a device that holds several things: filter media, treatments, filters of the tank.
template <class Item> struct DeviceRow {
    Ref<Item> item;        ///< empty: a free place
    bool isOpen = false;   ///< shows its item, or is the first free place, where the next one is added
};

/// Returns as many rows as there are places.
template <class Item> std::vector<DeviceRow<Item>> DeviceRowsOf(const std::vector<Ref<Item>>& items, int placeCount) {
    std::vector<DeviceRow<Item>> rows(std::size_t(std::max(placeCount, 0)));
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i] = {i < items.size() ? items[i] : nullptr, i <= items.size()};
    return rows;
}

}
