#pragma once
#include "base/Errors.h"
#include "base/Map.h"
#include <cstdint>
#include <variant>

namespace game {

struct JsonValue;
using JsonList = std::vector<JsonValue>;
using JsonMap = Map<std::string, JsonValue>;

/// What a JSON text says. Null also stands for a text that says nothing.
struct JsonValue : std::variant<std::monostate, bool, std::int64_t, double, std::string, JsonList, JsonMap> {
    using variant::variant;

    bool IsNull() const { return index() == 0; }
    /// Null for a value of another kind.
    template <class T> const T* Find() const { return std::get_if<T>(this); }
    /// A value of another kind raises CastError.
    template <class T> const T& As() const {
        if (auto value = Find<T>()) return *value;
        throw CastError("A JSON value is of another kind than expected.");
    }
    /// A text as it is, the words and numbers as JSON writes them. Raises NullReferenceError for null, CastError for lists and maps.
    std::string ToText() const;
};

}
