#pragma once
#include "content/living/SeriesEntry.h"
#include "engine/scene/World.h"
#include "modules/dives/DiveSiteRef.h"
#include "modules/dives/DiveSiteSet.h"
#include "state/collections/ListPart.h"
#include "state/stages/StatePart.h"
#include "support/FakeAppServices.h"
#include "support/FakeUiService.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include "tank/TankOrRecordTarget.h"
#include <gtest/gtest.h>

namespace game {

/// A real game that is the running one, with the built-in content. The test sets both of its clocks.
struct RunningGameFixture : testing::Test, TankFixture {
    /// Also remembers what the built-in content is notified of.
    struct Api final : DefinitionRegistry {
        void SetCurrentTarget(const TankOrRecordTarget& target) override { targets.push_back(target.Identity()); }
        void OnEntryExpired(const TypedValue& species, IGameState& owner) override {
            expired.push_back(species);
            DefinitionRegistry::OnEntryExpired(species, owner);
        }
        std::vector<TypedValue> targets, expired;
    };
    struct Clock final : TimestampProvider {
        Timestamp Now() const override { return now; }
        Timestamp now = std::chrono::sys_days(std::chrono::year(2020) / 1 / 1);
    };

    RunningGameFixture() {
        services.Register<IGameApi>(api);
        services.Register<TimestampProvider>(clock);
        services.Register<IUiService>(ui);
        services.Register<IGameStateService>(states);
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        BeginGame(GameKind::Simulation);
    }
    ~RunningGameFixture() override { states->game = nullptr; }

    /// Replaces the game by an empty one.
    void BeginGame(GameKind kind) {
        game = New<GameState>(services, kind);
        states->game = game;
    }
    Ref<ITank> AddTank() const {
        auto tank = EmptyTank();
        EXPECT_EQ(game->GetTankSet().Add(tank), TankModule::AddCode::Ok);
        return tank;
    }
    /// Ignores the game's limit, as loading a site from a file does.
    Ref<DiveSite> AddDiveSite() const {
        auto site = DiveSiteRef::At(FirstLink<DiveSiteModule>())->CreateRecord(game);
        game->GetDiveSiteSet().AddUnchecked(site);
        return site;
    }
    /// Returns the link to a bred species. Each position gives another one.
    Ref<SpeciesLink> Bred(int position) const {
        const ParentPair parents{{FishModule::Source, "1"}, {FishModule::Source, "10"}};
        return GetFishLink(*game, SeriesName{parents, position}.ToIdentity());
    }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    Ref<Api> api = New<Api>();
    Ref<Clock> clock = New<Clock>();
    Ref<FakeUiService> ui = New<FakeUiService>();
    Ref<FakeGameStates> states = New<FakeGameStates>();
};

}
