#pragma once
#include "base/ObservableList.h"
#include "base/Ref.h"

namespace game {

enum class ListDirection { Backward = -1, Forward = 1 };

/// Returns the neighbour of `from`; if `from` is null, the item at which a walk in this direction starts.
/// Returns null if `from` is not in the list, or if it is at the end and the walk doesn't wrap around.
template <class T> Ref<T> StepThrough(const ObservableList<Ref<T>>& items, const Ref<T>& from, ListDirection direction, bool wrapsAround) {
    const int count = items.Count();
    if (count == 0) return {};
    if (!from) return items[direction == ListDirection::Forward ? 0 : count - 1];

    const int index = items.IndexOf(from);
    if (index < 0) return {};
    const int neighbour = index + int(direction);
    const bool isInside = neighbour >= 0 && neighbour < count;
    return isInside || wrapsAround ? items[(neighbour + count) % count] : nullptr;
}

}
