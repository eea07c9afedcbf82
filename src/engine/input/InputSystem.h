#pragma once
#include "engine/input/ButtonState.h"
#include "engine/input/KeyCode.h"
#include "engine/scene/World.h"

namespace engine {

/// The state behind `Input`: keys, buttons, wheel and pointer, fed by the window or by a test.
class InputSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Input;
    static InputSystem& Current() { return World::Current().GetSystem<InputSystem>(); }

    // What is fed takes effect in the next frame. Unknown codes and values that aren't finite are ignored.
    void FeedKey(KeyCode key, bool held);
    void FeedButton(MouseButton button, bool held);
    /// In pixels of the screen, from its lower left.
    void FeedPointer(const Vector2& position);
    /// Positive away from the user.
    void FeedWheel(float notches);

    ButtonState Key(KeyCode key) const;
    ButtonState Button(MouseButton button) const;
    const Vector2& Pointer() const { return pointer_; }
    float WheelNotches() const { return wheelNotches_; }

    /// Applies the events fed since the previous frame, so that the state is constant during a frame.
    void OnFrameBegin() override;

private:
    std::array<ButtonState, std::size_t(KeyCode::LeftShift) + 1> keys_;
    std::array<ButtonState, std::size_t(MouseButton::Middle) + 1> buttons_;
    Vector2 pointer_;
    Vector2 nextPointer_;
    float wheelNotches_ = 0;
    float nextWheelNotches_ = 0;
};

}
