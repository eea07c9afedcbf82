#include "api/ISavedState.h"
#include "persistence/web/WebSettings.h"
#include "state/storage/GameStateSnapshot.h"
#include "state/support/ISupportService.h"
#include "support/GameScreensTest.h"
#include "ui/service/UiService.h"
#include "ui/switches/UiModes.h"
#include <random>

namespace game {
namespace {

using UiServiceTest = GameScreensTest;

TEST_F(UiServiceTest, SwitchesModesAndGamesStayInOrder) {
    std::mt19937 random(7);
    auto below = [&](int limit) { return int(random() % unsigned(limit)); };
    std::vector<WeakRef<IGameState>> former;
    ViewSwitch<bool>* const views[] = {&ui->switches->frontView, &ui->switches->walkMode, &ui->switches->nightMode,
                                       &ui->switches->roomShown, &ui->switches->pause,    &ui->switches->tankHidden};
    const std::function<void()> steps[] = {
        [&] { views[below(std::ssize(views))]->TrySet(below(2), game.Get()); },
        [&] { views[below(std::ssize(views))]->Set(below(2)); },
        [&] { ui->modes->TrySet(UiMode(below(int(UiMode::FirstDiveActivityStep) + 1))); },
        [&] { ui->StepBack(); },
        [&] {
            game->SetTarget(below(2) && tank ? TargetRef::ForTank(tank) : TargetRef::ForValue(*game), TargetNotice::Silent);
            ui->OnTargetChanged(game->GetTarget());
        },
    };
    for (int step = 1; step <= 1000; ++step) {
        steps[below(std::ssize(steps))]();
        ASSERT_FALSE(ui->switches->frontView.Get() && ui->switches->walkMode.Get()) << "after step " << step;
        if (ui->switches->groundEdit.Get()) ASSERT_TRUE(UiModes::Is<ModeRole::Ground>(ui->modes->Get())) << "after step " << step;
        if (step % 100 != 0) continue;
        former.emplace_back(game);
        Begin(GameKind(below(3)));
        ui->ResetForGameState();
        Settle();
    }
    for (auto& old : former) EXPECT_FALSE(old.Lock()) << "game " << &old - former.data();
    EXPECT_EQ(Errors(), 0);
}

TEST_F(UiServiceTest, APauseAndWalkingEndWithTheWatchingAndWithTheTank) {
    auto& switches = *ui->switches;
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"home", [&] { ui->modes->Set(UiMode::Home); }},
        {"another target", [&] { ui->OnTargetChanged(TargetRef::ForValue(*game)); }},
    };
    for (auto& [name, end] : ends) {
        ui->modes->Set(UiMode::Activity);
        switches.pause.Set(true);
        switches.walkMode.Set(true);
        ui->modes->Set(UiMode::ActivityStep);
        EXPECT_TRUE(switches.pause.Get() && switches.walkMode.Get()) << "only the buttons have gone";
        end();
        EXPECT_FALSE(switches.pause.Get() || switches.walkMode.Get()) << name;
    }
}

TEST_F(UiServiceTest, AnotherGameBeginsWithItsTankInFullView) {
    auto& switches = *ui->switches;
    ViewSwitch<bool>* const hiding[] = {&switches.frontView, &switches.nightMode, &switches.tankHidden};
    for (auto view : hiding) view->Set(true);
    switches.roomShown.Set(false);
    Begin(GameKind::Relaxed);
    ui->ResetForGameState();
    for (auto view : hiding) EXPECT_FALSE(view->Get());
    EXPECT_TRUE(switches.roomShown.Get());
}

/// Support has left `game` for the player.
struct GameFromSupport final : ISupportService {
    explicit GameFromSupport(ServiceContainer& context) : context(context) {}
    std::string ReportText() const override { return {}; }
    Ref<AsyncResult<SaveResult>> PrepareReport() override { return {}; }
    Ref<AsyncResult<LoadResult<GameStateSnapshot>>> FetchState() override {
        return New<AsyncResult<LoadResult<GameStateSnapshot>>>(context, game);
    }

    ServiceContainer& context;
    LoadResult<GameStateSnapshot> game{LoadStatus::NothingStored};
};

TEST_F(UiServiceTest, AGameFromSupportReplacesTheRunningOneAfterTwoQuestions) {
    auto support = New<GameFromSupport>(services);
    services.Register<ISupportService>(support);
    std::string answers;
    auto fetch = [&] {
        ui->screens->CloseAll();
        ui->FetchSupportGameState([&](auto& fetched) { answers += fetched ? 'y' : 'n'; });
        Settle();
    };
    fetch();
    EXPECT_TRUE(IsShown("No game has been sent back to you yet."));
    EXPECT_EQ(answers, "n");

    support->game = {LoadStatus::Loaded, game->CreateSnapshot()};
    fetch();
    Press("Yes");
    EXPECT_EQ(answers, "n") << "it asks once more";
    Press("Yes");
    EXPECT_EQ(answers, "ny");
    fetch();
    Press("No");
    EXPECT_EQ(answers, "nyn");

    support->game.value->refused = true;
    fetch();
    EXPECT_TRUE(IsShown("This game was saved by a newer version"));
    EXPECT_EQ(answers, "nynn");
}

TEST_F(UiServiceTest, TheGameFromSupportIsOfferedWhereTheReportIsSent) {
    auto offers = [&] {
        ui->screens->CloseAll();
        ui->OfferSupportReport();
        Settle();
        return IsShown("Load the game you got back");
    };
    EXPECT_FALSE(offers()) << "without a web service";
    auto web = New<WebSettings>();
    web->host = "example.com";
    services.Register<WebSettings>(web);
    EXPECT_TRUE(offers());
}

TEST_F(UiServiceTest, MarksASavedGame) { EXPECT_EQ(services.Resolve<ISavedStateOf<SavedStateId::Ui>>().ExportState(), Bytes{1}); }

}
}
