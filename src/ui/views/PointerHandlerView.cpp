#include "ui/views/PointerHandlerView.h"
#include "core/ServiceContainer.h"
#include "ui/panels/PanelTracker.h"

namespace game {

using namespace engine;

std::optional<PointerButton> PointerHandlerView::ButtonOf(const PointerEvent& event) {
    if (event.button == MouseButton::Left) return PointerButton::Left;
    if (event.button == MouseButton::Right) return PointerButton::Right;
    return {};
}

std::optional<PointerButton> PointerHandlerView::DraggedButton(const PointerEvent& event) const {
    auto button = ButtonOf(event);
    return isDragging_ && button && CanDrag(*button) ? button : std::nullopt;
}

PointerPlace PointerHandlerView::PlaceOf(PointerButton button, const Vector2& pointer) const {
    auto position = originPosition_ + Vector3(pointer - originPointer_);
    auto reference = Alive(space) ? space : GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
    return {button, position, reference->ToLocal(Vector2(position)), pointer};
}

void PointerHandlerView::BeginDragAt(PointerButton button, const Vector2& pointer) {
    originPosition_ = GetTransform().Position();
    originPointer_ = pointer;
    OnDragBegan(PlaceOf(button, pointer));
}

void PointerHandlerView::OnBeginDrag(const PointerEvent& event) {
    auto button = ButtonOf(event);
    if (!button || !CanDrag(*button)) return;
    isDragging_ = true;
    BeginDragAt(*button, event.pressPosition);
}

void PointerHandlerView::OnDrag(const PointerEvent& event) {
    if (auto button = DraggedButton(event)) DragTo(*button, event.position);
}

void PointerHandlerView::OnEndDrag(const PointerEvent& event) {
    auto button = DraggedButton(event);
    isDragging_ = false;
    if (!button) return;
    OnDragEnding();
    EndDragAt(*button, event.position);
}

void PointerHandlerView::OnPointerClick(const PointerEvent& event) {
    Context().Resolve<PanelTracker>().Interact();
    if (isDragging_) return;   // a drag that ends over the view is no click
    if (auto button = ButtonOf(event)) OnClicked(PlaceOf(*button, event.position));
}

void PointerHandlerView::OnPointerDown(const PointerEvent& event) {
    if (auto button = ButtonOf(event)) OnPressed(PlaceOf(*button, event.position));
}

void PointerHandlerView::OnPointerUp(const PointerEvent& event) {
    if (auto button = ButtonOf(event)) OnReleased(PlaceOf(*button, event.position));
}

void PointerHandlerView::OnDisable() {
    HoverView::OnDisable();
    isDragging_ = false;
}

}
