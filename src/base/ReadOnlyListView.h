#pragma once
#include "base/ObservableList.h"

namespace game {

/// A list as its readers see it: each item as another type, such as a reference to one of its interfaces. The list must outlive it.
template <class View, class T> class ReadOnlyListView {
public:
    explicit ReadOnlyListView(const ObservableList<T>& source) : source_(source) {}

    Event<>& Changes() const { return source_.Changes(); }
    int Count() const { return source_.Count(); }
    View operator[](int index) const { return source_[index]; }
    /// -1 when it is absent.
    int IndexOf(const View& item) const {
        for (int i = 0; i < Count(); ++i)
            if (source_[i] == item) return i;
        return -1;
    }
    bool Contains(const View& item) const { return IndexOf(item) >= 0; }

    auto begin() const { return PlaceIterator<const ReadOnlyListView>(*this, 0); }
    auto end() const { return PlaceIterator<const ReadOnlyListView>(*this, Count()); }

private:
    template <class> friend class PlaceIterator;
    std::uint32_t Version() const { return source_.Version(); }
    std::size_t NextPlace(std::size_t place) const { return place; }
    View AtPlace(std::size_t place) const { return source_.AtPlace(place); }

    const ObservableList<T>& source_;
};

}
