#pragma once
#include "base/ObservableList.h"

namespace game {

/// A read-only view that converts each item to `View`, such as a reference to one of its interfaces. The list must outlive the view.
template <class View, class T> class ReadOnlyListView {
public:
    explicit ReadOnlyListView(const ObservableList<T>& source) : source_(source) {}

    Event<>& Changes() const { return source_.Changes(); }
    int Count() const { return source_.Count(); }
    View operator[](int index) const { return source_[index]; }
    /// Returns -1 when the item is absent.
    int IndexOf(const View& item) const {
        for (int i = 0; i < Count(); ++i)
            if (source_[i] == item) return i;
        return -1;
    }
    bool Contains(const View& item) const { return IndexOf(item) >= 0; }

    auto begin() const { return CheckedIterator<const ReadOnlyListView>(*this, 0); }
    auto end() const { return CheckedIterator<const ReadOnlyListView>(*this, Count()); }

private:
    template <class> friend class CheckedIterator;
    std::uint32_t Version() const { return source_.Version(); }
    std::size_t NextIndex(std::size_t index) const { return index; }
    View ItemAt(std::size_t index) const { return source_.ItemAt(index); }

    const ObservableList<T>& source_;
};

}
