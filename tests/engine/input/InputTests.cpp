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
    const Case cases[] = {
        {"|+||-||", ".DhU."},         {"+-|||", "DU."},   // a tap between two frames
        {"+|-+|||", "DUDh"},                              // released and pressed again between two frames
        {"++|+|--|-|", "DhU."},                           // repeats
        {"+-+-+-+-|||||", "DUDU."},                       // impatience during a long frame
        {"+-+-+-+-+||||-|", "DUDhU"},                     // the same, ending held
    };
    for (auto [fed, expected] : cases) {
        std::string seen;
        for (char event : fed) {
            if (event != '|') {
                auto before = Input::GetKey(KeyCode::W);
                input.FeedKey(KeyCode::W, event == '+');
                input.FeedButton(MouseButton::Right, event == '+');
                EXPECT_EQ(Input::GetKey(KeyCode::W), before) << fed;
                continue;
            }
            world.RunFrame(0);
            auto held = Input::GetMouseButton(MouseButton::Right);
            seen += Input::GetMouseButtonDown(MouseButton::Right) ? 'D'
                    : Input::GetMouseButtonUp(MouseButton::Right) ? 'U'
                    : held                                        ? 'h'
                                                                  : '.';
            EXPECT_EQ(Input::GetKey(KeyCode::W), held) << fed;
            EXPECT_FALSE(Input::GetKey(KeyCode::S) || Input::GetMouseButton(MouseButton::Left)) << fed;
        }
        EXPECT_EQ(seen, expected) << fed;
        input.FeedKey(KeyCode::W, false);
        input.FeedButton(MouseButton::Right, false);
        world.RunFrames(2, 0);
    }
}

TEST_F(InputTest, ThePointerStaysAndTheWheelLastsOneFrame) {
    input.FeedPointer({1, 2});
    input.FeedPointer({30, 40});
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
            all += !key ? std::get<std::string>(event) + " "
                        : (key->control ? "c" : "") + std::string(key->shift ? "s" : "") + std::to_string(int(key->key)) + " ";
        }
        return all;
    };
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
    EXPECT_EQ(typed(), "8 8 8 ä s303 s278 278 c306 c118 ");
    world.RunFrame(0);
    EXPECT_EQ(typed(), "");
}

TEST_F(InputTest, UnknownCodesAreNeverHeld) {
    for (auto key : {KeyCode::None, KeyCode(-1), KeyCode(307)}) {
        input.FeedKey(key, true);
        input.FeedButton(MouseButton(3), true);
        world.RunFrame(0);
        EXPECT_FALSE(Input::GetKey(key) || Input::GetMouseButton(MouseButton(3)));
    }
}

}
