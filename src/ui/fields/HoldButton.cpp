#include "ui/fields/HoldButton.h"
#include "api/IGameState.h"
#include "state/time/GameClock.h"

namespace game {

static std::optional<PointerButton> ButtonOf(const engine::PointerEvent& event) {
    if (event.button == engine::MouseButton::Left) return PointerButton::Left;
    if (event.button == engine::MouseButton::Right) return PointerButton::Right;
    return {};
}

void HoldButton::Reset() {
    button_.reset();
    lastTime_.reset();
}

void HoldButton::OnPointerDown(const engine::PointerEvent& event) {
    if (button_) return;
    button_ = ButtonOf(event);
    auto game = GetGame();
    if (button_ && game) lastTime_ = game->GetClock().EngineSeconds();
}

void HoldButton::OnPointerUp(const engine::PointerEvent& event) {
    if (button_ && ButtonOf(event) == button_) Reset();
}

void HoldButton::Update() {
    auto game = button_ ? GetGame() : nullptr;
    if (!game) return;
    const auto now = game->GetClock().EngineSeconds();
    const auto passed = float(now - lastTime_.value_or(now));
    lastTime_ = now;
    OnHeld(*button_, passed);
}

void HoldButton::OnDisable() {
    HoverView::OnDisable();
    Reset();
}

}
