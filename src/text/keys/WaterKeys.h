#pragma once
#include <string_view>

/// Text keys about water.
namespace game::WaterKeys {

inline constexpr std::string_view Salt = "Water.Salt";
inline constexpr std::string_view Fresh = "Water.Fresh";
inline constexpr std::string_view FreshOrSalt = "Water.FreshOrSalt";

}
