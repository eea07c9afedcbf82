/*
 * Keeps flags for interactable, hovered, pressed and selected, and turns them into one tint. The
 * pointer and selection handlers change their flag and call ShowState, which fades the target
 * graphic to the colour that PresentTint picks. Derived widgets that override a handler must call
 * the one here too, or the flags go stale.
 */
#include "engine/ui/widgets/Selectable.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {

void Selectable::SetTargetGraphic(const Ref<Graphic>& graphic) {
    targetGraphic_ = graphic;
    ShowState(true);
}

void Selectable::SetColors(const ColorBlock& colors) {
    colors_ = colors;
    ShowState(true);
}

void Selectable::SetInteractable(bool interactable) {
    if (isInteractable_ == interactable) return;
    isInteractable_ = interactable;
    if (!interactable) Deselect();
    ShowState();
}

void Selectable::OnPointerEnter(const PointerEvent& /*event*/) {
    isHovered_ = true;
    ShowState();
}

void Selectable::OnPointerExit(const PointerEvent& /*event*/) {
    isHovered_ = false;
    ShowState();
}

void Selectable::OnPointerDown(const PointerEvent& event) {
    if (event.button != MouseButton::Left) return;
    isPressed_ = true;
    ShowState();
}

void Selectable::OnPointerUp(const PointerEvent& event) {
    if (event.button != MouseButton::Left) return;
    isPressed_ = false;
    ShowState();
}

void Selectable::OnSelect() {
    isSelected_ = true;
    ShowState();
}

void Selectable::OnDeselect() {
    isSelected_ = false;
    ShowState();
}

void Selectable::OnEnable() { ShowState(true); }

void Selectable::OnDisable() {
    // Cleared here so that a widget hidden under the pointer or during a press doesn't come back
    // highlighted or pressed; OnEnable shows the result without a fade.
    isHovered_ = false;
    isPressed_ = false;
    Deselect();
}

void Selectable::Deselect() {
    if (!isSelected_) return;
    auto& events = EventSystem::Current();
    // The event system is asked first, so that a selection which has already passed to another
    // object isn't cleared.
    if (events.Selected() == &GetGameObject()) events.Select(nullptr);
    isSelected_ = false;
}

void Selectable::ShowState(bool instantly) {
    if (Alive(group)) group->alpha = isInteractable_ ? 1 : colors_.disabled.a;
    if (!Alive(targetGraphic_) || transition == Transition::None) return;
    targetGraphic_->CrossFadeColor(PresentTint() * colors_.colorMultiplier, instantly ? 0 : colors_.fadeDuration);
}

// The order of the checks is the priority: a selected widget under the pointer shows
// `highlighted`, and `pressed` while held down.
const Color& Selectable::PresentTint() const {
    if (!isInteractable_) return group ? colors_.normal : colors_.disabled;
    if (isPressed_) return colors_.pressed;
    if (isHovered_) return colors_.highlighted;
    return isSelected_ ? colors_.selected : colors_.normal;
}

}
