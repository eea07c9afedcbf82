#pragma once

// The keys that code relies on. Saved tanks hold them, so they never change.

/// The dressings that generated models carry.
namespace game::DressingNames {

inline constexpr auto Moss = "Moss";                     ///< on the moss ball
inline constexpr auto Polyps = "Polyps";                 ///< on the disc coral
inline constexpr auto Tentacles = "Tentacles";           ///< on the anemone and the low anemone
inline constexpr auto BulbTentacles = "BulbTentacles";   ///< on the carpet anemone

}
