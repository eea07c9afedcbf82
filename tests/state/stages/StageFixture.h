/*
 * Builds a game on services that the test controls: stage content, game API, clock and user
 * interface. The constructor registers them before it creates the game, so the game finds them
 * from the start. Content passes the stored tank and the first dive's site through Provide, which
 * counts the request and may withhold the result or throw; the second dive keeps its built-in
 * site. Api writes down what the game reports, and the clock stands still until a test moves it.
 */
#pragma once
#include "content/stages/BuiltInStageContent.h"
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"
#include "state/stages/TankStage.h"
#include "support/FakeUiService.h"
#include "support/TankFixture.h"
#include "tank/TankOrRecordTarget.h"
#include <gtest/gtest.h>

namespace game {

/// A staged game with the built-in stages, whose score, slots and time the test sets.
struct StageFixture : testing::Test, TankFixture {
    enum class Slots { Present, Missing, Unknown, Throwing };

    struct Content final : BuiltInStageContent {
        std::optional<StageTank> GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const override {
            auto stored = Provide(BuiltInStageContent::GetStoredTank(key, owner));
            // Replaces the source by one that names no model. The slot must have a built-in tank,
            // since the empty optional is not checked for here.
            if (slots == Slots::Unknown) stored->holder.snapshot.source = {IdentityKind::TankModel, "gone"};
            return stored;
        }
        std::optional<StageDiveSite> GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const override {
            auto stored = Provide(BuiltInStageContent::GetFirstStageDiveSite(key, owner));
            if (slots == Slots::Unknown) stored->package.snapshot.site->source = {IdentityKind::DiveSiteModel, "gone"};
            return stored;
        }
        std::optional<float> EvaluateTankStage(StageSlotKey, const ITank&) const override { return score; }
        // A limit of one lets a test fill the list with a single site.
        std::int32_t GetDiveSiteLimit(GameKind) const override { return 1; }

        template <class Stored> Stored Provide(Stored stored) const {
            // Counts before it throws, so requests that fail are included.
            ++requests;
            if (slots == Slots::Throwing) throw InvalidOperationError("The slot is broken.");
            return slots == Slots::Missing ? Stored() : stored;
        }
        Slots slots = Slots::Present;
        std::optional<float> score;
        mutable int requests = 0;
    };
    /// Remembers what the built-in content ignores.
    struct Api final : DefinitionRegistry {
        void PublishPair(const TankOrRecordTarget& target) override { discarded.push_back(target.Identity()); }
        // Kept and dropped species share one text, which therefore also shows their order: keeping
        // and then dropping species 1 gives "+1-1".
        void OnBredSpeciesKept(const TypedValue& species) override { collected += "+" + species.GetKey(); }
        void OnBredSpeciesDropped(const TypedValue& species) override { collected += "-" + species.GetKey(); }
        std::vector<TypedValue> discarded;
        std::string collected;
    };
    struct Clock final : TimestampProvider {
        Timestamp Now() const override { return now; }
        Timestamp now = std::chrono::sys_days(std::chrono::year(2020) / 1 / 1);
    };

    StageFixture() {
        services.Register<IStageContent>(content);
        services.Register<IGameApi>(api);
        services.Register<TimestampProvider>(clock);
        services.Register<IUiService>(ui);
        BeginGame();
    }
    /// Replaces the game by a new one.
    void BeginGame(GameKind kind = GameKind::Staged) { game = New<GameState>(services, kind, 0); }
    // This and the stage getters below look in the present game at each call. A reference taken
    // before BeginGame still belongs to the old game.
    StatePart& Part() const { return game->GetKindPart(); }
    StoredEntries& Entries() const { return game->GetStoredEntries(); }
    Ref<TankStage> TankStageOfGame() const { return As<TankStage>(Part().FindStage(StageKind::Tank)); }
    Ref<DiveStage> DiveStageOfGame(StageKind kind = StageKind::FirstDive) const { return As<DiveStage>(Part().FindStage(kind)); }
    // Moves the clock for everything that reads it and returns the new time.
    Timestamp AnHourLater() { return clock->now += std::chrono::hours(1); }

    // These initializers run before the constructor's body, which needs the objects for
    // registering them.
    Ref<Content> content = New<Content>();
    Ref<FakeUiService> ui = New<FakeUiService>();
    Ref<Api> api = New<Api>();
    Ref<Clock> clock = New<Clock>();
};

}
