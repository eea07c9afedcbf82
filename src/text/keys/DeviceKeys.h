/*
 * Names the text keys of water changers, dosing units, supplies and regulators. All share the
 * prefix "Device.", so the refusals of the first three carry the device in their names to stay
 * apart from the plain NoRoom and Unsuitable.
 */
#pragma once
#include <string_view>

/// Text keys about devices other than filters.
namespace game::DeviceKeys {

// The label for filtering lists is a different key, KindKeys::WaterChanger with the value
// "Kind.WaterChanger". The same goes for DosingUnit and Supply below.
inline constexpr std::string_view WaterChanger = "Device.WaterChanger";
inline constexpr std::string_view ChangerSummary = "Device.ChangerSummary";
inline constexpr std::string_view ChangerDescription = "Device.ChangerDescription";
inline constexpr std::string_view ChangerSalinityCaption = "Device.ChangerSalinityCaption";
inline constexpr std::string_view NoRoomForChanger = "Device.NoRoomForChanger";
inline constexpr std::string_view ChangerUnsuitable = "Device.ChangerUnsuitable";

inline constexpr std::string_view DosingUnit = "Device.DosingUnit";
inline constexpr std::string_view DosingSummary = "Device.DosingSummary";
inline constexpr std::string_view DosingDescription = "Device.DosingDescription";
inline constexpr std::string_view NoRoomForDosingUnit = "Device.NoRoomForDosingUnit";
inline constexpr std::string_view DosingUnsuitable = "Device.DosingUnsuitable";

inline constexpr std::string_view Supply = "Device.Supply";
inline constexpr std::string_view SupplyItem = "Device.SupplyItem";
inline constexpr std::string_view NoRoomForSupply = "Device.NoRoomForSupply";
inline constexpr std::string_view SupplyUnsuitable = "Device.SupplyUnsuitable";

// Refusals of a regulator
inline constexpr std::string_view NoRoom = "Device.NoRoom";
inline constexpr std::string_view Unsuitable = "Device.Unsuitable";

}
