#include "ui/panels/PanelView.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Stack.h"

namespace game {

bool PanelView::Show(bool) {
    if (isShown_) return false;
    isShown_ = true;
    SetContentActive(true);
    OnShown();
    return true;
}

bool PanelView::Hide(bool) {
    if (!isShown_) return false;
    isShown_ = false;
    SetContentActive(false);
    OnHidden();
    return true;
}

void PanelView::SetContentActive(bool isActive) { GetGameObject().SetActive(isActive); }

void PanelView::BlockInput() {
    if (inputBlocker_) return;
    inputBlocker_ = New<engine::GameObject>("InputBlocker", &GetTransform());
    inputBlocker_->AddComponent<engine::RectTransform>()->Stretch();
    inputBlocker_->AddComponent<engine::LayoutElement>()->ignored = true;
    inputBlocker_->AddComponent<engine::Image>()->SetColor(engine::Color::clear);
}

void PanelView::UnblockInput() {
    Destroy(inputBlocker_);
    inputBlocker_ = nullptr;
}

}
