#pragma once
#include "api/kinds/GameKind.h"
#include "ui/kit/Icon.h"
#include "ui/kit/Style.h"

namespace game {

/// The sign of a kind of game, which stands beside its name.
struct GameSign {
    Icon icon;
    engine::Color colour;

    /// The sign lights up where the player has chosen the kind.
    static GameSign Of(GameKind kind, bool isChosen = false);
};

}
