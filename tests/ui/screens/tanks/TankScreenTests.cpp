#include "records/catalogue/SkipWatch.h"
#include "state/collections/WorkshopTanks.h"
#include "support/FakeSteam.h"
#include "support/PickingTest.h"
#include "ui/controllers/TargetController.h"
#include "ui/screens/tanks/TankChooserScreen.h"
#include "ui/screens/tanks/TankSizeScreen.h"
#include "ui/service/UiService.h"

using namespace engine;
using testing::IsEmpty;

namespace game {
namespace {

/// The game's own screens and services, with three tanks.
struct TankScreenTest : ControllerTest {
    TankScreenTest() {
        CloseAll();
        screens = ui->screens;
        screens->SetRoot(canvasObject);
        ui->modes->SetGame(game);
        AddTank();
        AddTank();
        game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
    }
    ~TankScreenTest() override { CloseAll(); }

    Ref<TankChooserScreen> OpenChooser(const Action& leave = {}) {
        ui->tanks->Choose([this](const Ref<ITank>& chosen) { picked.push_back(chosen); }, {}, leave);
        RunFor(1);
        return screens->Find<TankChooserScreen>();
    }
    Ref<TankSizeScreen> OpenSize() {
        ui->tanks->Create([this](const Ref<ITank>& created) { picked.push_back(created); });
        RunFor(1);
        return screens->Find<TankSizeScreen>();
    }
    const ReorderableList<Ref<ITank>>& Tanks() const { return game->GetTankSet().Items(); }

