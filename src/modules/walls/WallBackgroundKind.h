#pragma once
#include "core/values/IdentityKind.h"

namespace game {

/// The numbers are stored. Any other number means Plain.
enum class WallBackgroundKind : std::uint8_t {
    Plain,      ///< a picture that comes with the game
    Coloured,   ///< a gradient of two colours
    Picture,    ///< the player's own picture
    Modelled    ///< a relief, which may have a coating
};

/// The identity kinds of one kind of wall background.
struct WallIdentityKinds {
    IdentityKind record;
    IdentityKind entry;   ///< of its catalogue entries
};

constexpr WallIdentityKinds IdentityKindsOf(WallBackgroundKind kind) {
    switch (kind) {
        case WallBackgroundKind::Coloured: return {IdentityKind::ColouredWallBackground, IdentityKind::WallColours};
        case WallBackgroundKind::Picture: return {IdentityKind::PictureWallBackground, IdentityKind::WallPicture};
        case WallBackgroundKind::Modelled: return {IdentityKind::ModelledWallBackground, IdentityKind::WallModel};
        default: return {IdentityKind::PlainWallBackground, IdentityKind::WallImage};
    }
}

}
