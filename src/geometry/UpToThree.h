#pragma once
#include <algorithm>
#include <array>
#include <cstddef>

namespace game {

/// The solutions of one cubic equation, held without an allocation.
template <class T> class UpToThree {
public:
    void Add(const T& value) { values_.at(size_++) = value; }
    /// Removes the entry, keeping the order of the others.
    void Erase(const T* entry) {
        std::copy(entry + 1, end(), values_.begin() + (entry - begin()));
        --size_;
    }

    bool empty() const { return size_ == 0; }
    std::size_t size() const { return size_; }
    const T& operator[](std::size_t index) const { return values_[index]; }
    const T* begin() const { return values_.data(); }
    const T* end() const { return values_.data() + size_; }

private:
    std::array<T, 3> values_{};
    std::size_t size_ = 0;
};

}
