#include "ui/views/ToggleView.h"
#include "core/ServiceContainer.h"
#include "ui/panels/PanelTracker.h"

namespace game {

void ToggleView::SetState(bool isOn) {
    isOn_ = isOn;
    look.Apply(!isOn);
}

void ToggleView::OnPointerEnter(const engine::PointerEvent& event) {
    if (isOn_) HoverView::OnPointerEnter(event);
}

void ToggleView::Start() {
    if (engine::Alive(slider)) slider->onValueChanged.Add(Bind<&ToggleView::OnSliderMoved>(this));
}

void ToggleView::OnSliderMoved(float) { Context().Resolve<PanelTracker>().Interact(); }

}
