#pragma once
#include "api/IKeyedTable.h"
#include "core/values/TypedValue.h"

namespace game {

// How lists recognise an item after they were rebuilt. Items are references to records or catalogue entries, seeds, or plain values.

/// Returns the identity of a record or an entry, or of a seed's entry; for anything else the item itself.
template <class Item> const auto& KeyOf(const Item& item) {
    if constexpr (requires { item->GetIdentity(); }) return item->GetIdentity();
    else if constexpr (requires { item.link->GetIdentity(); }) return item.link->GetIdentity();
    else return item;
}

/// Whether the item means nothing, like the choice "none" of a picker.
template <class Item> bool IsEmptyItem(const Item& item) {
    if constexpr (requires { item == nullptr; }) return item == nullptr;
    else if constexpr (requires { item.link == nullptr; }) return item.link == nullptr;
    else return false;
}

template <class Item> bool IsSameItem(const Item& a, const Item& b) {
    if (IsEmptyItem(a) || IsEmptyItem(b)) return IsEmptyItem(a) == IsEmptyItem(b);
    return KeyOf(a) == KeyOf(b);
}

template <class Item> std::size_t HashOfItem(const Item& item) {
    return IsEmptyItem(item) ? 0 : std::hash<std::remove_cvref_t<decltype(KeyOf(item))>>()(KeyOf(item));
}

/// Returns what filters can test, or null.
template <class Item> const IKeyedTable* TestableOf(const Item& item) {
    if constexpr (requires { item.Get(); }) return dynamic_cast<const IKeyedTable*>(item.Get());
    else if constexpr (std::is_convertible_v<const Item*, const IKeyedTable*>) return &item;
    else return nullptr;
}

}
