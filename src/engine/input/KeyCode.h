#pragma once
#include <cstdint>

namespace engine {

/// The keys that the game and its text fields read. A letter is the key that types it in the user's layout; its code is the lower-case character.
enum class KeyCode : std::int32_t {
    None = 0,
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
    bool shift = false;
    bool control = false;
};

enum class MouseButton : std::uint8_t { Left, Right, Middle };

}