    Ref<UiService> ui = UiService::Register(services, GetScreenTable());
    std::vector<Ref<ITank>> picked;
};

TEST_F(TankScreenTest, ATankIsSelectedThenChosen) {
    auto screen = OpenChooser();
    EXPECT_EQ(screen->Selected(), tank);
    auto other = Tanks()[1];
    auto& row = screen->list->Rows().FindCell(1)->GetGameObject();
    Click(row);
    EXPECT_EQ(screen->Selected(), other);
    EXPECT_THAT(picked, IsEmpty());
    Click(row);
    Click(row);
    EXPECT_THAT(picked, testing::ElementsAre(other));
    EXPECT_EQ(game->GetTarget().GetTank(), other);
}

TEST_F(TankScreenTest, ARenamedTankMovesToItsPlaceInTheOrder) {
    auto screen = OpenChooser();
    screen->list->sorted->headers->clicked(SortColumn::GivenName);
    for (auto name : {"Zoo", "Attic"}) {
        tank->Name().TrySetText(New<PlainText>(name));
        Run(2);
        auto& shown = screen->list->Rows().Items();
        EXPECT_EQ(*name == 'Z' ? shown.back() : shown.front(), tank) << name;
        EXPECT_EQ(screen->Selected(), tank);
    }
}

TEST_F(TankScreenTest, ATabOffersOnlyItsOwnTanks) {
    auto screen = OpenChooser();
    auto& remove = *screen->card->buttons[std::size_t(TankAction::Remove)];
    EXPECT_TRUE(remove.IsInteractable());
    screen->tabs->clicked(1);
    EXPECT_FALSE(screen->Selected());
    EXPECT_FALSE(remove.IsInteractable());
    screen->tabs->clicked(0);
    EXPECT_EQ(screen->Selected(), tank);
}

TEST_F(TankScreenTest, ClosingTheFirstScreenOfAGameAsksToLeaveIt) {
    int questions = 0;
    OpenChooser([&] { ++questions; });
    EXPECT_TRUE(screens->IsTankCovered().Value()) << "no panels beside it: there is no tank yet";
    EXPECT_TRUE(screens->CloseTopmost());
    EXPECT_EQ(questions, 1);
    EXPECT_EQ(screens->OpenScreenCount(), 1);
    CloseAll();
    EXPECT_FALSE(screens->IsTankCovered().Value());
    OpenChooser();
    EXPECT_TRUE(screens->CloseTopmost());
    EXPECT_EQ(screens->OpenScreenCount(), 0);
}

TEST_F(TankScreenTest, ATankThatIsSoldMeanwhileIsNoLongerOffered) {
    auto screen = OpenChooser();
    ui->tanks->Remove({}, tank);
    Run(2);
    EXPECT_EQ(screen->list->Rows().ItemCount(), 2);
    EXPECT_EQ(screen->Selected(), game->GetTarget().GetTank());
    EXPECT_NE(screen->Selected(), tank);
}

TEST_F(TankScreenTest, AnItemThatIsWithdrawnTakesItsTankWithIt) {
    struct Item final : ILocalWorkshopItem {
        const SharedTankInfo& Info() const override { return info; }
        bool IsLoaded() const override { return true; }
        Ref<ITank> RestoreIntoTank(const Ref<IGameState>&) const override {
            SkipWatch::NoteUnknownFish();
            return tank;
        }
        SharedTankInfo info{.id = 7};
        Ref<ITank> tank;
    };
    auto steam = New<FakeSteam>();
    services.Register<ISteamService>(steam);
    auto item = New<Item>();
    item->tank = EmptyTank();
    item->tank->SetOrigin(TankOrigin::Shared);
    steam->items.Add(item);
    game->GetWorkshopTanks().Start();

    auto screen = OpenChooser();
    screen->tabs->clicked(2);
    screen->Select(item->tank);
    EXPECT_EQ(screen->Selected(), item->tank);
    EXPECT_TRUE(IsShown("Workshop tank. This version of the game doesn’t know some of its fish."));
    EXPECT_FALSE(TankCardView::Allows(TankAction::Copy, item->tank.Get()));
    EXPECT_TRUE(TankCardView::Allows(TankAction::Withdraw, item->tank.Get()));
    steam->items.Clear();
    Run(2);
    EXPECT_FALSE(screen->Selected()) << "the one on show is on another tab";
    EXPECT_EQ(screen->list->Rows().ItemCount(), 0);
    game->GetWorkshopTanks().Stop();
}

TEST_F(TankScreenTest, EachKindOfGameHasItsTabsAndThoseOfSteamNeedIt) {
    const struct {
        GameKind kind;
        bool hasSteam;
        std::vector<const char*> tabs;
    } cases[] = {{GameKind::Simulation, true, {"Your tanks", "Ready-made tanks", "Workshop tanks"}},
                 {GameKind::Simulation, false, {"Your tanks", "Ready-made tanks"}},
                 {GameKind::Relaxed, true, {"Your tanks", "Workshop tanks"}}};
    auto steam = New<FakeSteam>();
    services.Register<ISteamService>(steam);
    for (auto& [kind, hasSteam, tabs] : cases) {
        steam->isAvailable = hasSteam;
        game = New<GameState>(services, kind, 0);
        ui->modes->SetGame(game);
        OpenChooser();
        for (auto tab : {"Your tanks", "Ready-made tanks", "Workshop tanks"})
            EXPECT_EQ(IsShown(tab), std::ranges::find(tabs, std::string_view(tab)) != tabs.end()) << tab;
        auto& share = screens->Find<TankChooserScreen>()->card->buttons[std::size_t(TankAction::Share)];
        EXPECT_EQ(share->GetGameObject().IsActiveSelf(), hasSteam);
        CloseAll();
    }
}

TEST_F(TankScreenTest, ACopyIsChosenAtOnce) {
    auto screen = OpenChooser();
    auto& copy = *screen->card->buttons[std::size_t(TankAction::Copy)];
    copy.onClick.Raise();
    copy.onClick.Raise();   // the screen is closing
    ASSERT_EQ(picked.size(), 1u);
    EXPECT_NE(picked[0], tank);
    EXPECT_EQ(Tanks().Count(), 4);
}

TEST_F(TankScreenTest, ANewTankIsSetUpOnce) {
    auto screen = OpenSize();
    screen->width->GetHost()->SetValue(70);
    screen->waters->clicked(1);
    for (auto name : {std::string(), std::string(10'000, 'x'), std::string("\u05d0\u05e7\u05d5\u05d5\u05e8\u05d9\u05d5\u05dd")}) {
        screen->Tank().Name().TrySetText(New<PlainText>(name));
        EXPECT_FALSE(screen->Tank().Name().GetText()->GetString().empty());
        EXPECT_LE(screen->Tank().Name().GetText()->GetString().size(), 100u);
    }
    screen->confirmButton->onClick.Raise();
    screen->confirmButton->onClick.Raise();
    ASSERT_EQ(picked.size(), 1u);
    EXPECT_EQ(Tanks().Count(), 4);
    EXPECT_EQ(picked[0]->GetShape().AsBox()->length, 70);
    EXPECT_EQ(picked[0]->GetWaterType(), WaterType::Salt);
}

TEST_F(TankScreenTest, ATankThatCannotBePaidForIsNotMade) {
    FirstLink<TankModule>()->GetOrCreate()->price = Amount(AmountKind::Ten, 1'000'000);
    auto screen = OpenSize();
    Press("Set up this tank");
    EXPECT_THAT(picked, IsEmpty());
    EXPECT_EQ(Tanks().Count(), 3);
    EXPECT_EQ(screens->OpenScreenCount(), 2) << "the player is told why, and can go on";
}

}
}
