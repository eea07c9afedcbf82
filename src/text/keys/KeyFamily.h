#pragma once
#include "base/EnumName.h"
#include "text/keys/CommonKeys.h"
#include <string>

namespace game {

/// One text key for each value of an enumeration: the prefix, a dot and the value's name, as in "Colony.Growing".
template <class E> struct KeyFamily {
    std::string_view prefix;

    /// The suffix selects a further text of the value (".Long"). Returns the key of "Unknown" for a value without a name.
    std::string Of(E value, std::string_view suffix = {}) const {
        auto name = EnumName(value);
        if (name.empty()) return std::string(CommonKeys::Unknown);
        return std::string(prefix).append(".").append(name).append(suffix);
    }
};

}
