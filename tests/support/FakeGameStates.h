/*
 * Answers questions about the running game from public fields and does no loading or saving. Both
 * ways of saving raise the same counter, so `saves` is their sum: one `Save` and one `TrySave`
 * give 2.
 */
#pragma once
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "base/Result.h"
#include "state/slots/SlotStores.h"

namespace game {

/// The running game and its slot are whatever the test sets. Saves are only counted.
struct FakeGameStates : IGameStateService {
    Ref<IGameState> CurrentGameState() const override { return game; }
    SaveSlot CurrentSlot() const override { return slot; }
    GameStateServiceSettings& Settings() override { return settings; }
    // The stores are optional: a test whose code reaches them must set `stores` first, or this
    // throws.
    SlotStores& Stores() override {
        if (!stores) throw InvalidOperationError("There are no stores.");
        return *stores;
    }
    void NewGame(OpeningScreen) override {}
    void Load() override {}
    void LoadFromPicker(PickedHandler) override {}
    void Save(SaveUrgency) override { ++saves; }
    Outcome TrySave(SaveUrgency) override {
        ++saves;
        return saved;
    }

    Ref<IGameState> game;
    SaveSlot slot{1};
    GameStateServiceSettings settings;
    int saves = 0;
    std::unique_ptr<SlotStores> stores;
    Outcome saved;   ///< what `TrySave` returns
};

}
