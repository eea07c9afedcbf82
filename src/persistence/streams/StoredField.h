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

/// Types that are stored as their bytes in memory: little-endian numbers, enumerations, and structs of only floats or bytes.
template <class T> inline constexpr bool IsRawValue = !std::is_same_v<T, bool> && (std::is_arithmetic_v<T> || std::is_enum_v<T>);
template <> inline constexpr bool IsRawValue<engine::Vector2> = true;
template <> inline constexpr bool IsRawValue<engine::Vector3> = true;
template <> inline constexpr bool IsRawValue<engine::Vector4> = true;
template <> inline constexpr bool IsRawValue<engine::Color> = true;
template <> inline constexpr bool IsRawValue<engine::Color32> = true;
template <> inline constexpr bool IsRawValue<engine::Matrix4x4> = true;
template <class T>
concept RawValue = IsRawValue<T>;

/// An array with a maximum length, checked on writing and on reading.
template <class Array> struct Limited {
    Limited(Array& array, std::int32_t limit) : array(array), limit(limit) {}
    Array& array;
    std::int32_t limit;
};

/// An array whose count is stored in one byte. Writing more than 255 elements throws.
template <class Array> struct ByteCounted {
    explicit ByteCounted(Array& array) : array(array) {}
    Array& array;
};

/// An optional value, stored after a flag that is true when the value is present.
template <class Value> struct Optional {
    explicit Optional(Value& value) : value(value) {}
    Value& value;
};

/// An optional value, stored after a flag that is true when the value is absent.
template <class Value> struct Nullable {
    explicit Nullable(Value& value) : value(value) {}
    Value& value;
};

/// An inclusive range of format versions.
struct VersionRange {
    std::uint16_t first = 0, last = 0;
    constexpr bool Contains(std::uint16_t version) const { return first <= version && version <= last; }
};

/// A field that the given versions lack: reading one of them leaves the field unchanged. It is always written.
template <class Field> struct MissingIn {
    VersionRange versions;
    Field field;
};
template <class Field> MissingIn(VersionRange, Field&&) -> MissingIn<Field>;

/// An obsolete field of the given versions: it is skipped on reading and never written.
template <class Value> struct OnlyIn { VersionRange versions; };

/// A number that must be finite: infinity and NaN throw on writing and on reading.
template <class Number> struct Finite {
    explicit Finite(Number& number) : number(number) {}
    Number& number;
};
inline void RequireFinite(double number) {
    if (!std::isfinite(number)) throw DataFormatException("A number is infinite or NaN.");
}

/// A Limited array of Finite numbers.
template <class Array> struct FiniteArray : Limited<Array> {
    FiniteArray(Array& array, std::int32_t limit) : Limited<Array>(array, limit) {}
};

/// Counts the members of all groups in one payload. Groups contain groups, so a limit for each list doesn't bound their total.
class GroupedCount {
public:
    static constexpr std::size_t Max = 100'000;

    void Add(std::size_t members) {
        if (members > Max - total_) throw DataFormatException("The groups in the data have too many members.");
        total_ += members;
    }

private:
    std::size_t total_ = 0;
};

/// The maximum length of a stored text in bytes, for reading and for writing.
inline constexpr std::int32_t MaxStringLength = 1 << 20;

/// The maximum length of a stored big integer in bytes, for reading and for writing.
inline constexpr std::int32_t MaxBigIntegerLength = 1023;

}
