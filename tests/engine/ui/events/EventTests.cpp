/*
 * Feeds mouse and key input to a small tree of images and compares the calls that their handlers
 * receive. Recorders on the objects write each call as "Name.Call " into one string of the
 * fixture, which keeps the order across objects; TakeCalls returns and empties it. Which recorder
 * an object carries decides what it handles, so calls can pass from a label to its parents. A
 * recorder's react function lets a test change or destroy objects in the midst of a call.
 */
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// Notes its calls, and reacts to them if the test wants it to.
struct Recorder : Component {
    // Note writes through this without a check, so recorders have to be added with Record, which
    // sets it.
    std::string* calls = nullptr;
    std::function<void(std::string_view call)> react;

    void Note(std::string_view call) {
        *calls += GetGameObject().name + '.' + std::string(call) + ' ';
        // Comes last, because the reaction may destroy this very object; the call has been noted
        // by then.
        if (react) react(call);
    }
};
struct HoverRecorder : Recorder, IPointerEnterHandler, IPointerExitHandler {
    void OnPointerEnter(const PointerEvent& /*event*/) override { Note("Enter"); }
    void OnPointerExit(const PointerEvent& /*event*/) override { Note("Exit"); }
};
struct PressRecorder :
    Recorder,
    IPointerDownHandler,
    IPointerUpHandler,
    IPointerClickHandler,
    ISelectHandler,
    IDeselectHandler,
    IMoveHandler,
    ISubmitHandler,
    ICancelHandler {
    void OnPointerDown(const PointerEvent& event) override { Note("Down" + std::to_string(event.clickCount)); }
    void OnPointerUp(const PointerEvent& /*event*/) override { Note("Up"); }
    void OnPointerClick(const PointerEvent& event) override { Note(event.button == MouseButton::Right ? "RightClick" : "Click"); }
    void OnSelect() override { Note("Select"); }
    void OnDeselect() override { Note("Deselect"); }
    // Left is asked first, so a direction with both parts counts as "Left".
    void OnMove(const Vector2& direction) override { Note(direction.x < 0 ? "Left" : direction.y > 0 ? "Above" : "Other"); }
    void OnSubmit() override { Note("Submit"); }
    void OnCancel() override { Note("Cancel"); }
};
struct DragRecorder : Recorder, IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler, IScrollHandler {
    void OnBeginDrag(const PointerEvent& /*event*/) override { Note("Begin"); }
    // The conversion cuts off fractions, so that the text doesn't depend on rounding errors above
    // a whole number.
    void OnDrag(const PointerEvent& event) override { Note("Drag" + std::to_string(int(event.delta.x))); }
    void OnEndDrag(const PointerEvent& /*event*/) override { Note("End"); }
    void OnDrop(const PointerEvent& event) override { Note("Drop" + event.dragged->name); }
    void OnScroll(const PointerEvent& event) override { Note("Scroll" + std::to_string(int(event.wheel))); }
};
struct TypingRecorder : PressRecorder, ITypingHandler {
    void OnText(std::string_view text) override { Note(text); }
    void OnKey(const KeyEvent& event) override { Note(event.key == KeyCode::Return ? "Return" : "Key"); }
};

/// A panel that can be dragged holds a button with a label, and another button; the item lies beside the panel.
struct EventTest : InterfaceTest {
    std::string calls;
    // The order of these members matters: each object is passed as a parent to those below it and
    // must exist by then.
    GameObject& panel = AddImage("Panel", {400, 200});
    GameObject& button = AddImage("Button", {100, 50}, {-100, 0}, Color::white, &panel);
    GameObject& label = AddImage("Label", {40, 20}, {}, Color::white, &button);
    GameObject& other = AddImage("Other", {100, 50}, {100, 0}, Color::white, &panel);
    GameObject& item = AddImage("Item", {100, 50}, {400, 0});

    template <class T> T& Record(GameObject& object) {
        auto recorder = object.AddComponent<T>();
        recorder->calls = &calls;
        return *recorder;
    }
    using InterfaceTest::MoveTo;
    /// Moves to a point, in units from the middle of the screen.
    void MoveTo(float x, float y = 0) { InterfaceTest::MoveTo(Vector2(960 + x, 540 + y)); }
    std::string TakeCalls() { return std::exchange(calls, {}); }
};

