#pragma once
#include <cstdint>

namespace game {

/// Orders values by the 64-bit key that they convert to.
template <class T> struct KeyOrder {
    bool ascending = true;

    /// Returns -1 if `a` comes first, 1 if `b` does, and 0 for equal keys.
    constexpr int Compare(const T& a, const T& b) const {
        auto first = static_cast<std::int64_t>(a);
        auto second = static_cast<std::int64_t>(b);
        int order = first < second ? -1 : first > second ? 1 : 0;
        return ascending ? order : -order;
    }
};

}
