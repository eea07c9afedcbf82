#pragma once
#include "engine/input/KeyCode.h"
#include "engine/math/Vector.h"

/// Keyboard and mouse in the current frame. The values don't change during a frame. Unknown keys and buttons are never held.
namespace engine::Input {

/// Whether the key is held. Even the shortest press lasts one frame.
bool GetKey(KeyCode key);
bool GetMouseButton(MouseButton button);
/// True in the one frame in which the button went down.
bool GetMouseButtonDown(MouseButton button);
/// True in the one frame in which the button was released.
bool GetMouseButtonUp(MouseButton button);
/// In pixels of the screen, from its lower left; z is 0. During a drag it may lie outside the screen.
Vector3 MousePosition();
/// The wheel's movement in this frame: 0.1 a notch, positive away from the user.
float WheelAxis();

}
