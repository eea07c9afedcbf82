#include "state/progress/GameProgress.h"
#include "support/ControllerTest.h"
#include "support/FakeUiService.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/fields/ValueEditor.h"
#include "ui/screens/setup/ColourSlotRow.h"

namespace game {
namespace {

/// Changes of a record cost as much as one fish, unless a test sets another price.
struct Costs final : IOperationCosts {
    Amount CostOf(PricedChange, const Shared&) const override { return cost; }
    Amount cost{AmountKind::Ten, 10};
};

struct SetupTest : ControllerTest {
    SetupTest() {
        services.Register<IUiService>(New<FakeUiService>());
        services.Register<IOperationCosts>(costs);
        species->GetOrCreate()->choiceCount = 3;
        species->GetOrCreate()->price = {AmountKind::Ten, 10};
        SetMoney(100);
    }

    int Money() const { return int(game->GetAmounts().Get(AmountKind::Ten)->ToInt64()); }
    void SetMoney(int amount) { game->GetAmounts().Set({AmountKind::Ten, amount}); }
    std::vector<Ref<Fish>> FishInTank() const { return tank->GetFish().Items().ToArray(); }
    int TimesChosen() const {
        return int(game->GetTally().Values()[TallyKeyedCounter::FishChosenBySpecies].CountOf(species->GetIdentity()).ToInt64());
    }

    void Open() {
        CloseAll();
        fish->OpenSetup(All, tank, species);
        RunFor(1);
    }
    void Click(Icon icon) {
        for (auto& sign : canvasObject->GetComponentsInChildren<engine::TextGraphic>())
            if (sign->GetText() == TextOf(icon)) return InterfaceTest::Click(sign->GetGameObject());
        ADD_FAILURE() << "There is no such sign.";
    }
    template <class Widget> Widget& Find() const { return *canvasObject->GetComponentsInChildren<Widget>().at(0); }
    void ChooseSize(float size) {
        Find<ValueEditor>().slider->SetValue(size);
        Find<ValueEditor>().Commit();
    }
    void ChooseCount(int count) { Find<engine::Dropdown>().SetValue(count - 1); }

    Ref<Costs> costs = New<Costs>();
    Ref<FishController> fish = Make<FishController>();
    Ref<SpeciesLink> species = FirstLink<FishModule>([](auto& data) { return data.identity.GetKey() == "3"; });
};

TEST_F(SetupTest, AChosenColourShowsAtOnce) {
    fish->OpenColours(All, tank, FishInTank()[0]);
    RunFor(1);
    auto& row = Find<ColourSlotRow>();
    for (auto [before, after] : {std::pair(0.0f, 1.0f), std::pair(0.3f, 0.3f)}) {
        row.SetEntry({.weight = before});
        row.GetGameObject().GetComponentInChildren<engine::Button>()->onClick.Raise();
        screens->Find<ColourPickerScreen>()->Request().chosen({200, 100, 50, 255});
        EXPECT_EQ(row.GetEntry().weight, after);
    }
}

TEST_F(SetupTest, WhatIsShownIsBoughtAndPaidOnce) {
    Open();
    const float smallest = Find<ValueEditor>().GetHost()->GetRange().minimum;
    Click(Icon::ChevronRight);
    Click(Icon::ChevronRight);
    Click(Icon::ChevronLeft);
    ChooseSize(smallest);
    ChooseCount(4);
    EXPECT_TRUE(IsShown("40\u00A0shells"));
    EXPECT_EQ(Money(), 100) << "trying out is free";
    auto button = &Find<TextButton>();
    button->onClick.Raise();
    button->onClick.Raise();
    RunFor(1);
    EXPECT_EQ(screens->OpenScreenCount(), 0);
    EXPECT_EQ(Money(), 60);
    auto all = FishInTank();
    ASSERT_EQ(all.size(), 5);
    for (std::size_t i = 1; i < all.size(); ++i) {
        EXPECT_EQ(all[i]->GetChoice().index, 1);
        EXPECT_EQ(all[i]->Size(), smallest);
    }
    EXPECT_EQ(TimesChosen(), 1);
    EXPECT_EQ(fish->LastAdded().Value(), all.back());
}

TEST_F(SetupTest, CancellingChangesNeitherTankNorPurse) {
    Open();
    Click(Icon::ChevronRight);
    ChooseSize(Find<ValueEditor>().GetHost()->GetRange().maximum);
    ChooseCount(10);
    Click(Icon::Close);
    RunFor(1);
    EXPECT_EQ(screens->OpenScreenCount(), 0);
    EXPECT_EQ(FishInTank().size(), 1);
    EXPECT_EQ(Money(), 100);
    EXPECT_EQ(TimesChosen(), 0);
    EXPECT_FALSE(fish->FindSeed(species->GetIdentity()));
}

TEST_F(SetupTest, WhoCanPayForFourGetsFourAndIsTold) {
    SetMoney(45);
    Open();
    ChooseCount(10);
    Press("Add to the tank");
    RunFor(1);
    EXPECT_EQ(FishInTank().size(), 5);
    EXPECT_TRUE(IsShown("Only 4 could be added."));
    EXPECT_EQ(TimesChosen(), 1);

    Open();
    Press("Add to the tank");
    RunFor(1);
    EXPECT_EQ(FishInTank().size(), 5);
    EXPECT_EQ(screens->OpenScreenCount(), 2) << "the warning, and the screen, which stays";
    EXPECT_EQ(TimesChosen(), 1);
}

/// Stays smaller in a tank than in a pond.
struct PondSpecies final : FishData {
    explicit PondSpecies(const FishData& other) {
        identity = {IdentityKind::Species, "pond"};
        titleKey = other.titleKey;
        size = {.range = {2 * Inch, 12 * Inch}, .initial = 2 * Inch};
    }
    float LimitSize(float requested, const VesselSize&) const override { return std::min(requested, 5 * Inch); }

