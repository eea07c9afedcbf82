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
    isHovered_ = false;
    isPressed_ = false;
    Deselect();
}

void Selectable::Deselect() {
    if (!isSelected_) return;
    auto& events = EventSystem::Current();
    if (events.Selected() == &GetGameObject()) events.Select(nullptr);
    isSelected_ = false;
}

void Selectable::ShowState(bool instantly) {
    if (!targetGraphic_ || transition == Transition::None) return;
    auto& tint = !isInteractable_ ? colors_.disabled
                 : isPressed_     ? colors_.pressed
                 : isHovered_     ? colors_.highlighted
                 : isSelected_    ? colors_.selected
                                  : colors_.normal;
    targetGraphic_->CrossFadeColor(tint * colors_.colorMultiplier, instantly ? 0 : colors_.fadeDuration);
}

}
