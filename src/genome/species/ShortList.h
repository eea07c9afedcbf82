#pragma once
#include <array>
#include <initializer_list>
#include <span>

namespace game {

/// Up to eight values, written in braces inside a row of facts.
template <class T> class ShortList {
public:
    constexpr ShortList() = default;
    constexpr ShortList(std::initializer_list<T> values) {
        for (const auto& value : values) values_.at(count_++) = value;
    }

    constexpr std::span<const T> All() const { return std::span(values_).first(count_); }

private:
    std::array<T, 8> values_{};
    std::size_t count_ = 0;
};

}
