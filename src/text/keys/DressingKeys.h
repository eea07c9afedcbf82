/*
 * Names the text keys about dressing. EnumLabels::FixedText also returns BrushStrength, for two
 * kinds, so a change to it reaches those as well.
 */
#pragma once
#include <string_view>

/// Text keys about dressing.
namespace game::DressingKeys {

inline constexpr std::string_view BrushStrength = "Dressing.BrushStrength";
inline constexpr std::string_view CannotStrew = "Dressing.CannotStrew";
inline constexpr std::string_view CannotChange = "Dressing.CannotChange";
inline constexpr std::string_view Missing = "Dressing.Missing";
inline constexpr std::string_view ClearQuestion = "Dressing.ClearQuestion";

}
