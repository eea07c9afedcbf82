/*
 * Drives buttons, toggles, sliders, a dropdown and a colour picker by simulated input and checks
 * what they report and show. Their events are bound to one listener that turns them into numbers
 * in a single list, so a test can compare values and order at once; taking the list empties it for
 * the next step. The tint tests do without the listener: they draw a small screen that the widget
 * fills and compare the colour in its centre.
 */
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ColorPicker.h"
#include "engine/ui/widgets/Dropdown.h"
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// Hears the widgets' events.
struct Listener : game::Shared {
    std::vector<float> values;
    void OnClick() { values.push_back(1); }
    void OnSwitched(bool on) { values.push_back(on); }
    // Rounded to tenths, so that float noise does not break an exact comparison with a value such
    // as 27.5.
    void OnMoved(float value) { values.push_back(std::round(value * 10) / 10); }
    void OnChosen(int option) { values.push_back(float(option)); }
    void OnColored(const Color& color) { values.push_back(color.r); }
    std::vector<float> Take() { return std::exchange(values, {}); }
};

struct WidgetTest : InterfaceTest {
    Ref<Listener> listener = New<Listener>();
    using Values = std::vector<float>;

    /// From 0 to 100 on a track 200 wide, with a handle 20 wide.
    Ref<Slider> AddSlider(const Vector2& position = {}) {
        auto& track = AddImage("Slider", {200, 30}, position);
        auto slider = track.AddComponent<Slider>();
        auto& handle = AddImage("Handle", {20, 20}, {}, Color::white, &track);
        // The handle lets the pointer through to the track, which carries the slider.
        handle.GetComponent<Image>()->raycastTarget = false;
        slider->handle = handle.GetComponent<RectTransform>();
        slider->SetRange(0, 100);
        slider->onValueChanged.Add(game::Bind<&Listener::OnMoved>(listener.Get()));
        return slider;
    }
    void MoveBy(float x, float y = 0) { MoveTo(input.Pointer() + Vector2(x, y)); }
};

TEST_F(WidgetTest, ButtonsAndTogglesWorkByLeftClickAndReturn) {
    auto& object = AddImage("Widget", {100, 50});
    auto button = object.AddComponent<Button>();
    auto toggle = object.AddComponent<Toggle>();
    button->onClick.Add(game::Bind<&Listener::OnClick>(listener.Get()));
    toggle->onValueChanged.Add(game::Bind<&Listener::OnSwitched>(listener.Get()));
    std::string positions;
    // Writes 0 or 1 for the end positions and a dash for anything between, so a glide from on to
    // off begins with 1 and ends with 0, with dashes between them.
    toggle->showPosition = [&](float position) { positions += position == 0 ? '0' : position == 1 ? '1' : '-'; };
    Click(object);
    EXPECT_EQ(listener->Take(), (Values{1, 1}));
    Type(KeyCode::Return);
    // Return reaches both components of the clicked object: the button reports 1 again, the toggle
    // 0 for off.
    EXPECT_EQ(listener->Take(), (Values{1, 0}));
    Click(object, MouseButton::Right);
    EXPECT_EQ(listener->Take(), Values());
    positions.clear();
    toggle->SetOn(true, false);
    RunFor(0.2f);
    EXPECT_EQ(positions, "1") << "only what the user switches glides";
    Click(object);
    RunFor(0.2f);
    EXPECT_TRUE(positions.starts_with("1-") && positions.ends_with("-0")) << positions;
    listener->Take();

    button->SetInteractable(false);
    toggle->SetInteractable(false);
    EXPECT_EQ(events.Selected(), nullptr);
    Click(object);
    EXPECT_EQ(events.Selected(), nullptr);
    EXPECT_EQ(listener->Take(), Values());
}

