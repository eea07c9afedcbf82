#include "ui/panels/PanelView.h"
#include "motion/transitions/FadeTransition.h"
#include "motion/transitions/ScaleTransition.h"
#include "ui/panels/ClickCatcher.h"

namespace game {

using namespace engine;

bool PanelView::Show(bool instantly) {
    if (isShown_) return false;
    isShown_ = true;
    SetContentActive(firstVisibility_ && secondVisibility_);
    OnShown();
    return Change(true, instantly);
}

bool PanelView::Hide(bool instantly) {
    if (!isShown_) return false;
    isShown_ = false;
    return Change(false, instantly);
}

bool PanelView::Change(bool isShowing, bool instantly) {
    if (!hasTransition_) {
        hasTransition_ = true;
        transition_ = CreateTransition();
    }
    // an inactive object runs no animation, and gets no message at its end
    if (!transition_ || !GetGameObject().IsActiveInHierarchy()) {
        if (transition_) transition_->Skip(isShowing);
        Finish(isShowing);
        return true;
    }
    if (!instantly) BlockInput();
    if (isShowing) transition_->Show(instantly, TransitionMessage::Shown);
    else transition_->Hide(instantly, TransitionMessage::Hidden);
    return true;
}

void PanelView::Finish(bool isShowing) {
    UnblockInput();
    if (isShowing) return;
    SetContentActive(false);
    OnHidden();
}

void PanelView::OnMessage(std::string_view name, const std::any& value) {
    if (!transition_) return;
    if (name == TransitionMessage::Alpha) {
        auto number = std::any_cast<float>(&value);
        if (auto fade = dynamic_cast<FadeTransition*>(transition_.Get()); fade && number) fade->SetAlpha(*number);
        if (auto scale = dynamic_cast<ScaleTransition*>(transition_.Get()); scale && number) scale->SetScale(*number);
    } else if (name == TransitionMessage::Shown) {
        transition_->MarkShown();
        Finish(true);
    } else if (name == TransitionMessage::Hidden) {
        transition_->MarkHidden();
        Finish(false);
    }
}

void PanelView::SetFirstVisibility(bool isVisible) {
    firstVisibility_ = isVisible;
    SetContentActive(firstVisibility_ && secondVisibility_);
}

void PanelView::SetSecondVisibility(bool isVisible) {
    secondVisibility_ = isVisible;
    SetContentActive(firstVisibility_ && secondVisibility_);
}

void PanelView::SetContentActive(bool isActive) { GetGameObject().SetActive(isActive); }

Ref<ViewTransition> PanelView::FadeOfObject(float seconds, float hiddenAlpha) {
    Ref object = &GetGameObject();
    return New<FadeTransition>(TransitionSettings{.target = object, .owner = object, .duration = seconds},
                               FadeTransition::Look{.hiddenAlpha = hiddenAlpha, .updateMessage = TransitionMessage::Alpha});
}

void PanelView::BlockInput() {
    if (!inputBlocker_) inputBlocker_ = ClickCatcher::AddTo(GetTransform());
}

void PanelView::UnblockInput() {
    if (inputBlocker_) inputBlocker_->Release();
    inputBlocker_ = nullptr;
}

}
