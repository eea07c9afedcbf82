/*
 * Checks one wall background and the set that holds such walls, from colours and coatings to
 * exchanges and the availability of actions. The fixture is itself the rule of the set, so a test
 * picks the rule's answers through fields before it calls the set. Purchases are judged from
 * several sides: the returned code, what the fake service was told, and what is left of the 100
 * coins a test starts with.
 */
#include "modules/walls/WallActions.h"
#include "modules/walls/WallFixture.h"
#include "support/FakeUiService.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct WallBackgroundTest : WallFixture {
    using AddResult = WallBackgroundModule::AddResult;
    using RemoveResult = WallBackgroundModule::RemoveResult;

    AddResult CanAddRecord(const Ref<WallBackground>&) override { return takeIn; }
    RemoveResult CanRemoveRecord(const Ref<WallBackground>&) override { return giveUp; }
    // Throws before it counts, so replacements holds the number of exchanges that got through this
    // hook.
    void OnReplaced(const Ref<WallBackground>&, const Ref<WallBackground>&) override {
        if (failsHalfWay) throw ArgumentError("The wall can't be built.");
        ++replacements;
    }

    AddResult takeIn = AddResult::Done;
    RemoveResult giveUp = RemoveResult::Done;
    bool failsHalfWay = false;
    int replacements = 0;
};

TEST_F(WallBackgroundTest, AColourIsPaidForOnlyIfItsFilterAcceptsIt) {
    constexpr engine::Color32 dark{0, 0, 100, 255};
    auto wall = Make(paint);
    auto& colours = *wall->Colours();
    // The filter on the second colour turns dark down. Setting the first to the Red it already has
    // is accepted but changes nothing: the service hears nothing and no coin is spent.
    EXPECT_EQ(colours.second.Set(dark), ValueStatus::OutOfRange);
    EXPECT_EQ(colours.first.Set(Red), ValueStatus::Accepted);
    EXPECT_EQ(wall->GetValues().look, WallLook(ColouredWall{Red, Green}));
    EXPECT_EQ(ServiceOf(wall).colours, ColouredWall{});
    EXPECT_EQ(Money(), 100);

    // Dark passes here because the fixture filters just the second colour. The two real changes
    // cost 10 coins together.
    EXPECT_EQ(colours.first.Set(dark), ValueStatus::Accepted);
    EXPECT_EQ(colours.second.Set(Red), ValueStatus::Accepted);
    EXPECT_EQ(ServiceOf(wall).colours, (ColouredWall{dark, Red}));
    EXPECT_EQ(Money(), 90);
    EXPECT_EQ(New<WallBackground>(game, wall->ToSeed())->GetValues(), (WallBackgroundValues{Back, ColouredWall{dark, Red}}));
}

TEST_F(WallBackgroundTest, OnlyAColouredWallWithAFreeColourIsEditable) {
    EXPECT_FALSE(Make(reef)->Colours());
    EXPECT_FALSE(Make(reef)->HasEditableColours());
    // Every Make reads the shared paint data anew, so a filter set here counts for the next wall.
    // One fixed colour leaves the other free; with both fixed nothing is left to edit.
    paint->colourOptions.firstFilter = ColourMapping::FixedColour(Red);
    EXPECT_TRUE(Make(paint)->HasEditableColours());
    paint->colourOptions.secondFilter = ColourMapping::FixedColour(Green);
    EXPECT_FALSE(Make(paint)->HasEditableColours());

    auto seed = SeedOf(reef);
    // A coloured look doesn't fit a Plain background, and the constructor rejects such a seed.
    seed.values.look = ColouredWall{};
    EXPECT_THROW(New<WallBackground>(game, seed), ArgumentError);
}

TEST_F(WallBackgroundTest, TheServiceHearsOfCoatingsAndACopyGetsItsOwn) {
    // The fixture lists no coatings for reef, so a default alone puts nothing in its slot.
    reef->defaultCoating = moss;
    EXPECT_FALSE(Make(reef)->CoatingSlot().HasCurrent());

    auto wall = Make(rock);
    auto& slot = wall->CoatingSlot();
    auto initial = slot.CurrentRecord();
    EXPECT_EQ(initial->GetLink(), LinkTo(moss));
    auto bought = slot.ReplaceWith(SeedOf(rust)).second;
    // 2 differs from the default strength of 1, so the copy below can have it only from the seed.
    bought->strength.Restore(2);

    auto copy = New<WallBackground>(game, wall->ToSeed())->CoatingSlot().CurrentRecord();
    EXPECT_EQ(copy->GetLink(), LinkTo(rust));
    EXPECT_EQ(copy->strength.Get(), 2);
    EXPECT_NE(copy->GetIdentity(), bought->GetIdentity());

    // Selling the bought coating brings the default back. The service lists exactly two changes,
    // so the coating the wall was built with isn't reported as one.
    EXPECT_EQ(slot.Sell(bought), WallCoatingModule::RemoveResult::Done);
    auto fallback = slot.CurrentRecord();
    EXPECT_EQ(fallback->GetLink(), LinkTo(moss));
    EXPECT_THAT(ServiceOf(wall).coatingChanges,
                ElementsAre(Pair(&initial->GetService(), &bought->GetService()), Pair(&bought->GetService(), &fallback->GetService())));

    IdentifiedSet found;
    wall->CollectIdentified(found);
    EXPECT_THAT(found.Items(), testing::Contains(Ref<IIdentified>(fallback)));
}

