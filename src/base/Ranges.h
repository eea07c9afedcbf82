#pragma once
#include <algorithm>
#include <cstdint>
#include <limits>
#include <span>
#include <vector>

namespace game {

/// A closed interval. `hasSpan` is false when it was constructed with equal ends.
template <class T> struct Range {
    bool hasSpan = false;
    T minimum{};
    T maximum{};

    constexpr Range() = default;
    constexpr Range(T min, T max) : hasSpan(min != max), minimum(min), maximum(max) {}

    /// "No range at all": both ends at the lowest finite number.
    static const Range None;

    constexpr bool operator==(const Range&) const = default;
    constexpr bool IsNone() const { return *this == None; }
    constexpr bool Contains(T x) const { return minimum <= x && x <= maximum; }
    constexpr T Clamp(T x) const { return x > maximum ? maximum : x < minimum ? minimum : x; }
    constexpr T GetLength() const { return maximum - minimum; }
    constexpr T GetMidpoint() const { return (minimum + maximum) * T(0.5); }
    constexpr bool IsAtLimit(T x) const { return x == minimum || x == maximum; }
    constexpr bool IsAbove(T x) const { return x > maximum; }

    constexpr Range Scale(T factor) const { return {minimum * factor, maximum * factor}; }
    constexpr Range Union(const Range& other) const { return {std::min(minimum, other.minimum), std::max(maximum, other.maximum)}; }
    constexpr Range Include(T x) const { return {std::min(minimum, x), std::max(maximum, x)}; }
    constexpr Range Widen(T factor) const { return {minimum - minimum * factor, maximum + maximum * factor}; }
    constexpr Range ClampInto(const Range& other) const { return {other.Clamp(minimum), other.Clamp(maximum)}; }
    constexpr Range ShrinkBy(T factor) const {
        auto cut = GetLength() * factor * T(0.5);
        return {minimum + cut, maximum - cut};
    }
    /// Maps a value linearly from another range to this one, without clamping. Returns the minimum if `from` has no span.
    constexpr T Remap(const Range& from, T x) const {
        return from.GetLength() == 0 ? minimum : (x - from.minimum) / from.GetLength() * GetLength() + minimum;
    }
    /// Returns 0 inside the range, and the largest finite number for `None`.
    constexpr T DistanceOutside(T x) const {
        if (IsNone()) return std::numeric_limits<T>::max();
        return x > maximum ? x - maximum : x < minimum ? minimum - x : T(0);
    }
    template <class U> constexpr Range<U> To() const { return IsNone() ? Range<U>::None : Range<U>(U(minimum), U(maximum)); }
};
template <class T> inline constexpr Range<T> Range<T>::None{std::numeric_limits<T>::lowest(), std::numeric_limits<T>::lowest()};

using DoubleRange = Range<double>;
using FloatRange = Range<float>;

namespace ranges {
inline constexpr DoubleRange ZeroToOne{0, 1};
inline constexpr DoubleRange NonNegative{0, 1e10};
inline constexpr DoubleRange Wide{-1e10, 1e10};
inline constexpr FloatRange Unit{0, 1};
inline constexpr FloatRange MinusOneToOne{-1, 1};
inline constexpr FloatRange Zero{0, 0};
}

/// Converts each value to float and clamps it to the range with the same index. The result is as long as the shorter list.
inline std::vector<double> ClampEach(std::span<const FloatRange> limits, std::span<const double> values) {
    std::vector<double> clamped(std::min(limits.size(), values.size()));
    for (std::size_t i = 0; i < clamped.size(); ++i) clamped[i] = limits[i].Clamp(float(values[i]));
    return clamped;
}

/// The integers from the minimum to the maximum, both included.
struct IntRange {
    std::int32_t minimum = 0;
    std::int32_t maximum = 0;
    constexpr std::int32_t Count() const { return maximum - minimum + 1; }
    constexpr bool operator==(const IntRange&) const = default;
};

}
