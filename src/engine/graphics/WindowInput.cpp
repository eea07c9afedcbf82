#include "engine/graphics/WindowInput.h"
#include "engine/input/InputSystem.h"
#include <SDL_events.h>

namespace engine {

static KeyCode KeyCodeOf(const SDL_Keysym& key) {
    auto letter = [](int index) { return KeyCode(int(KeyCode::A) + index); };
    if (key.sym >= SDLK_a && key.sym <= SDLK_z) return letter(key.sym - SDLK_a);
    // a layout without Latin letters gets them where the American one has them
    constexpr SDL_Keycode FirstNonLatin = 0x370;
    bool isNonLatin = key.sym >= FirstNonLatin && !(key.sym & SDLK_SCANCODE_MASK);
    if (isNonLatin && key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z) return letter(key.scancode - SDL_SCANCODE_A);

    switch (key.sym) {
        case SDLK_BACKSPACE: return KeyCode::Backspace;
        case SDLK_TAB: return KeyCode::Tab;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return KeyCode::Return;
        case SDLK_ESCAPE: return KeyCode::Escape;
        case SDLK_SPACE: return KeyCode::Space;
        case SDLK_DELETE: return KeyCode::Delete;
        case SDLK_UP: return KeyCode::UpArrow;
        case SDLK_DOWN: return KeyCode::DownArrow;
        case SDLK_RIGHT: return KeyCode::RightArrow;
        case SDLK_LEFT: return KeyCode::LeftArrow;
        case SDLK_HOME: return KeyCode::Home;
        case SDLK_END: return KeyCode::End;
        case SDLK_F1: return KeyCode::F1;
        case SDLK_RSHIFT: return KeyCode::RightShift;
        case SDLK_LSHIFT: return KeyCode::LeftShift;
        case SDLK_RCTRL: return KeyCode::RightControl;
        case SDLK_LCTRL: return KeyCode::LeftControl;
        default: return KeyCode::None;
    }
}

/// Returns the letter, digit or space of a key, as SDL would report it if it took texts. Other signs with Shift depend on the layout.
static std::string PlainText(const SDL_Keysym& key) {
    constexpr int NoText = KMOD_CTRL | KMOD_ALT | KMOD_GUI;
    const bool isLetter = key.sym >= SDLK_a && key.sym <= SDLK_z;
    const bool isShifted = (key.mod & KMOD_SHIFT) != 0;
    if (key.sym < SDLK_SPACE || key.sym > SDLK_z || (key.mod & NoText) != 0 || (isShifted && !isLetter && key.sym != SDLK_SPACE)) return {};
    const bool isCapital = isLetter && isShifted != ((key.mod & KMOD_CAPS) != 0);
    return {char(isCapital ? key.sym - SDLK_a + 'A' : key.sym)};
}

static void FeedButton(InputSystem& input, int button, bool held) {
    switch (button) {
        case SDL_BUTTON_LEFT: return input.FeedButton(MouseButton::Left, held);
        case SDL_BUTTON_RIGHT: return input.FeedButton(MouseButton::Right, held);
        case SDL_BUTTON_MIDDLE: return input.FeedButton(MouseButton::Middle, held);
    }
}

void FeedInputEvent(const SDL_Event& event) {
    auto& input = InputSystem::Current();
    // without focus the world may be paused, and would get everything at once when it resumes
    bool isFocused = World::Current().application.isFocused;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            input.FeedKey(KeyCodeOf(event.key.keysym), isFocused && event.type == SDL_KEYDOWN);
            // the click that selects a text field may still be waiting, and SDL reports no texts before it
            if (isFocused && event.type == SDL_KEYDOWN && !SDL_IsTextInputActive()) input.FeedText(PlainText(event.key.keysym));
            return;
        case SDL_TEXTINPUT: return input.FeedText(isFocused ? event.text.text : "");
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return FeedButton(input, event.button.button, isFocused && event.type == SDL_MOUSEBUTTONDOWN);
        case SDL_MOUSEWHEEL: return input.FeedWheel(isFocused ? event.wheel.preciseY : 0);
    }
}

}
