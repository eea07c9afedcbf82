#pragma once
#include <cstdint>

namespace game {

/// An integer code where -1 means none.
struct IntCode {
    std::int32_t value = 0;

    static const IntCode None;
    constexpr bool IsNone() const { return value == -1; }
    constexpr bool IsOne() const { return value == 1; }
    constexpr bool operator==(const IntCode&) const = default;
};
inline constexpr IntCode IntCode::None{-1};

}
