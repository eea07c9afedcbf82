#include "ui/panels/PanelView.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Stack.h"
#include "motion/transitions/FadeTransition.h"
#include "motion/transitions/ScaleTransition.h"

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
    // an inactive object runs no animation
    if (!transition_ || !GetGameObject().IsActiveInHierarchy()) {
        if (transition_) isShowing ? transition_->MarkShown() : transition_->MarkHidden();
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
    if (inputBlocker_) return;
    inputBlocker_ = New<GameObject>("InputBlocker", &GetTransform());
    inputBlocker_->AddComponent<RectTransform>()->Stretch();
    inputBlocker_->AddComponent<LayoutElement>()->ignored = true;
    inputBlocker_->AddComponent<Image>()->SetColor(Color::clear);
}

void PanelView::UnblockInput() {
    Destroy(inputBlocker_);
    inputBlocker_ = nullptr;
}

}
