#include "ui/views/ToggleHiddenView.h"
#include "ui/service/UiService.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

void ToggleHiddenView::OnEnable() {
    Context().Resolve<UiService>().switches->hidesOverlays.SubscribeValue(Bind<&ToggleHiddenView::OnToggled>(this), true);
}

void ToggleHiddenView::OnDisable() {
    Context().Resolve<UiService>().switches->hidesOverlays.UnsubscribeValue(Bind<&ToggleHiddenView::OnToggled>(this));
}

void ToggleHiddenView::OnToggled(const bool& isHidden) { part_->SetActive(!isHidden); }

}
