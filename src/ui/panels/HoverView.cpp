#include "ui/panels/HoverView.h"
#include "core/ServiceContainer.h"
#include "ui/panels/PanelTracker.h"

namespace game {

void HoverView::OnPointerEnter(const engine::PointerEvent& event) {
    if (!event.dragging) Context().Resolve<PanelTracker>().Enter(*this);
}

void HoverView::OnPointerExit(const engine::PointerEvent&) { Context().Resolve<PanelTracker>().Exit(*this); }

void HoverView::OnDisable() {
    auto context = FindContext();
    if (auto tracker = context ? context->Find<PanelTracker>() : nullptr) tracker->Exit(*this);
}

}