/// A widget that fills a small screen.
struct TintTest : InterfaceTest {
    // The members below are initialised before this body runs, so the widget already exists when
    // the pointer is moved away from it.
    TintTest() : InterfaceTest(32, 32) { MoveTo(Outside); }
    static constexpr Vector2 Outside{-10, -10};
    GameObject& object = AddImage("Widget", {1600, 1600});
    Ref<Selectable> widget = object.AddComponent<Selectable>();
    Color ShownColor() {
        RunFor(0.2f);
        return DrawFrame().Center();
    }
};

TEST_F(TintTest, ASelectableTintsItsGraphic) {
    widget->SetColors({.normal = Blue, .highlighted = Green, .pressed = Red, .selected = Color::white, .disabled = Color::black});
    widget->SetTargetGraphic(object.GetComponent<Image>());
    EXPECT_THAT(ShownColor(), LooksLike(Blue));
    MoveTo(object);
    EXPECT_THAT(ShownColor(), LooksLike(Green));
    Press();
    EXPECT_THAT(ShownColor(), LooksLike(Red));
    // The press has selected the widget, and letting go outside does not undo that; hence the
    // selected colour, not the normal one.
    MoveTo(Outside);
    Release();
    EXPECT_THAT(ShownColor(), LooksLike(Color::white));
    widget->SetInteractable(false);
    EXPECT_THAT(ShownColor(), LooksLike(Color::black));
}

TEST_F(TintTest, AWidgetThatIsSwitchedOffForgetsThePointer) {
    // Pressed and selected share red, so a leftover press or selection would show red and a
    // leftover hover green.
    widget->SetColors({.normal = Blue, .highlighted = Green, .pressed = Red, .selected = Red});
    widget->SetTargetGraphic(object.GetComponent<Image>());
    MoveTo(object);
    Press();
    object.SetActive(false);
    MoveTo(Outside);
    Release();
    object.SetActive(true);
    EXPECT_EQ(events.Selected(), nullptr);
    EXPECT_THAT(ShownColor(), LooksLike(Blue));
}

TEST_F(WidgetTest, ASliderFollowsThePointerAndNoKey) {
    auto slider = AddSlider();
    MoveTo(slider->GetGameObject());
    // 50 left of the centre is 50 along the track of 200, hence 25. After the moves below the
    // pointer is 95 left of the centre, 5 along, hence 2.5.
    MoveBy(-50);
    Press();
    EXPECT_EQ(slider->Value(), 25);
    MoveBy(5);
    MoveBy(1000);
    MoveBy(-1050);
    Release();
    EXPECT_EQ(listener->Take(), (Values{25, 27.5f, 100, 2.5f}));

    // A press on the handle beside its centre moves nothing yet.
    slider->SetValueWithoutNotify(50);
    MoveTo(slider->GetGameObject());
    // The handle reaches 10 to each side, so 8 is still on it. That distance is kept while
    // dragging: the pointer ends at 28, the handle at 20, and the value is 50 + 20 / 200 * 100 =
    // 60.
    MoveBy(8);
    Press();
    EXPECT_EQ(slider->Value(), 50);
    MoveBy(20);
    Release();
    for (auto key : {KeyCode::LeftArrow, KeyCode::UpArrow, KeyCode::RightArrow}) Type(key);
    EXPECT_EQ(listener->Take(), (Values{60}));

    slider->SetInteractable(false);
    Click(slider->GetGameObject());
    EXPECT_EQ(listener->Take(), Values());
}

TEST_F(WidgetTest, ASliderKeepsToItsRange) {
    auto slider = AddSlider();
    struct Case {
        float min, max;
        bool wholeNumbers;
        float value, expected, handle;
    };
    // A range without width puts the handle at 0 instead of dividing by zero. A maximum that is
    // infinite or below the minimum leaves the value at the minimum.
    const Case cases[] = {
        {0, 10, false, 12, 10, 1}, {0, 10, true, 2.5f, 2, 0.2f}, {-5, 5, false, NAN, 0, 0.5f},  {0, 10, false, -INFINITY, 0, 0},
        {3, 3, false, 7, 3, 0},    {5, 1, false, 2, 5, 0},       {0, INFINITY, false, 7, 0, 0},
    };
    for (auto& [min, max, wholeNumbers, value, expected, handle] : cases) {
        slider->SetValueWithoutNotify(0);
        slider->SetRange(min, max, wholeNumbers);
        slider->SetValue(value);
        EXPECT_EQ(slider->Value(), expected) << min << " to " << max << ": " << value;
        EXPECT_FLOAT_EQ(slider->handle->AnchorMin().x, handle) << min << " to " << max << ": " << value;
        Click(slider->GetGameObject());
    }
}

