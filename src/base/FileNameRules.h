#pragma once
#include <string>
#include <string_view>

/// The file name rules of all desktop systems together. They apply on every system, so that saves are portable.
namespace game::FileNameRules {

inline constexpr char ReplacementChar = '_';

/// Returns a name that is valid everywhere: replaces forbidden characters, trailing dots and spaces, and extends device names.
std::string Sanitize(std::string_view name);

/// Returns a name from outside the game as it stands, except for what would lead into another folder. For files that exist already.
std::string KeepInFolder(std::string_view name);

}
