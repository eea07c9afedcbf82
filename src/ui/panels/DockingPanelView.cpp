#include "ui/panels/DockingPanelView.h"
#include "core/ServiceContainer.h"
#include "engine/scene/GameObject.h"
#include "ui/panels/PanelTracker.h"

namespace game {

using namespace engine;

void DockingPanelView::DockTo(Transform& parent) {
    auto& own = GetTransform();
    if (!home_) home_ = Home{own.Parent(), own.SiblingIndex(), own.LocalPosition()};
    own.SetParent(&parent, false);
    isDocked_ = true;
    UpdatePlacement();
}

void DockingPanelView::OnItemAttached(const Ref<Shared>& item) {
    if (item && std::ranges::find(items_, item) == items_.end()) items_.push_back(item);
    UpdatePlacement();
}

void DockingPanelView::OnItemDetached(const Ref<Shared>& item) {
    std::erase(items_, item);
    UpdatePlacement();
}

void DockingPanelView::ResetPlacement() {
    isDocked_ = false;
    items_.clear();
    if (onReset) onReset();
    if (auto parent = home_ ? home_->parent.Lock() : nullptr; Alive(parent)) {
        GetTransform().SetParent(parent.Get(), false);
        GetTransform().SetSiblingIndex(home_->siblingIndex);
        GetTransform().SetLocalPosition(home_->localPosition);
    }
    home_.reset();
    if (Alive(companion)) companion->SetEnabled(true);
    UpdatePlacement();
}

void DockingPanelView::UpdatePlacement() {
    if (!Alive(background)) return;
    if (!homeColor_) homeColor_ = background->GetColor();
    background->SetColor(isDocked_ ? GetPaletteColor(items_.empty() ? emptyColor : filledColor) : *homeColor_);
}

void DockingPanelView::SetInteractive(bool isInteractive) {
    if (!Alive(interactive)) interactive = GetGameObject().GetComponent<Selectable>();
    if (interactive) interactive->SetInteractable(isInteractive);
}

void DockingPanelView::OnShown() {
    if (isTracked) Context().Resolve<PanelTracker>().Register(*this);
}

void DockingPanelView::OnHidden() { Context().Resolve<PanelTracker>().Unregister(*this); }

}
