#pragma once

/// The keys of the plants that come with the game. Saved tanks hold them, so they never change.
namespace game::PlantNames {

// Fresh water.
inline constexpr auto DwarfGrass = "DwarfGrass";     ///< a low tuft, for the front
inline constexpr auto TapeGrass = "TapeGrass";       ///< tall ribbons, for the back
inline constexpr auto SwordPlant = "SwordPlant";     ///< a wide rosette
inline constexpr auto RedLotus = "RedLotus";         ///< broad red leaves on long stalks
inline constexpr auto Waterweed = "Waterweed";       ///< tall bushy stems
inline constexpr auto RedLudwigia = "RedLudwigia";   ///< stems that redden towards their tips

// Salt water.
inline constexpr auto Seagrass = "Seagrass";     ///< broad ribbons
inline constexpr auto Sargassum = "Sargassum";   ///< a golden bush

}
