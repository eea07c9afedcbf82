/*
 * Holds keys, not the texts themselves: Empty is the string "Common.Empty". EnumLabels::FixedText
 * falls back to Empty for a kind without a row, and KeyFamily to Unknown for a value without a
 * name.
 */
#pragma once
#include <string_view>

/// Text keys that many topics use.
namespace game::CommonKeys {

inline constexpr std::string_view NoValue = "Common.NoValue";
inline constexpr std::string_view Unknown = "Common.Unknown";
inline constexpr std::string_view UnlimitedSign = "Common.UnlimitedSign";
inline constexpr std::string_view Unlimited = "Common.Unlimited";
inline constexpr std::string_view Empty = "Common.Empty";
inline constexpr std::string_view Locked = "Common.Locked";
inline constexpr std::string_view NothingChosen = "Common.NothingChosen";
inline constexpr std::string_view Size = "Common.Size";
inline constexpr std::string_view Now = "Common.Now";
inline constexpr std::string_view DragHint = "Common.DragHint";

}
