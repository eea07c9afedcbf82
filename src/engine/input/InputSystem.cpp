#include "engine/input/InputSystem.h"

namespace engine {

void InputSystem::FeedKey(KeyCode key, bool held) {
    if (key == KeyCode::None || std::size_t(key) >= keys_.size()) return;
    keys_[std::size_t(key)].Feed(held);
    if (!held) return;
    auto isHeld = [&](KeyCode modifier) { return keys_[std::size_t(modifier)].IsHeldAfterQueue(); };
    nextTyping_.emplace_back(KeyEvent{.key = key,
                                      .shift = isHeld(KeyCode::LeftShift) || isHeld(KeyCode::RightShift),
                                      .control = isHeld(KeyCode::LeftControl) || isHeld(KeyCode::RightControl)});
}

void InputSystem::FeedText(std::string_view text) {
    if (!text.empty()) nextTyping_.emplace_back(std::string(text));
}

void InputSystem::FeedButton(MouseButton button, bool held) {
    if (std::size_t(button) < buttons_.size()) buttons_[std::size_t(button)].Feed(held);
}

void InputSystem::FeedPointer(const Vector2& position) {
    if (std::isfinite(position.Sum())) nextPointer_ = position;
}

void InputSystem::FeedWheel(float notches) {
    if (std::isfinite(notches)) nextWheelNotches_ += notches;
}

ButtonState InputSystem::Key(KeyCode key) const { return std::size_t(key) < keys_.size() ? keys_[std::size_t(key)] : ButtonState(); }

ButtonState InputSystem::Button(MouseButton button) const {
    return std::size_t(button) < buttons_.size() ? buttons_[std::size_t(button)] : ButtonState();
}

void InputSystem::OnFrameBegin() {
    for (auto& key : keys_) key.BeginFrame();
    for (auto& button : buttons_) button.BeginFrame();
    typing_.clear();
    std::swap(typing_, nextTyping_);
    pointer_ = nextPointer_;
    wheelNotches_ = std::exchange(nextWheelNotches_, 0.0f);
}

}
