/*
 * Names the text keys about a decoration's tannin, its room for bacteria and its refusals. NoRoom
 * and Unsuitable also exist in other key namespaces, with other prefixes, so qualify them where
 * several are in use.
 */
#pragma once
#include <string_view>

/// Text keys about decorations.
namespace game::DecorationKeys {

inline constexpr std::string_view GivesTannin = "Decoration.GivesTannin";
inline constexpr std::string_view SomeRoomForNitrifiers = "Decoration.SomeRoomForNitrifiers";
inline constexpr std::string_view SomeRoomForDenitrifiers = "Decoration.SomeRoomForDenitrifiers";
inline constexpr std::string_view MuchRoomForNitrifiers = "Decoration.MuchRoomForNitrifiers";
inline constexpr std::string_view MuchRoomForDenitrifiers = "Decoration.MuchRoomForDenitrifiers";
inline constexpr std::string_view NoRoom = "Decoration.NoRoom";
inline constexpr std::string_view Unsuitable = "Decoration.Unsuitable";

}
