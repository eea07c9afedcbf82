/*
 * Queues the input that is fed and releases it frame by frame. The feeding methods filter events
 * and put them at the back; `OnFrameBegin` clears the previous frame's changes and passes events
 * from the front to the `Take` overloads, until one refuses or fills the frame. Readers see only
 * what was taken, not what still waits.
 */
#include "engine/input/InputSystem.h"

namespace engine {

/// The wheel turns what is under the pointer. It may drift so many pixels within a frame.
static constexpr float WheelDrift = 8;

// This relies on the modifiers lying next to each other in `KeyCode`.
static bool IsModifier(KeyCode key) { return key >= KeyCode::RightShift && key <= KeyCode::LeftControl; }
/// Whether a text field may lose the keyboard by the key.
static bool EndsTyping(KeyCode key) { return key == KeyCode::Return || key == KeyCode::Escape || key == KeyCode::Tab; }

// Feeding

void InputSystem::FeedKey(KeyCode key, bool held, KeyCode typed) {
    if (key == KeyCode::None || std::size_t(key) >= keys_.size()) return;
    // A release without a press before it is dropped. `fedKeys_` runs ahead of `keys_`, so the
    // comparison includes changes that still wait in the queue.
    if (!held && !fedKeys_[std::size_t(key)]) return;
    fedKeys_[std::size_t(key)] = held;
    auto isHeld = [&](KeyCode modifier) { return fedKeys_[std::size_t(modifier)]; };
    // The modifiers are recorded as they are at feeding time, so they stay right even if the event
    // waits for several frames.
    KeyEvent event{.key = key,
                   .typed = typed == KeyCode::None ? key : typed,
                   .shift = isHeld(KeyCode::LeftShift) || isHeld(KeyCode::RightShift),
                   .control = isHeld(KeyCode::LeftControl) || isHeld(KeyCode::RightControl)};
    queue_.emplace_back(KeyChange{event, held});
}

void InputSystem::FeedText(std::string_view text) {
    if (!text.empty()) queue_.emplace_back(std::string(text));
}

void InputSystem::FeedButton(MouseButton button, bool held) {
    if (std::size_t(button) < buttons_.size()) queue_.emplace_back(ButtonChange{button, held});
}

void InputSystem::FeedPointer(const Vector2& position) {
    if (!std::isfinite(position.Sum())) return;
    // Only moves directly after each other merge. A click between them keeps the pointer position
    // that it was made at.
    auto latest = queue_.empty() ? nullptr : std::get_if<Move>(&queue_.back());
    if (latest) latest->position = position;
    else queue_.emplace_back(Move{position});
}

void InputSystem::FeedWheel(float notches) {
    if (std::isfinite(notches) && notches != 0) queue_.emplace_back(WheelTurn{notches});
}

// Reading

ButtonState InputSystem::Key(KeyCode key) const { return std::size_t(key) < keys_.size() ? keys_[std::size_t(key)] : ButtonState(); }

ButtonState InputSystem::Button(MouseButton button) const {
    return std::size_t(button) < buttons_.size() ? buttons_[std::size_t(button)] : ButtonState();
}

bool InputSystem::IsInUse() const {
    return wheelNotches_ != 0 || !typing_.empty() || std::ranges::any_of(keys_, &ButtonState::IsHeld) ||
           std::ranges::any_of(buttons_, &ButtonState::IsHeld);
}

// The keyboard's layout

InputSystem::KeyLabels InputSystem::AmericanLabels() {
    KeyLabels labels;
    for (std::size_t i = 0; i < labels.size(); ++i) labels[i] = char('A' + i);
    return labels;
}

void InputSystem::SetLetterLabels(KeyLabels labels) {
    // Setting the same labels again raises no event.
    if (labels == letterLabels_) return;
    letterLabels_ = std::move(labels);
    onLabelsChanged.Raise();
}

// Frames

void InputSystem::OnFrameBegin() {
    for (auto& key : keys_) key.BeginFrame();
    for (auto& button : buttons_) button.BeginFrame();
    typing_.clear();
    wheelNotches_ = 0;
    isFull_ = false;
    hasActed_ = false;
    while (!queue_.empty() && !isFull_) {
        // A refused event stays at the front. It fits into the next frame, because the flags and
        // changes that made it wait are cleared first.
        if (!std::visit([this](auto& event) { return Take(event); }, queue_.front())) return;
        queue_.pop_front();
    }
}

int InputSystem::QueuedButtonChanges() const {
    return int(std::ranges::count_if(queue_, [](auto& event) { return std::holds_alternative<ButtonChange>(event); }));
}

bool InputSystem::Take(const Move& move) {
    // Once the wheel has turned with the pointer at (100,100), a move to (105,100) is taken, but
    // one to (110,100) waits.
    if (wheelNotches_ != 0 && Vector2::Distance(move.position, pointer_) > WheelDrift) return false;
    pointer_ = move.position;
    return true;
}

bool InputSystem::Take(const WheelTurn& turn) {
    wheelNotches_ += turn.notches;
    hasActed_ = true;
    return true;
}

bool InputSystem::Take(const ButtonChange& change) {
    auto& button = buttons_[std::size_t(change.button)];
    // A change to the state that the button already has takes up no frame.
    if (change.isHeld == button.IsHeld()) return true;
    if (hasActed_) return false;
    button.Set(change.isHeld);
    // Closing the frame here keeps the pointer and the keys as they were at the click.
    isFull_ = true;
    return true;
}

bool InputSystem::Take(const KeyChange& change) {
    auto& key = keys_[std::size_t(change.event.key)];
    const bool changes = change.isHeld != key.IsHeld();
    // A text field reads the typed keys in order. Code that asks for the state of a key needs a frame for each change.
    if (changes && key.HasChanged() && !wantsText) return false;
    // While `wantsText` is set, a press and its release can share a frame: the change cancels out,
    // but `typing_` keeps the press.
    key.Set(change.isHeld);
    if (!change.isHeld) return true;
    typing_.emplace_back(change.event);
    // Modifiers don't count as acting, so Shift and a click can fall into the same frame.
    hasActed_ |= !IsModifier(change.event.key);
    // What follows such a key waits a frame, since the keyboard may belong to something else by
    // then. A repeat of the held key doesn't close the frame.
    isFull_ = changes && EndsTyping(change.event.key);
    return true;
}

bool InputSystem::Take(const std::string& text) {
    typing_.emplace_back(text);
    hasActed_ = true;
    return true;
}

}
