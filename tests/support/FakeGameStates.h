#pragma once
#include "api/IGameState.h"
#include "api/IGameStateService.h"

namespace game {

/// The running game and its slot are whatever the test sets.
struct FakeGameStates : IGameStateService {
    Ref<IGameState> CurrentGameState() const override { return game; }
    SaveSlot CurrentSlot() const override { return slot; }
    Ref<IGameState> game;
    SaveSlot slot{1};
};

}
