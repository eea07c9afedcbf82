#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// Something that a player did, and when.
struct RecordedInput {
    double time;
    std::function<void(InputSystem&)> feed;
};

struct ClickedPart : Component, IPointerClickHandler {
    std::function<void()> clicked;
    void OnPointerClick(const PointerEvent& event) override {
        if (!event.dragging) clicked();
    }
};

struct TypedPart : Component, ISelectHandler, ITypingHandler {
    std::string text;
    void OnSelect() override {}
    void OnText(std::string_view typed) override { text += typed; }
    void OnKey(const KeyEvent& /*event*/) override {}
};

/// Two buttons, of which one opens a third in its own place, and a text field.
struct ReplayTest : InterfaceTest {
    GameObject& AddButton(const std::string& name, const Vector2& position, std::function<void()> clicked = {}) {
        auto& part = AddImage(name.c_str(), {100, 60}, position);
        part.AddComponent<ClickedPart>()->clicked = [this, name, clicked] {
            log += name + " ";
            if (clicked) clicked();
        };
        return part;
    }
    ReplayTest() {
        AddButton("sell", {200, 0});
        AddButton("open", {}, [this] { opened = &AddButton("opened", {}); });
        Run();
    }

    std::string log;
    Ref<GameObject> opened;
    Ref<TypedPart> field = AddImage("Field", {200, 40}, {0, 200}).AddComponent<TypedPart>();
};

TEST_F(ReplayTest, TheSameButtonsArePressedAtAnyFrameRate) {
    // pixels from the middle of the screen
    auto move = [](float x, float y) { return [=](InputSystem& input) { input.FeedPointer({960 + x, 540 + y}); }; };
    auto button = [](bool held) { return [=](InputSystem& input) { input.FeedButton(MouseButton::Left, held); }; };
    auto letter = [](char typed) {
        return [=](InputSystem& input) {
            input.FeedKey(KeyCode(typed), true);
            input.FeedText(std::string(1, typed));
            input.FeedKey(KeyCode(typed), false);
        };
    };
    const std::vector<RecordedInput> recorded = {
        {0.10, move(0, 0)},   {0.15, button(true)},  {0.20, button(false)},   // open
        {3.22, move(200, 0)},                                                 // passes over "sell"
        {3.25, move(0, 0)},   {3.30, button(true)},  {3.35, button(false)},   // opened
        {3.40, button(true)}, {3.45, button(false)},                          // again
        {3.50, button(true)}, {3.55, move(200, 0)},  {3.60, button(false)},   // changes his mind
        {3.65, move(0, 200)}, {3.70, button(true)},  {3.75, button(false)}, {3.80, letter('a')},   {3.82, letter('a')},
        {3.84, letter('b')},  {3.86, move(200, 0)},  {3.90, button(true)},  {3.95, button(false)},   // sell
        {3.97, letter('c')},                                                                         // nobody takes it
    };
    const std::string everything = "open opened opened sell ";
    for (float seconds : {1 / 60.0f, 1 / 2.0f}) {
        log.clear();
        field->text.clear();
        auto next = recorded.begin();
        for (double time = 0; time < 20; time += seconds) {
            for (; next != recorded.end() && next->time <= time; ++next) next->feed(input);
            world.RunFrame(seconds);
        }
        EXPECT_EQ(log, everything) << seconds;
        EXPECT_EQ(field->text, "aab") << seconds;
        Object::DestroyImmediate(opened);
    }
}

}
