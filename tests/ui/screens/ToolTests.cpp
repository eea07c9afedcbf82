#include "modules/decorations/DecorationSet.h"
#include "modules/filters/WaterFilter.h"
#include "modules/fish/FishSet.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "support/TankScreensTest.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/dialogs/NoticeScreen.h"
#include "ui/lists/PickerRowView.h"
#include "ui/panels/PopupLayer.h"
#include "ui/panels/SceneSurface.h"
#include "ui/screens/home/HomeScreen.h"
#include "ui/screens/tools/ActivityWatcher.h"
#include "ui/screens/tools/BrushButton.h"
#include "ui/screens/tools/ControlHints.h"
#include "ui/screens/tools/FoundFish.h"
#include "ui/screens/tools/Tools.h"
#include "ui/views/ActionButtonView.h"

using namespace engine;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace game {
namespace {

struct ToolTest : TankPanelsTest {
    /// All but what lies over the whole scene.
    std::vector<std::size_t> OpenRows() const {
        using enum PanelPlace;
        return TankPanelsTest::OpenRows({Actions, List, Hints, Inspector, Tools});
    }
    /// What builds the open bars, tools and hints.
    auto OpenTools() const { return OpenBuilders({PanelPlace::Actions, PanelPlace::Tools, PanelPlace::Hints}); }
    /// Each panel lies within the window, beside the tank's middle and all others.
    void ExpectApart() const {
        const Rect window{0, 0, 1280, 720};
        std::vector<std::pair<Rect, std::string>> taken{{{1280 / 3.0f, 720 * 0.15f, 1280 / 3.0f, 720 * 0.65f}, "the middle"}};
        for (auto row : OpenRows()) {
            const auto area = AreaOf(*panels->FindOpen(row));
            const auto name = "the panel of row " + std::to_string(row);
            EXPECT_TRUE(Holds(window, area)) << name << " leaves the window";
            for (auto& [other, otherName] : taken) EXPECT_FALSE(Overlap(area, other)) << name << " lies on " << otherName;
            taken.emplace_back(area, name);
        }
    }
    template <class Part> std::vector<Ref<Part>> Parts() const { return panels->GetGameObject().GetComponentsInChildren<Part>(); }
    std::vector<std::string> Texts() const {
        std::vector<std::string> texts;
        for (auto& label : Parts<TextLabel>()) texts.push_back(label->GetText());
        return texts;
    }
    Ref<ActionButtonView> Find(std::string_view caption) {
        Run(2);
        for (auto& view : Parts<ActionButtonView>())
            for (auto& label : view->GetGameObject().GetComponentsInChildren<TextLabel>(true))
                if (label->GetText() == caption) return view;
        throw ArgumentError("There is no button “" + std::string(caption) + "”.");
    }
    void PressAction(std::string_view caption) { Click(Find(caption)->GetGameObject()); }
};

TEST_F(ToolTest, EachModeHasItsBarsAndLeavesTheMiddleFree) {
    using namespace Tools;
    std::map<int, std::vector<Builder*>> expected;
    auto add = [&](std::initializer_list<int> modes, std::initializer_list<Builder*> more) {
        for (auto mode : modes) expected[mode].insert(expected[mode].end(), more);
    };
    add({0, 1, 10, 12}, {BuildFreeGameBar});
    add({13, 14, 25}, {BuildStagedGameBar});
    add({28, 29, 31, 39, 40, 42, 44, 45, 47}, {BuildDiveBar});
    add({33, 34, 37}, {BuildStageTankBar});
    add({1, 2, 3, 4, 5, 6, 7, 8, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23}, {BuildEditorBar});
    add({34, 35}, {BuildStageTankEditorBar});
    add({12}, {BuildCareBar});
    add({9, 11, 24, 26, 30, 32, 36, 38, 41, 43, 46, 48}, {BuildIdleBar});
    add({2, 17}, {BuildGroundBrushBar});
    add({4, 19}, {BuildDressingBrushBar});
    add({0, 13, 33}, {BuildTankTime});
    for (int mode = 0; mode < 48; ++mode)
        if (!std::set{9, 11, 12, 24, 26, 27, 30, 32, 33, 34, 36, 38, 41, 43, 46}.contains(mode)) add({mode}, {BuildControlHints});

    std::set<std::vector<std::size_t>> seen;   // their texts are a third longer by then
    auto expectFit = [&] {
        if (!seen.insert(OpenRows()).second) return;
        EXPECT_THAT(FindFaults(), IsEmpty());
        ExpectApart();
    };
    for (int number = 0; number <= 48; ++number) {
        SCOPED_TRACE("mode " + std::to_string(number));
        const UiMode mode{std::uint8_t(number)};
        ui->modes->SetRemembered(mode);
        ui->modes->Set(mode, false);
        EXPECT_THAT(OpenTools(), ElementsAreArray(expected[number]));
        expectFit();
        if (UiModes::Is<ModeRole::Fish>(mode)) ui->fish->TrySelect(tank.Get(), tank->GetFish().Items()[0]);
        if (UiModes::Is<ModeRole::Decorations>(mode)) ui->decorations->TrySelect(tank.Get(), tank->GetDecorations().Items()[0]);
        expectFit();
    }
}

TEST_F(ToolTest, TheHintsFollowWhatIsSelected) {
    auto hints = [&] {
        std::vector<std::string_view> keys;
        for (auto& hint : FindControlHints(*ui)) keys.push_back(hint.textKey);
        return keys;
    };
    ui->modes->Set(UiMode::Decorations, false);
    EXPECT_EQ(hints().size(), 7);
    EXPECT_EQ(hints().back(), "Control.SelectDecoration");
    auto decoration = tank->GetDecorations().Items()[0];
    ui->decorations->TrySelect(tank.Get(), decoration);
    EXPECT_THAT(hints(),
                ElementsAre("Control.MoveCameraOrDecoration", "Control.TurnCamera", "Control.Zoom", "Control.ToggleTank",
                            "Control.NextDecoration", "Control.PreviousDecoration", "Control.StepDecoration",
                            "Control.ReverseDecorationStep", "Control.MoveOrTurn", "Control.RemoveDecoration", "Control.BackToList"));
    Run(2);
    EXPECT_THAT(Texts(), testing::Contains("Switch between moving and turning"));
    decoration->SetFlag(ItemState::Locked);
    Run(2);
    EXPECT_THAT(Texts(), testing::Not(testing::Contains("Switch between moving and turning")));

    ui->modes->Set(UiMode::Activity, false);
    ui->switches->frontView.Set(true);
    EXPECT_THAT(hints(), testing::Not(testing::Contains("Control.TurnCamera")));
    ui->switches->walkMode.Set(true);
    EXPECT_EQ(hints().front(), "Control.TurnCamera");
    EXPECT_EQ(hints().back(), "Control.ReverseWalk");
    ui->switches->hidesControlHints.Set(true);
    EXPECT_THAT(OpenTools(), ElementsAre(Tools::BuildFreeGameBar));

    ui->switches->hidesControlHints.Set(false);
    EXPECT_THAT(OpenTools(), testing::Contains(Tools::BuildControlHints));
    ui->OnTargetChanged(TargetRef::ForValue(*game));
    EXPECT_THAT(OpenTools(), ElementsAre(Tools::BuildFreeGameBar)) << "there is no tank";
}

TEST_F(ToolTest, ABrushIsTakenPutDownAndReversed) {
    TurnToStillWater();
    ui->modes->Set(UiMode::Ground, false);
    auto& brush = ui->ground->viewMode;
    EXPECT_EQ(brush.Value(), GroundViewMode::Height) << "the hints say that the buttons of the mouse use it";
    EXPECT_THAT(Texts(), testing::IsSupersetOf({testing::StartsWith("Size ("), testing::StartsWith("Strength (%)")}));
    auto signs = [&] {
        Run(2);
        std::string signs;
        for (auto& sign : Parts<BrushButton>()[0]->GetGameObject().GetComponentsInChildren<TextGraphic>()) signs += sign->GetText();
        return signs;
    };
    EXPECT_EQ(signs(), TextOf(Icon::ArrowUp) + TextOf(Icon::Hills) + TextOf(Icon::ArrowDown) + "Height");
    input.FeedKey(KeyCode::LeftShift, true);
    EXPECT_EQ(signs(), TextOf(Icon::ArrowDown) + TextOf(Icon::Hills) + TextOf(Icon::ArrowUp) + "Height");
    input.FeedKey(KeyCode::LeftShift, false);
    auto firstHint = [&] { return FindControlHints(*ui).front().textKey; };
    EXPECT_EQ(firstHint(), "Control.UseBrush");
    PressAction("Height");
    EXPECT_EQ(brush.Value(), GroundViewMode::None);
    EXPECT_EQ(firstHint(), "Control.MoveCamera");
    PressAction("Height");
    EXPECT_EQ(brush.Value(), GroundViewMode::Height);

    brush.Set(GroundViewMode::Coating);
    Run(2);
    EXPECT_EQ(brush.Value(), GroundViewMode::Coating);
    TurnTo(StockedConfig());   // where the coating grows by itself
    EXPECT_EQ(brush.Value(), GroundViewMode::Height);
    PressAction("Coat");
    EXPECT_EQ(brush.Value(), GroundViewMode::Height);
}

TEST_F(ToolTest, TimePassesForTheShownTank) {
    auto& water = tank->GetEquipment();
    const auto before = water.Now();
    Run(2);
    const auto buttons = Parts<TextButton>();
    const auto dayButton = *std::ranges::find_if(buttons, [](auto& button) { return button->label->GetText() == "1 day"; });
    const auto place = AreaOf(*dayButton);
    MoveTo(place.Center());
    scheduler->RunAll();
    Run(2);
    ASSERT_EQ(ui->screens->Popups()->Count(), 1);
    EXPECT_FALSE(Overlap(AreaOf(ui->screens->Popups()->GetTransform().GetChild(0)), AreaOf(*dayButton->GetTransform().Parent())))
        << "the hint covers the date";
    Click(dayButton->GetGameObject());
    for (int pass = 0; pass < 100 && water.Now() == before; ++pass) {
        scheduler->RunAll();
        Run();
    }
    EXPECT_EQ(water.Now() - before, 86400);
    EXPECT_THAT(Texts(), testing::Contains(testing::StartsWith("Day 2")));

    auto alert = TextOf(Icon::Alert);
    EXPECT_THAT(Texts(), testing::Not(testing::Contains(alert)));
    water.ConsumeSeconds(86400 * 1000);
    Run(2);
    EXPECT_THAT(Texts(), testing::Contains(testing::HasSubstr("is suffering"))) << "nobody has cared for the water";
    EXPECT_TRUE(place.Contains(AreaOf(*dayButton).Center())) << "the next click hits the same button";
    EXPECT_FALSE(dayButton->GetGameObject().GetComponent<HoverView>()->GetHoverText()) << "it would cover the sentence";
    ExpectApart();
    TurnToStillWater();
    EXPECT_THAT(OpenTools(), testing::Not(testing::Contains(Tools::BuildTankTime)));
}

TEST_F(ToolTest, TheMenuOpensFromEveryHome) {
    for (auto mode : {UiMode::Home, UiMode::StageHome, UiMode::StageTankHome}) {
        ui->modes->Set(mode, false);
        PressAction("Menu");
        EXPECT_TRUE(ui->screens->Find<HomeScreen>()) << int(mode);
        ui->screens->CloseAll();
        RunFor(0.5f);
    }
}

TEST_F(ToolTest, TheCamerasButtonAlsoEndsSwimming) {
    ui->modes->Set(UiMode::StageTankActivity, false);
    ui->switches->walkMode.Set(true);
    Click(Find("Bring the camera back to the front of the tank")->GetGameObject());
    EXPECT_FALSE(ui->switches->walkMode.Get());
}

TEST_F(ToolTest, HiddenButtonsLeaveOneThatBringsThemBack) {
    auto hide = Find("Hide the buttons and just watch");
    Click(hide->GetGameObject());
    EXPECT_EQ(ui->modes->Get(), UiMode::Idle);
    EXPECT_THAT(OpenTools(), ElementsAre(Tools::BuildIdleBar));
    auto watcher = Parts<ActivityWatcher>().at(0);
    auto isVisible = [&] {
        RunFor(0.5f);
        EXPECT_EQ(ui->tracker->IsRegistered(*watcher), watcher->IsPlayerActive());
        return watcher->IsPlayerActive() && watcher->GetGameObject().GetComponent<CanvasGroup>()->alpha == 1;
    };
    EXPECT_TRUE(isVisible());
    RunFor(ModeSwitch::IdleSeconds);
    EXPECT_FALSE(isVisible());
    MoveTo({600, 300});
    EXPECT_TRUE(isVisible());
    app->hasFocus.Set(false);
    EXPECT_FALSE(isVisible());
    app->hasFocus.Set(true);
    EXPECT_TRUE(isVisible());
    ui->switches->keepsButtonsWhenIdle.Set(true);
    RunFor(ModeSwitch::IdleSeconds);
    EXPECT_TRUE(isVisible());
    PressAction("Show the buttons");
    EXPECT_EQ(ui->modes->Get(), UiMode::Home);
}

TEST_F(ToolTest, ButtonsThatHideByThemselvesComeBackByThemselves) {
    auto play = [&](double seconds) {
        for (double time = 0; time < seconds; time += 0.1) {
            world.RunFrame(0.1f);
            app->FrameHandlers().Raise();
        }
    };
    const std::function<void()> activities[] = {[&] { MoveTo({600, 300}); }, [&] { Type(KeyCode::F); }};
    for (auto& isActive : activities) {
        MoveTo({300, 300});
        play(ModeSwitch::IdleSeconds / 2);
        input.FeedKey(KeyCode::K, true);
        play(0.2);
        input.FeedKey(KeyCode::K, false);
        play(ModeSwitch::IdleSeconds - 1);
        EXPECT_EQ(ui->modes->Get(), UiMode::Home) << "a key counts, too";
        play(2);
        EXPECT_EQ(ui->modes->Get(), UiMode::Idle);
        isActive();
        Run(2);
        EXPECT_EQ(ui->modes->Get(), UiMode::Home);
    }
}

TEST_F(ToolTest, HintsCoverNothingOfTheirPanel) {
    ui->modes->Set(UiMode::Fish, false);
    Run(20);
    auto expectBeside = [&](const Component& part) {
        MoveTo(part.GetGameObject());
        scheduler->RunAll();
        Run(2);
        ASSERT_EQ(ui->screens->Popups()->Count(), 1);
        const auto hint = AreaOf(ui->screens->Popups()->GetTransform().GetChild(0));
        EXPECT_FALSE(Overlap(hint, AreaOf(*part.GetGameObject().GetComponentInParent<PanelView>())));
        EXPECT_TRUE(Holds({0, 0, 1280, 720}, hint));
        MoveTo(Parts<ControlHintPanel>().at(0)->GetGameObject());
        EXPECT_FALSE(IsPointerOverPanels()) << "a click there goes on to the tank";
    };
    expectBeside(*Find("Decorations"));
    expectBeside(*Parts<PickerRowView>().at(1));
    ui->fish->TrySelect(tank.Get(), tank->GetFish().Items()[0]);
    expectBeside(*Find("Colours"));
}

TEST_F(ToolTest, ButtonsThatHaveJustComeBackAreNotPressed) {
    auto edit = Find("Edit");
    ui->modes->BeginIdling();
    Run(2);
    MoveTo(edit->GetGameObject());
    ui->modes->EndIdling();
    Run();
    Click(edit->GetGameObject());
    EXPECT_EQ(ui->modes->Get(), UiMode::Home) << "the player has meant another button";
    RunFor(0.5f);
    Click(edit->GetGameObject());
    EXPECT_EQ(ui->modes->Get(), UiMode::Main);
}

TEST_F(ToolTest, ADoubleClickOpensAnEditorAndNothingInIt) {
    auto doubleClick = [&](const GameObject& button) {
        Click(button);
        Run(6);
        Press();
        Release();
        Run(2);
    };
    doubleClick(Find("Edit")->GetGameObject());   // which would also close it
    EXPECT_EQ(ui->modes->Get(), UiMode::Main);
    doubleClick(Find("Fish")->GetGameObject());   // the list of fish opens in its place
    EXPECT_EQ(ui->modes->Get(), UiMode::Fish);
    EXPECT_EQ(ui->screens->OpenScreenCount(), 0);
    RunFor(0.5f);
    doubleClick(Find("Fish")->GetGameObject());
    EXPECT_EQ(ui->modes->Get(), UiMode::Main);
    EXPECT_EQ(ui->screens->OpenScreenCount(), 0);

    Click(Find("Menu")->GetGameObject());
    RunFor(0.3f);   // a slow double click
    Press();
    Release();
    EXPECT_EQ(ui->screens->OpenScreenCount(), 1) << "a click beside the menu would close it";
}

TEST_F(ToolTest, EscapeClosesTheListThenTheScreen) {
    auto typeEscape = [&] {
        for (auto held : {true, false}) {
            input.FeedKey(KeyCode::Escape, held);
            Run();
            app->FrameHandlers().Raise();
        }
    };
    ui->fish->OpenSetup({}, tank, tank->GetFish().Items()[0]->GetLink());
    RunFor(0.5f);
    Click(ui->screens->OpenScreens().at(0)->GetGameObject().GetComponentInChildren<Dropdown>()->GetGameObject());
    Run(2);
    ASSERT_TRUE(ui->tracker->HasPopup());
    RunFor(1);
    app->FrameHandlers().Raise();
    EXPECT_EQ(ui->screens->Popups()->Count(), 2) << "the list and what closes it, without a hint of what is below";
    typeEscape();
    EXPECT_FALSE(ui->tracker->HasPopup());
    EXPECT_EQ(ui->screens->OpenScreenCount(), 1);
    typeEscape();
    EXPECT_EQ(ui->screens->OpenScreenCount(), 0);
}

TEST_F(ToolTest, AFishIsDroppedIntoTheTankButNotOntoTheHintsOrAfterEscape) {
    ui->modes->Set(UiMode::Fish, false);
    Run(20);
    const Vector2 water(640, 400);
    auto drop = [&](const Vector2& place, bool escapes) {
        const int count = tank->GetFish().Items().Count();
        MoveTo(Parts<PickerRowView>().at(0)->GetGameObject());
        Press();
        MoveTo(water);
        MoveTo(place);
        input.FeedKey(KeyCode::Escape, escapes);
        Run();
        app->FrameHandlers().Raise();
        input.FeedKey(KeyCode::Escape, false);
        Release();
        return tank->GetFish().Items().Count() - count;
    };
    EXPECT_EQ(drop(CenterOf(Parts<PickerRowView>().at(1)->GetGameObject()), false), 0);
    EXPECT_FALSE(ui->screens->Find<NoticeScreen>()) << "the player has put it back";
    EXPECT_EQ(drop(CenterOf(Parts<ControlHintPanel>().at(0)->GetGameObject()), false), 0);
    EXPECT_TRUE(ui->screens->Find<NoticeScreen>()) << "it says what to do";
    RunFor(0.5f);
    EXPECT_EQ(drop(water, true), 0);
    EXPECT_EQ(ui->modes->Get(), UiMode::Fish);
    EXPECT_EQ(drop(water, false), 1);
}

TEST_F(ToolTest, ADiverSeesWhatWasFound) {
    const auto fish = tank->GetFish().Items()[0]->ToSeed();
    ui->dives->OnGameChanged();
    ui->modes->Set(UiMode::DiveMain, false);
    Run(2);
    EXPECT_THAT(Texts(), testing::Contains("No fish in the ring"));
    auto hints = [&] {
        Run(2);
        std::vector<std::string> hints;
        for (auto& place : Parts<FoundFishView>()) hints.push_back(place->GetHoverText()->GetString());
        return hints;
    };
    std::vector<std::string> expected(10, "Room for another find");
    EXPECT_EQ(hints(), expected);
    ASSERT_EQ(ui->dives->TryQueueFoundFish(fish), OfferStatus::Queued);
    Run(2);
    EXPECT_THAT(Texts(), testing::Contains("Click a found fish to put it into your tank."));
    expected[0] = fish.link->GetDisplayName() + ". Click to put it into your tank.";
    EXPECT_EQ(hints(), expected);

    DiveMap map{.diver = {0.25f, 0.5f}, .scannable = {{0.5f, 0.5f}, {1, 0}}};
    ui->dives->panel.map.Set(map);
    Run(2);
    const auto things = [&] {
        return std::ranges::count_if(Parts<Image>(), [](auto& part) { return part->GetGameObject().name == "Thing"; });
    };
    EXPECT_EQ(things(), 2);
}

TEST_F(ToolTest, AClickPutsAFoundFishIntoTheTankOfTheStage) {
    const auto fish = tank->GetFish().Items()[0]->ToSeed();
    auto findAndClick = [&](UiMode mode) {
        ui->dives->OnGameChanged();
        ui->modes->Set(mode, false);
        ASSERT_EQ(ui->dives->TryQueueFoundFish(fish), OfferStatus::Queued);
        Run(2);
        Click(Parts<FoundFishView>().at(0)->GetGameObject());
    };
    findAndClick(UiMode::DiveMain);
    EXPECT_EQ(ui->dives->FoundFish().Items().Count(), 1) << "a game without stages has no such tank";
    ASSERT_EQ(ui->screens->OpenScreenCount(), 1) << "the player is told";
    ui->screens->CloseAll();
    RunFor(1);

    game = New<GameState>(services, GameKind::Staged, 0);
    ui->SetGameState(game);
    findAndClick(UiMode::FirstDiveMain);
    EXPECT_TRUE(ui->dives->FoundFish().Items().IsEmpty());
    ASSERT_EQ(ui->dives->TryQueueFoundFish(fish), OfferStatus::Queued);
    Run(2);
    Press();   // a double click
    Release();
    EXPECT_EQ(ui->dives->FoundFish().Items().Count(), 1) << "the next fish has taken the place";
    auto& kept = As<TankStage>(game->GetKindPart().FindStage(StageKind::Tank))->GetTank()->GetFish().Items();
    ASSERT_EQ(kept.Count(), 1);
    EXPECT_EQ(kept[0]->GetLink(), fish.link);
}

}
}
