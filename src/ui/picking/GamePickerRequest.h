#pragma once
#include "api/IGameState.h"
#include "ui/picking/PickerRequest.h"

namespace game {

/// Opens a choice among what belongs to a game, not to one of its tanks: its dive sites or stages, or the sites that it can get.
template <class Listed, class Picked = Listed> struct GamePickerRequest final : PickerRequest<Listed, Picked> {
    using Base = PickerRequest<Listed, Picked>;

    const WeakRef<IGameState> game;

    /// `list` isn't called any more once the game is gone: the list is empty then.
    GamePickerRequest(IGameState& owner, ScreenId screen, std::function<std::vector<Ref<Listed>>(IGameState& game)> list,
                      typename Base::AnswerFunction chosen, std::function<void()> dismissed = {})
        : Base(owner.Context(), screen, ListOf(owner, std::move(list)), std::move(chosen), {.onDismissed = std::move(dismissed)}),
          game(&owner) {}

private:
    static typename Base::ListFunction ListOf(IGameState& owner, std::function<std::vector<Ref<Listed>>(IGameState& game)> list) {
        return [game = WeakRef<IGameState>(&owner), list = std::move(list)] {
            auto running = game.Lock();
            return running ? list(*running) : std::vector<Ref<Listed>>();
        };
    }
};

}
