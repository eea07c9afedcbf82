#include "engine/graphics/WindowInput.h"
#include "engine/input/Input.h"
#include "support/SceneTest.h"
#include <SDL_events.h>

using namespace engine;

namespace {

using WindowInput = game::SceneTest;

TEST_F(WindowInput, LettersFollowTheLayoutUnlessItHasNoLatinOnes) {
    const std::tuple<SDL_Scancode, SDL_Keycode, KeyCode> cases[] = {
        {SDL_SCANCODE_Y, SDLK_z, KeyCode::Z},   // German
        {SDL_SCANCODE_W, 0x446, KeyCode::W},    // Russian
        {SDL_SCANCODE_LEFT, SDLK_LEFT, KeyCode::LeftArrow},
    };
    for (auto [place, symbol, expected] : cases) {
        for (auto type : {SDL_KEYDOWN, SDL_KEYUP}) {
            FeedInputEvent({.key = {.type = type, .keysym = {place, symbol}}});
            world.RunFrame(0);
            EXPECT_EQ(Input::GetKey(expected), type == SDL_KEYDOWN) << symbol;
        }
    }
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
    EXPECT_FLOAT_EQ(Input::WheelAxis(), 0.1f);
}

}
