/*
 * Checks how a fish, its service, the player's money and the set act together. Most tests set the
 * fake service's verdict, try a change, and then compare the fish, the service and the money,
 * because a refused change must leave all three as they were. Each paid change here costs 5 out of
 * the 100 a test starts with, unless the test sets another cost. Further tests cover copies,
 * filters, bulk sales, refusal texts and the checks behind the available actions.
 */
#include "modules/fish/FishFixture.h"
#include "records/catalogue/NameSet.h"
#include "support/FakeUiService.h"
#include "support/TextContext.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

struct FishTest : testing::Test, FishFixture {};

TEST_F(FishTest, SizeStaysInTheRangeForItsTank) {
    // A new seed starts at size 4, while a requested 0.5 is raised to the lower bound of 2.
    EXPECT_EQ(FishSeed::Of(LinkTo(guppy), 0, tank->shape).values.size, 4);
    EXPECT_EQ(NewFish({.size = 0.5f})->Size(), 2);

    using enum NumberStatus;
    // Every case starts at size 4. Asking for 5 costs 5; asking for the present 4 succeeds free of
    // charge; asking for 7 stops at the upper bound of 6 and is still paid. NaN cannot be clamped,
    // so it is refused, and a locked fish keeps its size.
    struct {
        ItemState state;
        float requested;
        NumberStatus status;
        float size;
        int cost;
    } cases[]{
        {ItemState::Normal, 5, Done, 5, 5},      {ItemState::Normal, 4, Done, 4, 0},   {ItemState::Normal, 7, Limited, 6, 5},
        {ItemState::Normal, NAN, Refused, 4, 0}, {ItemState::Locked, 5, Locked, 4, 0},
    };
    for (auto& each : cases) {
        auto fish = NewFish({.size = 4, .state = each.state});
        // The cases share one purse, so each is measured against the amount just before it.
        int before = Money();
        EXPECT_EQ(fish->size.Set(each.requested, tank->shape), each.status) << each.requested;
        EXPECT_EQ(fish->Size(), each.size);
        // The service hears of a size only when the change was made and paid; otherwise its field
        // stays 0.
        EXPECT_EQ(ServiceOf(fish).size, each.cost ? each.size : 0);
        EXPECT_EQ(before - Money(), each.cost);
    }
}

TEST_F(FishTest, BreedingIsPaidOnlyWhenItProducesAFish) {
    using enum ChangeStatus;
    auto mother = NewFish(), father = NewFish();
    // Only the mother's service is configured: it answers for the pair, and the father is just the
    // argument.
    auto& service = ServiceOf(mother);
    // The first row is stopped by the verdict although breeding would have given a barb. In the
    // second, the breeding itself refuses. In the third it succeeds but names a species that
    // cannot be found, which counts as Failed and is not paid either.
    struct {
        ChangeStatus verdict;
        IFishService::Breeding breeding;
        ChangeStatus status;
    } refusals[]{
        {Refused, {Done, {barb->identity}}, Refused},
        {Done, {Refused}, Refused},
        {Done, {Done, {{IdentityKind::Species, "unknown"}}}, Failed},
    };
    for (auto& each : refusals) {
        service.verdict = each.verdict;
        service.breeding = each.breeding;
        // This reports the verdict alone, so it can say Done for a pair whose breeding then
        // refuses or fails, as in the last two rows.
        EXPECT_EQ(mother->CanBreed(*father), each.verdict);
        auto [status, young] = mother->TryBreedAndCreate(*father, tank->shape);
        EXPECT_EQ(status, each.status);
        EXPECT_FALSE(young);
        EXPECT_EQ(Money(), 100);
    }

    // The offered size 9 lies above the range, so the young fish is created with 6.
    service.breeding = {Done, {.species = AddBredSpecies()->identity, .choice = 3, .size = 9}};
    auto [status, young] = mother->TryBreedAndCreate(*father, tank->shape);
    EXPECT_EQ(status, Done);
    EXPECT_TRUE(young->GetData().IsBred());
    EXPECT_EQ(young->GetChoice().index, 3);
    EXPECT_EQ(young->Size(), 6);
    EXPECT_EQ(Money(), 95);

    // One more than the 95 left. The service still offers the successful breeding, so only the
    // money stands in the way.
    costs->cost = {AmountKind::Ten, 96};
    EXPECT_EQ(mother->TryBreed(*father).status, NotPaid);
}

