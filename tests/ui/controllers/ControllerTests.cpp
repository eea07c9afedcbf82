#include "state/progress/GameProgress.h"
#include "support/ControllerTest.h"
#include "tank/TankSet.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/controllers/LampController.h"
#include "ui/controllers/RoomController.h"
#include "ui/controllers/TargetController.h"

namespace game {
namespace {

struct ControllersTest : ControllerTest {
    Ref<FishController> fish = Make<FishController>();
    Ref<DecorationController> decorations = Make<DecorationController>();
    Ref<LampController> lamps = Make<LampController>();
    Ref<GroundController> ground = Make<GroundController>();
    Ref<DressingController> dressing = Make<DressingController>();
    Ref<RoomController> room = Make<RoomController>();
    Ref<TankController> tanks = Make<TankController>();
    int tanksBefore = 0;

    LampSet& LampsOf(const ITank& tank) const { return tank.GetLighting().GetLampList().Lamps(); }
    const TallySnapshot& Counted() const { return game->GetTally().Values(); }
};

TEST_F(ControllersTest, EachActionIsRefusedWithoutATankAskedForPaidAndDone) {
    using Options = DialogOptions;
    constexpr int Price = 5;
    for (auto entry : {&FirstLink<FishModule>()->GetOrCreate()->price, &FirstLink<DecorationModule>()->GetOrCreate()->price})
        *entry = Amount(AmountKind::Ten, Price);
    auto balance = [&] { return int(game->GetAmounts().Total(AmountKind::Ten, RoundingMode::Down).Value().ToInt64()); };
    game->GetAmounts().Add({AmountKind::Ten, 100});

    struct Case {
        const char* name;
        std::function<void(const Options&, const Ref<ITank>&)> act;
        std::function<int()> state;
        int before, after;
        std::string question = {};   ///< empty if there is none
        int cost = 0;
        bool tellsWithoutTank = true;
    };
    auto fishOf = [&] { return tank->GetFish().Items().Count() ? tank->GetFish().Items()[0] : nullptr; };
    auto stoneOf = [&] { return tank->GetDecorations().Items()[0]; };
    auto countFish = [&] { return tank->GetFish().Items().Count(); };
    auto countStones = [&] { return tank->GetDecorations().Items().Count(); };
    auto countLamps = [&] { return LampsOf(*tank).Items().Count(); };
    auto countTanks = [&] { return game->GetTankSet().Items().Count() - tanksBefore; };
    auto hasDressing = [&] { return int(tank->GetDressingSlot().CurrentRecord()->GetService().HasAny()); };
    auto wasCounted = [&](TallyCounter counter) { return [this, counter] { return int(Counted()[counter] > 0); }; };
    const Case cases[] = {
        {"sell a fish", [&](auto& o, auto& t) { fish->Sell(o, t, fishOf()); }, countFish, 1, 0, "?", 0, false},
        {"sell all fish", [&](auto& o, auto& t) { fish->SellInScope(o, t, RecordScope::All); }, countFish, 1, 0, "?"},
        {"copy a fish", [&](auto& o, auto& t) { fish->Copy(o, t, fishOf()); }, countFish, 1, 2, "", Price},
        {"buy a fish", [&](auto& o, auto& t) { fish->Buy(o, t, FirstLink<FishModule>()); }, countFish, 1, 2, "", Price},
        {"buy a stone", [&](auto& o, auto& t) { decorations->Buy(o, t, FirstLink<DecorationModule>()); }, countStones, 1, 2, "", Price},
        {"sell a stone", [&](auto& o, auto& t) { decorations->Sell(o, t, stoneOf()); }, countStones, 1, 0, "?"},
        {"add a lamp", [&](auto& o, auto& t) { lamps->Add(o, t); }, countLamps, 0, 1},
        {"raise the ground", [&](auto& o, auto& t) { ground->Use(o, t, GroundTool::Raise); }, wasCounted(TallyCounter::GroundRaisedCount),
         0, 1},
        {"reshape the ground", [&](auto& o, auto& t) { ground->Reshape(o, t); }, wasCounted(TallyCounter::GroundsReshaped), 0, 1,
         "New hills will replace the whole shape"},
        {"strew dressing", [&](auto& o, auto& t) { dressing->Use(o, t, DressingTool::Plant); }, hasDressing, 0, 1},
        {"clear the dressing",
         [&](auto& o, auto& t) {
             tank->GetDressingSlot().CurrentRecord()->GetService().Plant();
             dressing->ClearAll(o, t);
         },
         hasDressing, 1, 0, "All of the ground cover"},
        {"sell the room", [&](auto& o, auto& t) { room->Sell(o, t); }, [&] { return int(tank->GetRoomSlot().HasCurrent()); }, 1, 0},
        {"copy the tank", [&](auto& o, auto& t) { tanks->Copy(o, t); }, countTanks, 0, 1},
        {"remove the tank", [&](auto& o, auto& t) { tanks->Remove(o, t); }, countTanks, 0, -1, "?"},
    };
    for (auto& action : cases) {
        SCOPED_TRACE(action.name);
        tank = AddTank();
        tanksBefore = game->GetTankSet().Items().Count();
        const int money = balance();
        action.act({}, nullptr);
        EXPECT_EQ(screens->OpenScreenCount(), 0) << "nobody is told who doesn't want it";
        action.act(All, nullptr);
        EXPECT_EQ(IsShown("Choose a tank first."), action.tellsWithoutTank);
        CloseAll();

        action.act(All, tank);
        if (!action.question.empty()) {
            EXPECT_TRUE(IsShown(action.question));
            EXPECT_EQ(action.state(), action.before);
            Press("No");
            EXPECT_EQ(action.state(), action.before);
            action.act(All, tank);
            Press("Yes");
        }
        EXPECT_EQ(action.state(), action.after);
        EXPECT_EQ(money - balance(), action.cost);
        EXPECT_FALSE(IsShown("Sorry"));
        CloseAll();
    }
    EXPECT_EQ(Errors(), 0);
}

TEST_F(ControllersTest, ASaleSparesLockedRecordsAndTanksThatAreGone) {
    auto first = tank->GetFish().Items()[0];
    fish->Copy({}, tank, first);
    EXPECT_EQ(fish->ToggleLock({}, first), ActionStatus::Done);
    fish->Sell({.reportFailures = true}, tank, first);
    EXPECT_TRUE(IsShown("It is locked. Unlock it first."));
    CloseAll();
    fish->SellInScope({}, tank, RecordScope::Unlocked);
    EXPECT_THAT(tank->GetFish().Items().ToArray(), testing::ElementsAre(first));

    fish->ToggleLock({}, first);
    fish->Copy({}, tank, first);
    auto copy = tank->GetFish().Items()[1];
    fish->Sell(All, tank, copy);
    fish->Sell({}, tank, copy);
    Press("Yes");
    EXPECT_TRUE(IsShown("That can’t be done right now.")) << "it was sold while its question was open";
    CloseAll();

    fish->Sell(All, tank, first);
    game->GetTankSet().RemoveUnchecked(tank);
    Press("Yes");
    EXPECT_EQ(tank->GetFish().Items().Count(), 1);
    EXPECT_TRUE(IsShown("Choose a tank first."));
}

TEST_F(ControllersTest, ASelectionLastsAsLongAsItsEditor) {
    auto first = tank->GetFish().Items()[0];
    EXPECT_FALSE(fish->TrySelect(nullptr, first));
    EXPECT_FALSE(fish->TrySelect(AddTank().Get(), first)) << "it is in another tank";
    const std::function<void()> ends[] = {[&] { modes->Set(UiMode::Decorations); }, [&] { fish->OnTargetChanged(tank); },
                                          [&] { fish->OnGameChanged(); }, [&] { fish->Sell({}, tank, first); }};
    for (auto& end : ends) {
        modes->Set(UiMode::Fish);
        EXPECT_TRUE(fish->TrySelect(tank.Get(), first));
        EXPECT_EQ(fish->Selected().Value(), first);
        end();
        EXPECT_FALSE(fish->Selected().Value());
    }

    modes->Set(UiMode::Lighting);
    lamps->Add({}, tank);
    auto lamp = LampsOf(*tank).Items()[0];
    switches->tankHidden.Set(true);
    EXPECT_TRUE(lamps->TrySelect(tank.Get(), lamp));
    EXPECT_FALSE(switches->tankHidden.Get());
    switches->tankHidden.Set(true);
    EXPECT_FALSE(lamps->Selected().Value());
}

TEST_F(ControllersTest, TheFirstLampLeavesTheTankAsBrightAsItWas) {
    auto& lighting = tank->GetLighting();
    auto& level = lighting.GetLampList().level;
    ASSERT_EQ(lighting.GetBarLight().level.Set(0.75f), ValueStatus::Accepted);
    ASSERT_NE(level.Get(), 0.75f);
    lamps->Add({}, tank);
    EXPECT_EQ(level.Get(), 0.75f);
    ASSERT_EQ(level.Set(0.25f), ValueStatus::Accepted);
    lamps->Add({}, tank);
    EXPECT_EQ(level.Get(), 0.25f) << "the player has chosen it";
}

TEST_F(ControllersTest, TheNextPurchaseIsLikeTheLastInTheNextVariant) {
    auto entry = FirstLink<FishModule>();
    entry->GetOrCreate()->choiceCount = 2;
    std::vector<int> variants;
    for (int i = 0; i < 3; ++i) {
        fish->Buy({}, tank, entry);
        variants.push_back(fish->LastAdded().Value()->GetChoice().index);
    }
    EXPECT_THAT(variants, testing::ElementsAre(0, 1, 0));
    auto& last = *fish->LastAdded().Value();
    EXPECT_TRUE(fish->HasNextChoice(last, StepMode::Stop));
    EXPECT_EQ(fish->StepChoice({}, &last, ListDirection::Forward), ActionStatus::Done);
    EXPECT_EQ(fish->StepChoice({}, &last, ListDirection::Forward), ActionStatus::NoOtherVariant);
    fish->ToggleLock({}, &last);
    EXPECT_EQ(fish->StepChoice({}, &last, ListDirection::Backward), ActionStatus::Locked);

    const Amount price{AmountKind::Ten, 5};
    entry->GetOrCreate()->price = price;
    game->GetAmounts().Add(price);
    fish->Buy({}, tank, entry);
    EXPECT_TRUE(game->GetAmounts().IsShortOf(price)) << "it was paid";
    auto remembered = fish->FindSeed(entry->GetIdentity())->choice;
    fish->Buy({.reportFailures = true}, tank, entry);
    EXPECT_TRUE(IsShown("That can’t be done right now."));
    EXPECT_EQ(fish->FindSeed(entry->GetIdentity())->choice, remembered) << "a refused purchase isn't remembered";

    EXPECT_EQ(fish->RemoveBredSpecies({}, entry), SpeciesCodes::RemoveCode::NotFound);
    EXPECT_FALSE(fish->FindSeed(entry->GetIdentity()) || fish->LastAdded().Value()) << "it is forgotten nevertheless";
    fish->Remember(&last);
    fish->OnGameChanged();
    EXPECT_FALSE(fish->FindSeed(entry->GetIdentity()));
    EXPECT_FALSE(fish->LastAdded().Value());
}

TEST_F(ControllersTest, ALockedDecorationStaysAsItIs) {
    auto item = tank->GetDecorations().Items()[0];
    const auto size = item->Size();
    EXPECT_EQ(decorations->RunAction({}, item), PricedCode::Done);
    EXPECT_FLOAT_EQ(item->Size(), 0.9f * size);
    EXPECT_EQ(decorations->Adjust(All, item, 2), AdjustStatus::Limited);
    EXPECT_EQ(screens->OpenScreenCount(), 0) << "a limited step is no failure";

    decorations->ToggleLock({}, item);
    int calls = 0;
    const std::function<void()> actions[] = {[&] { EXPECT_EQ(decorations->RunAction(All, item), PricedCode::Locked); },
                                             [&] { EXPECT_EQ(decorations->Adjust(All, item, 1), AdjustStatus::Locked); },
                                             [&] { decorations->RunIfUnlocked(All, item, [&](Decoration&) { ++calls; }); }};
    for (auto& action : actions) {
        action();
        EXPECT_TRUE(IsShown("It is locked. Unlock it first."));
        CloseAll();
    }
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(decorations->RunAction(All, nullptr), PricedCode::Failed);
    EXPECT_TRUE(IsShown("Nothing was chosen."));
}

TEST_F(ControllersTest, ReshapingAsksOnceUntilTheEditorOpensAgain) {
    ground->Reshape(All, tank);
    Press("Yes");
    CloseAll();
    ground->Reshape(All, tank);
    EXPECT_EQ(screens->OpenScreenCount(), 0);
    modes->Set(UiMode::Ground);
    ground->Reshape(All, tank);
    EXPECT_EQ(screens->OpenScreenCount(), 1);
}

TEST_F(ControllersTest, ToolsAreCountedWhenTheyWork) {
    EXPECT_EQ(ground->Use({}, tank, GroundTool::Raise), GroundStatus::Done);
    EXPECT_TRUE(Counted()[TallyCounter::GroundRaisedCount] > 0);
    EXPECT_EQ(ground->Check(tank.Get(), GroundTool::RemoveCoating), GroundCheck::WaterRunning);
    EXPECT_EQ(ground->Use({}, tank, GroundTool::RemoveCoating), GroundStatus::Blocked);
    EXPECT_EQ(ground->Check(nullptr, GroundTool::Raise), GroundCheck::NoGround);
    tank->GetGroundSlot().SetCurrent({});
    EXPECT_EQ(ground->Use(All, tank, GroundTool::Raise), GroundStatus::Blocked);
    EXPECT_TRUE(IsShown("This tank has no ground to work on."));
    EXPECT_EQ(dressing->Use({}, tank, DressingTool::Plant), DressingStatus::Done);
    EXPECT_EQ(dressing->Check(nullptr, DressingTool::Plant), DressingStatus::Stopped);
}

TEST_F(ControllersTest, ABrushKeepsItsValueWithinTheRangeOfEachTank) {
    auto& radius = ground->Brush(BrushPart::Radius);
    EXPECT_EQ(radius.Set(3), ValueStatus::OutOfRange) << "there is nothing to work on";
    ground->OnTargetChanged(tank);
    const auto range = radius.Range().Value();
    ASSERT_TRUE(range.hasSpan);
    EXPECT_TRUE(range.Contains(radius.Get()));
    EXPECT_EQ(radius.Set(range.maximum + 1), ValueStatus::OutOfRange);
    EXPECT_EQ(radius.Set(range.maximum), ValueStatus::Accepted);
    EXPECT_TRUE(Counted()[TallyFlag::GroundBrushRadiusEdited]);
    EXPECT_EQ(ground->GetBrush().radius, range.maximum);
    EXPECT_TRUE(ground->GetBrush().isInUse);

    auto config = StockedConfig();
    config.shape = TankShape(BoxDimensions{.length = 20, .width = 10, .height = 20});
    ground->OnTargetChanged(TankModel::Create(game, config));
    EXPECT_EQ(radius.Get(), radius.Range().Value().maximum);
    EXPECT_LT(radius.Get(), range.maximum);
    ground->OnTargetChanged({});
    EXPECT_EQ(radius.Set(range.minimum), ValueStatus::OutOfRange);
}

}
}
