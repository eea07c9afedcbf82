#pragma once
#include "engine/input/ButtonState.h"
#include "engine/input/KeyCode.h"
#include "engine/scene/World.h"
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

/// The state behind `Input`: keys, buttons, wheel and pointer, fed by the window or by a test.
class InputSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Input;
    static InputSystem& Current() { return World::Current().GetSystem<InputSystem>(); }

    // What is fed takes effect in the next frame. Unknown codes and values that aren't finite are ignored.
    /// Feeding a held key as held again repeats it.
    void FeedKey(KeyCode key, bool held);
    /// What the user's keyboard layout or input method made of the keys, in UTF-8.
    void FeedText(std::string_view text);
    void FeedButton(MouseButton button, bool held);
    /// In pixels of the screen, from its lower left.
    void FeedPointer(const Vector2& position);
    /// Positive away from the user.
    void FeedWheel(float notches);

    ButtonState Key(KeyCode key) const;
    ButtonState Button(MouseButton button) const;
    const Vector2& Pointer() const { return pointer_; }
    float WheelNotches() const { return wheelNotches_; }

    /// A typed text, or a key that was pressed or repeated.
    using TypingEvent = std::variant<std::string, KeyEvent>;
    /// All that was typed since the previous frame, in order: also what `Key` only shows in later frames.
    const std::vector<TypingEvent>& Typing() const { return typing_; }
    /// Set while a text field is selected: the window produces texts only then.
    bool wantsText = false;

    /// Applies the events fed since the previous frame, so that the state is constant during a frame.
    void OnFrameBegin() override;

private:
    std::array<ButtonState, std::size_t(KeyCode::LeftControl) + 1> keys_;
    std::array<ButtonState, std::size_t(MouseButton::Middle) + 1> buttons_;
    std::vector<TypingEvent> typing_;
    std::vector<TypingEvent> nextTyping_;
    Vector2 pointer_;
    Vector2 nextPointer_;
    float wheelNotches_ = 0;
    float nextWheelNotches_ = 0;
};

}