TEST_F(FishTest, ColoursAndStagesChangeOnlyIfTheServiceAgrees) {
    auto fish = NewFish();
    auto slots = fish->Slots();
    // There are always eight entries here, used or not: entry 5 carries its own number, while
    // entry 6 equals a default one.
    ASSERT_EQ(slots.size(), 8);
    EXPECT_EQ(slots[5].slot, 5);
    EXPECT_EQ(slots[6], ColourSlotEntry());

    // More than a whole stage; when the change is accepted, progress is limited to 1.
    float progress = 2;
    // The refusal comes first, so the fish, the service and the money can still be compared with
    // their untouched starting values.
    for (auto verdict : {ChangeStatus::Refused, ChangeStatus::Done}) {
        bool isDone = verdict == ChangeStatus::Done;
        ServiceOf(fish).verdict = verdict;
        EXPECT_EQ(fish->CanFill(slots), verdict);
        EXPECT_EQ(fish->TryFill(slots), verdict);
        EXPECT_EQ(fish->stage.TryChange(2, progress), verdict);
        EXPECT_EQ(ServiceOf(fish).slots == slots, isDone);
        EXPECT_EQ(fish->stage.Get(), (isDone ? KindedQuantity{2, 1} : KindedQuantity{}));
        // Filling and the stage change cost 5 each, so 100 becomes 90; CanFill is free.
        EXPECT_EQ(Money(), isDone ? 90 : 100);
    }
}

TEST_F(FishTest, ACopyHasTheValuesButNotTheIdentity) {
    auto fish = NewFish({.size = 3, .state = ItemState::Locked, .stage = {1, 0.5f}, .stress = 0.25f, .tag = "shoal"});
    fish->GetService().SetChoice(2);
    fish->Requirements().SetParameterKinds(std::array{ParameterKind::Ph});

    auto copy = New<Fish>(game, fish->ToSeed(), tank->shape);
    // The stage is left out of the expected values on purpose: a seed does not carry it, so the
    // copy starts at the default stage instead of {1, 0.5}.
    EXPECT_EQ(copy->GetValues(), (FishValues{.size = 3, .state = ItemState::Locked, .stress = 0.25f, .tag = "shoal"}));
    EXPECT_EQ(copy->GetChoice().index, 2);
    EXPECT_THAT(copy->Requirements().ParameterKinds(), ElementsAre(ParameterKind::Ph));
    EXPECT_NE(copy->GetIdentity(), fish->GetIdentity());
}

TEST_F(FishTest, FiltersSeeStressAndTag) {
    auto stressed = NewFish({.stress = 0.01f, .tag = "shoal"}), atEase = NewFish();
    auto tags = New<NameSet>(std::array<std::string, 1>{"shoal"});
    for (auto& fish : {stressed, atEase}) {
        bool isFirst = fish == stressed;
        // Even a stress of 0.01 counts as stressed, so the two kinds split all fish without
        // overlap.
        EXPECT_EQ(fish->Test(ItemKind::Stressed), isFirst);
        EXPECT_EQ(fish->Test(ItemKind::AtEase), !isFirst);
        EXPECT_EQ(fish->TestWith(ItemCondition::IncludedIn, tags.Get()), isFirst ? Verdict::Accepted : Verdict::Rejected);
        // A seed answers the same tag filters as a fish, so goods can be filtered before one is
        // created. The two conditions give opposite verdicts for the same set.
        EXPECT_EQ(fish->ToSeed().TestWith(ItemCondition::NotExcluded, tags.Get()), isFirst ? Verdict::Rejected : Verdict::Accepted);
        // Without a set there is nothing to compare with, so the filter neither accepts nor
        // rejects.
        EXPECT_EQ(fish->TestWith(ItemCondition::IncludedIn, nullptr), Verdict::Undecided);
    }
}