TEST_F(WallBackgroundTest, AnExchangeIsPaidForOnlyIfItIsDone) {
    using enum RecordChangeCode;
    auto side = Make(reef, Side), old = Make(reef);
    walls.ReplaceAll({side, old});
    auto replace = [&] { return walls.ReplaceWith(old, SeedOf(rock)).first; };

    EXPECT_EQ(walls.ReplaceWith({}, SeedOf(rock)).first, NothingHeld);
    // This wall has the same data as the old one but isn't in the set, so equal contents aren't
    // enough to be found.
    EXPECT_EQ(walls.ReplaceWith(Make(reef), SeedOf(rock)).first, NothingHeld);
    EXPECT_EQ(walls.ReplaceWith(old, {}).first, NothingNew);
    // The seed differs from the old wall in its mount class alone, and that is reported instead of
    // Same.
    EXPECT_EQ(walls.ReplaceWith(old, SeedOf(reef, Side)).first, OtherMount);
    EXPECT_EQ(walls.ReplaceWith(old, SeedOf(reef)).first, Same);
    struct Refusal {
        AddResult takeIn;
        RemoveResult giveUp;
        RecordChangeCode expected;
    };
    for (auto refusal : {
             Refusal{AddResult::Refused, RemoveResult::Done, Refused},
             Refusal{AddResult::NotAllowed, RemoveResult::Done, NotPaid},
             Refusal{AddResult::NoRoom, RemoveResult::Done, Failed},
             Refusal{AddResult::Done, RemoveResult::Held, Refused},
             Refusal{AddResult::Done, RemoveResult::Refused, NotThere},
         }) {
        takeIn = refusal.takeIn;
        giveUp = refusal.giveUp;
        EXPECT_EQ(replace(), refusal.expected);
    }
    // The last row left takeIn at Done, so only giveUp has to be reset before the next attempt.
    giveUp = RemoveResult::Done;
    failsHalfWay = true;
    // The exception from OnReplaced comes back as a code, with the old wall still in its place and
    // no coins lost.
    EXPECT_EQ(replace(), Failed);
    EXPECT_EQ(walls.FindByMountClass(Back), old);
    EXPECT_EQ(Money(), 100);

    failsHalfWay = false;
    // The new wall takes the old one's position in the list and costs 20 of the 100 coins.
    auto [result, wall] = walls.ReplaceWith(old, SeedOf(rock));
    EXPECT_EQ(result, Done);
    EXPECT_THAT(walls.Items().ToArray(), ElementsAre(side, wall));
    EXPECT_FALSE(walls.FindByMountClass(MountClass{3}));
    EXPECT_EQ(Money(), 80);
    EXPECT_EQ(replacements, 1);
}

/// Offers the next variant only when stepping wraps, and the previous one only when it doesn't.
struct Screens final : FakeUiService, IRecordController<WallBackground> {
    // One registered object serves as both the UI service and the controller.
    IRecordController<WallBackground>& WallBackgroundController() override { return *this; }
    bool HasNextChoice(const WallBackground&, StepMode mode) const override { return mode == StepMode::Wrap; }
    bool HasPreviousChoice(const WallBackground&, StepMode mode) const override { return mode != StepMode::Wrap; }
};

TEST_F(WallBackgroundTest, ActionsDependOnScreensOptionsAndEntry) {
    using enum WallAvailability;
    services.Register<IUiService>(New<Screens>());
    auto checkAll = [](const Ref<WallBackground>& wall) {
        WallBackgroundActions actions(wall.Get());
        WallCoatingActions coating(wall ? wall->CoatingSlot().CurrentRecord().Get() : nullptr);
        return std::array{actions.CheckNextChoice(StepMode::Wrap), actions.CheckPreviousChoice(StepMode::Wrap),
                          actions.CanEditWallCoating(), coating.CanEditStrength()};
    };
    EXPECT_THAT(checkAll({}), testing::Each(NoRecord));
    EXPECT_THAT(checkAll(Make(rock)), ElementsAre(Available, NotApplicable, Available, Available));
    // Without a coating the wall's own action is NotApplicable, while the coating's action has no
    // record to work on.
    EXPECT_THAT(checkAll(Make(reef)), ElementsAre(Available, NotApplicable, NotApplicable, NoRecord));
    // A range with a single value leaves no strength to choose. The rock wall wears moss by
    // default, so the next one made is affected.
    moss->strengthRange = {1, 1};
    EXPECT_EQ(checkAll(Make(rock)).back(), NotApplicable);
    // Forbidden outranks NotApplicable, for reef as well as for the fixed strength of moss, but a
    // missing record still comes first.
    game->wallCoatings = OptionStatus::Forbidden;
    EXPECT_THAT(checkAll(Make(rock)), ElementsAre(Available, NotApplicable, Forbidden, Forbidden));
    EXPECT_THAT(checkAll(Make(reef)), ElementsAre(Available, NotApplicable, Forbidden, NoRecord));
}

}
