#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "modules/walls/WallBackgroundSet.h"
#include "support/TankScreensTest.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/fields/ValueEditor.h"
#include "ui/screens/inspectors/ChoiceButton.h"
#include "ui/screens/inspectors/Inspectors.h"
#include "ui/screens/tools/Tools.h"
#include "ui/views/ActionButtonView.h"

using namespace engine;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace game {
namespace {

struct InspectorTest : TankPanelsTest {
    Ref<Fish> FirstFish() const { return tank->GetFish().Items()[0]; }

    /// What builds the open panels at the right edge.
    auto OpenPanels() const { return OpenBuilders({PanelPlace::Inspector}); }
    /// Of these panels.
    template <class Part> std::vector<Ref<Part>> Parts() const {
        std::vector<Ref<Part>> parts;
        for (auto row : OpenRows({PanelPlace::Inspector}))
            std::ranges::copy(panels->FindOpen(row)->GetGameObject().template GetComponentsInChildren<Part>(), std::back_inserter(parts));
        return parts;
    }
    void PressAction(std::string_view caption) {
        Run(2);
        for (auto& view : Parts<ActionButtonView>())
            for (auto& label : view->GetGameObject().GetComponentsInChildren<TextGraphic>())
                if (label->GetText() == caption) return Click(view->GetGameObject());
        ADD_FAILURE() << "There is no button “" << caption << "”.";
    }
    /// Gives the tank a background with a coating, and opens its panel.
    Ref<WallBackground> EditCoatedWall() {
        auto& walls = tank->GetWallBackgrounds();
        for (auto& old : walls.Items().ToArray()) walls.RemoveUnchecked(old);
        for (auto& link : services.Resolve<ModuleLinks>().List<WallBackgroundModule>())
            if (link->GetOrCreate()->HasCoatings() && walls.Items().IsEmpty())
                walls.AddUnchecked(New<WallBackground>(game, WallBackgroundSeed::Of(link, 0, MountClass{})));
        ui->modes->Set(UiMode::WallBackgrounds, false);
        Run(20);
        return walls.Items()[0];
    }
    /// How many are subscribed to the tank's lists.
    int ListenerCount() const {
        int count = 0;
        auto add = [&](auto& set) { set.Items().Changes().ForEach([&](auto&) { ++count; }); };
        add(tank->GetFish());
        add(tank->GetDecorations());
        add(tank->GetWallBackgrounds());
        add(tank->GetLighting().GetLampList().Lamps());
        return count;
    }
};

TEST_F(InspectorTest, EachModeHasItsPanelsWhichFitAndNoOthers) {
    using namespace Inspectors;
    using Panels = std::vector<Builder*>;
    const std::map<int, std::pair<Panels, Panels>> expected = [] {
        std::map<int, std::pair<Panels, Panels>> panels;   // with something selected, and without
        auto add = [&](std::initializer_list<int> modes, Panels selected, Panels none) {
            for (auto mode : modes) panels[mode] = {selected, none};
        };
        add({5, 15, 20}, {BuildFish}, {BuildFishTank});
        add({3, 18}, {BuildDecoration}, {BuildDecorationTank});
        add({16}, {BuildStageDecoration}, {BuildStageDecorationTank});
        add({35}, {BuildStage, BuildStageDecoration}, {BuildStage, BuildStageDecorationTank});
        add({6, 21}, {BuildBarLight}, {BuildBarLight});
        add({2, 17}, {BuildGround}, {BuildGround});
        add({4, 19}, {BuildDressing}, {BuildDressing});
        add({7, 22}, {BuildWallBackground}, {BuildWallBackground});
        add({8, 23}, {BuildRoom}, {BuildRoom});
        add({33, 34, 39, 44}, {BuildStage}, {BuildStage});
        add({40}, {BuildStage, Tools::BuildDiveMap}, {BuildStage, Tools::BuildDiveMap});
        add({10, 25, 37}, {BuildWatching}, {BuildWatching});
        add({31, 42, 47}, {BuildDiveWatching}, {BuildDiveWatching});
        add({29}, {Tools::BuildFoundFish}, {Tools::BuildFoundFish});
        add({45}, {BuildStage, Tools::BuildFoundFish}, {BuildStage, Tools::BuildFoundFish});
        return panels;
    }();
    auto& lamps = tank->GetLighting().GetLampList();
    const auto listeners = ListenerCount();
    std::set<Panels> seen;   // their texts are a third longer by then
    auto expectFit = [&] {
        if (seen.insert(OpenPanels()).second) EXPECT_THAT(FindFaults(), IsEmpty());
    };
    for (int mode = 0; mode <= 48; ++mode) {
        auto row = expected.find(mode);
        const auto& [selected, none] = row == expected.end() ? std::pair<Panels, Panels>() : row->second;
        ui->modes->Set(UiMode(mode), false);
        EXPECT_THAT(OpenPanels(), ElementsAreArray(none)) << "mode " << mode;
        expectFit();

        if (UiModes::Is<ModeRole::Fish>(UiMode(mode))) ui->fish->TrySelect(tank.Get(), FirstFish());
        if (UiModes::Is<ModeRole::Decorations>(UiMode(mode))) ui->decorations->TrySelect(tank.Get(), tank->GetDecorations().Items()[0]);
        if (UiModes::Is<ModeRole::Lighting>(UiMode(mode))) {
            auto lamp = lamps.CreateLamp();
            ASSERT_EQ(lamps.Lamps().Buy(lamp), LampModule::AddResults.ok);
            EXPECT_THAT(OpenPanels(), ElementsAreArray({BuildLamps}));
            ui->lamps->TrySelect(tank.Get(), lamp);
            EXPECT_THAT(OpenPanels(), ElementsAreArray({BuildLamp}));
            expectFit();
            lamps.Lamps().Sell(lamp);
        }
        EXPECT_THAT(OpenPanels(), ElementsAreArray(selected)) << "mode " << mode;
        expectFit();
        ui->modes->Set(UiMode::Main, false);
        EXPECT_EQ(ListenerCount(), listeners) << "a closed panel is still subscribed, after mode " << mode;
    }
}

TEST_F(InspectorTest, AClosedTankEmptiesThePanels) {
    for (auto mode :
         {UiMode::Ground, UiMode::Decorations, UiMode::Dressing, UiMode::Fish, UiMode::Lighting, UiMode::WallBackgrounds, UiMode::Room}) {
        ui->modes->Set(mode, false);
        Run(2);
        EXPECT_THAT(Parts<ActionButtonView>(), Not(IsEmpty())) << int(mode);
        ui->OnTargetChanged(TargetRef::ForValue(*game));
        Run(2);
        EXPECT_THAT(Parts<ActionButtonView>(), IsEmpty()) << int(mode);
        ui->OnTargetChanged(TargetRef::ForTank(tank));
    }
}

TEST_F(InspectorTest, AnEmptyTankHasItsPanelsToo) {
    TurnTo(EmptyConfig());
    for (int mode = 0; mode <= 48; ++mode) {
        ui->modes->Set(UiMode(mode), false);
        Run(2);
    }
    EXPECT_EQ(Errors(), 0);
    ui->modes->Set(UiMode::WallBackgrounds, false);
    EXPECT_THAT(OpenPanels(), ElementsAreArray({Inspectors::BuildWallBackground}));
}

TEST_F(InspectorTest, TheButtonsActOnTheSelectedFish) {
    ui->modes->Set(UiMode::Fish, false);
    auto fish = FirstFish();
    ui->fish->TrySelect(tank.Get(), fish);
    PressAction("Copy");
    EXPECT_EQ(tank->GetFish().Items().Count(), 2);

    fish->SetFlag(ItemState::Locked);
    PressAction("Remove");
    EXPECT_EQ(tank->GetFish().Items().Count(), 2) << "a locked fish stays, and the button is off";
    fish->SetFlag(ItemState::Normal);
    PressAction("Remove");
    EXPECT_EQ(tank->GetFish().Items().Count(), 1);
    EXPECT_THAT(OpenPanels(), ElementsAreArray({Inspectors::BuildFishTank}));

    ui->fish->TrySelect(tank.Get(), FirstFish());
    FirstFish()->GetLink()->GetOrCreate()->identity = {IdentityKind::BredSpecies, "mix"};
    PressAction("Remove");
    EXPECT_EQ(ui->OpenScreenCount(), 1) << "a bred fish may be the last of its kind";
    EXPECT_EQ(tank->GetFish().Items().Count(), 1);
}

TEST_F(InspectorTest, TheVariantsAreSteppedThroughBackAndForth) {
    auto fish = FirstFish();
    fish->GetLink()->GetOrCreate()->choiceCount = 2;
    ui->modes->Set(UiMode::Fish, false);
    ui->fish->TrySelect(tank.Get(), fish);
    for (auto [sign, variant] : {std::pair(Icon::ChevronRight, 1), {Icon::ChevronLeft, 0}, {Icon::ChevronRight, 1}}) {
        PressAction(TextOf(sign));
        EXPECT_EQ(fish->GetChoice().index, variant);
    }
}

TEST_F(InspectorTest, WhoWatchesSeesTheWholeTank) {
    ui->switches->tankHidden.Set(true);
    ui->modes->Set(UiMode::Activity, false);
    EXPECT_FALSE(ui->switches->tankHidden.Get());
    ui->switches->tankHidden.Set(true);
    for (auto mode : {UiMode::ActivityStep, UiMode::Activity}) ui->modes->Set(mode, false);
    EXPECT_TRUE(ui->switches->tankHidden.Get()) << "only the buttons were hidden in between";
}

TEST_F(InspectorTest, ASoldFishEndsItsEdit) {
    TurnToStillWater();   // or only growth changes its length
    ui->modes->Set(UiMode::Fish, false);
    auto fish = FirstFish();
    ui->fish->TrySelect(tank.Get(), fish);
    Run(20);
    const auto length = fish->Size();
    auto editor = Parts<ValueEditor>().at(0);
    MoveTo(editor->slider->GetGameObject());
    InterfaceTest::Press();
    MoveTo(CenterOf(editor->slider->GetGameObject()) + Vector2(40, 0));
    EXPECT_TRUE(editor->IsPending());
    ASSERT_EQ(tank->GetFish().Sell(fish), FishModule::RemoveResults.ok);   // not through the panel
    EXPECT_FALSE(ui->fish->Selected().Value());
    EXPECT_FALSE(editor->IsPending());
    Release();
    EXPECT_EQ(fish->Size(), length);
    EXPECT_THAT(OpenPanels(), ElementsAreArray({Inspectors::BuildFishTank}));
}

TEST_F(InspectorTest, ACoatingThatHasTakenTheFormerOnesPlaceIsEdited) {
    auto wall = EditCoatedWall();
    auto& slot = wall->CoatingSlot();
    for (auto& data : wall->GetData().coatings) {
        slot.SetCurrent(New<WallCoating>(game, WallCoating::Seed::Of(services.Resolve<ModuleLinks>().Get(data))));
        Run(3);
        Click(Parts<ValueEditor>().at(0)->slider->GetGameObject());   // in its middle
        const auto& range = data->strengthRange;
        EXPECT_NEAR(slot.CurrentRecord()->strength.Get(), range.GetMidpoint(), range.GetLength() / 20) << data->identity.GetText();
    }
}

TEST_F(InspectorTest, ARelaxedGameOffersNoCoatingForTheBackground) {
    game = New<GameState>(services, GameKind::Relaxed, 0);
    ui->SetGameState(game);
    TurnTo(StockedConfig());
    EXPECT_TRUE(EditCoatedWall()->CoatingSlot().HasCurrent());
    EXPECT_EQ(Parts<ChoiceButton>().size(), 1u);
    EXPECT_THAT(Parts<ValueEditor>(), IsEmpty()) << "a slider that is always off";
}

TEST_F(InspectorTest, AColourCountsOnlyForTheTankItWasChosenFor) {
    auto& bar = tank->GetLighting().GetBarLight();
    const auto former = bar.colour.Get();
    constexpr Color32 Warm{255, 200, 150, 255};
    ui->modes->Set(UiMode::Lighting, false);
    Run(20);
    auto ask = [&] {
        Click(Parts<ChoiceButton>().at(0)->button->GetGameObject());
        auto screen = ui->screens->Find<ColourPickerScreen>();
        EXPECT_TRUE(screen);
        return screen ? screen->Request().chosen : [](Color32) {};
    };
    auto late = ask();
    ui->screens->CloseAll();
    auto first = tank;
    TurnTo(StockedConfig());
    late(Warm);
    EXPECT_EQ(bar.colour.Get(), former);
    EXPECT_NE(tank->GetLighting().GetBarLight().colour.Get(), Warm);
    ui->OnTargetChanged(TargetRef::ForTank(first));
    Run(20);
    ask()(Warm);
    EXPECT_EQ(bar.colour.Get(), Warm);
}

}
}
