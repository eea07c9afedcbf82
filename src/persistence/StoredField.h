#pragma once
#include "engine/math/Color.h"
#include "engine/math/Matrix4x4.h"
#include <cstdint>
#include <optional>
#include <type_traits>
#include <vector>

namespace game {

/// Values whose memory is their stored form: numbers, lowest byte first, enumerations as their number, and what consists of floats or bytes alone.
template <class T> inline constexpr bool IsRawValue = (std::is_arithmetic_v<T> || std::is_enum_v<T>) && !std::is_same_v<T, bool>;
template <> inline constexpr bool IsRawValue<engine::Vector2> = true;
template <> inline constexpr bool IsRawValue<engine::Vector3> = true;
template <> inline constexpr bool IsRawValue<engine::Vector4> = true;
template <> inline constexpr bool IsRawValue<engine::Color> = true;
template <> inline constexpr bool IsRawValue<engine::Color32> = true;
template <> inline constexpr bool IsRawValue<engine::Matrix4x4> = true;
template <class T> concept RawValue = IsRawValue<T>;

/// An array with the most elements that it may hold, tested on writing and on reading.
template <class Array> struct Limited {
    Limited(Array& array, std::int32_t limit) : array(array), limit(limit) {}
    Array& array;
    std::int32_t limit;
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

/// Big integers are read up to this length, so no longer one is written.
inline constexpr std::int32_t MaxBigIntegerLength = 1023;

}
