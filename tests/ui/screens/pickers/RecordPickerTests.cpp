#include "support/ControllerTest.h"
#include "ui/controllers/DeviceController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/TargetController.h"
#include "ui/picking/AssignRules.h"
#include "ui/screens/pickers/WaterFilterPickerScreen.h"
#include "ui/service/UiService.h"
#include <strings.h>

using namespace engine;

namespace game {
namespace {

constexpr std::int64_t Price = 30;

/// The game's own screens and services, with one stocked tank that has something in each place.
struct RecordPickerTest : ControllerTest {
    RecordPickerTest() {
        CloseAll();
        screens = ui->screens;
        screens->SetRoot(canvasObject);
        ui->modes->SetGame(game);
        game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
        auto relief = FirstLink<WallBackgroundModule>([](auto& data) { return data.kind == WallBackgroundKind::Modelled; });
        tank->GetWallBackgrounds().ReplaceAll({New<WallBackground>(game, WallBackgroundSeed::Of(relief, 0, MountClass{}))});
        floor->GetGroundCoatingSlot().SetCurrent(New<GroundCoating>(game, floor->DefaultCoating()));
        changer->SetItems({New<WaterChangerPlan>(changer->GetItemChoices()[0], 10)});
    }
    ~RecordPickerTest() override { CloseAll(); }

    std::int64_t Money() const { return game->GetAmounts().Get(AmountKind::Unit).value_or(0).ToInt64(); }
    void SetMoney(std::int64_t amount) { game->GetAmounts().Set({AmountKind::Unit, amount}); }
    Ref<WallBackground> Wall() const { return tank->GetWallBackgrounds().Items()[0]; }

    template <class Screen> std::vector<std::string> NamesOn(const Screen& screen) const {
        std::vector<std::string> names;
        for (auto& item : screen.list->Rows().Items()) names.push_back(item->GetDisplayName());
        return names;
    }
    template <class Screen> void CheckOrder(const Screen& screen) {
        auto& headers = *screen.list->sorted->headers;
        while (screen.list->sorted->GetSortCode() != SortCode::NameAscending) headers.clicked(SortColumn::Name);
        auto names = NamesOn(screen);
        EXPECT_GT(names.size(), 1u);
        EXPECT_TRUE(std::ranges::is_sorted(names, [](auto& a, auto& b) { return strcasecmp(a.c_str(), b.c_str()) < 0; }));
        headers.clicked(SortColumn::Name);
        std::ranges::reverse(names);
        EXPECT_EQ(NamesOn(screen), names);
    }
    /// Switches the chosen kinds off, and on again.
    template <class Screen> void CheckFilter(const Screen& screen, const std::vector<Ref<KindSet>>& groups) {
        const auto count = screen.list->Rows().ItemCount();
        for (auto& group : groups) {
            std::vector<ItemKind> kinds;
            for (auto kind : group->Allowed())
                if (group->Contains(kind)) kinds.push_back(kind);
            if (kinds.empty()) continue;
            for (auto kind : kinds) group->Remove(kind);
            Run(2);
            EXPECT_EQ(screen.list->Rows().ItemCount(), 0);
            EXPECT_TRUE(IsShown("Nothing matches the chosen kinds."));
            for (auto kind : kinds) group->Add(kind);
        }
        EXPECT_EQ(screen.list->Rows().ItemCount(), count);
    }

    /// Opens the picker, and clicks another record than the place holds.
    template <const auto& Picker, class T> void Check(const AssignRule<Picker, T>& rule, auto placeOf, bool isPaid = true) {
        SCOPED_TRACE(int(Picker.screen));
        using Listed = typename std::remove_cvref_t<decltype(Picker)>::Listed;
        SetMoney(Price);
        int answers = 0;
        rule.Run(*ui->dialogs, All, placeOf(), [&](auto&) { ++answers; });
        RunFor(1);
        auto screen = screens->Find<ListPickerScreen<Listed>>();
        ASSERT_TRUE(screen);
        const auto held = Picker.marked(placeOf());
        EXPECT_EQ(screen->Selected(), held);
        CheckOrder(*screen);
        if (Picker.rows->tankFilter) CheckFilter(*screen, tank->GetListSettings().GetKindSets(*Picker.rows->tankFilter));

        auto& rows = screen->list->Rows();
        const int index = rows.Items()[0] == held ? 1 : 0;
        const auto other = rows.Items()[std::size_t(index)];
        other->GetOrCreate()->price = {AmountKind::Unit, Price};
        rows.ScrollTo(index);
        Run(2);
        auto& row = rows.FindCell(index)->GetGameObject();
        Click(row);
        Click(row);
        RunFor(1);
        if (screens->OpenScreenCount() > 0) Press("Yes");
        RunFor(1);
        EXPECT_EQ(Picker.marked(placeOf())->GetIdentity(), other->GetIdentity());
        EXPECT_EQ(Money(), isPaid ? 0 : Price);
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(screens->OpenScreenCount(), 0);
        CloseAll();
    }

    Ref<WaterFilterPickerScreen> OpenFilters(const Ref<ITank>& owner) {
        ui->devices->AssignWaterFilter(All, owner);
        RunFor(1);
        return screens->Find<WaterFilterPickerScreen>();
    }
    FilterSizeView& SizesIn(const WaterFilterPickerScreen& screen, int row) {
        return *screen.list->Rows().FindCell(row)->GetGameObject().GetComponent<FilterSizeView>();
    }

