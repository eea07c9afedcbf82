/*
 * Names the rows with the wordings for kinds of water and for water changes. The prefix before the
 * dot keeps keys apart: Water.Salt and Treatment.Salt, or Water.Fresh and Medium.Fresh, are
 * different rows although their constants share a name.
 */
#pragma once
#include <string_view>

/// Text keys about water.
namespace game::WaterKeys {

inline constexpr std::string_view Salt = "Water.Salt";
inline constexpr std::string_view Fresh = "Water.Fresh";
inline constexpr std::string_view FreshOrSalt = "Water.FreshOrSalt";

inline constexpr std::string_view Change = "Water.Change";
// Each of the four entries from here on has three keys: a name, a summary and a description.
inline constexpr std::string_view TapWater = "Water.TapWater";
inline constexpr std::string_view TapWaterSummary = "Water.TapWaterSummary";
inline constexpr std::string_view TapWaterDescription = "Water.TapWaterDescription";
inline constexpr std::string_view PureWater = "Water.PureWater";
inline constexpr std::string_view PureWaterSummary = "Water.PureWaterSummary";
inline constexpr std::string_view PureWaterDescription = "Water.PureWaterDescription";
inline constexpr std::string_view MatchedWater = "Water.MatchedWater";
inline constexpr std::string_view MatchedWaterSummary = "Water.MatchedWaterSummary";
inline constexpr std::string_view MatchedWaterDescription = "Water.MatchedWaterDescription";
inline constexpr std::string_view SaltMix = "Water.SaltMix";
inline constexpr std::string_view SaltMixSummary = "Water.SaltMixSummary";
inline constexpr std::string_view SaltMixDescription = "Water.SaltMixDescription";

}
