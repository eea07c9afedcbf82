#pragma once
#include <string>
#include <string_view>

/// What any desktop system asks of file names. Kept on all of them, so that saves can move.
namespace game::FileNameRules {

inline constexpr char ReplacementChar = '_';

/// The name with the replacement for everything that some system forbids: characters, devices' names, trailing stops and spaces.
std::string Sanitize(std::string_view name);

}
