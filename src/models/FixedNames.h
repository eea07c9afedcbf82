#pragma once

// The keys that code relies on. Saved tanks hold them, so they never change.

namespace game::ModelNames {

inline constexpr auto Bubbles = "Bubbles";      ///< the bubble emitter, which has no definition
inline constexpr char VariantSeparator = '&';   ///< between a prepared model's key and its variant

}

namespace game::CoatingNames {

// The two defaults.
inline constexpr auto Moss = "Moss";
inline constexpr auto Lime = "Lime";
// The two that a host lays on by itself.
inline constexpr auto SoftAlgae = "SoftAlgae";
inline constexpr auto Coralline = "Coralline";

}

/// The dressings that code names.
namespace game::DressingNames {

inline constexpr auto Default = "Pebbles";               ///< of a new tank
inline constexpr auto Moss = "Moss";                     ///< on the moss ball
inline constexpr auto Polyps = "Polyps";                 ///< on the disc coral
inline constexpr auto Tentacles = "Tentacles";           ///< on the anemone and the low anemone
inline constexpr auto BulbTentacles = "BulbTentacles";   ///< on the carpet anemone

}

/// The two materials of a new tank's ground.
namespace game::GroundNames {

inline constexpr auto FirstDefault = "RiverSand";
inline constexpr auto SecondDefault = "FineGravel";

}

namespace game::WallNames {

inline constexpr auto Default = "DeepBlue";
inline constexpr auto Painted = "Painted";   ///< the gradient whose colours the player chooses
inline constexpr auto OwnPicture = "OwnPicture";

}

namespace game::TankNames {

inline constexpr auto Classic = "Classic";   ///< the one kind of tank

}

namespace game::SpeciesNames {

struct Alias {
    const char* former;
    const char* current;
};
/// Other names under which a saved tank may hold a species.
inline constexpr Alias Aliases[]{{"Guppy", "VeilGuppy"}, {"NeonTetra", "LanternTetra"}, {"Clownfish", "EmberClown"}};

}
