/*
 * Names the text keys about a fish's appetite for algae, its refusals and its copying. Soft algae
 * and coralline each have the same three degrees, so a change to the degrees has to be made in
 * both sets.
 */
#pragma once
#include <string_view>

/// Text keys about fish.
namespace game::FishKeys {

inline constexpr std::string_view NibblesSoftAlgae = "Fish.NibblesSoftAlgae";
inline constexpr std::string_view EatsSoftAlgae = "Fish.EatsSoftAlgae";
inline constexpr std::string_view LovesSoftAlgae = "Fish.LovesSoftAlgae";
inline constexpr std::string_view NibblesCoralline = "Fish.NibblesCoralline";
inline constexpr std::string_view EatsCoralline = "Fish.EatsCoralline";
inline constexpr std::string_view LovesCoralline = "Fish.LovesCoralline";
inline constexpr std::string_view NoRoom = "Fish.NoRoom";
inline constexpr std::string_view Unsuitable = "Fish.Unsuitable";
inline constexpr std::string_view Refused = "Fish.Refused";
inline constexpr std::string_view Copied = "Fish.Copied";

}
