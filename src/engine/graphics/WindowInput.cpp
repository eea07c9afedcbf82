#include "engine/graphics/WindowInput.h"
#include "engine/input/InputSystem.h"
#include <SDL_events.h>

namespace engine {

static bool IsLetter(SDL_Keycode symbol) { return symbol >= SDLK_a && symbol <= SDLK_z; }
static bool IsLetterPlace(SDL_Scancode place) { return place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_Z; }
static KeyCode LetterAt(int index) { return KeyCode(int(KeyCode::A) + index); }

/// Whether the key has a sign of a Latin layout. Keyboards for other alphabets have the Latin letters, too, in the American places.
static bool HasLatinSign(SDL_Keycode symbol) {
    constexpr SDL_Keycode FirstNonLatin = 0x370;
    return symbol > SDLK_SPACE && symbol < FirstNonLatin;
}

static KeyCode KeyCodeOf(const SDL_Keysym& key) {
    if (IsLetterPlace(key.scancode)) return LetterAt(key.scancode - SDL_SCANCODE_A);
    if (IsLetter(key.sym)) return KeyCode::OtherLetter;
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

/// Returns what a text field takes the key for: with Control, letters count as the layout has them.
static KeyCode TypedKeyOf(const SDL_Keysym& key) {
    if (IsLetter(key.sym)) return LetterAt(key.sym - SDLK_a);
    return IsLetterPlace(key.scancode) && HasLatinSign(key.sym) ? KeyCode::OtherLetter : KeyCodeOf(key);
}

/// Returns the letter, digit or space of a key, as SDL would report it if it took texts. Other signs with Shift depend on the layout.
static std::string PlainText(const SDL_Keysym& key) {
    constexpr int NoText = KMOD_CTRL | KMOD_ALT | KMOD_GUI;
    const bool isLetter = IsLetter(key.sym);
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

void ReadKeyLabels() {
    InputSystem::KeyLabels labels;
    for (std::size_t i = 0; i < labels.size(); ++i) {
        const auto symbol = SDL_GetKeyFromScancode(SDL_Scancode(SDL_SCANCODE_A + i));
        labels[i] = HasLatinSign(symbol) ? SDL_GetKeyName(symbol) : std::string(1, char('A' + i));
    }
    InputSystem::Current().SetLetterLabels(std::move(labels));
}

void FeedInputEvent(const SDL_Event& event) {
    auto& input = InputSystem::Current();
    // without focus the world may be paused, and would get everything at once when it resumes
    bool isFocused = World::Current().application.isFocused;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            input.FeedKey(KeyCodeOf(event.key.keysym), isFocused && event.type == SDL_KEYDOWN, TypedKeyOf(event.key.keysym));
            // the click that selects a text field may still be waiting, and SDL reports no texts before it
            if (isFocused && event.type == SDL_KEYDOWN && !SDL_IsTextInputActive()) input.FeedText(PlainText(event.key.keysym));
            return;
        case SDL_TEXTINPUT: return input.FeedText(isFocused ? event.text.text : "");
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return FeedButton(input, event.button.button, isFocused && event.type == SDL_MOUSEBUTTONDOWN);
        case SDL_KEYMAPCHANGED: return ReadKeyLabels();
        case SDL_MOUSEWHEEL: return input.FeedWheel(isFocused ? event.wheel.preciseY : 0);
    }
}

}
