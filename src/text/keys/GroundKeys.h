#pragma once
#include <string_view>

/// Text keys about the ground of a tank.
namespace game::GroundKeys {

inline constexpr std::string_view Missing = "Ground.Missing";
inline constexpr std::string_view NoCoating = "Ground.NoCoating";
inline constexpr std::string_view ReshapeQuestion = "Ground.ReshapeQuestion";

}
