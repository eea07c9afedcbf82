#pragma once
#include "base/Errors.h"
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <type_traits>

namespace game {

/// Iterates a collection by index. Advancing throws InvalidOperationError when the collection has changed in the meantime.
/// The collection provides `Version()`, `ItemAt(index)` and `NextIndex(index)`, the first occupied index at or after the given one.
template <class Collection> class CheckedIterator {
public:
    using reference = decltype(std::declval<Collection&>().ItemAt(0));
    using value_type = std::remove_cvref_t<reference>;
    using difference_type = std::ptrdiff_t;
    using pointer = void;
    using iterator_category = std::conditional_t<std::is_reference_v<reference>, std::forward_iterator_tag, std::input_iterator_tag>;

    CheckedIterator() = default;
    CheckedIterator(Collection& collection, std::size_t index) : collection_(&collection), index_(index), version_(collection.Version()) {}

    reference operator*() const { return collection_->ItemAt(index_); }
    CheckedIterator& operator++() {
        if (collection_->Version() != version_) throw InvalidOperationError("A collection changed while it was being iterated.");
        index_ = collection_->NextIndex(index_ + 1);
        return *this;
    }
    CheckedIterator operator++(int) {
        auto before = *this;
        ++*this;
        return before;
    }
    bool operator==(const CheckedIterator& other) const { return index_ == other.index_; }

private:
    Collection* collection_ = nullptr;
    std::size_t index_ = 0;
    std::uint32_t version_ = 0;
};

}
