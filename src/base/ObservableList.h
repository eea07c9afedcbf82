#pragma once
#include "base/CheckedIterator.h"
#include "base/Event.h"
#include <algorithm>
#include <utility>
#include <vector>

namespace game {

/// Whether a change of a list raises its event.
enum class Notify : bool { No, Yes };

/// A list with a change event. `operator[]` and `Insert` never notify.
template <class T> class ObservableList {
public:
    ObservableList() = default;
    explicit ObservableList(std::vector<T> items) : items_(std::move(items)) {}
    ObservableList(const ObservableList&) = delete;
    ObservableList& operator=(const ObservableList&) = delete;

    /// Raised once after each change that notifies. Listeners can subscribe through a const list.
    Event<>& Changes() const { return changes_; }
    void RaiseChanged() const { changes_.Raise(); }

    int Count() const { return int(items_.size()); }
    bool IsEmpty() const { return items_.empty(); }
    const T& operator[](int index) const { return items_[CheckIndex(index, Count())]; }
    T& operator[](int index) { return items_[CheckIndex(index, Count())]; }
    /// Returns -1 when the item is absent.
    int IndexOf(const T& item) const {
        auto at = std::find(items_.begin(), items_.end(), item);
        return at == items_.end() ? -1 : int(at - items_.begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    /// Returns a copy, which can be iterated while the list changes.
    std::vector<T> ToArray() const { return items_; }

    void Reserve(int count) { items_.reserve(count); }
    void Add(T item, Notify notify = Notify::Yes) {
        items_.push_back(std::move(item));
        MarkChanged(notify);
    }
    void AddAll(const std::vector<T>& items, Notify notify = Notify::Yes) {
        if (items.empty()) return;
        items_.insert(items_.end(), items.begin(), items.end());
        MarkChanged(notify);
    }
    void Insert(int index, T item) {
        items_.insert(items_.begin() + CheckIndex(index, Count() + 1), std::move(item));
        MarkChanged(Notify::No);
    }
    /// Removes the first equal item. Returns false when there is none.
    bool Remove(const T& item, Notify notify = Notify::Yes) {
        auto at = IndexOf(item);
        if (at < 0) return false;
        RemoveAt(at, notify);
        return true;
    }
    void RemoveAt(int index, Notify notify) {
        [[maybe_unused]] auto removed = std::move(items_[CheckIndex(index, Count())]);   // destroyed last: its destructor may use this list
        items_.erase(items_.begin() + index);
        MarkChanged(notify);
    }
    /// Notifies even when the list was empty.
    void Clear(Notify notify = Notify::Yes) {
        auto removed = std::exchange(items_, {});
        ++version_;
        removed.clear();
        if (items_.empty()) items_.swap(removed);   // keeps the capacity
        if (notify == Notify::Yes) RaiseChanged();
    }

    auto begin() const { return CheckedIterator<const ObservableList>(*this, 0); }
    auto end() const { return CheckedIterator<const ObservableList>(*this, items_.size()); }

protected:
    void MarkChanged(Notify notify) {
        ++version_;
        if (notify == Notify::Yes) RaiseChanged();
    }
    std::vector<T> items_;

private:
    template <class> friend class CheckedIterator;
    template <class, class> friend class ReadOnlyListView;
    static int CheckIndex(int index, int count) {
        if (index < 0 || index >= count) throw IndexError("A list has no index " + std::to_string(index) + ".");
        return index;
    }
    std::uint32_t Version() const { return version_; }
    std::size_t NextIndex(std::size_t index) const { return index; }
    const T& ItemAt(std::size_t index) const { return items_[index]; }

    std::uint32_t version_ = 0;
    mutable Event<> changes_;
};

}