    Ref<UiService> ui = UiService::Register(services, GetScreenTable());
    Ref<Ground> floor = tank->GetGroundSlot().CurrentRecord();
    Ref<WaterChanger> changer = tank->GetWaterChangers().Items()[0];
};

TEST_F(RecordPickerTest, EachListSortsFiltersAndFillsItsPlaceOnce) {
    auto stone = tank->GetDecorations().Items()[0];
    auto filter = tank->GetWaterFilters().Items()[0];
    auto unit = tank->GetDosingUnits().Items()[0];
    auto itself = [this] { return TankPlace{tank, tank}; };
    Check(
        AssignRules::DecorationCoatings,
        [&] {
            return CoatingPlace<Decoration>{tank, stone};
        },
        false);
    Check(AssignRules::WallCoatings, [&] { return CoatingPlace<WallBackground>{tank, Wall()}; });
    Check(AssignRules::GroundCoatings, [&] { return CoatingPlace<Ground>{tank, floor}; });
    Check(AssignRules::GroundMaterials, [&] { return MaterialPlace{tank, floor, 1}; });
    Check(AssignRules::Dressings, itself);
    Check(AssignRules::Rooms, itself);
    Check(
        AssignRules::FilterMedia,
        [&] {
            return MediumPlace{tank, filter, filter->Entries()[0]};
        },
        false);
    Check(
        AssignRules::Treatments,
        [&] {
            return ChannelPlace{tank, unit, unit->Items()[0]};
        },
        false);
    Check(
        AssignRules::WaterRecipes,
        [&] {
            return PlanPlace{tank, changer, changer->Items()[0]};
        },
        false);
    Check(AssignRules::WallBackgrounds, [&] { return WallPlace{tank, tank, MountClass{}}; });
}

TEST_F(RecordPickerTest, AFilterIsBoughtInTheSizeThatTheRowShows) {
    auto screen = OpenFilters(tank);
    CheckOrder(*screen);
    Run(2);
    Click(screen->list->Rows().FindCell(1)->GetGameObject());
    EXPECT_EQ(screens->OpenScreenCount(), 1) << "a click only selects it";
    const auto link = screen->Selected();
    EXPECT_EQ(link, screen->list->Rows().Items()[1]);
    link->GetOrCreate()->price = {AmountKind::Unit, Price};
    SetMoney(Price);

    auto& sizes = SizesIn(*screen, 1);
    EXPECT_TRUE(Holds(AreaOf(*screen->list), AreaOf(*sizes.chooseButton))) << "it isn't cut off";
    EXPECT_EQ(sizes.sizes->Selected(), int(ClassifySize(tank->GetShape().GetEquipmentShape())));
    sizes.sizes->clicked(int(WaterFilterSizeClass::LargeTank));
    EXPECT_EQ(SizesIn(*screen, 0).sizes->Selected(), int(ClassifySize(tank->GetShape().GetEquipmentShape())));
    const auto count = tank->GetWaterFilters().Items().Count();
    Click(sizes.chooseButton->GetGameObject());
    Click(sizes.chooseButton->GetGameObject());
    RunFor(1);
    ASSERT_EQ(tank->GetWaterFilters().Items().Count(), count + 1);
    auto bought = tank->GetWaterFilters().Items()[count];
    EXPECT_EQ(bought->GetLink(), link);
    EXPECT_EQ(bought->SizeClass(), WaterFilterSizeClass::LargeTank);
    EXPECT_EQ(Money(), 0);
    EXPECT_EQ(screens->OpenScreenCount(), 0);
}

TEST_F(RecordPickerTest, AFishGoesToThePickedTank) {
    auto other = AddTank();
    auto fish = tank->GetFish().Items()[0];
    ui->fish->MoveToOtherTank({}, tank, fish);
    RunFor(1);
    auto screen = screens->Find<ListPickerScreen<ITank>>();
    ASSERT_TRUE(screen);
    ASSERT_EQ(screen->list->Rows().Items(), std::vector{other});
    EXPECT_TRUE(screen->list->sorted->filters->BuildRule() == nullptr) << "all tanks have the same water";
    Click(screen->list->Rows().FindCell(0)->GetGameObject());
    RunFor(1);
    EXPECT_FALSE(tank->GetFish().Items().Contains(fish));
    EXPECT_EQ(screens->OpenScreenCount(), 0);
}

TEST_F(RecordPickerTest, NothingIsOfferedOrBoughtForATankThatIsGone) {
    auto sold = AddTank();
    auto screen = OpenFilters(sold);
    auto choose = SizesIn(*screen, 0).chosen;
    const auto count = sold->GetWaterFilters().Items().Count();
    ui->tanks->Remove({}, sold);
    Run(2);
    EXPECT_EQ(screen->list->Rows().ItemCount(), 0);
    EXPECT_TRUE(screen->list->Rows().emptyText->IsActiveAndEnabled());
    choose();
    EXPECT_EQ(sold->GetWaterFilters().Items().Count(), count);
}

TEST_F(RecordPickerTest, APriceThatRoseAboveThePurseIsRefused) {
    AssignRules::Rooms.Run(*ui->dialogs, All, {tank, tank});
    RunFor(1);
    auto screen = screens->Find<ListPickerScreen<Room::Link>>();
    const auto held = Pickers::Rooms.marked({tank, tank});
    const int index = screen->list->Rows().Items()[0] == held ? 1 : 0;
    SetMoney(Price);
    screen->list->Rows().Items()[std::size_t(index)]->GetOrCreate()->price = {AmountKind::Unit, Price + 1};
    Click(screen->list->Rows().FindCell(index)->GetGameObject());
    RunFor(1);
    EXPECT_EQ(Pickers::Rooms.marked({tank, tank}), held);
    EXPECT_EQ(Money(), Price);
    EXPECT_EQ(screens->OpenScreenCount(), 1) << "it says why";
}

}
}
