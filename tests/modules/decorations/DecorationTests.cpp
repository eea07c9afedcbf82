#include "DecorationFixture.h"
#include "modules/decorations/DecorationChecks.h"
#include "modules/decorations/DecorationSorting.h"
#include "records/catalogue/NameSet.h"
#include "support/FakeUiService.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

struct DecorationTest : testing::Test, DecorationFixture {};

TEST_F(DecorationTest, SizeStaysInTheRangeOfItsTank) {
    auto seed = SeedOf(LinkTo(fern));
    EXPECT_EQ(New<Decoration>(game, seed, New<FakeTank>(25)->shape)->Size(), 1);
    EXPECT_EQ(New<Decoration>(game, seed, New<FakeTank>(300)->shape)->Size(), 3);

    auto plant = Make(seed);
    EXPECT_EQ(plant->size.Set(9, tank->shape), NumberStatus::Limited);
    EXPECT_EQ(plant->size.Set(NAN, tank->shape), NumberStatus::Refused);
    EXPECT_EQ(plant->Size(), 4);
    EXPECT_EQ(ServiceOf(plant).size, 4);
    EXPECT_EQ(Money(), 95);
}

TEST_F(DecorationTest, ALockRefusesChangesAndBulkSales) {
    auto plant = Make(fern);
    set.AddUnchecked(plant);
    plant->SetFlag(ItemState::Locked);
    EXPECT_EQ(plant->size.Set(3, tank->shape), NumberStatus::Locked);
    EXPECT_EQ(Decoration::Adjustment.Run(*plant, 0.5f), AdjustStatus::Locked);
    EXPECT_EQ(plant->CheckPaidAction(), PricedCode::Locked);
    EXPECT_EQ(plant->RunPaidAction().code, PricedCode::Locked);
    EXPECT_EQ(set.Sell(plant, RecordScope::Unlocked), DecorationModule::RemoveResult::Locked);
    EXPECT_EQ(Money(), 100);
    EXPECT_EQ(set.Sell(plant), DecorationModule::RemoveResult::Done);
}

TEST_F(DecorationTest, ActionsCostMoneyOnlyWhenTheyAreDone) {
    auto plant = Make(fern);
    EXPECT_EQ(Decoration::Adjustment.Run(*plant, std::nullopt), AdjustStatus::Refused);
    EXPECT_EQ(Decoration::Adjustment.Run(*plant, 0.5f), AdjustStatus::Done);
    EXPECT_EQ(plant->RunPaidAction().size, 1.5f);
    ServiceOf(plant).actionFails = true;
    EXPECT_EQ(plant->RunPaidAction().code, PricedCode::Failed);
    EXPECT_EQ(Money(), 90);
    EXPECT_EQ(reporter->reports, 1);
}

TEST_F(DecorationTest, ACoatingIsExchangedAndFallsBackToTheDefault) {
    using Change = FakeDecorationService::CoatingChange;
    EXPECT_FALSE(Make(rock)->CoatingSlot().HasCurrent());

    auto plant = Make(fern);
    auto& slot = plant->CoatingSlot();
    auto first = slot.CurrentRecord();
    auto [result, second] = slot.ReplaceWith(DecorationCoating::Seed::Of(LinkTo(rust)));
    ASSERT_EQ(result, RecordChangeCode::Done);
    EXPECT_EQ(ServiceOf(plant).coatingChange, Change(&first->GetService(), &second->GetService()));
    EXPECT_EQ(Money(), 100);

    EXPECT_EQ(second->share.Set(1.01f), ValueStatus::OutOfRange);
    EXPECT_EQ(second->share.Set(1), ValueStatus::Accepted);
    EXPECT_EQ(static_cast<FakeDecorationCoatingService&>(second->GetService()).share, 1);

    EXPECT_EQ(slot.Sell(second), DecorationCoatingModule::RemoveResult::Done);
    EXPECT_EQ(slot.CurrentRecord()->GetLink(), LinkTo(moss));
    EXPECT_EQ(ServiceOf(plant).coatingChange, Change(&second->GetService(), &slot.CurrentRecord()->GetService()));
}

TEST_F(DecorationTest, ADuplicateKeepsEverythingButTheIdentities) {
    auto seed = SeedOf(LinkTo(fern));
    seed.values = {.size = 3, .state = ItemState::Locked, .stress = 0.25f, .tag = "left"};
    seed.coating = {LinkTo(rust), {0.75f}};
    seed.unmetNeeds = {ParameterKind::Nitrate};
    auto plant = Make(seed);
    plant->Name().SetText(TextFactory::FromPlainString("Fred"));
    ServiceOf(plant).state = {7};

    auto copy = plant->Duplicate();
    auto expected = plant->ToSnapshot(), copied = copy->ToSnapshot();
    EXPECT_NE(std::exchange(copied.identity, expected.identity), expected.identity);
    EXPECT_NE(std::exchange(copied.coating->identity, expected.coating->identity), expected.coating->identity);
    EXPECT_EQ(copied, expected);
    EXPECT_EQ(copy->Requirements().ParameterKinds(), seed.unmetNeeds);
}