TEST_F(EventTest, CallsTheHandlersUnderThePointerInOrder) {
    // Label, button and panel are nested, so one move can enter all three, the innermost first.
    for (auto object : {&panel, &button, &label}) Record<HoverRecorder>(*object);
    for (auto object : {&button, &other}) Record<PressRecorder>(*object);
    for (auto object : {&panel, &item}) Record<DragRecorder>(*object);
    Run();
    struct Case {
        std::string_view does;
        std::function<void()> step;
        std::string_view calls;
    };
    // The steps form one story, and each starts with the pointer and buttons as the last one left
    // them. The button reaches from -150 to -50, so -55 is still on it, and a move of 5 units
    // leaves the press a click; -49 is outside, and the release gives no click. A drag goes to the
    // panel, the nearest parent that handles it, and takes the press away from the button it began
    // on. Its steps are differences: from 110 to 400 is 290.
    const Case cases[] = {
        {"comes to the label", [&] { MoveTo(-100); }, "Label.Enter Button.Enter Panel.Enter "},
        {"moves to the button's edge", [&] { MoveTo(-60); }, "Label.Exit "},
        {"presses", [&] { Press(); }, "Button.Select Button.Down1 "},
        {"moves a little", [&] { MoveTo(-55); }, ""},
        {"releases", [&] { Release(); }, "Button.Up Button.Click "},
        {"presses again soon", [&] { Press(); }, "Button.Down2 "},
        {"releases beside it", [&] { MoveTo(-49), Release(); }, "Button.Exit Button.Up "},
        {"presses the other button", [&] { MoveTo(100), Press(); }, "Button.Deselect Other.Select Other.Down1 "},
        {"drags the panel by it", [&] { MoveTo(120); }, "Other.Up Panel.Begin Panel.Drag20 "},
        {"goes on", [&] { MoveTo(110); }, "Panel.Drag-10 "},
        {"drops it on the item", [&] { MoveTo(400), Release(); }, "Panel.Exit Panel.Drag290 Item.DropPanel Panel.End "},
        {"scrolls over the button", [&] { MoveTo(-60), Scroll(-2); }, "Button.Enter Panel.Enter Panel.Scroll-2 "},
        {"presses nothing", [&] { MoveTo(0, 400), Press(), Release(); }, "Button.Exit Panel.Exit Other.Deselect "},
    };
    for (auto& [does, step, expected] : cases) {
        step();
        EXPECT_EQ(TakeCalls(), expected) << does;
    }
}

TEST_F(EventTest, ADoubleClickReachesOneObject) {
    // Takes clicks and does nothing with them. As the last case shows, a click on it doesn't count
    // towards a double click on what lies below.
    struct Shield : Component, IPointerClickHandler, IPointerShield {
        void OnPointerClick(const PointerEvent& /*event*/) override {}
    };
    for (auto object : {&button, &other}) Record<PressRecorder>(*object);
    auto& cover = AddImage("Cover", {1000, 1000});
    Record<PressRecorder>(cover);
    auto& shield = AddImage("Shield", {1000, 1000});
    shield.AddComponent<Shield>();
    std::function<void()> clicked;
    // Runs the change of the current case within the button's click call, if there is one.
    button.GetComponent<PressRecorder>()->react = [&](std::string_view call) { call == "Click" && clicked ? clicked() : void(); };
    struct Case {
        std::string_view what;
        GameObject* covering;   // before the first click
        std::function<void()> change;
        std::string_view second;
    };
    // Without a covering object the first click hits the button and the change happens during that
    // click. With one, the first click hits the cover, which vanishes afterwards and bares the
    // button. In both the second press comes at the same place, soon enough for a double click.
    const Case cases[] = {
        {"its label goes", nullptr, [&] { label.SetActive(false); }, "Button.Down2 Button.Up Button.Click "},
        {"it opens something", nullptr, [&] { cover.SetActive(true); }, ""},
        {"and resets the press", nullptr, [&] { cover.SetActive(true), events.Reset(); }, ""},
        {"it acts on something else", nullptr, [&] { events.IgnoreDoubleClick(); }, ""},
        {"it closes itself", &cover, [&] { cover.SetActive(false); }, ""},
        {"it was shielded", &shield, [&] { shield.SetActive(false); }, "Button.Down1 Button.Up Button.Click "},
    };
    for (auto& [what, covering, change, second] : cases) {
        // Also undoes what the previous case did to the two covers.
        for (auto object : {&cover, &shield}) object->SetActive(object == covering);
        clicked = covering ? std::function<void()>() : change;
        // Lets the clicks of the previous case grow too old to count with this one.
        RunFor(EventSystem::DoubleClickTime);
        Click(button);
        if (covering) change();
        // The second click must not cause the change again.
        clicked = {};
        // Selected beforehand, so that no Select mixes with the calls of the second press.
        events.Select(&button);
        world.RunFrame(1);   // nobody sees the change before that is over
        TakeCalls();
        Press();
        Release();
        EXPECT_EQ(TakeCalls(), second) << what;
    }
    RunFor(EventSystem::DoubleClickTime);
    Press();
    EXPECT_EQ(TakeCalls(), "Button.Down1 ") << "a later press counts";
}

