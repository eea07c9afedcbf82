#pragma once
#include "api/IGameState.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// Opens a choice among a game's tanks, dive sites or stages, or sets up a new one. `chosen` gets it before the screen closes.
template <class Item> struct PickRequest final : ScreenRequest {
    const WeakRef<IGameState> game;
    const std::function<void(const Ref<Item>&)> chosen;

    PickRequest(IGameState& game, ScreenId screen, std::function<void(const Ref<Item>&)> chosen, std::function<void()> dismissed = {})
        : ScreenRequest(game.Context(), screen, {.onDismissed = std::move(dismissed)}), game(&game), chosen(std::move(chosen)) {}
};

}
