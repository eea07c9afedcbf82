#pragma once
#include "base/ObservableList.h"
#include <cstdint>

namespace game {

/// Where a dragged item is dropped relative to its target: a 3 × 3 grid, row by row. The numbers are fixed.
enum class Placement : std::uint8_t { UpperLeft, Above, UpperRight, Left, On, Right, LowerLeft, Below, LowerRight };

/// How a list is shown while its items are moved. The numbers are fixed.
enum class ListLayout : std::uint8_t { Column, Grid };

/// An observable list whose items can be replaced, swapped and moved.
template <class T> class ReorderableList : public ObservableList<T> {
public:
    using ObservableList<T>::ObservableList;

    /// Puts `item` at the index of `old`. Returns false when `old` is absent.
    bool Replace(const T& old, T item, Notify notify = Notify::Yes) {
        auto at = this->IndexOf(old);
        if (at < 0) return false;
        std::swap(this->items_[at], item);
        this->MarkChanged(notify);
        return true;
    }
    /// Returns false when either item is absent.
    bool Swap(const T& a, const T& b, Notify notify = Notify::Yes) {
        auto first = this->IndexOf(a), second = this->IndexOf(b);
        if (first < 0 || second < 0) return false;
        if (first == second) return true;
        std::swap(this->items_[first], this->items_[second]);
        this->MarkChanged(notify);
        return true;
    }
    /// Moves the item next to the target. Returns false when either is absent or both are the same.
    bool MoveRelative(const T& item, const T& target, Placement placement, ListLayout layout, int columns, Notify notify = Notify::Yes) {
        auto from = this->IndexOf(item), at = this->IndexOf(target);
        if (from < 0 || at < 0 || from == at) return false;
        auto last = this->Count() - 1;
        auto to = std::clamp(DestinationIndex(from, at, placement, layout == ListLayout::Grid ? std::min(columns, last + 1) : 1), 0, last);
        auto start = this->items_.begin();
        if (from < to) std::rotate(start + from, start + from + 1, start + to + 1);
        else std::rotate(start + to, start + from, start + from + 1);
        this->MarkChanged(notify);
        return true;
    }

private:
    static int DestinationIndex(int from, int target, Placement placement, int columns) {
        auto before = from < target ? target - 1 : target;   // removing the item shifts the later ones down
        if (placement == Placement::On || placement > Placement::LowerRight) return target;
        if (columns <= 1) return placement < Placement::On ? before : before + 1;
        if (placement == Placement::Above) return target - columns;
        if (placement == Placement::Below) return target + columns;
        return int(placement) % 3 == 0 ? before : before + 1;
    }
};

}
