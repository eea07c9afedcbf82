#include "content/BuiltInControls.h"
#include "content/BuiltInOptions.h"
#include "core/values/SeededRandom.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "settings/DisplaySettings.h"
#include "settings/options/OptionsService.h"
#include "state/tally/Tally.h"
#include "support/StoredBytes.h"
#include "support/TankScreensTest.h"
#include "tank/storage/TankSnapshot.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/controllers/LampController.h"
#include "ui/input/KeyboardInput.h"
#include "ui/screens/inspectors/Inspectors.h"
#include "ui/screens/tools/Overlays.h"
#include "ui/views/ActionButtonView.h"
#include "ui/views/PointerHandlerView.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game {

/// Every `WeakRef` may see the counts. A subscription is one.
template <> class WeakRef<struct WeakCounts> {
public:
    static int Of(const Shared& object) {
        auto state = object.state_.load();
        return Shared::IsCount(state) ? 1 : int(Shared::ToCounts(state)->weak);
    }
};

namespace {

/// A scene in which one thing lies under the pointer, wherever that is.
struct PointedScene final : BuiltInControls {
    using BuiltInControls::BuiltInControls;

    Fish* FindFishAt(const Vector2&) const override { return fish; }
    Decoration* FindDecorationAt(const Vector2&) const override { return decoration; }
    Lamp* FindLampAt(const Vector2&) const override { return lamp; }
    std::optional<ScreenSpot> FindOnScreen(SelectableRecord) const override { return spot; }
    void MoveLampTo(Lamp&, const Vector2& point) override { lampPlace = point; }

    bool ApplyGizmoAction() override { return isOnGizmo; }
    void CancelGizmoAction() override { calls += "gizmo released "; }
    ClickResult ClickAtScreenPoint(const Vector2&, bool isHandled) override {
        calls += isHandled ? "used " : "passed on ";
        return isHandled || !fish ? ClickResult::Ignored : ClickResult::CreatureFollowed;
    }
    CommandStatus ApplyCameraPan(const CameraCommand& command) override {
        calls += "pan" + std::to_string(int(std::get<PointerDrag>(command).phase)) + ' ';
        return CommandStatus::Done;
    }
    CommandStatus ApplyCameraZoom(const CameraCommand& command) override {
        auto& turned = std::get<ScrollInput>(command);
        zoomed += turned.isNegative ? -turned.amount : turned.amount;
        return CommandStatus::Done;
    }
    CommandStatus ApplyCameraTurn(const CameraCommand& command) override {
        calls += "turn" + std::to_string(int(std::get<PointerDrag>(command).phase)) + ' ';
        return CommandStatus::Done;
    }

    Fish* fish = nullptr;
    Decoration* decoration = nullptr;
    Lamp* lamp = nullptr;
    std::optional<ScreenSpot> spot;
    Vector2 lampPlace;
    float zoomed = 0;
    bool isOnGizmo = false;
    std::string calls;
};

struct ScenePointerTest : TankPanelsTest {
    ScenePointerTest() {
        services.Register<IGameControls>(scene);
        game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
        lamp = tank->GetLighting().GetLampList().CreateLamp();
        EXPECT_EQ(tank->GetLighting().GetLampList().Lamps().Buy(lamp), LampModule::AddResults.ok);
    }
    void ClickMiddle(MouseButton button = MouseButton::Left) {
        MoveTo(Middle);
        Press(button);
        Release(button);
    }
    void DragFromMiddle(MouseButton button = MouseButton::Left) {
        MoveTo(Middle);
        Press(button);
        MoveTo(Middle + Vector2(40, 0));
        MoveTo(Middle + Vector2(60, 0));
        Release(button);
    }
    std::string Calls() { return std::exchange(scene->calls, {}); }
    Ref<ModePanel> FindOpen(Inspectors::Builder* builder) const {
        auto row = std::ranges::find(GetPanelTable(), builder, &PanelRow::build);
        return panels->FindOpen(std::size_t(row - GetPanelTable().begin()));
    }

    static constexpr Vector2 Middle{640, 360};

