/*
 * Holds keys as constants, so that a misspelt name fails to compile instead of showing an empty
 * text.
 */
#pragma once
#include <string_view>

/// Text keys about tanks.
namespace game::TankKeys {

inline constexpr std::string_view NoRoom = "Tank.NoRoom";
inline constexpr std::string_view LastOne = "Tank.LastOne";
inline constexpr std::string_view CopyOff = "Tank.CopyOff";
inline constexpr std::string_view NoneChosen = "Tank.NoneChosen";
inline constexpr std::string_view NoRoomForWallBackground = "Tank.NoRoomForWallBackground";

}
