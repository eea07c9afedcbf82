#pragma once
#include "api/IGameState.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// The home of a game: from here the player reaches its main screens.
struct HomeRequest final : ScreenRequest {
    const WeakRef<IGameState> game;

    explicit HomeRequest(IGameState& game) : ScreenRequest(game.Context(), ScreenId::Home), game(&game) {}
};

}
