#pragma once
#include <cstdint>

namespace engine {

/// The keys that the game and its text fields read. A letter names the place where the American layout has it, whatever the user's layout has
/// there: see `InputSystem::LetterLabels`. Its code is the lower-case character.
enum class KeyCode : std::int32_t {
    None = 0,
    OtherLetter = 1,   ///< of the user's layout, outside the places from A to Z. Only text fields read it.
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27,
    Space = 32,
    // clang-format off
    A = 'a', B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    // clang-format on
    Delete = 127,
    UpArrow = 273,
    DownArrow = 274,
    RightArrow = 275,
    LeftArrow = 276,
    Home = 278,
    End = 279,
    F1 = 282,
    RightShift = 303,
    LeftShift = 304,
    RightControl = 305,
    LeftControl = 306,
};

/// A key that was pressed, or repeated while it is held, with the modifier keys at that moment.
struct KeyEvent {
    KeyCode key = KeyCode::None;
    KeyCode typed = KeyCode::None;   ///< for a letter: the one that the user's layout has there
    bool shift = false;
    bool control = false;
};

enum class MouseButton : std::uint8_t { Left, Right, Middle };

}
