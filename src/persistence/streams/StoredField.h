#pragma once
#include "base/Errors.h"
#include "core/values/TypedValue.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4x4.h"
#include <cmath>
#include <cstdint>
#include <optional>
#include <type_traits>
#include <vector>

namespace game {

/// Values whose memory is their stored form: numbers, lowest byte first, enumerations as their number, and what consists of floats or bytes alone.
template <class T> inline constexpr bool IsRawValue = (std::is_arithmetic_v<T> || std::is_enum_v<T>)&&!std::is_same_v<T, bool>;
template <> inline constexpr bool IsRawValue<engine::Vector2> = true;
template <> inline constexpr bool IsRawValue<engine::Vector3> = true;
template <> inline constexpr bool IsRawValue<engine::Vector4> = true;
template <> inline constexpr bool IsRawValue<engine::Color> = true;
template <> inline constexpr bool IsRawValue<engine::Color32> = true;
template <> inline constexpr bool IsRawValue<engine::Matrix4x4> = true;
template <class T>
concept RawValue = IsRawValue<T>;

/// An array with the most elements that it may hold, tested on writing and on reading.
template <class Array> struct Limited {
    Limited(Array& array, std::int32_t limit) : array(array), limit(limit) {}
    Array& array;
    std::int32_t limit;
};

/// An array whose count takes one byte: more than 255 elements are refused.
template <class Array> struct ByteCounted {
    explicit ByteCounted(Array& array) : array(array) {}
    Array& array;
};

/// Something that may be missing, after a flag that is set when it is there.
template <class Value> struct Optional {
    explicit Optional(Value& value) : value(value) {}
    Value& value;
};

/// Something that may be missing, after a flag that is set when it is missing.
template <class Value> struct Nullable {
    explicit Nullable(Value& value) : value(value) {}
    Value& value;
};

/// Some versions of a format, from the first to the last.
struct VersionRange {
    std::uint16_t first = 0, last = 0;
    constexpr bool Contains(std::uint16_t version) const { return first <= version && version <= last; }
};

/// A field that those versions don't have: reading them leaves it as it is. Written always.
template <class Field> struct MissingIn {
    VersionRange versions;
    Field field;
};
template <class Field> MissingIn(VersionRange, Field&&) -> MissingIn<Field>;

/// Something that those versions had and nobody needs any more: read over, and not written.
template <class Value> struct OnlyIn { VersionRange versions; };

/// A number that is neither infinite nor no number at all; anything else is refused on writing and on reading.
template <class Number> struct Finite {
    explicit Finite(Number& number) : number(number) {}
    Number& number;
};
inline void RequireFinite(double number) {
    if (!std::isfinite(number)) throw DataFormatException("A number is out of all bounds.");
}

/// A limited array of such numbers.
template <class Array> struct FiniteArray : Limited<Array> {
    FiniteArray(Array& array, std::int32_t limit) : Limited<Array>(array, limit) {}
};

/// Big integers are read up to this length, so no longer one is written.
inline constexpr std::int32_t MaxBigIntegerLength = 1023;

}