TEST_F(EventTest, EachMouseButtonHasItsOwnPress) {
    Record<PressRecorder>(button);
    Record<DragRecorder>(panel);
    MoveTo(button);
    Press(MouseButton::Right);
    Press();
    Release(MouseButton::Right);
    // Both presses are "Down1": a left press soon after a right one is no double click. The right
    // button clicks while the left is still held.
    EXPECT_EQ(TakeCalls(), "Button.Select Button.Down1 Button.Down1 Button.Up Button.RightClick ");
    // The left press is still on and now becomes a drag, from -100 to 0.
    MoveTo(0);
    EXPECT_EQ(TakeCalls(), "Button.Up Panel.Begin Panel.Drag100 ");
}

TEST_F(EventTest, FindsTheTopmostObjectThatTakesThePointer) {
    // Added last, so it lies on top of the panel. It has no handler at all, yet it hides what is
    // below.
    auto& cover = AddImage("Cover", {1000, 1000});
    auto group = cover.AddComponent<CanvasGroup>();
    MoveTo(button);
    EXPECT_EQ(events.Hovered(), &cover);
    EXPECT_TRUE(events.IsPointerOverInterface());

    // Each entry first takes back the one before, so that a single reason lets the pointer through
    // to the label.
    const std::pair<const char*, std::function<void()>> exceptions[] = {
        {"passes the pointer", [&] { group->blocksRaycasts = false; }},
        {"takes none", [&] { group->blocksRaycasts = true, cover.GetComponent<Image>()->raycastTarget = false; }},
        {"lies below", [&] { cover.GetComponent<Image>()->raycastTarget = true, cover.GetTransform().SetAsFirstSibling(); }},
        {"is inactive", [&] { cover.GetTransform().SetAsLastSibling(), cover.SetActive(false); }},
        {"is destroyed", [&] { cover.SetActive(true), Run(), Object::Destroy(&cover); }},
    };
    for (auto& [what, make] : exceptions) {
        make();
        Run(2);
        EXPECT_EQ(events.Hovered(), &label) << what;
    }
    MoveTo(0, 500);
    EXPECT_FALSE(events.IsPointerOverInterface());
}