TEST_F(WidgetTest, ADropdownOpensAListThatAPressBesideItCloses) {
    auto& object = AddImage("Dropdown", {200, 50});
    auto dropdown = object.AddComponent<Dropdown>();
    dropdown->onValueChanged.Add(game::Bind<&Listener::OnChosen>(listener.Get()));
    dropdown->captionText = Add("Caption", {150, 30}, {}, &object).AddComponent<TextGraphic>();
    dropdown->createList = [&](Dropdown& /*owner*/, Transform& /*canvas*/) { return &AddImage("List", {200, 200}, {0, -150}); };
    dropdown->AddOptions({"fresh", "salt"});
    dropdown->AddOptions({"brackish"});
    EXPECT_EQ(dropdown->captionText->GetText(), "fresh");

    Click(object);
    EXPECT_TRUE(dropdown->IsExpanded());
    // The index is limited to the last option, 2, and choosing also closes the list.
    dropdown->Choose(7);
    EXPECT_FALSE(dropdown->IsExpanded());
    EXPECT_EQ(dropdown->captionText->GetText(), "brackish");
    EXPECT_EQ(listener->Take(), Values{2});

    // The plus turns each lambda into a function pointer; without it the three would have
    // different types and could not share one braced list.
    for (auto close :
         {+[](WidgetTest& test) { test.MoveBy(500), test.Press(), test.Release(); }, +[](WidgetTest& test) { test.Type(KeyCode::Escape); },
          +[](WidgetTest& test) { test.events.Selected()->SetActive(false); }}) {
        Click(object);
        // The list is centred 150 below the dropdown, so this puts the pointer on it.
        MoveBy(0, -150);
        EXPECT_EQ(events.Hovered(), dropdown->OpenList().Get());
        close(*this);
        EXPECT_FALSE(dropdown->IsExpanded());
        Run(2);
        EXPECT_EQ(events.Hovered(), nullptr) << "nothing of it is left";
    }

    dropdown->ClearOptions();
    EXPECT_EQ(dropdown->Value(), 0);
    EXPECT_EQ(dropdown->captionText->GetText(), "");
    EXPECT_EQ(listener->Take(), Values());
}

TEST_F(WidgetTest, AColorPickerKeepsTheHueOfAGrey) {
    auto picker = Add("Picker", {}).AddComponent<ColorPicker>();
    picker->hueSlider = AddSlider({0, 200});
    picker->saturationSlider = AddSlider({0, 100});
    picker->brightnessSlider = AddSlider();
    for (auto& slider : {picker->hueSlider, picker->saturationSlider, picker->brightnessSlider}) slider->SetRange(0, 1);
    picker->onColorChanged.Add(game::Bind<&Listener::OnColored>(listener.Get()));
    Run();
    picker->SetCurrentColor({0, 0, 1, 0.5f});
    picker->SetCurrentColor({0, 0, 1, 0.5f});
    listener->Take();
    picker->SetCurrentColor({0.5f, 0.5f, 0.5f, 0.5f});
    // A grey has no hue of its own, so the slider stays at blue, 2 / 3. Full saturation then
    // brings back blue at brightness 0.5, with the alpha untouched.
    EXPECT_FLOAT_EQ(picker->hueSlider->Value(), 2 / 3.0f);
    picker->saturationSlider->SetValue(1);
    EXPECT_EQ(picker->CurrentColor(), Color(0, 0, 0.5f, 0.5f));
}

}
