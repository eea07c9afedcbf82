#include "support/ScreenTest.h"
#include "support/SettingsRun.h"
#include "ui/service/UiService.h"
#include "ui/views/ActionButtonView.h"
#include "ui/views/Captions.h"
#include "ui/views/DeviceRows.h"
#include "ui/views/FrameRateView.h"
#include "ui/views/LineChart.h"
#include "ui/views/NeedleView.h"
#include "ui/views/PointerHandlerView.h"
#include "ui/views/TabBar.h"
#include "ui/views/ThresholdIconView.h"
#include "ui/views/ValueKindGauge.h"

using namespace engine;

namespace game {
namespace {

Text Plain(const char* text) { return New<PlainText>(text); }

struct ViewTest : ScreenTest {
    ViewTest() { canvasObject->AddComponent<ContextBehaviour>()->SetContext(services); }
};

constexpr float Infinity = std::numeric_limits<float>::infinity();

struct Measurement final : IQuantitySource {
    float value = 0;
    FloatRange limits, good, tolerated, display;

    Measurement(float value, FloatRange limits, FloatRange good, FloatRange tolerated, FloatRange display)
        : value(value), limits(limits), good(good), tolerated(tolerated), display(display) {}
    float GetValue(QuantityKind) const override { return value; }
    FloatRange GetLimits(QuantityKind) const override { return limits; }
    FloatRange GetInnerRange(QuantityKind) const override { return good; }
    FloatRange GetOuterRange(QuantityKind) const override { return tolerated; }
    FloatRange GetDisplayRange(QuantityKind, float) const override { return display; }
    BandStyle GetBandStyle(QuantityKind) const override { return BandStyle::Ranges; }
    Text Format(QuantityKind, float number, bool, int) const override { return Plain(std::to_string(int(number)).c_str()); }
    Text GetUnitText(QuantityKind) const override { return Plain("mg"); }
    Text GetTooltip(QuantityKind) const override { return Plain("Nitrate"); }
};

TEST(GaugeRangesTest, TheScaleHoldsValueAndBandsWithinTheLimits) {
    const auto none = FloatRange::None;
    struct Case {
        const char* name;
        Measurement source;
        FloatRange scale;
        float fraction;
    };
    const Case cases[] = {
        {"value beyond the bands", {9, {0, 10}, {2, 4}, {1, 6}, {0, 8}}, {0, 9}, 1},
        {"tolerated without end", {5, {0, Infinity}, {2, 4}, {1, Infinity}, {0, Infinity}}, {0, 5}, 1},
        {"negative ends are widened, too", {-2, {-100, 0}, {-20, -10}, {-20, -10}, {-20, -10}}, {-22, -2}, 1},
        {"no finite band", {5, {0, 10}, {-Infinity, Infinity}, none, {-Infinity, Infinity}}, {0, 10}, 0.5f},
        {"nothing is tolerated", {5, {0, 10}, none, none, {4, 6}}, {3.6f, 6.6f}, 0.4666667f},
        {"no length", {0, {0, 0}, {0, 0}, {0, 0}, {0, 0}}, {0, 0}, 0},
        {"no end at all", {5, {-Infinity, Infinity}, none, none, none}, {-Infinity, Infinity}, 0},
    };
    for (auto& test : cases) {
        auto source = New<Measurement>(test.source.value, test.source.limits, test.source.good, test.source.tolerated, test.source.display);
        auto ranges = GaugeRanges::Of(source.Get(), QuantityKind::Nitrate);
        EXPECT_FLOAT_EQ(ranges.scale.minimum, test.scale.minimum) << test.name;
        EXPECT_FLOAT_EQ(ranges.scale.maximum, test.scale.maximum) << test.name;
        EXPECT_NEAR(ranges.FractionOf(test.source.value), test.fraction, 1e-5) << test.name;
    }
    EXPECT_EQ(GaugeRanges::Of(nullptr, QuantityKind::Nitrate).scale, FloatRange());
}

TEST_F(ViewTest, AGaugeWarnsOnlyOutsideBothBands) {
    auto gauge = ValueKindGauge::AddTo(GlassPanel(AddScreen(), {.width = 400}));
    gauge->SetValue(QuantityKind::Nitrate);
    struct Case {
        float value;
        Color color;
        bool warns;
    };
    for (auto& test : {Case{4, Style::Ink, false}, {6, Style::Warning, false}, {7, Style::Danger, true}}) {
        gauge->Bind(New<Measurement>(test.value, FloatRange(0, 10), FloatRange(2, 4), FloatRange(1, 6), FloatRange(0, 8)));
        EXPECT_EQ(gauge->value->GetColor(), test.color) << test.value;
        EXPECT_EQ(gauge->marker->IsActiveSelf(), test.warns) << test.value;
    }
    EXPECT_EQ(gauge->GetHoverText()->GetString(), "Nitrate");
    auto& tracker = services.Resolve<PanelTracker>();
    MoveTo(gauge->GetGameObject());
    EXPECT_EQ(tracker.HoveredCount(), 1);
    MoveTo(Vector2(1, 1));
    gauge->SetState(false);
    MoveTo(gauge->GetGameObject());
    EXPECT_EQ(tracker.HoveredCount(), 0) << "a row that is off explains nothing";
    gauge->Bind({});
    EXPECT_FALSE(gauge->marker->IsActiveSelf());
}

TEST_F(ViewTest, NeedleAndSignFollowTheirValue) {
    auto needle = NeedleView::AddTo(Box(AddScreen()), {300, 150});
    for (auto [value, angle] : {std::pair(0.0f, 88.0f), {0.5f, 0.0f}, {1.0f, 272.0f}, {7.0f, 272.0f}}) {
        needle->SetValue(value);
        EXPECT_NEAR(needle->needle->GetTransform().LocalRotation().EulerAngles().z, angle, 0.01) << value;
    }
    auto sign =
        ThresholdIconView::AddTo(Box(AddScreen()), {{{0, Icon::Heart}, {0.25f, Icon::Info}, {0.5f, Icon::Alert}, {0.75f, Icon::Flag}}});
    for (auto [value, icon] : {std::pair(0.75f, Icon::Flag),
                               {0.7499f, Icon::Alert},
                               {0.5f, Icon::Alert},
                               {0.25f, Icon::Info},
                               {0.2499f, Icon::Heart},
                               {-1.0f, Icon::Heart},
                               {NAN, Icon::Heart}}) {
        sign->SetValue(value);
        EXPECT_EQ(sign->GetGameObject().GetComponent<TextGraphic>()->GetText(), TextOf(icon)) << value;
    }
}

TEST_F(ViewTest, AChartDrawsALineBetweenItsAxes) {
    auto chart = LineChart::AddTo(Box(AddScreen()), {300, 100});
    auto draw = [&](std::vector<LineChart::Point> points, DoubleRange axis) {
        chart->Show({.points = std::move(points), .axis = axis});
        UiMesh mesh;
        chart->OnPopulateMesh(mesh);
        return mesh;
    };
    const auto frame = draw({}, {0, 1}).vertices.size();
    EXPECT_EQ(draw({{0, 5, Style::Accent}}, {0, 10}).vertices.size(), frame) << "a point is no line";

    const auto bottom = draw({{0, 0, Style::Accent}, {1, 0, Style::Danger}}, {0, 10}).vertices.at(frame);
    const auto top = draw({{0, 99, Style::Accent}, {1, 99, Style::Danger}}, {0, 10}).vertices.at(frame);
    const auto middle = draw({{3, 4, Style::Accent}, {3, 4, Style::Danger}}, {4, 4}).vertices.at(frame);
    EXPECT_NEAR(top.position.y - bottom.position.y, 90, 1) << "a value beyond the axis stays on the chart";
    EXPECT_NEAR(middle.position.y, chart->GetRectTransform().GetRect().Center().y, 2);
    EXPECT_GT(middle.position.x, bottom.position.x + 100);
}

TEST_F(ViewTest, AClickedTabIsMarkedAfterItsPageWasShown) {
    auto tabs = TabBar::AddTo(GlassPanel(AddScreen(), {.width = 500}), TabLook::Words);
    tabs->SetTabs({{Plain("Water")}, {Plain("Filters")}, {Plain("Devices")}});
    std::vector<int> calls;
    tabs->clicked = [&](int tab) { calls.insert(calls.end(), {tab, tabs->Selected()}); };
    auto buttons = tabs->GetGameObject().GetComponentsInChildren<Button>();
    Click(buttons[2]->GetGameObject());
    tabs->SetInteractable(1, false);
    Click(buttons[1]->GetGameObject());
    EXPECT_EQ(calls, std::vector({2, 0}));
    EXPECT_EQ(tabs->Selected(), 2);
}

TEST_F(ViewTest, AnActionButtonFollowsTargetAndMode) {
    UiService::Register(services, GetScreenTable());
    auto& ui = services.Resolve<UiService>();
    auto view = ActionButtonView::AddTo(GlassPanel(AddScreen(), {.width = 300}), ActionButtonLook::Row);
    auto button = view->GetGameObject().GetComponent<Button>();
    EXPECT_FALSE(button->IsInteractable()) << "there is no action yet";
    int runs = 0;
    bool isAllowed = true;
    view->SetEntry({.icon = Icon::Fish,
                    .caption = Plain("Animals"),
                    .isAvailable = [&](auto&) { return isAllowed; },
                    .isActive = [&] { return ui.modes->Get() == UiMode::Fish; },
                    .invoke = [&] { ++runs; }});
    Click(view->GetGameObject());
    EXPECT_EQ(runs, 1);
    ui.modes->Set(UiMode::Fish, false);
    EXPECT_TRUE(view->IsLit());
    isAllowed = false;
    ui.modes->Set(UiMode::Home, false);
    EXPECT_FALSE(view->IsLit());
    Click(view->GetGameObject());
    EXPECT_EQ(runs, 1);

    auto always = [](auto&) { return true; };
    view->SetEntry({.caption = Plain("Next"), .isAvailable = always, .invoke = [&runs, &view, &always, last = 7] {
                        view->SetEntry({.caption = Plain("Back"), .isAvailable = always});
                        runs = last;
                    }});
    Click(view->GetGameObject());
    EXPECT_EQ(runs, 7) << "an action may replace itself";
}

struct Handle final : PointerHandlerView {
    std::string log;
    bool CanDrag(PointerButton button) const override { return button == PointerButton::Left; }
    void Note(const char* what, const PointerPlace& place) {
        log += what + std::to_string(int(place.local.x)) + ',' + std::to_string(int(place.local.y)) + ' ';
    }
    void OnDragBegan(const PointerPlace& place) override { Note("begin ", place); }
    void OnDragMoved(const PointerPlace& place) override { Note("move ", place); }
    void OnDragEnding() override { log += "drop "; }
    void OnDragEnded(const PointerPlace& place) override { Note("end ", place); }
    void OnClicked(const PointerPlace&) override { log += "click "; }
};

TEST_F(ViewTest, AHandleFollowsThePointerFromWhereItWas) {
    graphics.ResizeScreen(1920, 1080);
    auto& object = AddImage("Handle", {40, 40}, {100, 50});
    auto handle = object.AddComponent<Handle>();
    for (auto button : {MouseButton::Left, MouseButton::Right, MouseButton::Middle}) {
        handle->log.clear();
        MoveTo(object);
        auto start = CenterOf(object);
        InterfaceTest::Press(button);
        MoveTo(start + Vector2(30, 0));
        MoveTo(start + Vector2(10, -5));
        Release(button);
        if (button == MouseButton::Left) {
            EXPECT_THAT(handle->log, testing::HasSubstr("move 130,50 move 110,45 drop end 110,45"));
        } else {
            EXPECT_THAT(handle->log, Not(testing::HasSubstr("begin")));
        }
        EXPECT_FALSE(handle->IsDragging());
    }
    handle->log.clear();
    Click(object, MouseButton::Middle);
    EXPECT_EQ(handle->log, "");
    Click(object, MouseButton::Right);
    EXPECT_EQ(handle->log, "click ");
    handle->log.clear();
    handle->BeginDragAt(PointerButton::Left, {0, 0});
    handle->DragTo(PointerButton::Left, {5, 5});
    EXPECT_EQ(handle->log, "begin 100,50 move 105,55 ");
}

TEST_F(ViewTest, TheFrameRateIsShownOnlyOnRequest) {
    SettingsRun run(folder.path);
    auto& screen = AddScreen();
    screen.AddComponent<ContextBehaviour>()->SetContext(run);
    auto view = FrameRateView::AddTo(screen);
    auto& label = view->label;
    run.Switch(OptionKind::ShowFrameRate, true);
    world.RunFrames(3, 0.125f);
    EXPECT_EQ(label->GetText(), "0.0 fps");
    world.RunFrames(1, 0.125f);
    EXPECT_EQ(label->GetText(), "8.0 fps");
    world.RunFrames(1, 2);
    EXPECT_EQ(label->GetText(), "0.5 fps") << "a slow frame lowers the rate";
    run.Switch(OptionKind::ShowFrameRate, false);
    Run();
    EXPECT_FALSE(view->shade->IsActiveSelf());
    Object::DestroyImmediate(&screen);
}

TEST_F(ViewTest, CaptionsNameThePlayersUnit) {
    struct Imperial final : IUnitChoices {
        UnitChoices Units() const override { return {.length = LengthUnit::Inches, .temperature = TemperatureUnit::Fahrenheit}; }
    };
    services.Register<IUnitChoices>(New<Imperial>());
    EXPECT_EQ(CaptionText(ValueCaption::LampRadius, services)->GetString(), "Radius (in)");
    EXPECT_EQ(CaptionText(ValueCaption::Temperature, services)->GetString(), "°F");
    EXPECT_EQ(CaptionText(ValueCaption::DecorationSize, services)->GetString(), "Size (in)");
    EXPECT_EQ(CaptionText(ValueCaption::Room, services)->GetString(), "Room");
    EXPECT_EQ(CaptionText(ValueCaption(200), services)->GetString(), "");
    EXPECT_EQ(CaptionText(TankHeading::WaterChanges, services)->GetString(), "Water changes");
}

TEST(DeviceRowsTest, OnlyTheFirstFreePlaceIsOpen) {
    std::vector<Ref<PlainText>> items{New<PlainText>("a"), New<PlainText>("b")};
    std::string rows;
    for (auto& row : DeviceRowsOf(items, 4)) rows += row.item ? 'i' : row.isOpen ? 'o' : '-';
    EXPECT_EQ(rows, "iio-");
}

}
}