TEST_F(EventTest, KeysReachTheSelectedObject) {
    Record<PressRecorder>(button);
    auto& field = Record<TypingRecorder>(other);
    Record<TypingRecorder>(item);
    events.Select(&button);
    // Tab and the text leave no trace here, as the button is no typing field.
    for (auto key : {KeyCode::LeftArrow, KeyCode::UpArrow, KeyCode::Return, KeyCode::Escape, KeyCode::Tab}) Type(key);
    Type("ignored");
    EXPECT_EQ(TakeCalls(), "Button.Select Button.Left Button.Above Button.Submit Button.Cancel ");
    EXPECT_FALSE(events.IsTyping());

    events.Select(&other);
    Run();
    EXPECT_TRUE(events.IsTyping() && input.wantsText);
    Type("ab");
    Type(KeyCode::Return);
    // A typing field gets Return as a key, where the button got a Submit.
    EXPECT_EQ(TakeCalls(), "Button.Deselect Other.Select Other.ab Other.Return ");

    // Tab goes from one typing field to the next, and back with Shift.
    Type(KeyCode::Tab);
    EXPECT_EQ(events.Selected(), &item);
    Type(KeyCode::Tab, {KeyCode::LeftShift});
    EXPECT_EQ(events.Selected(), &other);
    AddImage("Cover", {200, 200}, {400, 0});
    Run(2);
    Type(KeyCode::Tab);
    EXPECT_EQ(events.Selected(), nullptr) << "a covered field can't be reached";

    // The key that ends the typing is still the field's.
    events.Select(&other);
    // Escape arrives as "Key" and makes the field give up the selection during its own call.
    field.react = [&](std::string_view call) { call == "Key" ? events.Select(nullptr) : void(); };
    input.FeedKey(KeyCode::Escape, true);
    Run();
    // For the rest of this frame typing still counts as on, so other code can tell that the key
    // was used up. It ends with the next frame.
    EXPECT_TRUE(events.IsTyping() && !events.Selected());
    Run();
    EXPECT_FALSE(events.IsTyping() || input.wantsText);
}

TEST_F(EventTest, ObjectsMayVanishInAnyOfTheirCalls) {
    // The plus turns each lambda into a plain function pointer; without it they would have
    // different types and couldn't share a list.
    for (auto how : {+[](GameObject& object) { Object::Destroy(&object); }, +[](GameObject& object) { Object::DestroyImmediate(&object); },
                     +[](GameObject& object) { object.SetActive(false); }, +[](GameObject& /*object*/) { EventSystem::Current().Reset(); }})
        for (std::string_view last :
             {"Enter", "Select", "Down1", "Up", "Click", "Begin", "Drag200", "Drag-200", "End", "DropGuest", "Exit"}) {
            // Lies well above the panel, so no other object takes part in its calls.
            Ref guest = &AddImage("Guest", {100, 50}, {0, 300});
            // Strikes in the one call that this round is about, whichever of the three recorders
            // gets it.
            auto vanish = [&](std::string_view call) { call == last ? how(*guest) : void(); };
            Record<HoverRecorder>(*guest).react = vanish;
            Record<PressRecorder>(*guest).react = vanish;
            Record<DragRecorder>(*guest).react = vanish;
            MoveTo(*guest);
            // A full click, then a drag to the right and back that is dropped on the guest itself.
            // Undisturbed, this brings about each of the listed calls.
            Press();
            Release();
            Press();
            MoveTo(200, 300);
            MoveTo(0, 300);
            Release();
            MoveTo(0, -500);
            auto seen = TakeCalls();
            // Proves that the call came at all; otherwise the round would have tested nothing.
            EXPECT_NE(seen.find(last), std::string::npos) << last;
            EXPECT_FALSE(events.IsPointerOverInterface());
            Object::Destroy(guest);
            RunFor(EventSystem::DoubleClickTime);   // or the next one gets no press in the same place
            EXPECT_EQ(events.Selected(), nullptr);
        }
}

TEST_F(EventTest, ResetEndsPressDragAndHover) {
    for (auto object : {&panel, &button}) Record<HoverRecorder>(*object);
    Record<PressRecorder>(button);
    Record<DragRecorder>(panel);
    MoveTo(button);
    Press();
    TakeCalls();
    events.Reset();
    // The press ends with Up but without a click, and the hover ends from the inside out.
    EXPECT_EQ(TakeCalls(), "Button.Up Button.Exit Panel.Exit ");
    Release();
    // The pointer still rests on the button and enters it anew, but the release belongs to no
    // press any more.
    EXPECT_EQ(TakeCalls(), "Button.Enter Panel.Enter ");
    Press();
    MoveTo(0);
    TakeCalls();
    events.Reset();
    // The button was already left when the drag began, so just the panel is told, and the drag
    // ends without a drop.
    EXPECT_EQ(TakeCalls(), "Panel.End Panel.Exit ");
}

}
