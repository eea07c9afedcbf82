#pragma once
#include "api/IGameState.h"
#include "api/kinds/ItemKind.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// Opens a choice among a game's tanks, dive sites or stages, or sets up a new one. `chosen` gets it once the screen has closed.
template <class Item> struct PickRequest final : ScreenRequest {
    const WeakRef<IGameState> game;
    const std::function<void(const Ref<Item>&)> chosen;
    ItemKind kind = ItemKind::Always;   ///< of what is offered

    PickRequest(IGameState& game, ScreenId screen, std::function<void(const Ref<Item>&)> chosen, std::function<void()> dismissed = {})
        : ScreenRequest(game.Context(), screen, {.onDismissed = std::move(dismissed)}), game(&game), chosen(std::move(chosen)) {}
};

}
