#pragma once
#include "base/Errors.h"
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <type_traits>

namespace game {

/// Walks a collection by place. When the collection changed on the way the next step raises an error, before it touches anything.
template <class Collection> class PlaceIterator {
public:
    using reference = decltype(std::declval<Collection&>().AtPlace(0));
    using value_type = std::remove_cvref_t<reference>;
    using difference_type = std::ptrdiff_t;
    using pointer = void;
    using iterator_category = std::conditional_t<std::is_reference_v<reference>, std::forward_iterator_tag, std::input_iterator_tag>;

    PlaceIterator() = default;
    PlaceIterator(Collection& collection, std::size_t place) : collection_(&collection), place_(place), version_(collection.Version()) {}

    reference operator*() const { return collection_->AtPlace(place_); }
    PlaceIterator& operator++() {
        if (collection_->Version() != version_) throw InvalidOperationError("A collection changed while it was being walked.");
        place_ = collection_->NextPlace(place_ + 1);
        return *this;
    }
    PlaceIterator operator++(int) {
        auto before = *this;
        ++*this;
        return before;
    }
    bool operator==(const PlaceIterator& other) const { return place_ == other.place_; }

private:
    Collection* collection_ = nullptr;
    std::size_t place_ = 0;
    std::uint32_t version_ = 0;
};

}
