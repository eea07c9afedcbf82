/*
 * Gives each Steam test one or more players, each with their own services, client and running
 * game, over a common workshop. A test makes a request through `steam` and passes it to `Await`,
 * which drives the manager until the answer has come.
 */
#pragma once
#include "MemorySteam.h"
#include "state/slots/GameApiProxy.h"
#include "steam/SteamService.h"
#include "support/FakeAppServices.h"
#include "support/FakeUiService.h"
#include "support/SceneTest.h"
#include "support/TankFixture.h"
#include <gmock/gmock.h>

namespace game {

/// One player's program, with a running game of the kind that shows shared tanks.
struct SteamPlayer : TankFixture {
    static constexpr SteamAppId AppId = 77;

    SteamPlayer(MemoryWorkshop& workshop, SteamId user, const std::filesystem::path& folder)
        : client(New<MemorySteam>(workshop, user)), app(New<FakeAppServices>(folder)) {
        services.Register<IAppServices>(app);
        services.Register<IUiService>(ui);
        services.Register<GameApiProxy>(New<GameApiProxy>(services));
        services.Register<IGameStateService>(states);
        services.Register<ISteamService>(steam = New<SteamService>(services, manager, AppId));
        // The last argument differs between players: 65536 for user 1 and 131072 for user 2.
        states->game = game = New<GameState>(services, GameKind::Simulation, user << 16);
        game->GetWorkshopTanks().Start();
    }
    ~SteamPlayer() {
        states->game = nullptr;
        engine::Object::DestroyImmediate(manager);
    }

    /// Delivers Steam's answers, and returns the value that the request got exactly once.
    template <class T> T Await(const Ref<AsyncResult<T>>& request) {
        std::vector<T> answers;
        request->OnCompleted([&](const T& answer) { answers.push_back(answer); });
        // A request may consist of several calls, and a follow-up call made in a callback is
        // answered in a later round, so one update isn't enough.
        for (int frame = 0; frame < 8; ++frame) manager->Update();
        EXPECT_EQ(answers.size(), 1u);
        // Throws if no answer came, which ends the test; a second answer fails the check above
        // instead.
        return answers.at(0);
    }
    WorkshopSubmitInfo Publish(Submission submission) { return Await(steam->GetUploads().SubmitAsync(std::move(submission))); }

    Ref<MemorySteam> client;
    Ref<FakeAppServices> app;
    Ref<FakeUiService> ui = New<FakeUiService>();
    Ref<FakeGameStates> states = New<FakeGameStates>();
    // Members are initialized in the order of declaration, so `client` must stay above this line.
    Ref<SteamManager> manager = New<engine::GameObject>()->AddComponent<SteamManager>(client);
    Ref<SteamService> steam;
};

struct SteamTest : SceneTest {
    // Must stay above the player, whose client keeps a reference to it.
    MemoryWorkshop workshop{folder.path / "workshop"};
    SteamPlayer ann{workshop, 1, folder.path / "ann"};
};

}
