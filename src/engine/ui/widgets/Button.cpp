/*
 * Turns left clicks and submits into events while the control is interactable. A toggle changes
 * its state at once, and `Update` lets the shown position follow.
 */
#include "engine/ui/widgets/Button.h"
#include "engine/math/Mathf.h"
#include "engine/scene/Time.h"

namespace engine {

void Button::OnPointerClick(const PointerEvent& event) {
    if (event.button == MouseButton::Left && !event.dragging) OnSubmit();
}

void Button::OnSubmit() {
    if (IsInteractable()) onClick.Raise();
}

void Toggle::SetOn(bool on, bool notify) {
    if (isOn_ == on) return;
    isOn_ = on;
    if (notify) onValueChanged.Raise(on);
    else position_ = NoPosition;
}

void Toggle::OnPointerClick(const PointerEvent& event) {
    if (event.button == MouseButton::Left) OnSubmit();
}

void Toggle::OnSubmit() {
    if (IsInteractable()) SetOn(!isOn_);
}

void Toggle::OnEnable() {
    Selectable::OnEnable();
    position_ = NoPosition;
}

void Toggle::Update() {
    float goal = isOn_ ? 1 : 0;
    if (position_ == goal) return;
    // `NoPosition` is negative, so it jumps to the goal.
    bool glides = position_ >= 0 && glideDuration > 0;
    // The step is a share of the whole way: 0.015 of 0.15 seconds moves it by 0.1.
    position_ = glides ? Mathf::MoveTowards(position_, goal, Time::UnscaledDeltaTime() / glideDuration) : goal;
    if (showPosition) showPosition(position_);
}

}
