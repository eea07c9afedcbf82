#include "content/BuiltInControls.h"
#include "modules/dives/DiveSiteSet.h"
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "support/GameScreensTest.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/StageController.h"
#include "ui/screens/pickers/DiveSitePickerScreen.h"
#include "ui/screens/pickers/NewDiveSiteScreen.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game {
namespace {

struct LoadingScene : BuiltInControls {
    using BuiltInControls::BuiltInControls;
    SwitchCheck CheckPause(bool) const override { return isEmpty ? SwitchCheck::Blocked : SwitchCheck::Allowed; }

    bool isEmpty = false;
};

struct SiteScreenTest : GameScreensTest {
    SiteScreenTest() {
        services.Register<IGameControls>(scene);
        Begin(GameKind::Staged);
    }

    DiveSiteSet& Sites() const { return game->GetDiveSiteSet(); }
    Ref<DiveSite> AddSite(const char* name) {
        auto site = New<DiveSite>(game, DiveSite::Seed::Of(FirstLink<DiveSiteModule>()));
        site->Name().SetText(New<PlainText>(name));
        Sites().AddUnchecked(site);
        return site;
    }
    Ref<DiveSitePickerScreen> OpenSites() {
        ui->dives->Choose([this](const Ref<DiveSite>& site) { picked.push_back(site); });
        Settle();
        return ui->screens->Find<DiveSitePickerScreen>();
    }
    PickerRowView& RowOf(const DiveSitePickerScreen& screen, const Ref<DiveSite>& site) {
        auto& rows = screen.list->Rows();
        return dynamic_cast<PickerRowView&>(*rows.FindCell(rows.IndexOf(site)));
    }

    Ref<LoadingScene> scene = New<LoadingScene>(services);
    std::vector<Ref<DiveSite>> picked;
};

TEST_F(SiteScreenTest, ThePointerAloneLeadsFromHomeToADive) {
    ui->OpenHome();
    Press("Dive sites");
    EXPECT_FALSE(DiveSiteCardView::Allows(DiveSiteAction::Choose, nullptr)) << "there is no site yet";
    Press("New dive site");
    Press("Lagoon");
    Press("Add this dive site");
    ASSERT_EQ(Sites().Items().Count(), 1);
    Press("Dive here");
    auto site = Sites().Items()[0];
    EXPECT_EQ(site->GetData().code, DiveSiteCode::Lagoon);
    EXPECT_EQ(game->GetTarget().GetDiveSite(), site);
    EXPECT_THAT(ui->screens->OpenScreens(), IsEmpty());
    EXPECT_EQ(ui->modes->Get(), UiMode::DiveHome);
}

TEST_F(SiteScreenTest, TheOrderIsDraggedAndSaved) {
    auto first = AddSite("Arch"), second = AddSite("Bend"), third = AddSite("Cave");
    auto screen = OpenSites();
    MoveTo(RowOf(*screen, third).handle->GetGameObject());
    InterfaceTest::Press();
    MoveTo(CenterOf(RowOf(*screen, first).GetGameObject()) + Vector2(0, 10));   // above the middle of its row
    Release();
    Settle();
    EXPECT_THAT(Sites().Items().ToArray(), ElementsAre(third, first, second));
    auto saved = game->GetKindPart().CreateSnapshot();
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->diveSites[0].site->name, "Cave");

    Press("Name");   // sorted by it, the list has no order of its own
    EXPECT_FALSE(RowOf(*screen, first).handle->dragged);
}

TEST_F(SiteScreenTest, ASiteIsSelectedThenPickedOnce) {
    auto first = AddSite("Arch"), second = AddSite("Bend");
    auto screen = OpenSites();
    EXPECT_FALSE(screen->Selected());
    Press("Bend");
    EXPECT_EQ(screen->Selected(), second);
    Press("Copy");
    ASSERT_EQ(Sites().Items().Count(), 3);
    EXPECT_EQ(screen->Selected(), Sites().Items()[2]);
    Sites().Sell(screen->Selected());
    Settle();
    EXPECT_FALSE(screen->Selected()) << "it is gone";
    EXPECT_THAT(picked, IsEmpty());

    Press("Arch");
    auto& choose = *screen->card->buttons[std::size_t(DiveSiteAction::Choose)];
    choose.onClick.Raise();
    choose.onClick.Raise();
    Settle();
    EXPECT_THAT(picked, ElementsAre(first));
}

