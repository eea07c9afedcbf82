#pragma once
#include "base/Errors.h"
#include "base/Map.h"
#include <cstdint>
#include <variant>

namespace game {

struct JsonValue;
using JsonList = std::vector<JsonValue>;
using JsonMap = Map<std::string, JsonValue>;
/// A map of strings, which is written on one line in every dialect. Parsing never produces one.
using JsonTextMap = Map<std::string, std::string>;

/// A JSON value. The parsers also return null for malformed text.
struct JsonValue : std::variant<std::monostate, bool, std::int64_t, double, std::string, JsonList, JsonMap, JsonTextMap> {
    using variant::variant;

    bool IsNull() const { return index() == 0; }
    /// Returns nullptr when the value has another type.
    template <class T> const T* Find() const { return std::get_if<T>(this); }
    /// Throws CastError when the value has another type.
    template <class T> const T& As() const {
        if (auto value = Find<T>()) return *value;
        throw CastError("A JSON value has an unexpected type.");
    }
    /// Returns a string unchanged, a boolean or number in its JSON form. Throws NullReferenceError for null, CastError for lists and maps.
    std::string ToText() const;
};

}