    static constexpr float Inch = 2.54f;
};

TEST_F(SetupTest, AFishIsSaidToGrowAsFarAsTheTankAllows) {
    const Ref<FishData> data = New<PondSpecies>(*species->GetOrCreate());
    fish->OpenSetup(All, tank, Links().Get(data));
    RunFor(1);
    EXPECT_TRUE(IsShown("Grows from 2\u00A0in to 5\u00A0in"));
}

TEST_F(SetupTest, AFishSaysWhatIsWrongWithTheWaterUntilItIsMended) {
    auto setNitrate = [&](double value) {
        tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Nitrate).SetValue(value);
        tank->GetEquipment().PublishChange(TimeSpanKind::Hour);
        RunFor(0.1f);
    };
    tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Ph).SetValue(7);
    Open();
    setNitrate(50);
    EXPECT_TRUE(IsShown("Won’t like the water here:\r\nToo much nitrate"));
    setNitrate(8);
    EXPECT_FALSE(IsShown("Too much nitrate"));
    EXPECT_TRUE(IsShown("Will feel at home here"));
}

TEST_F(SetupTest, AChangeIsPaidAppliedAndRefusedAsAWhole) {
    tank->GetEquipment().SetRunning(false);   // else only growth changes a fish's length
    fish->Buy({}, tank, species);
    auto changed = FishInTank().back();
    auto sizes = changed->SizeRange(tank->Shape());
    changed->SetSize(sizes.minimum);
    auto confirmChange = [&](const std::function<void()>& meanwhile) {
        CloseAll();
        SetMoney(10);
        changed->SetSize(sizes.minimum);
        changed->GetService().SetChoice(0);
        fish->OpenChange(All, tank, changed);
        RunFor(1);
        Click(Icon::ChevronRight);
        ChooseSize(sizes.maximum);
        EXPECT_TRUE(IsShown("10\u00A0shells"));
        meanwhile();
        Press("Apply");
        RunFor(1);
    };
    const auto isUnchanged = [&] { return changed->Size() == sizes.minimum && changed->GetChoice().index == 0; };

    confirmChange([&] { SetMoney(9); });
    EXPECT_TRUE(isUnchanged());
    EXPECT_EQ(Money(), 9);
    EXPECT_TRUE(IsShown("That can’t be done right now."));
    confirmChange([&] { changed->SetFlag(ItemState::Locked); });
    EXPECT_TRUE(isUnchanged());
    EXPECT_TRUE(IsShown("It is locked."));
    changed->SetFlag(ItemState::Normal);

    confirmChange([] {});
    EXPECT_EQ(changed->Size(), SizeRule::Snap(sizes.maximum));
    EXPECT_EQ(changed->GetChoice().index, 1);
    EXPECT_EQ(Money(), 0);

    confirmChange([&] { tank->GetFish().Remove(changed); });
    EXPECT_TRUE(isUnchanged());
    EXPECT_EQ(Money(), 10);
    EXPECT_EQ(screens->OpenScreenCount(), 0);
}

TEST_F(SetupTest, NewColoursArePaidOnceAndOnlyWhatWasTouchedIsCounted) {
    auto painted = FishInTank()[0];
    const auto original = painted->Slots();
    auto open = [&] {
        CloseAll();
        SetMoney(25);
        fish->OpenColours(All, tank, painted);
        RunFor(1);
    };
    auto slider = [&](std::size_t slot) { return canvasObject->GetComponentsInChildren<engine::Slider>().at(slot); };

    open();
    Click(Icon::ChevronRight);
    EXPECT_NE(slider(0)->Value(), original[0].weight);
    Click(Icon::ChevronLeft);
    EXPECT_EQ(slider(0)->Value(), original[0].weight) << "a step back brings the first colouring back";
    Click(Icon::ChevronRight);
    Click(Icon::Close);
    RunFor(1);
    EXPECT_EQ(painted->Slots(), original);
    EXPECT_EQ(Money(), 25);

    open();
    Click(Icon::ChevronRight);
    slider(2)->SetValue(0.125f);
    EXPECT_TRUE(IsShown("10\u00A0shells"));
    Press("Apply");
    RunFor(1);
    EXPECT_EQ(painted->Slots()[2].weight, 0.125f) << "the slider had not rested yet";
    EXPECT_NE(painted->Slots()[0], original[0]);
    EXPECT_EQ(Money(), 15);
    EXPECT_EQ(fish->Selected().Value(), painted);
    auto& edits = game->GetTally().Values().countedEdits;
    EXPECT_EQ(edits.count, 1);
    EXPECT_EQ(edits.amounts.Get(AmountKind::Ten), BigInteger(10));

    open();
    Click(Icon::ChevronRight);
    Press("Apply");
    RunFor(1);
    EXPECT_EQ(Money(), 15);
    EXPECT_EQ(edits.count, 1) << "no slot was edited by hand";
    const auto former = painted->Slots();

    open();
    Click(Icon::ChevronRight);
    SetMoney(9);
    Press("Apply");
    RunFor(1);
    EXPECT_EQ(painted->Slots(), former);
    EXPECT_TRUE(IsShown("That can’t be done right now."));
}

TEST_F(SetupTest, ADecorationIsSelectedOnceItStands) {
    auto decorations = Make<DecorationController>();
    decorations->OpenSetup(All, tank, FirstLink<DecorationModule>());
    Press("Add to the tank");
    ASSERT_EQ(tank->GetDecorations().Items().Count(), 2);
    EXPECT_EQ(decorations->Selected().Value(), tank->GetDecorations().Items()[1]);
}

}
}
