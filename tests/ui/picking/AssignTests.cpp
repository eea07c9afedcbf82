#include "state/tally/Tally.h"
#include "support/PickingTest.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DeviceController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/controllers/RoomController.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/picking/AssignRules.h"
#include "ui/picking/FishRefusal.h"
#include "ui/picking/SetupRequest.h"

namespace game {
namespace {

constexpr std::int64_t Price = 30;
constexpr MountClass Place{};

enum class Choice { Nothing, Same, Another };

/// One place of the tank: opened by its controller, and answered in the screen's stead.
struct PlaceCase {
    std::string_view name;
    std::function<void()> open;
    /// Answers the open request, after something else has happened.
    std::function<void(Choice, const Action& meanwhile)> answer;
    std::function<TypedValue()> held;   ///< the entry of what the place holds
    std::optional<TallyKeyedCounter> counter;
    bool asks = false;       ///< before it replaces something
    bool isPaid = false;     ///< and not free
    bool asksTank = false;   ///< may be refused by the tank's rule
};

struct AssignTest : PickingTest {
    AssignTest() {
        auto relief = FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Modelled; });
        tank->GetWallBackgrounds().ReplaceAll({New<WallBackground>(game, WallBackgroundSeed::Of(relief, 0, Place))});
    }

    /// Completes the case. `placeOf` returns the place as it is now.
    template <const auto& Picker> PlaceCase CaseOf(PlaceCase result, auto placeOf, std::function<void()> open) {
        using P = std::remove_cvref_t<decltype(Picker)>;
        result.open = open;
        result.held = [=] { return Picker.marked(placeOf())->GetIdentity(); };
        result.answer = [=, this](Choice choice, const Action& meanwhile) {
            Ref request = &TopRequest<PickerRequest<typename P::Listed, typename P::Picked>>();
            EXPECT_EQ(request->screen, Picker.screen);
            EXPECT_EQ(request->marked, Picker.marked(placeOf()));
            auto others = request->list();
            std::erase(others, request->marked);
            for (auto& link : others) link->GetOrCreate()->price = {AmountKind::Unit, Price};
            meanwhile();
            screens->OpenScreens().back()->Close();
            request->Answer(choice == Choice::Nothing ? nullptr : choice == Choice::Same ? request->marked : others.at(0));
        };
        return result;
    }
    std::vector<PlaceCase> AllPlaces();

    std::int64_t Money() const { return game->GetAmounts().Get(AmountKind::Unit).value_or(0).ToInt64(); }
    void SetMoney(std::int64_t amount) { game->GetAmounts().Set({AmountKind::Unit, amount}); }
    BigInteger Counted(std::optional<TallyKeyedCounter> counter) const {
        BigInteger sum = 0;
        if (counter)
            for (auto [identity, count] : game->GetTally().Values()[*counter].Entries()) sum += count;
        return sum;
    }

    Ref<DecorationController> decorations = Make<DecorationController>();
    Ref<DeviceController> devices = Make<DeviceController>();
    Ref<DressingController> dressing = Make<DressingController>();
    Ref<FishController> fish = Make<FishController>();
    Ref<GroundController> ground = Make<GroundController>();
    Ref<RoomController> rooms = Make<RoomController>();
    Ref<WallBackgroundController> walls = Make<WallBackgroundController>();
};

