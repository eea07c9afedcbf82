#include "ui/lists/PickerRowView.h"
#include "engine/ui/events/EventSystem.h"

namespace game {

Ref<RowButton> RowButton::AddTo(const Box& row, Icon icon) {
    auto button = row.IconAction(icon);
    auto added = button->GetGameObject().AddComponent<RowButton>();
    button->onClick.Add(Bind<&RowButton::OnClick>(added.Get()));
    return added;
}

void RowButton::OnClick() {
    engine::EventSystem::Current().IgnoreDoubleClick();   // or it sells the next record, which has taken the row
    if (run) run();
}

void PickerRowView::Watch(ObserveFunction observe, std::function<void()> changed) {
    Observe(false);
    observe_ = std::move(observe);
    changed_ = std::move(changed);
    if (IsActiveAndEnabled()) Observe(true);
}

void PickerRowView::AddDragging(const Box& row) {
    handle = DragSource::AddTo(row);
    target = DropTarget::AddTo(row, true);
}

void PickerRowView::AddDraggingIntoScene(const Box& row) {
    auto part = row.Part("DragSource");
    part.Object().GetComponent<engine::LayoutElement>()->ignored = true;
    part.Rect().Stretch();
    handle = part.Add<DragSource>();
}

void PickerRowView::OnBeginDrag(const engine::PointerEvent& event) {
    const auto way = event.position - event.pressPosition;
    dragsHandle_ = handle && handle->dragged && std::abs(way.x) > std::abs(way.y);
    if (dragsHandle_) handle->OnBeginDrag(event);
    else BeginScrolling(event);
}

void PickerRowView::OnDrag(const engine::PointerEvent& event) {
    if (!dragsHandle_ && handle && handle->dragged && !IsOverList(event)) {
        dragsHandle_ = true;
        handle->OnBeginDrag(event);
    }
    if (dragsHandle_) handle->OnDrag(event);
    else Scroll(event);
}

void PickerRowView::OnEndDrag(const engine::PointerEvent& event) {
    if (!dragsHandle_) return;
    dragsHandle_ = false;
    handle->OnEndDrag(event);
}

void PickerRowView::OnDisable() {
    ListCell::OnDisable();
    Observe(false);
}

void PickerRowView::Observe(bool subscribes) {
    if (!observe_ || isObserving_ == subscribes) return;
    isObserving_ = subscribes;
    observe_(RowObserver(Bind<&PickerRowView::OnRecordChanged>(this), subscribes));
}

void PickerRowView::OnRecordChanged() {
    if (changed_) changed_();
}

}
