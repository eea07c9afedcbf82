/*
 * Feeds keys, buttons, pointer, wheel and text straight into InputSystem and checks what
 * successive frames report. Fed events wait for world.RunFrame, which takes as many as it can show
 * without hiding a press or release and leaves the rest to later frames. Typed events differ: they
 * all appear in the next frame, in the order they were fed.
 */
#include "engine/input/Input.h"
#include "engine/input/InputSystem.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

struct InputTest : game::SceneTest {
    InputSystem& input = InputSystem::Current();
};

TEST_F(InputTest, EveryPressAndReleaseIsSeenInAFrameOfItsOwn) {
    struct Case {
        std::string_view fed;    // + press, - release, | a frame runs
        std::string_view seen;   // for each frame: D went down, h held, U went up, . up
    };
    // In "+|-+|||" the first frame shows D. The release and new press then fall between the same
    // two frames, yet get one each, U and D, and the last frame shows h.
    const Case cases[] = {
        {"|+||-||", ".DhU."},         {"+-|||", "DU."},   // a tap between two frames
        {"+|-+|||", "DUDh"},                              // released and pressed again between two frames
        {"++|+|--|-|", "DhU."},                           // repeats
        {"+-+-+-|||||||", "DUDUDU."},                     // impatience during a long frame
    };
    struct Control {
        std::function<void(bool)> feed;
        std::function<ButtonState()> state;
    };
    const Control controls[] = {
        {[&](bool held) { input.FeedKey(KeyCode::W, held); }, [&] { return input.Key(KeyCode::W); }},
        {[&](bool held) { input.FeedButton(MouseButton::Right, held); }, [&] { return input.Button(MouseButton::Right); }},
    };
    for (auto& control : controls) {
        for (auto [fed, expected] : cases) {
            std::string seen;
            for (char event : fed) {
                if (event != '|') {
                    // Feeding alone must not change the state; that happens when a frame runs.
                    auto before = control.state().IsHeld();
                    control.feed(event == '+');
                    EXPECT_EQ(control.state().IsHeld(), before) << fed;
                    continue;
                }
                world.RunFrame(0);
                auto state = control.state();
                // D is tested before h because a control that has just gone down counts as held
                // too.
                seen += state.WentDown() ? 'D' : state.WentUp() ? 'U' : state.IsHeld() ? 'h' : '.';
                EXPECT_FALSE(Input::GetKey(KeyCode::S) || Input::GetMouseButton(MouseButton::Left)) << fed;
            }
            EXPECT_EQ(seen, expected) << fed;
            // One case ends with the control still held. The first of these frames shows its
            // release and the second clears that, so the next case starts at rest.
            control.feed(false);
            world.RunFrames(2, 0);
        }
    }
}

TEST_F(InputTest, AClickKeepsItsPlaceAndItsKeys) {
    input.FeedPointer({10, 10});
    input.FeedKey(KeyCode::LeftShift, true);
    for (auto held : {true, false}) input.FeedButton(MouseButton::Left, held);
    input.FeedKey(KeyCode::LeftShift, false);
    input.FeedPointer({90, 90});
    input.FeedWheel(1);
    input.FeedPointer({50, 50});
    std::string seen;
    for (int frame = 0; frame < 4; ++frame) {
        // Frame 1 takes the move to 10, shift and the press; frame 2 the button's release, with
        // shift still held; frame 3 shift's release, the move to 90 and the wheel; frame 4 the
        // move to 50, which must not overtake the wheel.
        world.RunFrame(0);
        seen += std::to_string(int(Input::MousePosition().x)) + (Input::GetMouseButtonDown(MouseButton::Left) ? " down" : "") +
                (Input::GetMouseButtonUp(MouseButton::Left) ? " up" : "") + (Input::GetKey(KeyCode::LeftShift) ? " shift" : "") +
                (Input::WheelAxis() != 0 ? " wheel" : "") + ", ";
    }
    EXPECT_EQ(seen, "10 down shift, 10 up shift, 90 wheel, 50, ");
}

TEST_F(InputTest, ThePointerStaysAndTheWheelLastsOneFrame) {
    input.FeedPointer({1, 2});
    input.FeedPointer({30, 40});
    // A position with a NaN in it is dropped, so (30, 40) stands. The NaN notch below is skipped
    // too, leaving (-1 - 2) * 0.1 = -0.3.
    input.FeedPointer({NAN, 0});
    for (auto notches : {-1.0f, NAN, -2.0f}) input.FeedWheel(notches);
    EXPECT_EQ(Input::MousePosition(), Vector3::zero);

    world.RunFrame(0);
    EXPECT_FLOAT_EQ(Input::WheelAxis(), -0.3f);
    world.RunFrame(0);
    EXPECT_EQ(Input::WheelAxis(), 0);
    EXPECT_EQ(Input::MousePosition(), Vector3(30, 40, 0));
}

TEST_F(InputTest, AllThatIsTypedBetweenTwoFramesIsKeptInOrder) {
    auto typed = [&] {
        std::string all;
        for (auto& event : input.Typing()) {
            auto key = std::get_if<KeyEvent>(&event);
            // Control and shift are printed as c and s before the key's number, so s278 is Home
            // with shift down.
            all += !key ? std::get<std::string>(event) + " "
                        : (key->control ? "c" : "") + std::string(key->shift ? "s" : "") + std::to_string(int(key->key)) + " ";
        }
        return all;
    };
    input.wantsText = true;
    for (auto key : {KeyCode::Backspace, KeyCode::Backspace, KeyCode::Backspace}) input.FeedKey(key, true);   // held: it repeats
    input.FeedText("ä");
    input.FeedText("");
    for (auto held : {true, false}) {
        input.FeedKey(KeyCode::RightShift, held);
        input.FeedKey(KeyCode::Home, true);
        input.FeedKey(KeyCode::Home, false);
    }
    input.FeedKey(KeyCode::LeftControl, true);
    input.FeedKey(KeyCode::V, true);
    EXPECT_EQ(typed(), "");
    world.RunFrame(0);
    // Releases and the empty text leave no entry. A modifier's own press already carries its flag,
    // hence s303 and c306.
    EXPECT_EQ(typed(), "8 8 8 ä s303 s278 278 c306 c118 ");
    world.RunFrame(0);
    EXPECT_EQ(typed(), "");
}

TEST_F(InputTest, UnknownCodesAreNeverHeld) {
    // 307 is one more than the 306 that LeftControl prints in the test above.
    for (auto key : {KeyCode::None, KeyCode(-1), KeyCode(307)}) {
        input.FeedKey(key, true);
        input.FeedButton(MouseButton(3), true);
        world.RunFrame(0);
        EXPECT_FALSE(Input::GetKey(key) || Input::GetMouseButton(MouseButton(3)));
    }
}

}