std::vector<PlaceCase> AssignTest::AllPlaces() {
    using enum TallyKeyedCounter;
    auto stone = tank->GetDecorations().Items()[0];
    auto wall = [=, this] { return tank->GetWallBackgrounds().Items()[0]; };
    auto floor = tank->GetGroundSlot().CurrentRecord();
    auto filter = tank->GetWaterFilters().Items()[0];
    auto unit = tank->GetDosingUnits().Items()[0];
    auto changer = tank->GetWaterChangers().Items()[0];
    auto medium = [=] { return filter->Entries()[0]; };
    auto channel = [=] { return unit->Items()[0]; };
    auto plan = [=] { return changer->Items()[0]; };
    auto itself = [this] { return TankPlace{tank, tank}; };
    floor->GetGroundCoatingSlot().SetCurrent(New<GroundCoating>(game, floor->DefaultCoating()));
    changer->SetItems({New<WaterChangerPlan>(changer->GetItemChoices()[0], 10)});

    return {
        CaseOf<Pickers::DecorationCoatings>(
            {.name = "decoration coating", .counter = DecorationCoatingsChosen, .asks = true},
            [=, this] {
                return CoatingPlace<Decoration>{tank, stone};
            },
            [=, this] { decorations->ChooseCoating(All, tank, stone); }),
        CaseOf<Pickers::WallCoatings>(
            {.name = "wall coating", .counter = WallCoatingsChosen, .asks = true, .isPaid = true},
            [=, this] {
                return CoatingPlace<WallBackground>{tank, wall()};
            },
            [=, this] { walls->ChooseCoating(All, tank, wall()); }),
        CaseOf<Pickers::GroundCoatings>(
            {.name = "ground coating", .asks = true, .isPaid = true},
            [=, this] {
                return CoatingPlace<Ground>{tank, floor};
            },
            [=, this] { ground->ChooseCoating(All, tank); }),
        CaseOf<Pickers::GroundMaterials>(
            {.name = "ground material", .asks = true, .isPaid = true},
            [=, this] {
                return MaterialPlace{tank, floor, 1};
            },
            [=, this] { ground->ChooseMaterial(All, tank, 1); }),
        CaseOf<Pickers::Dressings>({.name = "dressing", .asks = true, .isPaid = true, .asksTank = true}, itself,
                                   [=, this] { dressing->Choose(All, tank); }),
        CaseOf<Pickers::Rooms>({.name = "room", .counter = RoomsChosen, .isPaid = true, .asksTank = true}, itself,
                               [=, this] { rooms->Choose(All, tank); }),
        CaseOf<Pickers::FilterMedia>(
            {.name = "filter medium"},
            [=, this] {
                return MediumPlace{tank, filter, medium()};
            },
            [=, this] { devices->AssignFilterMedium(All, tank, filter, medium()); }),
        CaseOf<Pickers::Treatments>(
            {.name = "treatment"},
            [=, this] {
                return ChannelPlace{tank, unit, channel()};
            },
            [=, this] { devices->AssignTreatment(All, tank, unit, channel()); }),
        CaseOf<Pickers::WaterRecipes>(
            {.name = "water recipe"},
            [=, this] {
                return PlanPlace{tank, changer, plan()};
            },
            [=, this] { devices->AssignWaterRecipe(All, tank, changer, plan()); }),
        // the last one, because the coating goes with its wall
        CaseOf<Pickers::WallBackgrounds>(
            {.name = "wall background", .counter = PlainWallBackgroundsAdded, .asks = true, .isPaid = true, .asksTank = true},
            [=, this] {
                return WallPlace{tank, tank, Place};
            },
            [=, this] { walls->Choose(All, tank, Place); }),
    };
}

TEST_F(AssignTest, APickIsPaidOnceOrChangesNothing) {
    struct Step {
        std::string_view name;
        Choice choice;
        std::string_view text;   ///< what the player is told
        std::int64_t money = Price;
        TankOrigin origin = TankOrigin::Created;
        bool isGone = false;
    };
    constexpr std::string_view NotNow = "That can’t be done right now.";
    const Step steps[]{{"nothing", Choice::Nothing, "Nothing was chosen."},
                       {"the same", Choice::Same, ""},
                       {"gone", Choice::Another, "", Price, TankOrigin::Created, true},
                       {"too dear", Choice::Another, NotNow, Price - 1},
                       {"refused", Choice::Another, NotNow, Price, TankOrigin::Shared},
                       {"another", Choice::Another, ""}};
    for (auto& place : AllPlaces()) {
        for (auto& step : steps) {
            SCOPED_TRACE(testing::Message() << place.name << ", " << step.name);
            if (step.name == "too dear" && !place.isPaid) continue;
            if (step.name == "refused" && !place.asksTank) continue;
            const bool changes = step.name == "another";
            const auto held = place.held();
            const auto counted = Counted(place.counter);
            SetMoney(step.money);

            place.open();
            place.answer(step.choice, [&] {
                if (step.isGone) game->GetTankSet().ReplaceAll({});
                tank->SetOrigin(step.origin);
            });
            if (step.choice == Choice::Another && !step.isGone && place.asks) Press("Yes");
            RunFor(1);
            if (step.text.empty()) EXPECT_EQ(screens->OpenScreenCount(), 0);
            else EXPECT_TRUE(IsShown(step.text));

            EXPECT_EQ(place.held() == held, !changes);
            EXPECT_EQ(Money(), step.money - (changes && place.isPaid ? Price : 0));
            EXPECT_EQ(Counted(place.counter) - counted, changes && place.counter ? 1 : 0);
            CloseAll();
            tank->SetOrigin(TankOrigin::Created);
            if (step.isGone) game->GetTankSet().ReplaceAll({tank});
        }
    }
}