TEST_F(FishTest, SellingInBulkSparesLockedFish) {
    auto locked = NewFish({.state = ItemState::Locked, .tag = "keep"});
    for (auto& fish : {NewFish({.tag = "sell"}), NewFish(), locked}) EXPECT_EQ(set.Buy(fish), FishModule::AddResult::Done);
    // Three fish at 10 each take 30 from the 100.
    EXPECT_EQ(Money(), 70);
    // Tags come in the order of the fish, and the fish without a tag adds no empty entry.
    EXPECT_THAT(set.Tags(), ElementsAre("sell", "keep"));

    EXPECT_EQ(set.CanSell(locked, RecordScope::Unlocked), FishModule::RemoveResult::Locked);
    // The bulk sale reports Done although it leaves the locked fish behind; asked about that fish
    // alone, the set answers Locked.
    EXPECT_EQ(set.SellInScope(RecordScope::Unlocked), FishModule::RemoveResult::Done);
    EXPECT_THAT(set.Items().ToArray(), ElementsAre(locked));
}

TEST(FishTexts, ExplainWhyATankRefuses) {
    using enum FishModule::AddCode;
    TextContext context;
    // The apostrophes are typographic, and the comparison is exact.
    const std::pair<FishModule::AddCode, const char*> cases[]{{Full, "There is no room for another fish."},
                                                              {Unsuitable, "This fish doesn’t suit the tank."},
                                                              {Discouraged, "The tank can’t take this fish."},
                                                              {Forbidden, "That can’t be done right now."}};
    for (auto [code, text] : cases) EXPECT_EQ(TextOf(FishModule::ToResult(code), FishModule::AddTexts, context)->GetString(), text);
}

/// Offers the next variant only when stepping wraps, and the previous one always.
struct Screens final : FakeUiService, IRecordController<Fish> {
    IRecordController<Fish>& FishController() override { return *this; }
    bool HasNextChoice(const Fish&, StepMode mode) const override { return mode == StepMode::Wrap; }
    bool HasPreviousChoice(const Fish&, StepMode) const override { return true; }
};

TEST_F(FishTest, ActionsDependOnLockWaterAndRange) {
    using enum FishAvailability;
    // Must be registered before the choice checks run, since they ask this controller whether
    // there is another variant.
    services.Register<IUiService>(New<Screens>());
    auto stopped = New<FakeTank>();
    stopped->isWaterRunning = false;
    // The order of these seven checks is the order of the expected lists below.
    auto checkAll = [&](const FishActions& actions) {
        return std::array{actions.CheckPresent(),
                          actions.CheckUnlocked(),
                          actions.CheckLocked(),
                          actions.CheckNextChoice(StepMode::Wrap),
                          actions.CheckPreviousChoice(StepMode::Stop),
                          actions.CanPlaceInTank(*stopped),
                          actions.CanPlaceInTank(*tank)};
    };
    auto fish = NewFish(), locked = NewFish({.state = ItemState::Locked});
    // The last two checks differ only in the tank: running water blocks placing a fish that the
    // stopped tank accepts. For the locked fish, too, the running water is reported before the
    // lock.
    EXPECT_THAT(checkAll(fish->Actions()), ElementsAre(Available, Available, Unavailable, Available, Available, Available, WaterRunning));
    EXPECT_THAT(checkAll(locked->Actions()), ElementsAre(Available, Locked, Available, Unavailable, Locked, Locked, WaterRunning));
    EXPECT_THAT(checkAll(FishActions(nullptr)), testing::Each(NoFish));

    EXPECT_EQ(fish->Actions().CheckNextChoice(StepMode::Stop), Unavailable);
    // The fish exists before the range is narrowed, so the check must consult the species data
    // when it is called. It takes only a shape, so running water plays no part.
    guppy->size.range = {2, 2};
    EXPECT_EQ(fish->Actions().CanPlaceWith(tank->shape), Unavailable);
}

}