TEST_F(DecorationTest, IsFilteredByStressAndTag) {
    auto seed = SeedOf(LinkTo(fern));
    seed.values.tag = "left";
    auto plant = Make(seed);
    for (auto& each : {plant, Make(rock)}) set.AddUnchecked(each);
    EXPECT_THAT(set.Tags(), testing::ElementsAre("left"));

    auto tags = New<NameSet>(set.Tags());
    EXPECT_EQ(plant->TestWith(ItemCondition::IncludedIn, tags.Get()), Verdict::Accepted);
    EXPECT_EQ(seed.TestWith(ItemCondition::NotExcluded, tags.Get()), Verdict::Rejected);
    EXPECT_EQ(plant->TestWith(ItemCondition::IncludedIn, nullptr), Verdict::Undecided);

    EXPECT_TRUE(plant->Test(ItemKind::AtEase));
    plant->Requirements().SetLevel(0.01f);
    EXPECT_TRUE(plant->Test(ItemKind::Stressed));
    EXPECT_FALSE(plant->Test(ItemKind::AtEase));
}

TEST_F(DecorationTest, EntriesAreSortedByTheirSizeInTheTankAndRecordsByTheirOwn) {
    std::vector links{LinkTo(fern), LinkTo(rock)};
    SortDecorationLinks(links, SortCode::SizeAscending, &New<FakeTank>(200)->shape, services);
    EXPECT_EQ(links[0], LinkTo(rock));

    fern->size.initial = 1.5f;
    std::vector seeds{SeedOf(links[0]), SeedOf(links[1])};
    SortDecorationSeeds(seeds, SortCode::SizeAscending, nullptr, services);
    EXPECT_EQ(seeds[0].link, LinkTo(fern));

    std::vector decorations{Make(rock), Make(fern)};
    decorations[1]->SetSize(3);
    SortDecorations(decorations, SortCode::SizeDescending, services);
    EXPECT_EQ(decorations[0]->GetLink(), LinkTo(fern));
}

TEST_F(DecorationTest, ChecksDependOnTheWaterTheModelAndTheLock) {
    // One letter for each check below: Possible, Wrong water mode, Not applicable, Locked
    struct Case {
        Ref<DecorationData> model;
        bool isWaterRunning;
        ItemState state;
        std::string expected;
    };
    const Case cases[]{
        {fern, true, ItemState::Normal, "WPPP PWP PPN"}, {fern, false, ItemState::Normal, "PWWW PPP PPN"},
        {rock, true, ItemState::Normal, "WPNP NNP PPN"}, {rock, false, ItemState::Normal, "NWWW NNP PPN"},
        {fern, true, ItemState::Locked, "WPPL LWL LNP"}, {fern, false, ItemState::Locked, "PWWW LLL LNP"},
    };
    auto letters = [](std::initializer_list<DecorationCheck> results) {
        std::string text;
        for (auto result : results) text += "PWNL"[int(result)];
        return text;
    };
    for (auto& [model, isWaterRunning, state, expected] : cases) {
        auto decoration = Make(model);
        decoration->SetFlag(state);
        tank->isWaterRunning = isWaterRunning;
        DecorationChecks checks(*decoration);
        auto water = letters({checks.CheckCoatingUse(*tank), DecorationChecks::CheckWaterMode(*tank), checks.CheckCoatingCarry(*tank),
                              checks.CheckAction(*tank)});
        auto shape = letters({checks.CheckSizeRange(tank->shape), checks.CheckPlacement(*tank), checks.CheckAdjustable()});
        auto lock = letters({checks.CheckActive(), checks.CheckUnlocked(), checks.CheckLocked()});
        EXPECT_EQ(water + " " + shape + " " + lock, expected);
    }

    auto coating = Make(fern)->CoatingSlot().CurrentRecord();
    EXPECT_EQ(coating->CheckAdjustable(*tank), DecorationCheck::Possible);
    moss->shareRange = {1, 1};
    EXPECT_EQ(coating->CheckAdjustable(*tank), DecorationCheck::NotApplicable);
    tank->isWaterRunning = true;
    EXPECT_EQ(coating->CheckAdjustable(*tank), DecorationCheck::WrongWaterMode);
}

TEST_F(DecorationTest, TheScreensDecideAboutVariants) {
    struct Ui : FakeUiService, IRecordController<Decoration> {
        IRecordController<Decoration>& DecorationController() override { return *this; }
        bool HasNextChoice(const Decoration&, StepMode mode) const override { return mode == StepMode::Wrap; }
        bool HasPreviousChoice(const Decoration&, StepMode) const override { return false; }
    };
    services.Register<IUiService>(New<Ui>());
    auto plant = Make(fern);
    DecorationChecks checks(*plant);
    EXPECT_EQ(checks.CheckNextChoice(StepMode::Wrap), DecorationCheck::Possible);
    EXPECT_EQ(checks.CheckNextChoice(StepMode::Stop), DecorationCheck::NotApplicable);
    plant->SetFlag(ItemState::Locked);
    EXPECT_EQ(checks.CheckNextChoice(StepMode::Wrap), DecorationCheck::Locked);
}

}
