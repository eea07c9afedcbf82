#include "ui/panels/ScreenPanel.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/events/EventSystem.h"
#include "motion/transitions/ViewTransition.h"
#include "ui/kit/Style.h"
#include "ui/panels/UiManager.h"

namespace game {

void ScreenView::Close() {
    if (isClosing_) return;
    isClosing_ = true;
    OnClosing();
    if (motion_) motion_->Hide();
    Context().Resolve<UiManager>().Remove(*this);
}

void ScreenView::Dismiss() {
    if (isClosing_) return;
    Ref<ScreenView> self(this);
    Close();
    if (request_->options.onDismissed) request_->options.onDismissed();
}

void ScreenView::RequestClose() {
    if (isClosing_) return;
    if (auto listener = Context().Resolve<UiManager>().GetListener()) listener->Closing(1);
    if (request_->options.isClosable && AllowsClosing()) Dismiss();
}

bool ScreenView::IsReturnPressed() const {
    const bool isPressed = engine::InputSystem::Current().Key(engine::KeyCode::Return).WentDown();
    return isPressed && !isClosing_ && !engine::EventSystem::Current().Selected() && Context().Resolve<UiManager>().Topmost() == this;
}

void ScreenView::DismissAtEnd() {
    if (isClosing_) return;
    isClosing_ = true;
    if (request_ && request_->options.onDismissed) request_->options.onDismissed();
}

Ref<ViewTransition> ScreenView::CreateTransition() {
    if (GetGameObject().IsActiveInHierarchy()) motion_ = PanelMotion::AddTo(GetGameObject());
    if (motion_) motion_->Show(appearsAtOnce);
    return FadeOfObject(Style::PanelTime);
}

void ScreenView::OnHidden() {
    if (isClosing_) Destroy(Ref(&GetGameObject()));
}

}
