#pragma once
#include <string_view>

/// Text keys about dives.
namespace game::DiveKeys {

inline constexpr std::string_view NoRoom = "Dive.NoRoom";
inline constexpr std::string_view NotInThisGame = "Dive.NotInThisGame";

}
