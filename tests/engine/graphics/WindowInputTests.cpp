/*
 * Feeds hand-built SDL events through FeedInputEvent and checks what reaches the polled Input
 * state and the Typing list. Fed events show once world.RunFrame has run, so the tests feed first,
 * run a frame and then read. A press and its release take a frame each.
 */
#include "engine/graphics/WindowInput.h"
#include "engine/input/Input.h"
#include "engine/input/InputSystem.h"
#include "support/SceneTest.h"
#include <SDL_events.h>

using namespace engine;

namespace {

using WindowInput = game::SceneTest;

TEST_F(WindowInput, LettersCountByTheirPlaceAndAreTypedByTheLayout) {
    // Columns: physical place, the layout's symbol, the key GetKey reports, the key in the typed
    // event. On a French layout the Q place gives a, so Q is held while A is typed. The Russian
    // symbol is no Latin letter, so typed falls back to the place.
    const std::tuple<SDL_Scancode, SDL_Keycode, KeyCode, KeyCode> cases[] = {
        {SDL_SCANCODE_Q, SDLK_a, KeyCode::Q, KeyCode::A},                        // French
        {SDL_SCANCODE_PERIOD, SDLK_v, KeyCode::OtherLetter, KeyCode::V},         // Dvorak
        {SDL_SCANCODE_X, SDL_Keycode(0xF6), KeyCode::X, KeyCode::OtherLetter},   // Turkish F
        {SDL_SCANCODE_W, SDL_Keycode(0x446), KeyCode::W, KeyCode::W},            // Russian
        {SDL_SCANCODE_LEFT, SDLK_LEFT, KeyCode::LeftArrow, KeyCode::LeftArrow},
    };
    for (auto [place, symbol, expected, typed] : cases) {
        for (auto type : {SDL_KEYDOWN, SDL_KEYUP}) {
            FeedInputEvent({.key = {.type = type, .keysym = {place, symbol}}});
            world.RunFrame(0);
            EXPECT_EQ(Input::GetKey(expected), type == SDL_KEYDOWN) << symbol;
            // A release adds no KeyEvent, so front() would have nothing to return.
            if (type == SDL_KEYUP) continue;
            EXPECT_EQ(std::get<KeyEvent>(InputSystem::Current().Typing().front()).typed, typed) << symbol;
        }
    }
}

TEST_F(WindowInput, LettersCountBeforeSdlTakesTexts) {
    // With SDL's text events off, the text has to be derived from the key events and their
    // modifiers.
    const auto former = SDL_EventState(SDL_TEXTINPUT, SDL_DISABLE);
    const std::tuple<SDL_Keycode, Uint16, std::string> cases[] = {
        {SDLK_a, KMOD_NONE, "a"},  {SDLK_a, KMOD_LSHIFT, "A"},     {SDLK_a, KMOD_CAPS, "A"}, {SDLK_7, KMOD_NONE, "7"},
        {SDLK_7, KMOD_LSHIFT, ""}, {SDLK_SPACE, KMOD_LSHIFT, " "}, {SDLK_a, KMOD_LCTRL, ""}, {SDLK_RETURN, KMOD_NONE, ""},
    };
    for (auto& [symbol, modifiers, expected] : cases) {
        FeedInputEvent({.key = {.type = SDL_KEYDOWN, .keysym = {SDL_SCANCODE_UNKNOWN, symbol, modifiers}}});
        FeedInputEvent({.key = {.type = SDL_KEYUP, .keysym = {SDL_SCANCODE_UNKNOWN, symbol, modifiers}}});
        world.RunFrame(0);
        std::string typed;
        for (auto& event : InputSystem::Current().Typing())
            if (auto text = std::get_if<std::string>(&event)) typed += *text;
        EXPECT_EQ(typed, expected) << symbol << " " << modifiers;
        // Lets the release take its own frame, so that the same key can go down afresh in the next
        // case.
        world.RunFrame(0);
    }
    SDL_EventState(SDL_TEXTINPUT, former);
}

TEST_F(WindowInput, WithoutFocusOnlyReleasesCount) {
    FeedInputEvent({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_RIGHT}});
    world.RunFrame(0);
    world.SetFocused(false);
    FeedInputEvent({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_RIGHT}});
    FeedInputEvent({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}});
    FeedInputEvent({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = 5}});
    world.SetFocused(true);
    FeedInputEvent({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = 1}});
    world.RunFrame(0);
    EXPECT_TRUE(Input::GetMouseButtonUp(MouseButton::Right));
    EXPECT_FALSE(Input::GetMouseButton(MouseButton::Left));
    // The button's release took the previous frame, so the wheel shows in this one: 1 * 0.1. Had
    // the 5 fed without focus been kept, it would read 0.6.
    world.RunFrame(0);
    EXPECT_FLOAT_EQ(Input::WheelAxis(), 0.1f);
}

}