    Ref<PointedScene> scene = New<PointedScene>(services);
    Ref<KeyboardInput> keyboard = New<KeyboardInput>(*ui, services);
    Ref<Lamp> lamp;
};

TEST_F(ScenePointerTest, AClickSelectsWhatIsThereAndOpensItsInspector) {
    const struct {
        UiMode editor;
        std::function<void(bool isThere)> put;
        Inspectors::Builder* inspector;
        Inspectors::Builder* overlay;
    } cases[] = {
        {UiMode::Fish, [&](bool isThere) { scene->fish = isThere ? tank->GetFish().Items()[0].Get() : nullptr; }, Inspectors::BuildFish,
         Overlays::BuildFishOverlay},
        {UiMode::Decorations, [&](bool isThere) { scene->decoration = isThere ? tank->GetDecorations().Items()[0].Get() : nullptr; },
         Inspectors::BuildDecoration, Overlays::BuildDecorationOverlay},
        {UiMode::Lighting, [&](bool isThere) { scene->lamp = isThere ? lamp.Get() : nullptr; }, Inspectors::BuildLamp,
         Overlays::BuildLampOverlay},
    };
    for (auto& row : cases) {
        for (auto start : {row.editor, UiMode::Main}) {
            ui->modes->SetRemembered(UiMode::Main);
            ui->modes->Set(start, false);
            row.put(true);
            ClickMiddle();
            EXPECT_EQ(ui->modes->Get(), row.editor);
            EXPECT_TRUE(FindOpen(row.inspector) && FindOpen(row.overlay)) << int(row.editor);
            EXPECT_EQ(Calls(), "used ");
        }
        RunFor(1);
        ClickMiddle();
        EXPECT_EQ(Calls(), "passed on ") << "a second click goes to the scene";
        EXPECT_TRUE(FindOpen(row.inspector));
        row.put(false);
        ClickMiddle();
        EXPECT_EQ(Calls(), "used ");
        EXPECT_FALSE(FindOpen(row.inspector) || FindOpen(row.overlay));
        ClickMiddle();
        EXPECT_EQ(Calls(), "passed on ");
    }
}

TEST_F(ScenePointerTest, DragsMoveTheGizmoTheCameraOrABrush) {
    ui->modes->Set(UiMode::Decorations, false);
    DragFromMiddle();
    EXPECT_EQ(Calls(), "pan0 pan1 pan1 pan2 ");
    DragFromMiddle(MouseButton::Right);
    EXPECT_EQ(Calls(), "turn0 turn1 turn1 turn2 ");
    Scroll(-2);
    EXPECT_NEAR(scene->zoomed, -0.2f, 1e-6f) << "a notch is a tenth";
    scene->isOnGizmo = true;
    DragFromMiddle();
    EXPECT_EQ(Calls(), "pan1 pan1 gizmo released ");
    ClickMiddle();
    EXPECT_EQ(Calls(), "gizmo released ") << "the stone behind the gizmo stays as it is";
    scene->isOnGizmo = false;

    auto& counted = game->GetTally().Values();
    auto raised = [&] { return counted[TallyCounter::GroundRaisedCount].ToInt64(); };
    auto lowered = [&] { return counted[TallyCounter::GroundLoweredCount].ToInt64(); };
    ui->modes->Set(UiMode::Ground, false);
    ui->ground->viewMode.Set(GroundViewMode::None);
    ClickMiddle();
    EXPECT_EQ(Calls(), "passed on ") << "the brush was put down";
    ui->ground->viewMode.Set(GroundViewMode::Height);
    ClickMiddle();
    EXPECT_EQ(raised(), 1);
    ClickMiddle(MouseButton::Right);
    EXPECT_EQ(lowered(), 1);
    input.FeedKey(KeyCode::LeftShift, true);
    ClickMiddle();
    input.FeedKey(KeyCode::LeftShift, false);
    EXPECT_EQ(lowered(), 2);
    MoveTo(Middle);
    Press();
    RunFor(1);
    EXPECT_TRUE(ui->screens->IsBlocking()) << "keys rest meanwhile";
    MoveTo(panels->GetGameObject().GetComponentInChildren<ActionButtonView>()->GetGameObject());
    RunFor(1);   // the brush rests over a panel
    Release();
    EXPECT_NEAR(double(raised()), 11, 2);
    EXPECT_FALSE(ui->screens->IsBlocking());
    EXPECT_EQ(Calls(), "");
}

TEST_F(ScenePointerTest, WhatLiesAboveTheSceneKeepsTheClick) {
    scene->fish = tank->GetFish().Items()[0].Get();
    ui->modes->Set(UiMode::Fish, false);
    MoveTo(Middle);
    EXPECT_EQ(ui->GetPointerOverUiCount(), 0);
    ui->tracker->ReportPopupOpened();
    Run();
    ui->tracker->ReportPopupClosed();   // by the press itself
    Press();
    Release();
    EXPECT_FALSE(ui->fish->Selected().Value());
    ui->ShowMessage(PlainText::Empty());
    RunFor(1);
    ClickMiddle();
    EXPECT_EQ(ui->GetPointerOverUiCount(), 1);
    Click(ui->screens->Topmost()->GetGameObject().GetComponentInChildren<Button>()->GetGameObject());
    EXPECT_EQ(ui->OpenScreenCount(), 0);
    Run(6);
    Press();   // a double click
    Release();
    EXPECT_FALSE(ui->fish->Selected().Value());
    EXPECT_EQ(Calls(), "");
}

TEST_F(ScenePointerTest, TheToolsFollowTheThingAndStayInTheWindow) {
    ui->modes->Set(UiMode::Lighting, false);
    ui->lamps->TrySelect(tank.Get(), lamp);
    auto tools = [&] { return panels->GetGameObject().GetComponentsInChildren<PointerHandlerView>(); };
    Run(2);
    EXPECT_THAT(tools(), IsEmpty()) << "the lamp is not on the screen";
    for (auto centre : {Middle, Vector2(0, 0), Vector2(1280, 720), Vector2(-500, 300), Vector2(700, 5000)}) {
        scene->spot = ScreenSpot{centre, 30};
        Run(2);
        ASSERT_EQ(tools().size(), 1u);
        EXPECT_TRUE(Holds({0, 0, 1280, 720}, AreaOf(*tools()[0]))) << centre.x;
    }
    const auto inspector = AreaOf(*FindOpen(Inspectors::BuildLamp));
    scene->spot = ScreenSpot{{inspector.Center().x, inspector.y - 20}, 30};
    Run(2);
    EXPECT_LT(CenterOf(tools()[0]->GetGameObject()).y, inspector.y - 50) << "above the lamp is its inspector";
    scene->spot = ScreenSpot{Middle, 30};
    Run(2);
    const auto handle = CenterOf(tools()[0]->GetGameObject());
    EXPECT_NEAR(handle.x, Middle.x, 1);
    EXPECT_GT(handle.y, Middle.y + 30);
    MoveTo(handle);
    Press();
    MoveTo(handle + Vector2(50, 10));
    Release();
    EXPECT_EQ(scene->lampPlace, Middle + Vector2(50, 10)) << "the lamp keeps its distance from the pointer";
}

/// Gives a player's input at random, and knows who is subscribed.
struct RandomPlayTest : ScenePointerTest {
    struct Costs final : IOperationCosts {
        Amount CostOf(PricedChange, const Shared&) const override { return {AmountKind::Ten, 5}; }
    };

