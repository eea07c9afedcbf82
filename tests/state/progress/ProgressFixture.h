#pragma once
#include "state/IdentifiedRecord.h"
#include "state/RunningGameFixture.h"
#include "state/progress/GameProgress.h"
#include "state/storage/GameStateSnapshot.h"
#include "support/FakeSteam.h"
#include "support/StoredBytes.h"

namespace game {

/// A simulation, which has milestones and notices. It is not started yet.
struct ProgressFixture : RunningGameFixture {
    ProgressFixture() {
        services.Register<ISteamService>(New<FakeSteam>());
        BeginGame(GameKind::Simulation);
    }
    void TearDown() override { EXPECT_EQ(Errors(), expectedErrors); }

    GameProgress& Progress() const { return game->GetIdentifiedRecord().GetProgress(); }
    Journal& GetJournal() const { return Progress().GetJournal(); }
    /// Moves the clock, and lets the game tick if that is due.
    void Pass(Timestamp::duration time) {
        clock->now += time;
        game->TickIfDue();
    }
    /// Saves the game, moves the clock, and goes on with the loaded game.
    void Reload(Timestamp::duration pause = {}) {
        game->GetClock().CurrentTime();   // as the game service does before it saves
        const auto saved = WriteToBytes(services, game->CreateSnapshot());
        clock->now += pause;
        states->game = game = GameState::Restore(services, ReadFromBytes<GameStateSnapshot>(services, saved, 0), SaveSlot::Main);
        game->GetIdentifiedRecord().RestoreSavedStates();
        game->Start();
    }
    /// Returns the one answer that a request gets.
    template <class T> T Await(const Ref<AsyncResult<T>>& request) {
        std::vector<T> answers;
        request->OnCompleted([&](const T& answer) { answers.push_back(answer); });
        scheduler->RunAll();
        EXPECT_EQ(answers.size(), 1u);
        return answers.at(0);
    }

    int expectedErrors = 0;
};

}
