#pragma once
#include <cstdint>
#include <string>

namespace game {

enum class SongParameterKind : std::uint8_t { Boolean, Reference, Integer, Float };

/// A named value that the songs of a playlist carry for the game. The player doesn't read it.
struct SongParameter {
    std::string name;
    SongParameterKind kind = SongParameterKind::Boolean;
    bool addToNewSongs = false;   ///< a song added at run time gets an override
    std::string displayName = name;
};

/// One song's value of a parameter.
template <class Value> struct SongParameterOverride {
    std::string parameterName;
    Value value{};

    bool operator==(const SongParameterOverride&) const = default;
};

}