    RandomPlayTest() {
        services.Register<IOperationCosts>(New<Costs>());
        // what the screens need that a click may open
        services.Register<IContentOptions>(New<BuiltInOptions>(services));
        services.Register<IDisplaySettings>(New<DisplaySettings>(services, PortraitWarning::Off));
        services.Register<IOptionsService>(New<OptionsService>(services));
        services.Register<IPlayerSettings, IUnitChoices>(New<PlayerSettings>(services));
        game->GetAmounts().Set({AmountKind::Ten, 1'000'000});
        fishEntry->GetOrCreate()->price = {AmountKind::Ten, 40};
        decorationEntry->GetOrCreate()->price = {AmountKind::Ten, 30};
    }
    /// All that can be paid for.
    std::pair<Bytes, std::vector<double>> Owned() {
        const auto ground = ui->GetGroundBrush(), dressing = ui->GetDressingBrush();
        return {WriteToBytes(services, TankSnapshot::Capture(*tank)),
                {ground.radius, ground.strength, dressing.radius, dressing.strength, dressing.falloff}};
    }
    void RunFrame() {
        app->FrameHandlers().Raise();
        Run();
        scheduler->RunAll();
    }
    template <class List> auto AnyOf(const List& list) {
        const int count = list.Items().Count();
        return count > 0 && random.Next(4) > 0 ? list.Items()[random.Next(count)].Get() : nullptr;
    }
    void PointSomewhere() {
        scene->fish = AnyOf(tank->GetFish());
        scene->decoration = AnyOf(tank->GetDecorations());
        scene->lamp = AnyOf(tank->GetLighting().GetLampList().Lamps());
        scene->spot = ScreenSpot{{random.NextFloat01() * 1280, random.NextFloat01() * 720}, 30};
        scene->isOnGizmo = random.Next(5) == 0;
        const auto widgets = panels->GetGameObject().GetComponentsInChildren<Selectable>();
        const bool isOnPanel = !widgets.empty() && random.NextBool();
        input.FeedPointer(isOnPanel ? CenterOf(widgets[random.Next(int(widgets.size()))]->GetGameObject())
                                    : Vector2(random.NextFloat01() * 1280, random.NextFloat01() * 720));
        RunFrame();
    }
    /// What the player has sold comes back.
    void Restock() {
        if (tank->GetFish().Items().Count() == 0) ui->fish->Buy({}, tank, fishEntry);
        if (tank->GetDecorations().Items().Count() == 0) ui->decorations->Buy({}, tank, decorationEntry);
    }
    void GiveInput() {
        constexpr KeyCode Keys[] = {KeyCode::LeftArrow, KeyCode::RightArrow, KeyCode::Delete, KeyCode::Escape,
                                    KeyCode::F,         KeyCode::K,          KeyCode::H,      KeyCode::LeftShift};
        if (random.Next(4) == 0) ui->screens->CloseAll();   // or most clicks would fall on the first question
        constexpr UiMode Editors[] = {UiMode::Fish, UiMode::Decorations, UiMode::Lighting};
        const int kind = random.Next(12);
        if (kind == 0) return ui->modes->Set(random.NextBool() ? Editors[random.Next(3)] : UiMode(random.Next(49)), false);
        if (kind == 1) {
            const auto key = Keys[random.Next(std::size(Keys))];
            input.FeedKey(key, true);
            RunFrame();
            return input.FeedKey(key, false);
        }
        PointSomewhere();
        const auto button = kind == 2 ? MouseButton::Right : MouseButton::Left;
        input.FeedButton(button, true);
        RunFrame();
        if (kind == 3) PointSomewhere();
        input.FeedButton(button, false);
    }
    void OpenEachPanel() {
        for (int mode = 0; mode <= 48; ++mode) {
            ui->modes->Set(UiMode(mode), false);
            RunFrame();
            if (UiModes::Is<ModeRole::Fish>(UiMode(mode))) ui->fish->TrySelect(tank.Get(), tank->GetFish().Items()[0]);
            if (UiModes::Is<ModeRole::Decorations>(UiMode(mode))) ui->decorations->TrySelect(tank.Get(), tank->GetDecorations().Items()[0]);
            if (UiModes::Is<ModeRole::Lighting>(UiMode(mode))) ui->lamps->TrySelect(tank.Get(), lamp);
            RunFrame();
        }
    }
    /// Returns how many refer to each part of a panel once all panels are closed.
    std::map<const ContextBehaviour*, int> CountSubscriptions() {
        input.FeedPointer({-10, -10});
        ui->screens->CloseAll();
        for (int frame = 0; frame < 60; ++frame) RunFrame();
        panels->GetGameObject().SetActive(false);
        RunFrame();
        std::map<const ContextBehaviour*, int> counts;
        for (auto& part : panels->GetGameObject().GetComponentsInChildren<ContextBehaviour>(true))
            counts[part.Get()] = WeakRef<WeakCounts>::Of(*part);
        panels->GetGameObject().SetActive(true);
        return counts;
    }

    static std::string NameOf(const ContextBehaviour& part) { return typeid(part).name() + (" of " + part.GetGameObject().name); }

    const Ref<Fish::Link> fishEntry = tank->GetFish().Items()[0]->GetLink();
    const Ref<Decoration::Link> decorationEntry = tank->GetDecorations().Items()[0]->GetLink();
    SeededRandom random{7};
};

TEST_F(RandomPlayTest, AfterAThousandInputsClosedPanelsHearNothingAndMoneyWentOnlyIntoChanges) {
    OpenEachPanel();
    const auto before = CountSubscriptions();
    int paid = 0;
    for (int i = 0; i < 1000; ++i) {
        Restock();
        const auto money = game->GetAmounts();
        const auto owned = Owned();
        GiveInput();
        RunFrame();
        if (game->GetAmounts() == money) continue;
        ++paid;
        EXPECT_NE(Owned(), owned) << "input " << i << " was paid for nothing";
    }
    EXPECT_GE(paid, 5) << "the test would show nothing";
    auto after = CountSubscriptions();
    for (auto& [part, count] : before)
        if (after.contains(part)) EXPECT_EQ(after[part], count) << NameOf(*part);
}

}
}
