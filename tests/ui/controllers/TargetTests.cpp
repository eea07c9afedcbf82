#include "api/IGameControls.h"
#include "modules/dives/DiveSiteRef.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "support/PickingTest.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/StageController.h"
#include "ui/picking/StageStatusRequest.h"
#include "ui/switches/CommandGate.h"

namespace game {
namespace {

struct TargetTest : PickingTest {
    Ref<TankController> tanks = Make<TankController>();
    Ref<DiveSiteController> dives = Make<DiveSiteController>();
    Ref<StageController> stages = Make<StageController>();

    Ref<DiveSite> AddSite() {
        auto site = New<DiveSite>(game, DiveSite::Seed::Of(FirstLink<DiveSiteModule>()));
        game->GetDiveSiteSet().AddUnchecked(site);
        return site;
    }
};

TEST_F(TargetTest, ATankThatIsRemovedMakesWayForAnother) {
    struct Case {
        std::size_t count, removed, shown;
        std::optional<std::size_t> next;
    };
    for (auto& each : {Case{4, 1, 1, 0}, Case{4, 3, 3, 2}, Case{4, 1, 3, 3}, Case{1, 0, 0, {}}}) {
        SCOPED_TRACE(testing::Message() << each.removed << " of " << each.count << ", shown " << each.shown);
        game = New<GameState>(services, GameKind::Relaxed, 0);
        modes->SetGame(game);
        std::vector<Ref<ITank>> all;
        while (all.size() < each.count) all.push_back(AddTank());
        game->SetTarget(TargetRef::ForTank(all[each.shown]), TargetNotice::Silent);
        tanks->Remove({.reportFailures = true}, all[each.removed]);
        EXPECT_EQ(game->GetTarget().GetTank(), each.next ? all[*each.next] : nullptr);
        EXPECT_EQ(game->GetTankSet().Items().Count(), int(each.count) - 1);
        EXPECT_EQ(screens->OpenScreenCount(), 0);
    }
}

TEST_F(TargetTest, ATankIsCopiedAndRemovedWithItsWater) {
    std::vector<Ref<ITank>> copies;
    auto keep = [&](const Ref<ITank>& copy) { copies.push_back(copy); };
    tanks->Copy(All, tank, keep);
    tanks->Copy(All, nullptr, keep);
    EXPECT_TRUE(IsShown("Choose a tank first."));
    CloseAll();
    ASSERT_EQ(copies.size(), 2u);
    EXPECT_EQ(copies[0]->GetFish().Items().Count(), 1);
    EXPECT_FALSE(copies[1]);

    EXPECT_EQ(copies[0]->Name().GetText()->GetString(), tank->Name().GetText()->GetString() + " (copy)");

    const std::pair<TankOrigin, bool> others[]{
        {TankOrigin::BuiltIn, true}, {TankOrigin::SharedCopyable, true}, {TankOrigin::Shared, false}};
    for (auto& [origin, isAllowed] : others) {   // these are in no collection of the game
        auto config = StockedConfig();
        config.simulatesWater = false;
        auto other = TankModel::Create(game, config);
        other->SetOrigin(origin);
        tanks->Copy(All, other, keep);
        ASSERT_EQ(copies.back() != nullptr, isAllowed);
        if (isAllowed) EXPECT_TRUE(game->HoldsTank(*copies.back()) && copies.back()->GetEquipment().IsRunning());
        else EXPECT_TRUE(IsShown("Its maker doesn’t want it to be copied."));
        CloseAll();
    }

    tanks->Remove(All, copies[0]);
    EXPECT_TRUE(IsShown("Everything in it will be gone, too."));
    Press("Yes");
    EXPECT_FALSE(game->HoldsTank(*copies[0]));
}

TEST_F(TargetTest, ChoosingLooksAtTheChosenOneAndClosingGoesHome) {
    auto other = AddTank();
    Ref<ITank> chosen;
    int dismissals = 0;
    auto open = [&] { tanks->Choose([&](const Ref<ITank>& tank) { chosen = tank; }, [&] { ++dismissals; }); };
    open();
    Pick(other);
    EXPECT_EQ(chosen, other);
    EXPECT_EQ(game->GetTarget().GetTank(), other);

    modes->Set(UiMode::Main);
    open();
    screens->CloseTopmost();
    EXPECT_EQ(modes->Get(), UiMode::Home);
    EXPECT_EQ(dismissals, 1);

    modes->Set(UiMode::Main);
    open();
    auto former = game;
    game = New<GameState>(services, GameKind::Relaxed, 0);
    modes->SetGame(game);
    Pick(tank);
    EXPECT_EQ(former->GetTarget().GetTank(), other) << "a game that is over stays as it is";
    EXPECT_EQ(modes->Get(), UiMode::Main);
}

TEST_F(TargetTest, OnlyAStagedGameHasDiveSites) {
    auto site = New<DiveSite>(game, DiveSite::Seed::Of(FirstLink<DiveSiteModule>()));
    bool wasAnswered = false;
    const std::function<void()> actions[] = {[&] { dives->Remove({}, site); }, [&] { dives->Create(); }, [&] { dives->Choose(); },
                                             [&] { dives->Copy({}, site, [&](const Ref<DiveSite>& copy) { wasAnswered = !copy; }); }};
    for (auto& action : actions) {
        action();
        EXPECT_TRUE(IsShown("Dive sites belong to games that are played in stages."));
        EXPECT_EQ(screens->OpenScreenCount(), 1);
        CloseAll();
    }
    EXPECT_TRUE(wasAnswered);
}

TEST_F(TargetTest, AChosenDiveSiteNeedsRoomInTheGame) {
    Begin(GameKind::Staged);
    auto& sites = game->GetDiveSiteSet();
    while (sites.HasSpace()) AddSite();
    int created = 0;
    auto create = [&] {
        dives->Create([&](auto&) { ++created; });
        Pick<DiveSiteRef, DiveSiteLink>(DiveSiteRef::At(FirstLink<DiveSiteModule>()));
    };
    create();
    EXPECT_TRUE(IsShown("There is no room for another dive site."));
    EXPECT_EQ(created, 0);
    CloseAll();
    sites.RemoveUnchecked(sites.Items()[0]);
    create();
    EXPECT_EQ(created, 1);
}

TEST_F(TargetTest, FoundFishWaitUntilTheDiveEnds) {
    const auto fish = tank->GetFish().Items()[0]->ToSeed();
    dives->OnGameChanged();
    EXPECT_EQ(dives->TryQueueFoundFish(fish), OfferStatus::Refused) << "at home";
    for (auto mode : {UiMode::DiveMain, UiMode::FirstDiveMain}) {
        modes->Set(mode);
        EXPECT_EQ(dives->TryQueueFoundFish(fish), mode == UiMode::DiveMain ? OfferStatus::Queued : OfferStatus::Refused);
        EXPECT_EQ(dives->FoundFish().Items().Count(), 1) << "each species once";
    }
    EXPECT_FALSE(FoundFishQueue().TryAdd(fish)) << "without room";
    modes->Set(UiMode::SecondDiveMain);
    EXPECT_TRUE(dives->FoundFish().Items().IsEmpty());
    EXPECT_EQ(dives->TryQueueFoundFish(fish), OfferStatus::Refused);
    modes->SetGame({});
    EXPECT_EQ(dives->TryQueueFoundFish(fish), OfferStatus::NoGame);
}

TEST_F(TargetTest, StagesArePlayedAndBegunAgain) {
    stages->Choose();
    EXPECT_TRUE(IsShown("This game has no stages."));

    Begin(GameKind::Staged);
    auto& part = game->GetKindPart();
    auto inTank = part.FindStage(StageKind::Tank), dive = part.FindStage(StageKind::FirstDive);
    std::vector<Ref<Stage>> played;
    auto choose = [&](const Ref<Stage>& stage) {
        stages->Choose([&](const Ref<Stage>& chosen) { played.push_back(chosen); });
        Pick(stage);
    };
    choose(dive);
    EXPECT_EQ(part.CurrentStage().Value()->GetKind(), StageKind::None) << "the player first sees what the stage asks for";
    TopRequest<StageStatusRequest>().goOn();
    EXPECT_EQ(part.CurrentStage().Value(), dive);
    EXPECT_EQ(game->GetTarget().Kind(), TargetKind::FirstStageDiveSite);

    choose(inTank);
    EXPECT_EQ(part.CurrentStage().Value(), dive);
    auto& status = TopRequest<StageStatusRequest>();
    status.goOn();
    EXPECT_EQ(game->GetTarget().Kind(), TargetKind::ReadyMadeTank);
    EXPECT_TRUE(inTank->IsStarted());
    auto first = game->GetTarget().GetTank();
    status.beginAgain();
    EXPECT_NE(game->GetTarget().GetTank(), first);
    CloseAll();
    As<TankStage>(inTank)->Judge();
    choose(inTank);
    EXPECT_THAT(played, testing::ElementsAre(dive, inTank, inTank, inTank));
    EXPECT_EQ(TopScreen(), ScreenId{}) << "it is in progress";

    stages->ShowStatus(inTank, {}, {});
    auto former = game->GetTarget().GetTank();
    TopRequest<StageStatusRequest>().beginAgain();
    EXPECT_NE(game->GetTarget().GetTank(), former) << "the former tank is gone";
}

TEST_F(TargetTest, ThePlayerIsToldThatNothingWasChosen) {
    const std::function<void()> ways[] = {
        [&] {
            tanks->Choose();
            Pick(Ref<ITank>());
        },
        [&] { tanks->Create({}, {}, ItemKind::Never); },   // there are no such tanks
    };
    for (auto& choose : ways) {
        choose();
        EXPECT_TRUE(IsShown("Nothing was chosen."));
        EXPECT_EQ(game->GetTarget().GetTank(), nullptr);
        CloseAll();
    }
}

TEST_F(TargetTest, TheCameraObeysOnlyWhereItCan) {
    const auto toTank = TargetRef::ForTank(tank), toSite = TargetRef::ForDiveSite(AddSite());
    const CameraCommand command = StepCommand{StepDirection::Left, 0.5f};
    const CameraCommand drag = PointerDrag{.position = {10, 10}, .delta = {5, 0}};
    const StepCommand step{StepDirection::Forward, 0.5f};
    struct Case {
        const char* name;
        TargetRef target;
        bool isWalking;
        std::function<CommandStatus()> check, run;
        bool isPossible;
    };
    const Case cases[] = {
        {"pan over a tank", toTank, false, [&] { return camera->pan.Check(drag); }, [&] { return camera->pan.Try(drag); }, true},
        {"pan on a dive", toSite, false, [&] { return camera->pan.Check(drag); }, [&] { return camera->pan.Try(drag); }, false},
        {"turn on a dive", toSite, false, [&] { return camera->turn.Check(command); }, [&] { return camera->turn.Try(command); }, true},
        {"walk", toTank, true, [&] { return camera->walk.Check(step); }, [&] { return camera->walk.Try(step); }, true},
        {"walk while sitting", toTank, false, [&] { return camera->walk.Check(step); }, [&] { return camera->walk.Try(step); }, false},
        {"dive", toSite, false, [&] { return camera->dive.Check(step); }, [&] { return dives->Step(All, step); }, true},
        {"dive in a tank", toTank, false, [&] { return camera->dive.Check(step); }, [&] { return dives->Step({}, step); }, false},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.name);
        game->SetTarget(each.target, TargetNotice::Silent);
        switches->walkMode.Set(each.isWalking);
        const auto expected = each.isPossible ? CommandStatus::Done : CommandStatus::Unavailable;
        EXPECT_EQ(each.check(), expected);
        EXPECT_EQ(each.run(), expected);
        EXPECT_EQ(screens->OpenScreenCount(), 0);
    }
    modes->SetGame({});
    EXPECT_EQ(camera->pan.Check(drag), CommandStatus::Unavailable);
}

}
}
