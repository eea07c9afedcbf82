/*
 * Names the text keys for a filter's refusals, its degrees of dirt and its ways of filtering.
 */
#pragma once
#include <string_view>

/// Text keys about filters.
namespace game::FilterKeys {

inline constexpr std::string_view NoRoom = "Filter.NoRoom";
inline constexpr std::string_view Unsuitable = "Filter.Unsuitable";
inline constexpr std::string_view Spotless = "Filter.Spotless";
inline constexpr std::string_view Clean = "Filter.Clean";
inline constexpr std::string_view ALittleDirty = "Filter.ALittleDirty";
inline constexpr std::string_view Dirty = "Filter.Dirty";
inline constexpr std::string_view VeryDirty = "Filter.VeryDirty";
inline constexpr std::string_view Clogged = "Filter.Clogged";
// This and the next two are separate from the medium kinds in KindKeys: MechanicalMedium there is
// "Kind.MechanicalMedium".
inline constexpr std::string_view Mechanical = "Filter.Mechanical";
inline constexpr std::string_view Biological = "Filter.Biological";
inline constexpr std::string_view Chemical = "Filter.Chemical";

}
