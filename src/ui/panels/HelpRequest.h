#pragma once
#include "api/IGameState.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// The help of a game, and what the player has achieved in it.
struct HelpRequest final : ScreenRequest {
    const WeakRef<IGameState> game;

    explicit HelpRequest(IGameState& game) : ScreenRequest(game.Context(), ScreenId::Help), game(&game) {}
};

}
