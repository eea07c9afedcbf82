/*
 * Checks how a game's target is made, compared, set, found by identity and dropped again. The
 * tests add tanks and sites through the fixture, act on `game`, and then read what reached the
 * fakes: saves in `states`, change notices in `ui` and sent identities in `api`. Where the kind of
 * game decides which targets are allowed, a test begins a new game for each kind.
 */
#include "state/RunningGameFixture.h"
#include "state/target/StageTarget.h"

using namespace game;
using enum TargetNotice;

namespace {

using TargetTest = RunningGameFixture;

TEST_F(TargetTest, TheKindFollowsTheOriginAndEqualityTheRecord) {
    auto tank = AddTank();
    const auto own = TargetRef::ForTank(tank);
    EXPECT_EQ(own.Kind(), TargetKind::Tank);
    EXPECT_EQ(own, TargetRef::ForTank(tank));
    EXPECT_NE(own, TargetRef::ForTank(AddTank()));
    EXPECT_EQ(own.ToPair().TankService(), &tank->GetService());
    // A reference made after the origin changes gets another kind, though the tank is the same
    // one.
    tank->SetOrigin(TankOrigin::ReadyMade);
    EXPECT_EQ(TargetRef::ForTank(tank).Kind(), TargetKind::ReadyMadeTank);

    auto site = AddDiveSite();
    site->SetOrigin(DiveSiteOrigin::FirstStage);
    EXPECT_EQ(TargetRef::ForDiveSite(site).Kind(), TargetKind::FirstStageDiveSite);
    EXPECT_EQ(TargetRef::ForDiveSite(site).ToPair().DiveSiteService(), &site->GetService());

    EXPECT_EQ(game->GetTarget(), TargetRef::ForValue(*game));
    EXPECT_NE(game->GetTarget(), TargetRef::ForValue(*New<GameState>(services, GameKind::Simulation)));
    EXPECT_FALSE(game->GetTarget().Identity().IsValid());
    EXPECT_THROW(TargetRef::ForTank({}), NullReferenceError);
}

TEST_F(TargetTest, OnlyAnAnnouncedChangeOfTheRunningGameIsSavedAndPassedOn) {
    auto first = AddTank(), second = AddTank();
    EXPECT_FALSE(game->CurrentWater());
    EXPECT_TRUE(game->SetTarget(TargetRef::ForTank(first), Silent));
    EXPECT_FALSE(game->SetTarget(TargetRef::ForTank(first), Announce));
    EXPECT_TRUE(game->SetTarget(TargetRef::ForTank(second), Announce));
    EXPECT_EQ(game->CurrentWater(), &second->GetEquipment().GetWaterBody());
    // With no running game registered, the change below still succeeds but adds no save, notice or
    // sent identity. The silent change and the repeated one add none either, so the counts of one
    // come from the switch to `second`.
    states->game = nullptr;
    EXPECT_TRUE(game->SetTarget(TargetRef::ForTank(first), Announce));

    EXPECT_EQ(states->saves, 1);
    EXPECT_EQ(ui->targetChanges, 1);
    EXPECT_EQ(api->targets, std::vector{second->GetIdentity()});

    // The API last heard of `second`, while the target is now `first`. The first call sends that;
    // the second finds nothing new and sends nothing.
    game->ConfirmTarget();
    game->ConfirmTarget();
    EXPECT_EQ(api->targets, (std::vector{second->GetIdentity(), first->GetIdentity()}));
}

TEST_F(TargetTest, TheDefaultIsTheFirstTankOrElseTheFirstAllowedSite) {
    for (auto kind : AllGameKinds) {
        BeginGame(kind);
        auto site = AddDiveSite();
        game->SelectDefaultTarget(Silent);
        // With no tank in the game yet, the site is accepted in a staged game and in no other
        // kind.
        EXPECT_EQ(game->GetTarget().GetDiveSite(), kind == GameKind::Staged ? site : nullptr);
        auto tank = AddTank();
        AddTank();
        EXPECT_TRUE(game->SelectDefaultTarget(Silent));
        EXPECT_EQ(game->GetTarget().GetTank(), tank);
    }
}

TEST_F(TargetTest, IsFoundByItsIdentityOrFallsBack) {
    const auto builtIn = api->GetStoredTanks(CatalogueScope::Standard).back().identity;
    const TypedValue gone(IdentityKind::Tank, "7");
    for (auto kind : AllGameKinds) {
        BeginGame(kind);
        const auto first = AddTank()->GetIdentity(), second = AddTank()->GetIdentity(), site = AddDiveSite()->GetIdentity();
        auto found = [&](const TypedValue& identity) {
            game->SetTargetById(identity);
            return game->GetTarget().Identity();
        };
        EXPECT_EQ(found(second), second);
        EXPECT_EQ(found(gone), first);
        EXPECT_EQ(found(site), kind == GameKind::Staged ? site : first);
        // The built-in tank was never added to the game. A simulation accepts it all the same,
        // while the other kinds fall back to `first`.
        EXPECT_EQ(found(builtIn), kind == GameKind::Simulation ? builtIn : first);
    }
    for (auto stage : {StageKind::Tank, StageKind::FirstDive, StageKind::SecondDive}) {
        ASSERT_TRUE(game->GetKindPart().SelectStage(stage, false));
        // An unknown identity now falls back to the target of the selected stage.
        game->SetTargetById(gone);
        EXPECT_EQ(game->GetTarget(), TargetOf(*game->GetKindPart().FindStage(stage)));
    }
    EXPECT_EQ(states->saves, 0);
    EXPECT_TRUE(api->targets.empty());
}

TEST_F(TargetTest, ASoldTankIsNoLongerTheTarget) {
    auto first = AddTank(), second = AddTank(), third = AddTank();
    game->SetTarget(TargetRef::ForTank(third), Silent);
    // Selling a tank that isn't the target leaves the target alone. Selling the target moves it to
    // `first` and sends that identity.
    ASSERT_EQ(game->GetTankSet().Sell(second), TankModule::RemoveResult::Done);
    EXPECT_EQ(game->GetTarget().GetTank(), third);
    ASSERT_EQ(game->GetTankSet().Sell(third), TankModule::RemoveResult::Done);
    EXPECT_EQ(api->targets, std::vector{first->GetIdentity()});
    EXPECT_EQ(Errors(), 0);
}

}
