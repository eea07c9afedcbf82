/*
 * Answers each question about keyboard and mouse from the `InputSystem` of the current world, and
 * keeps no state itself. A wheel turned by two notches reads as 0.2.
 */
#include "engine/input/Input.h"
#include "engine/input/InputSystem.h"

namespace engine::Input {

constexpr float AxisPerNotch = 0.1f;

bool GetKey(KeyCode key) { return InputSystem::Current().Key(key).IsHeld(); }
bool GetMouseButton(MouseButton button) { return InputSystem::Current().Button(button).IsHeld(); }
bool GetMouseButtonDown(MouseButton button) { return InputSystem::Current().Button(button).WentDown(); }
bool GetMouseButtonUp(MouseButton button) { return InputSystem::Current().Button(button).WentUp(); }
Vector3 MousePosition() { return Vector3(InputSystem::Current().Pointer()); }
float WheelAxis() { return InputSystem::Current().WheelNotches() * AxisPerNotch; }

}