TEST_F(AssignTest, TheNextStepFollowsAChoiceThatThePlaceHolds) {
    auto floor = tank->GetGroundSlot().CurrentRecord();
    const auto materials = Links().List<GroundModule>();
    int steps = 0;
    auto answer = [&](const Ref<GroundMaterialLink>& picked) {
        AssignRules::GroundMaterials.Run(*dialogs, All, {tank, floor, 0}, [&](auto&) { ++steps; });
        Ref request = &TopRequest<PickerRequest<GroundMaterialLink>>();
        screens->OpenScreens().back()->Close();
        request->Answer(picked);
    };
    answer(floor->GetItems()[0]);
    EXPECT_EQ(steps, 1) << "it was there already";
    answer(nullptr);
    CloseAll();

    answer(materials[3]);
    ASSERT_EQ(floor->Replace(0, floor->GetItems()[0], materials[2]), RecordChangeCode::Done);
    Press("Yes");
    EXPECT_EQ(floor->GetItems()[0], materials[2]) << "the question was about another material";
    EXPECT_EQ(steps, 1);

    answer(materials[3]);
    Press("Yes");
    EXPECT_EQ(floor->GetItems()[0], materials[3]);
    EXPECT_EQ(steps, 2);
}

TEST_F(AssignTest, AGroundHasAFixedNumberOfMaterials) {
    EXPECT_THROW(ground->ChooseMaterial(All, tank, 2), IndexError);
    EXPECT_EQ(screens->OpenScreenCount(), 0);
}

TEST_F(AssignTest, AWallForThePlayersOwnPictureAsksForThat) {
    auto frame = FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Picture; });
    for (int time = 0; time < 2; ++time) {
        walls->Choose({}, tank, Place);
        Ref request = &TopRequest<PickerRequest<WallBackgroundLink>>();
        screens->OpenScreens().back()->Close();
        request->Answer(frame);
        EXPECT_EQ(TopScreen(), ScreenId::ImageImport) << "picking it again is the way to another picture";
        CloseAll();
    }
}

TEST_F(AssignTest, TheSameTreatmentStartsAfresh) {
    auto unit = tank->GetDosingUnits().Items()[0];
    auto channel = unit->Items()[0];
    devices->AssignTreatment(All, tank, unit, channel);
    Ref request = &TopRequest<PickerRequest<TreatmentLink>>();
    request->Answer(request->marked);
    EXPECT_NE(unit->Items()[0], channel);
    EXPECT_EQ(unit->Items()[0]->GetTreatment(), channel->GetTreatment());
}

TEST_F(AssignTest, AnEmptyPlaceGetsAFirstRecordIfTheTankAllowsIt) {
    auto stone = tank->GetDecorations().Items()[0];
    auto& slot = stone->CoatingSlot();
    auto request = [&] {
        decorations->ChooseCoating(All, tank, stone);
        return Ref(&TopRequest<PickerRequest<DecorationCoating::Link>>());
    };
    auto answer = [&](const auto& picker) {
        screens->OpenScreens().back()->Close();
        picker->Answer(picker->list()[0]);
        RunFor(1);
    };
    slot.SetCurrent({});
    tank->SetOrigin(TankOrigin::ReadyMade);
    answer(request());
    EXPECT_TRUE(IsShown("That can’t be done right now."));
    EXPECT_FALSE(slot.HasCurrent());

    CloseAll();
    tank->SetOrigin(TankOrigin::Created);
    answer(request());
    EXPECT_TRUE(slot.HasCurrent());
    EXPECT_EQ(Counted(TallyKeyedCounter::DecorationCoatingsChosen), 1);
    EXPECT_EQ(screens->OpenScreenCount(), 0) << "nothing was asked";
}

TEST_F(AssignTest, AnotherCoatingCoversAsMuchWithinItsOwnRangeButIsAlwaysSeen) {
    auto stone = tank->GetDecorations().Items()[0];
    auto& slot = stone->CoatingSlot();
    auto exchange = [&](float share) {
        slot.CurrentRecord()->share.Restore(share);
        decorations->ChooseCoating({}, tank, stone);
        Ref request = &TopRequest<PickerRequest<DecorationCoating::Link>>();
        auto other = request->list()[request->list()[0] == request->marked ? 1 : 0];
        request->Answer(other);
        EXPECT_EQ(slot.CurrentRecord()->GetLink(), other);
        return slot.CurrentRecord();
    };
    auto full = exchange(slot.CurrentRecord()->GetData().shareRange.maximum);
    EXPECT_EQ(full->share.Get(), full->GetData().shareRange.maximum);
    EXPECT_GT(exchange(0)->share.Get(), 0);
}

TEST_F(AssignTest, APickedFilterJoinsTheTankUntilThatIsFull) {
    auto& filters = tank->GetWaterFilters();
    auto pick = [&] {
        devices->AssignWaterFilter(All, tank);
        Ref request = &TopRequest<PickerRequest<WaterFilterLink, WaterFilter>>();
        screens->OpenScreens().back()->Close();
        request->Answer(NewRecord<WaterFilterModule>(*tank, request->list()[0]));
        RunFor(1);
    };
    for (int count = 2; count <= 3; ++count) {
        pick();
        EXPECT_EQ(filters.Items().Count(), count);
    }
    pick();
    EXPECT_EQ(filters.Items().Count(), 3);
    EXPECT_EQ(screens->OpenScreenCount(), 1) << "it says why";
}

