#include "ui/lists/DragSource.h"
#include "api/IUiService.h"
#include "core/texts/LocalizedText.h"
#include "engine/input/InputSystem.h"
#include "ui/panels/PanelView.h"
#include "ui/panels/PopupLayer.h"
#include "ui/panels/SceneSurface.h"
#include "ui/panels/UiManager.h"

namespace game {

using namespace engine;

Ref<DropTarget> DropTarget::AddTo(const Box& at, bool isRow) {
    auto target = at.Add<DropTarget>(isRow);
    auto mark = at.Part("DropMark");
    mark.Object().GetComponent<LayoutElement>()->ignored = true;
    auto image = mark.Surface(isRow ? Style::Accent : Style::Chosen, isRow ? 1 : Style::ControlRadius);
    image->raycastTarget = false;
    target->mark_ = &mark.Rect();
    target->ShowMark({});
    return target;
}

Placement DropTarget::PlaceAt(const Vector2& pointer) const {
    if (!isRow_) return Placement::On;
    auto rect = GetGameObject().GetComponent<RectTransform>();
    return rect->ToLocal(pointer).y > rect->GetRect().Center().y ? Placement::Above : Placement::Below;
}

void DropTarget::ShowMark(std::optional<Placement> place) const {
    constexpr float Thickness = 3;
    mark_->GetGameObject().SetActive(place.has_value());
    if (!isRow_ || !place) return mark_->Stretch();
    const float edge = place == Placement::Above ? 1 : 0;
    mark_->SetAnchors({0, edge}, {1, edge});
    mark_->SetSizeDelta({0, Thickness});
}

Ref<DragSource> DragSource::AddTo(const Box& at) {
    constexpr float Width = 32;
    auto part = at.Part("DragHandle", {.width = Width, .height = Style::ControlHeight});
    part.Surface(Color::clear);   // takes the pointer
    auto sign = part.Symbol(Icon::Drag, Style::SoftInk, 20);
    sign->GetRectTransform().Stretch();
    sign->raycastTarget = false;
    return part.Add<DragSource>();
}

void DragSource::OnBeginDrag(const PointerEvent& event) {
    if (!dragged || event.button != MouseButton::Left) return;
    auto& screens = Context().Resolve<UiManager>();
    held_ = dragged;
    screens.BeginBlock();
    if (auto layer = screens.Popups(); layer && name) {
        label_ = layer->Add("Dragged");
        BuildHoverText(*label_, name, event.position);
        label_->GetComponent<RectTransform>()->SetPivot({0, 1});
    }
    Follow(event);
}

void DragSource::OnDrag(const PointerEvent& event) {
    if (held_ && event.button == MouseButton::Left) Follow(event);
}

void DragSource::OnEndDrag(const PointerEvent& event) {
    if (!held_ || event.button != MouseButton::Left) return;
    const Ref<DropTarget> present(TargetAt(event));
    const Ref<DropTarget> target(FindTarget(event));
    auto held = held_;
    Finish();
    if (InputSystem::Current().Button(MouseButton::Left).IsHeld()) return;   // something has opened above it: that is no drop
    if (target && target->dropped) target->dropped(held, target->PlaceAt(event.position));
    else if (!target && present && present->refused) present->refused(held);
    else if (!target && droppedIntoScene) DropIntoScene(held, event);
}

void DragSource::DropIntoScene(const Ref<Shared>& held, const PointerEvent& event) const {
    if (!IsPointerOverPanels()) return droppedIntoScene(held, event.position);
    auto covering = event.target.Peek();
    const bool isBackHome =
        Alive(covering) && covering->GetComponentInParent<PanelView>() == GetGameObject().GetComponentInParent<PanelView>();
    if (!isBackHome) Context().Resolve<IUiService>().ShowNotice(LocalizedText::Create("Common.PlaceCovered", Context()));
}

void DragSource::OnDisable() {
    HoverView::OnDisable();
    Finish();
}

DropTarget* DragSource::TargetAt(const PointerEvent& event) {
    auto object = event.target.Peek();
    return Alive(object) ? object->GetComponentInParent<DropTarget>().Get() : nullptr;
}

DropTarget* DragSource::FindTarget(const PointerEvent& event) const {
    auto target = TargetAt(event);
    return target && target->accepts && target->accepts(held_) ? target : nullptr;
}

void DragSource::Follow(const PointerEvent& event) {
    auto target = FindTarget(event);
    if (auto former = target_.Lock(); Alive(former) && former.Get() != target) former->ShowMark({});
    target_ = target;
    if (target) target->ShowMark(target->PlaceAt(event.position));
    if (!Alive(label_)) return;
    auto& area = *label_->GetTransform().Parent()->GetGameObject().GetComponent<RectTransform>();
    label_->GetComponent<RectTransform>()->SetAnchoredPosition(area.ToLocal(event.position) - area.GetRect().Center() +
                                                               Vector2(Style::Small, -Style::Small));
}

void DragSource::Finish() {
    if (!held_) return;
    held_ = nullptr;
    if (auto target = target_.Lock(); Alive(target)) target->ShowMark({});
    target_ = nullptr;
    if (Alive(label_)) Object::Destroy(label_);
    label_ = nullptr;
    Context().Resolve<UiManager>().EndBlock();
}

}
