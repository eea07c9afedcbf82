#pragma once
#include <cstdint>

namespace engine {

/// The keys that the game reads. A letter is the key that types it in the user's layout; its code is the lower-case character.
enum class KeyCode : std::int32_t {
    None = 0,
    Backspace = 8,
    Escape = 27,
    // clang-format off
    A = 'a', B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    // clang-format on
    Delete = 127,
    RightArrow = 275,
    LeftArrow = 276,
    RightShift = 303,
    LeftShift = 304,
};

enum class MouseButton : std::uint8_t { Left, Right, Middle };

}
