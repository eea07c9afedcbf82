/*
 * Names the rows of the language files that hold the wordings for six states of a filter medium,
 * from fresh to used up.
 */
#pragma once
#include <string_view>

/// Text keys about filter media.
namespace game::MediumKeys {

inline constexpr std::string_view Fresh = "Medium.Fresh";
inline constexpr std::string_view Good = "Medium.Good";
inline constexpr std::string_view HalfUsedUp = "Medium.HalfUsedUp";
inline constexpr std::string_view GettingWeak = "Medium.GettingWeak";
inline constexpr std::string_view NearlyUsedUp = "Medium.NearlyUsedUp";
inline constexpr std::string_view UsedUp = "Medium.UsedUp";

}
