#pragma once
#include "engine/input/KeyCode.h"
#include "engine/scene/GameObject.h"

namespace engine {

/// What a pointer handler gets. Positions are pixels of the screen, from its lower left.
struct PointerEvent {
    MouseButton button = MouseButton::Left;
    Vector2 position;
    Vector2 pressPosition;
    Vector2 delta;        ///< since the previous frame
    float wheel = 0;      ///< in notches, positive away from the user
    int clickCount = 0;   ///< 2 with the second click of a double click
    bool dragging = false;
    WeakRef<GameObject> target;    ///< the topmost object under the pointer
    WeakRef<GameObject> dragged;   ///< the object that handles the drag
};

/// A key that goes to the selected object: pressed, or repeated while it is held.
struct KeyEvent {
    KeyCode key = KeyCode::None;
    bool shift = false;
    bool control = false;
};

}
