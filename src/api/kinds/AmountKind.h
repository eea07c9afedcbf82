#pragma once
#include <array>
#include <cstdint>
#include <span>

namespace game {

/// The seven kinds of money, in the order in which they are sorted. The numbers are stored.
enum class AmountKind : std::uint8_t { Unit, Ten, SecondUnit, Hundred, SecondHundred, Thousand, SecondTen };

namespace AmountKinds {
inline constexpr std::array All{AmountKind::Unit,          AmountKind::Ten,      AmountKind::SecondUnit, AmountKind::Hundred,
                                AmountKind::SecondHundred, AmountKind::Thousand, AmountKind::SecondTen};
constexpr bool IsKnown(AmountKind kind) { return std::size_t(kind) < All.size(); }

/// Returns the worth of this kind in the smallest unit; 1 for an unknown kind.
constexpr std::int32_t Scale(AmountKind kind) {
    constexpr std::array<std::int32_t, All.size()> scales{1, 10, 1, 100, 100, 1000, 10};
    return IsKnown(kind) ? scales[std::size_t(kind)] : 1;
}
/// Returns the selected kinds: Unit selects all seven, any other kind only itself.
constexpr std::span<const AmountKind> ListOf(AmountKind selector) {
    if (selector == AmountKind::Unit) return All;
    return IsKnown(selector) ? std::span(All).subspan(std::size_t(selector), 1) : std::span<const AmountKind>();
}
}

}
