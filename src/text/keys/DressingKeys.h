#pragma once
#include <string_view>

/// Text keys about dressing.
namespace game::DressingKeys {

inline constexpr std::string_view BrushStrength = "Dressing.BrushStrength";

}
