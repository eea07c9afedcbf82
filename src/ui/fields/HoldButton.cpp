/*
 * Remembers which mouse button began the press and passes the clock time between frames to OnHeld
 * until that button is released or the component is disabled.
 */
#include "ui/fields/HoldButton.h"
#include "api/IGameState.h"
#include "state/time/GameClock.h"
#include "ui/panels/PanelTracker.h"

namespace game {

void HoldButton::Reset() {
    button_.reset();
    lastTime_.reset();
}

void HoldButton::OnPointerDown(const engine::PointerEvent& event) {
    Context().Resolve<PanelTracker>().Interact();
    // A second button that goes down meanwhile is ignored, so the first keeps the hold.
    if (button_) return;
    button_ = PointerHandlerView::ButtonOf(event);
    auto game = GetGame();
    if (button_ && game) lastTime_ = game->GetClock().EngineSeconds();
}

void HoldButton::OnPointerUp(const engine::PointerEvent& event) {
    if (button_ && PointerHandlerView::ButtonOf(event) == button_) Reset();
}

void HoldButton::Update() {
    auto game = button_ ? GetGame() : nullptr;
    if (!game) return;
    const auto now = game->GetClock().EngineSeconds();
    // Without a recorded time the first frame counts as 0 seconds.
    const auto passed = float(now - lastTime_.value_or(now));
    lastTime_ = now;
    OnHeld(*button_, passed);
}

void HoldButton::OnDisable() {
    HoverView::OnDisable();
    Reset();
}

}
