#pragma once
#include "base/Event.h"
#include "engine/input/ButtonState.h"
#include "engine/input/KeyCode.h"
#include "engine/scene/World.h"
#include <bitset>
#include <deque>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

/// The state behind `Input`: keys, buttons, wheel and pointer, fed by the window or by a test.
///
/// What was fed between two frames keeps its order: each press and release of a button has a frame of its own, in which the pointer and the keys
/// are as they were at that moment. The rest follows in the next frames.
class InputSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Input;
    static InputSystem& Current() { return World::Current().GetSystem<InputSystem>(); }

    // What is fed takes effect in the next frame, or later if that one is full. Unknown codes and values that aren't finite are ignored.
    /// Feeding a held key as held again repeats it. `typed` is the letter that the user's layout has there, if it is another one.
    void FeedKey(KeyCode key, bool held, KeyCode typed = KeyCode::None);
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
    /// Whether a key or a button is held, or the wheel has turned. The pointer may lie anywhere.
    bool IsInUse() const;

    /// A typed text, or a key that was pressed or repeated.
    using TypingEvent = std::variant<std::string, KeyEvent>;
    /// What was typed, in order.
    const std::vector<TypingEvent>& Typing() const { return typing_; }
    /// Set while a text field is selected: an input method may take part then.
    bool wantsText = false;

    /// What the user's keyboard has on the keys from A to Z, in UTF-8.
    using KeyLabels = std::array<std::string, 26>;
    const KeyLabels& LetterLabels() const { return letterLabels_; }
    void SetLetterLabels(KeyLabels labels);
    game::Event<> onLabelsChanged;

    /// The presses and releases of buttons that wait for the next frames.
    int QueuedButtonChanges() const;

    /// Applies the oldest events that fit into one frame, so that the state is constant during it.
    void OnFrameBegin() override;

private:
    static KeyLabels AmericanLabels();

    struct Move {
        Vector2 position;
    };
    struct WheelTurn {
        float notches;
    };
    struct ButtonChange {
        MouseButton button;
        bool isHeld;
    };
    struct KeyChange {
        KeyEvent event;
        bool isHeld;
    };
    using Event = std::variant<Move, WheelTurn, ButtonChange, KeyChange, std::string>;

    // Each returns false if the event has to wait for the next frame.
    bool Take(const Move& move);
    bool Take(const WheelTurn& turn);
    bool Take(const ButtonChange& change);
    bool Take(const KeyChange& change);
    bool Take(const std::string& text);

    std::deque<Event> queue_;
    std::bitset<std::size_t(KeyCode::LeftControl) + 1> fedKeys_;   ///< held once the queue is empty
    bool isFull_ = false;                                          ///< nothing more fits into the current frame
    bool hasActed_ = false;                                        ///< the wheel or a key has, so that a click may find another screen
    std::array<ButtonState, std::size_t(KeyCode::LeftControl) + 1> keys_;
    std::array<ButtonState, std::size_t(MouseButton::Middle) + 1> buttons_;
    std::vector<TypingEvent> typing_;
    Vector2 pointer_;
    float wheelNotches_ = 0;
    KeyLabels letterLabels_ = AmericanLabels();
};

}
