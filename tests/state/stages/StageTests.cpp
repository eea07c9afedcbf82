/*
 * Follows stages through their life in a running game: selecting makes a stage current and starts
 * it, Enter records activity, Complete and the dives' reports finish it, and Reset brings it back
 * to its beginning. Times come from the fixture's clock and scores from its content, so each step
 * has an exact expected result. Other tests cover the target that a stage activates, the lists of
 * stages, and the tanks, sites and species that a staged part takes. The last one checks who owns
 * whom.
 */
#include "StageFixture.h"
#include "modules/dives/DiveSiteRef.h"

using namespace game;

namespace {

struct StageTest : StageFixture {};

TEST_F(StageTest, AStageIsStartedOnceAndActiveUntilItFinishes) {
    auto stage = DiveStageOfGame();
    // Entering has no effect on a stage that is not current.
    stage->Enter();
    EXPECT_FALSE(stage->IsStarted()) << "it is not the current stage";

    // Selecting the stage starts it, so the start time is taken before the clock moves.
    const auto start = clock->now;
    ASSERT_TRUE(Part().SelectStage(StageKind::FirstDive, false));
    EXPECT_EQ(Part().CurrentStage().Value(), stage);
    const auto second = AnHourLater();
    // Entering again an hour later moves only the time of last activity, not the start.
    stage->Enter();
    EXPECT_TRUE(stage->IsStarted());
    EXPECT_EQ(stage->StartTime(), start);
    EXPECT_EQ(stage->LastActive(), second);

    const auto finish = AnHourLater();
    stage->Complete();
    AnHourLater();
    // A finished stage is no longer active: entering it two hours after its start changes neither
    // its finish nor its last activity, which both stay at one hour.
    stage->Enter();
    EXPECT_TRUE(stage->IsFinished());
    EXPECT_EQ(stage->FinishTime(), finish);
    EXPECT_EQ(stage->LastActive(), finish);
}

TEST_F(StageTest, SelectingNotifiesOfAChangeOrOnRequest) {
    struct Observer final : Shared {
        void OnChanged() { ++changes; }
        int changes = 0;
    };
    struct Case {
        GameKind game;
        StageKind stage;
        bool renotify, isSelected;
        int changes;   ///< by selecting twice
    };
    using enum StageKind;
    // Selecting the tank twice is one change, or two notices on request. In a staged game None
    // notifies twice even without a request, while in a relaxed game it needs one. A stage that
    // the game does not have, such as StageKind(4) or the tank in a simulation, is refused without
    // a notice.
    for (auto row : {Case{GameKind::Staged, Tank, false, true, 1}, Case{GameKind::Staged, Tank, true, true, 2},
                     Case{GameKind::Staged, None, false, true, 2}, Case{GameKind::Staged, StageKind(4), true, false, 0},
                     Case{GameKind::Relaxed, None, false, true, 0}, Case{GameKind::Relaxed, None, true, true, 2},
                     Case{GameKind::Simulation, Tank, true, false, 0}}) {
        SCOPED_TRACE(testing::Message() << int(row.game) << " " << int(row.stage) << " " << row.renotify);
        BeginGame(row.game);
        auto observer = New<Observer>();
        // Each new game has its own current stage, so the observer must subscribe after BeginGame.
        Part().CurrentStage().Subscribe(Bind<&Observer::OnChanged>(observer.Get()));
        Part().SelectStage(row.stage, row.renotify);
        EXPECT_EQ(Part().SelectStage(row.stage, row.renotify), row.isSelected);
        EXPECT_EQ(observer->changes, row.changes);
        // After a refusal the current stage is still one that was not started. Outside a staged
        // game, selecting None succeeds but starts nothing.
        EXPECT_EQ(Part().CurrentStage().Value()->IsStarted(), row.isSelected && row.game == GameKind::Staged);
    }
}

TEST_F(StageTest, ActivatingMakesTheStagesTankOrSiteTheTarget) {
    game->ConfirmTarget();
    // The current stage of a new game is the one for None, which GetStages does not list.
    auto none = Part().CurrentStage().Value();
    std::vector<int> targetKinds;
    for (auto& stage : Part().GetStages()) {
        EXPECT_TRUE(stage->Activate());
        targetKinds.push_back(int(game->GetTarget().Kind()));
    }
    EXPECT_EQ(targetKinds, (std::vector{3, 5, 4}));
    // The second dive is already the target from the last turn of the loop, so activating it again
    // changes nothing and returns false.
    EXPECT_FALSE(DiveStageOfGame(StageKind::SecondDive)->Activate());
    EXPECT_TRUE(none->Activate());
    EXPECT_EQ(game->GetTarget().Kind(), TargetKind::None);
    // Three stages and None reset the view once each; the refused activation does not.
    EXPECT_EQ(ui->viewResets, 4);
}

TEST_F(StageTest, TheTankStageFinishesAtAScoreOfOne) {
    struct Case {
        std::optional<float> score;
        float progress;
        bool isFinished;
    };
    auto stage = TankStageOfGame();
    // The rows build on each other, as they use one stage. A missing score and NaN leave the
    // progress at 0.999. The score of 1 finishes the stage, and 0.5 then lowers the progress but
    // does not undo the finish.
    for (auto row :
         {Case{0.999f, 0.999f, false}, Case{{}, 0.999f, false}, Case{NAN, 0.999f, false}, Case{1, 1, true}, Case{0.5f, 0.5f, true}}) {
        content->score = row.score;
        stage->Complete();
        EXPECT_EQ(stage->Progress().Value(), row.progress);
        EXPECT_EQ(stage->IsFinished(), row.isFinished);
    }
}

TEST_F(StageTest, ADiveFinishesWithItsLastFishOrItsLastScan) {
    auto first = DiveStageOfGame(), second = DiveStageOfGame(StageKind::SecondDive);
    auto species = first->Species();
    ASSERT_EQ(species.size(), 3u);
    Part().SelectStage(StageKind::FirstDive, false);
    for (auto& each : species) {
        // Checked before each report, so the stage may finish with the third species and no
        // earlier.
        EXPECT_FALSE(first->IsFinished());
        first->Goal().ReportObserved({.species = each->GetIdentity()});
    }
    EXPECT_TRUE(first->IsFinished());

    // Zero scans of a total of zero must not count as a finished dive.
    second->Goal().ReportScans({});
    Part().SelectStage(StageKind::SecondDive, false);
    second->Goal().ReportScans({.scanned = {0, 4, 2, 1}, .total = 5});
    EXPECT_FALSE(second->IsFinished());
    // The fifth index completes the total of 5; the order of the indexes does not matter.
    second->Goal().ReportScans({.scanned = {0, 4, 2, 1, 3}, .total = 5});
    EXPECT_TRUE(second->IsFinished());
    second->Reset();
    EXPECT_EQ(second->Goal().Scans(), ScanRecord());
    EXPECT_FALSE(second->IsFinished());
}

TEST_F(StageTest, ResettingDiscardsWhatWasPlayedAndBringsAFreshOne) {
    auto tankStage = TankStageOfGame();
    auto diveStage = DiveStageOfGame(StageKind::SecondDive);
    content->score = 2;
    for (auto kind : {StageKind::Tank, StageKind::SecondDive}) {
        Part().SelectStage(kind, false);
        Part().FindStage(kind)->Complete();
    }
    auto tank = tankStage->GetTank();
    // Gives the tank a fish, so that an empty tank after the reset shows that it is a new one.
    tank->GetFish().AddUnchecked(NewRecord<FishModule>(*tank));
    // Taken before the reset, in the order in which the loop below resets the stages.
    const std::vector played{tank->GetIdentity(), diveStage->GetRecord()->GetIdentity()};

    for (auto& stage : Part().GetStages()) {
        stage->Reset();
        EXPECT_FALSE(stage->IsStarted() || stage->IsFinished() || stage->StartTime() || stage->FinishTime());
    }
    EXPECT_EQ(api->discarded, played) << "the first dive's site was never loaded";
    EXPECT_EQ(tankStage->Progress().Value(), 0);
    EXPECT_NE(tankStage->GetTank()->GetIdentity(), played[0]);
    EXPECT_EQ(tankStage->GetTank()->GetFish().Items().Count(), 0);
    EXPECT_NE(diveStage->GetRecord()->GetIdentity(), played[1]);
    EXPECT_EQ(diveStage->GetRecord()->GetOrigin(), DiveSiteOrigin::SecondStage);
}

TEST_F(StageTest, ListsFilterAndSortStagesByKind) {
    auto stages = Part().GetStages();
    auto namesFor = [&](StageFilter filter) {
        std::string names;
        for (auto& stage : stages)
            if (stage->TestRule(filter) == Verdict::Accepted) names += stage->KindLabel()->GetString() + " ";
        return names;
    };
    EXPECT_EQ(namesFor(StageFilter::All), "The tank First dive Second dive ");
    EXPECT_EQ(namesFor(StageFilter::Tanks), "The tank ");
    // A filter value that the stages do not know is left undecided and not rejected.
    EXPECT_EQ(stages[0]->TestRule(StageFilter(1)), Verdict::Undecided);
    // Sorts the vector in place. The lambda holds it by reference and so lists the new order.
    SortStages(stages, SortCode::NameDescending, services);
    EXPECT_EQ(namesFor(StageFilter::Dives), "Second dive First dive ");
}

TEST_F(StageTest, OnlyAStagedPartTakesRecords) {
    // Each call creates another record, so the refusal of the second site is due to the limit of
    // one and not to a duplicate.
    auto site = [&] { return DiveSiteRef::At(FirstLink<DiveSiteModule>())->CreateRecord(game); };
    auto species = FirstLink<FishModule>();
    auto tank = EmptyTank();
    auto kept = site();
    EXPECT_EQ(Part().Tanks().Add(tank), TankModule::AddCode::Ok);
    EXPECT_EQ(Part().DiveSites().Add(kept), DiveSiteModule::AddCode::Ok);
    EXPECT_EQ(Part().DiveSites().Add(site()), DiveSiteModule::AddCode::Full);
    EXPECT_EQ(Part().Species().Add(species), SpeciesCodes::AddCode::Ok);

    IdentifiedSet found;
    Part().CollectIdentified(found);
    // Add returns false for what the set already holds, so this shows that all three were
    // collected.
    EXPECT_FALSE(found.Add(tank) || found.Add(kept) || found.Add(species));

    Part().Tanks().Remove(tank);
    Part().DiveSites().Sell(kept);
    Part().Species().Remove(species);
    // The tank and the site are discarded in the order of their removal. A species is reported as
    // dropped instead.
    EXPECT_EQ(api->discarded, (std::vector{tank->GetIdentity(), kept->GetIdentity()}));
    EXPECT_EQ(api->collected, "+1-1");

    BeginGame(GameKind::Simulation);
    // A simulation answers Full even to the first record of each kind.
    EXPECT_EQ(Part().Tanks().Add(EmptyTank()), TankModule::AddCode::Full);
    EXPECT_EQ(Part().DiveSites().Add(site()), DiveSiteModule::AddCode::Full);
    EXPECT_EQ(Part().Species().Add(species), SpeciesCodes::AddCode::Full);
    EXPECT_TRUE(Part().GetStages().empty());
    EXPECT_FALSE(Part().CreateSnapshot());
    EXPECT_EQ(Errors(), 0);
}

TEST_F(StageTest, AStageDoesNotKeepItsGameAlive) {
    auto stage = TankStageOfGame();
    WeakRef<GameState> old = game;
    Part().SelectStage(StageKind::Tank, false);
    BeginGame();
    // The game is gone although the test still holds one of its stages, so the stage must refer to
    // it weakly. Entering the stage then throws.
    EXPECT_FALSE(old.Lock());
    EXPECT_THROW(stage->Enter(), NullReferenceError);
}

}