TEST_F(AssignTest, AFishMovesToAnotherTankOrStaysWhereItIs) {
    auto other = AddTank();
    auto mover = tank->GetFish().Items()[0];
    mover->Name().SetText(TextFactory::FromPlainString("Bubbles"));
    ASSERT_EQ(mover->TryFill(mover->GetService().RandomSlots(3)), ChangeStatus::Done);
    modes->Set(UiMode::Fish);
    fish->TrySelect(tank.Get(), mover);
    const auto before = other->GetFish().Items().Count();
    auto move = [&](const Ref<ITank>& target) {
        fish->MoveToOtherTank(All, tank, mover);
        Ref request = &TopRequest<PickerRequest<ITank>>();
        EXPECT_EQ(request->list(), std::vector{other});
        screens->OpenScreens().back()->Close();
        request->Answer(target);
        RunFor(0.2f);
    };
    move(nullptr);
    EXPECT_EQ(screens->OpenScreenCount(), 0) << "staying needs no explanation";

    tank->SetOrigin(TankOrigin::Shared);   // which lets nothing out
    move(other);
    EXPECT_TRUE(IsShown("That can’t be done right now."));
    EXPECT_TRUE(tank->GetFish().Items().Contains(mover));
    EXPECT_EQ(other->GetFish().Items().Count(), before) << "it isn't in both";

    CloseAll();
    tank->SetOrigin(TankOrigin::Created);
    move(other);
    EXPECT_TRUE(IsShown("Fish moved"));
    EXPECT_FALSE(tank->GetFish().Items().Contains(mover));
    ASSERT_EQ(other->GetFish().Items().Count(), before + 1);
    auto moved = other->GetFish().Items()[before];
    EXPECT_FALSE(fish->Selected().Value());
    fish->Copy(All, other, moved);
    ASSERT_EQ(other->GetFish().Items().Count(), before + 2);
    for (auto& each : {moved, other->GetFish().Items()[before + 1]}) {
        EXPECT_EQ(each->Name().GetText()->GetString(), "Bubbles");
        EXPECT_EQ(each->Slots(), mover->Slots());
        EXPECT_EQ(each->GetValues(), mover->GetValues());
    }
}

TEST_F(AssignTest, AFishStaysIfTheOtherTankFillsMeanwhile) {
    auto other = AddTank();
    auto fill = [&](int room) {
        while (other->GetService().RoomForFish() > room) other->GetFish().AddUnchecked(NewRecord<FishModule>(*other));
    };
    fill(3);
    auto mover = tank->GetFish().Items()[0];
    fish->OpenSetup(All, other, mover->GetLink());
    EXPECT_EQ(TopRequest<SetupRequest<Fish>>().maxCount, 3);
    CloseAll();

    fish->MoveToOtherTank(All, tank, mover);
    Ref request = &TopRequest<PickerRequest<ITank>>();
    screens->OpenScreens().back()->Close();
    fill(0);
    const auto count = other->GetFish().Items().Count();
    request->Answer(other);
    EXPECT_TRUE(IsShown("There is no room for another fish."));
    EXPECT_TRUE(tank->GetFish().Items().Contains(mover));
    EXPECT_EQ(other->GetFish().Items().Count(), count);
    EXPECT_TRUE(request->list().empty()) << "a full tank isn't offered";
}

/// Needs a tank that is twice as wide as the fish is long, and as deep.
struct LongSpecies final : FishData {
    LongSpecies() {
        identity = {IdentityKind::Species, "long"};
        size = {.range = {20, 30}, .initial = 30};
    }
    float LimitSize(float requested, const VesselSize& vessel) const override {
        return std::min({requested, vessel.Width() / 2, vessel.Depth()});
    }
    std::optional<VesselShape> SmallestVesselFor(float length) const override { return VesselShape::Box(2 * length, length, 10); }
};

TEST_F(AssignTest, ATankThatIsTooSmallSaysHowMuchRoomTheFishNeeds) {
    const Ref<SpeciesLink> species = Links().Get(Ref<FishData>(New<LongSpecies>()));
    const auto lake = VesselShape::Box(200, 100, 100);
    const Fish giant(game, FishSeed::Of(species, 0, lake), lake);
    ASSERT_EQ(giant.Size(), 30);
    EXPECT_EQ(FishRefusalText(FishModule::AddResult::Discouraged, giant, *tank)->GetString(),
              "This fish is too long for the tank. It needs one of at least 31 × 12 × 20\u00A0in.");
}

}
}
