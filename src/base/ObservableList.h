#pragma once
#include "base/Event.h"
#include "base/PlaceIterator.h"
#include <algorithm>
#include <utility>
#include <vector>

namespace game {

/// A list that others can watch. Each change says whether it notifies; the indexer and insertion never do.
template <class T> class ObservableList {
public:
    ObservableList() = default;
    explicit ObservableList(std::vector<T> items) : items_(std::move(items)) {}
    ObservableList(const ObservableList&) = delete;
    ObservableList& operator=(const ObservableList&) = delete;

    /// Raised once after each change that notifies. Who may only read the list may still watch it.
    Event<>& Changes() const { return changes_; }
    void RaiseChanged() const { changes_.Raise(); }

    int Count() const { return int(items_.size()); }
    bool IsEmpty() const { return items_.empty(); }
    const T& operator[](int index) const { return items_[Require(index, Count())]; }
    T& operator[](int index) { return items_[Require(index, Count())]; }
    /// -1 when it is absent.
    int IndexOf(const T& item) const {
        auto at = std::find(items_.begin(), items_.end(), item);
        return at == items_.end() ? -1 : int(at - items_.begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    /// A copy, which can be walked while the list changes.
    std::vector<T> ToArray() const { return items_; }

    void Reserve(int count) { items_.reserve(count); }
    void Add(T item, bool notify = true) {
        items_.push_back(std::move(item));
        Change(notify);
    }
    void AddAll(const std::vector<T>& items, bool notify = true) {
        if (items.empty()) return;
        items_.insert(items_.end(), items.begin(), items.end());
        Change(notify);
    }
    void Insert(int index, T item) {
        items_.insert(items_.begin() + Require(index, Count() + 1), std::move(item));
        Change(false);
    }
    /// The first equal item; false when there is none.
    bool Remove(const T& item, bool notify = true) {
        auto at = IndexOf(item);
        if (at < 0) return false;
        RemoveAt(at, notify);
        return true;
    }
    void RemoveAt(int index, bool notify = false) {
        [[maybe_unused]] auto removed = std::move(items_[Require(index, Count())]);   // dies last: its end may come back to this list
        items_.erase(items_.begin() + index);
        Change(notify);
    }
    /// Notifies even when the list was empty.
    void Clear(bool notify = true) {
        auto removed = std::exchange(items_, {});
        ++version_;
        removed.clear();
        if (items_.empty()) items_.swap(removed);   // keeps the room for the next fill
        if (notify) RaiseChanged();
    }

    auto begin() const { return PlaceIterator<const ObservableList>(*this, 0); }
    auto end() const { return PlaceIterator<const ObservableList>(*this, items_.size()); }

protected:
    void Change(bool notify) {
        ++version_;
        if (notify) RaiseChanged();
    }
    std::vector<T> items_;

private:
    template <class> friend class PlaceIterator;
    template <class, class> friend class ReadOnlyListView;
    static int Require(int index, int count) {
        if (index < 0 || index >= count) throw IndexError("A list has no place " + std::to_string(index) + ".");
        return index;
    }
    std::uint32_t Version() const { return version_; }
    std::size_t NextPlace(std::size_t place) const { return place; }
    const T& AtPlace(std::size_t place) const { return items_[place]; }

    std::uint32_t version_ = 0;
    mutable Event<> changes_;
};

}