TEST_F(SiteScreenTest, AGameThatIsGoneLeavesNothingToPick) {
    auto site = AddSite("Arch");
    auto screen = OpenSites();
    ui->dives->Create();
    Settle();
    auto setUp = ui->screens->Find<NewDiveSiteScreen>();
    auto former = game;
    states->game = game = New<GameState>(services, GameKind::Staged, 0);
    ui->SetGameState(game);
    setUp->confirmButton->onClick.Raise();
    EXPECT_EQ(former->GetDiveSiteSet().Items().Count(), 1) << "a game that is over stays as it is";
    EXPECT_EQ(Sites().Items().Count(), 0);

    former = nullptr;
    site = nullptr;
    screen->Reload();
    EXPECT_EQ(screen->list->Rows().ItemCount(), 0);
    Settle();
}

TEST_F(SiteScreenTest, AStageShowsHowItStandsUntilItIsPlayed) {
    auto& part = game->GetKindPart();
    auto stage = part.FindStage(StageKind::Tank);
    auto choose = [&] {
        ui->stages->Choose();
        Press("The tank");
    };
    choose();
    EXPECT_EQ(TopScreen(), ScreenId::StageStatus);
    EXPECT_TRUE(IsShown("Lay out the"));
    EXPECT_FALSE(IsShown("Begin again"));
    Press("Begin");
    EXPECT_EQ(part.CurrentStage().Value(), stage);
    EXPECT_TRUE(stage->IsStarted());

    stage->Stage::Complete();
    choose();
    EXPECT_TRUE(IsShown("Finished"));
    auto former = game->GetTarget().GetTank();
    Press("Begin again");
    Press("No");
    EXPECT_TRUE(stage->IsFinished());
    Press("Begin again");
    Press("Yes");
    EXPECT_FALSE(stage->IsFinished());
    EXPECT_NE(game->GetTarget().GetTank(), former);
    EXPECT_THAT(ui->screens->OpenScreens(), IsEmpty());
}

TEST_F(SiteScreenTest, AFinishedDiveLeadsToTheNextStage) {
    auto& part = game->GetKindPart();
    auto dive = As<DiveStage>(part.FindStage(StageKind::FirstDive));
    auto watch = [this] {   // as the program does in every frame
        Settle();
        ui->stages->Watch();
        Settle();
    };
    ui->stages->Choose();
    Press("First dive");
    Press("Begin");
    ui->stages->Choose();
    Press("First dive");
    EXPECT_TRUE(IsShown("In progress")) << "as the list says";
    Press("Continue");
    watch();
    EXPECT_EQ(ui->modes->Get(), UiMode::FirstDiveMain);
    ui->stages->ShowCurrent();
    Settle();
    EXPECT_FALSE(IsShown("Begin")) << "the player is in the midst of it";
    Press("Continue");
    for (auto& species : dive->Species()) dive->Goal().ReportObserved({.species = species->GetIdentity()});
    watch();
    EXPECT_TRUE(IsShown("Well done"));
    Press("Play “The tank”");
    EXPECT_EQ(part.CurrentStage().Value()->GetKind(), StageKind::Tank);
    watch();
    EXPECT_EQ(TopScreen(), ScreenId::StageStatus) << "it says what it asks for";
    Press("Continue");   // the built-in content finds every tank half done
    scene->isEmpty = true;
    watch();
    EXPECT_EQ(ui->modes->Get(), UiMode::StageTankHome) << "the editor needs the tank";
    scene->isEmpty = false;
    watch();
    EXPECT_EQ(ui->modes->Get(), UiMode::StageTankDecorations);
}

TEST_F(SiteScreenTest, AStageThatWasLeftIsInProgressAfterLoading) {
    auto& part = game->GetKindPart();
    ASSERT_TRUE(part.SelectStage(StageKind::SecondDive, false));
    part.CurrentStage().Value()->Activate();
    ui->stages->Resume();
    ui->stages->Watch();
    Settle();
    EXPECT_TRUE(IsShown("In progress"));
    Press("Continue");
}

TEST_F(SiteScreenTest, WhatIsScannedIsCounted) {
    auto dive = As<DiveStage>(game->GetKindPart().FindStage(StageKind::SecondDive));
    auto scan = [&](std::vector<int> scanned) {
        dive->Goal().ReportScans({.scanned = std::move(scanned), .total = 4});
        ui->stages->Watch();
        Run(2);
    };
    ui->stages->Choose();
    Press("Second dive");
    Press("Begin");
    scan({2});
    EXPECT_FALSE(IsShown("1 of 4 scanned")) << "that was in an earlier session";
    scan({2, 0});
    EXPECT_TRUE(IsShown("2 of 4 scanned"));
}

}
}
