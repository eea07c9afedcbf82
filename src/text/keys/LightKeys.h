#pragma once
#include <string_view>

/// Text keys about a tank's lighting.
namespace game::LightKeys {

inline constexpr std::string_view NoRoom = "Light.NoRoom";

}
