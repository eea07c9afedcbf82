/*
 * Gives compile-time names to the keys under which the text service looks up sentences on
 * treatments. Thirteen of the fourteen plain keys have two companions, one ending in WithAmount
 * and one in WithoutAmount. A value is looked up exactly as written, case included, so it has to
 * match the part before the equals sign of a row in the language files. A key without a row is
 * reported once and shows as an empty text.
 */
#pragma once
#include <string_view>

/// Text keys about what can be dosed.
namespace game::TreatmentKeys {

// The constants view string literals, which live as long as the program, so the views may be
// stored without copying the characters.
inline constexpr std::string_view Ammonia = "Treatment.Ammonia";
inline constexpr std::string_view LowBuffer = "Treatment.LowBuffer";
inline constexpr std::string_view SecondCalcium = "Treatment.SecondCalcium";
inline constexpr std::string_view HighBuffer = "Treatment.HighBuffer";
inline constexpr std::string_view PhTarget = "Treatment.PhTarget";
inline constexpr std::string_view Alkalinity = "Treatment.Alkalinity";
inline constexpr std::string_view Acid = "Treatment.Acid";
inline constexpr std::string_view Salt = "Treatment.Salt";
inline constexpr std::string_view Nitrate = "Treatment.Nitrate";
inline constexpr std::string_view Dechlorinator = "Treatment.Dechlorinator";
inline constexpr std::string_view Calcium = "Treatment.Calcium";
inline constexpr std::string_view Magnesium = "Treatment.Magnesium";
// Has a plain key only, so code that picks a form by amount can't treat it like its neighbours.
inline constexpr std::string_view SecondMagnesium = "Treatment.SecondMagnesium";
inline constexpr std::string_view CalciumMagnesium = "Treatment.CalciumMagnesium";
// These forms are keys of their own, not count rows of one key. The text table chooses by count
// only among suffixes such as #one, so here the caller has to choose the constant.
inline constexpr std::string_view AmmoniaWithAmount = "Treatment.AmmoniaWithAmount";
inline constexpr std::string_view LowBufferWithAmount = "Treatment.LowBufferWithAmount";
inline constexpr std::string_view SecondCalciumWithAmount = "Treatment.SecondCalciumWithAmount";
inline constexpr std::string_view HighBufferWithAmount = "Treatment.HighBufferWithAmount";
inline constexpr std::string_view PhTargetWithAmount = "Treatment.PhTargetWithAmount";
inline constexpr std::string_view AlkalinityWithAmount = "Treatment.AlkalinityWithAmount";
inline constexpr std::string_view AcidWithAmount = "Treatment.AcidWithAmount";
inline constexpr std::string_view SaltWithAmount = "Treatment.SaltWithAmount";
inline constexpr std::string_view NitrateWithAmount = "Treatment.NitrateWithAmount";
inline constexpr std::string_view DechlorinatorWithAmount = "Treatment.DechlorinatorWithAmount";
inline constexpr std::string_view CalciumWithAmount = "Treatment.CalciumWithAmount";
inline constexpr std::string_view MagnesiumWithAmount = "Treatment.MagnesiumWithAmount";
inline constexpr std::string_view CalciumMagnesiumWithAmount = "Treatment.CalciumMagnesiumWithAmount";
// A new key needs a row in the default language at least, since that table is tried when the
// current language has none.
inline constexpr std::string_view AmmoniaWithoutAmount = "Treatment.AmmoniaWithoutAmount";
inline constexpr std::string_view LowBufferWithoutAmount = "Treatment.LowBufferWithoutAmount";
inline constexpr std::string_view SecondCalciumWithoutAmount = "Treatment.SecondCalciumWithoutAmount";
inline constexpr std::string_view HighBufferWithoutAmount = "Treatment.HighBufferWithoutAmount";
inline constexpr std::string_view PhTargetWithoutAmount = "Treatment.PhTargetWithoutAmount";
inline constexpr std::string_view AlkalinityWithoutAmount = "Treatment.AlkalinityWithoutAmount";
inline constexpr std::string_view AcidWithoutAmount = "Treatment.AcidWithoutAmount";
inline constexpr std::string_view SaltWithoutAmount = "Treatment.SaltWithoutAmount";
inline constexpr std::string_view NitrateWithoutAmount = "Treatment.NitrateWithoutAmount";
inline constexpr std::string_view DechlorinatorWithoutAmount = "Treatment.DechlorinatorWithoutAmount";
inline constexpr std::string_view CalciumWithoutAmount = "Treatment.CalciumWithoutAmount";
inline constexpr std::string_view MagnesiumWithoutAmount = "Treatment.MagnesiumWithoutAmount";
inline constexpr std::string_view CalciumMagnesiumWithoutAmount = "Treatment.CalciumMagnesiumWithoutAmount";

}
