#include "ui/screens/tools/BrushButton.h"
#include "ui/input/KeyboardInput.h"

namespace game {

using namespace engine;

Ref<BrushButton> BrushButton::AddTo(const Box& at, const BrushIcons& icons) {
    constexpr float Width = 108;
    auto column = at.Column({.extent = {.width = Width}});
    auto button = column.Object().AddComponent<BrushButton>(icons);
    button->view = ActionButtonView::AddTo(column, ActionButtonLook::Tile);

    // the tool's own sign moves between the two others
    Box tile(button->view->GetGameObject());
    auto& tool = tile.Object().GetComponentInChildren<TextGraphic>()->GetTransform();
    auto signs = tile.Row({.spacing = Style::Tight});
    signs.Object().GetTransform().SetAsFirstSibling();
    button->left_ = signs.Symbol(icons.first, Style::Accent, Style::CaptionSize);
    tool.SetParent(&signs.Object().GetTransform(), false);
    button->right_ = signs.Symbol(icons.opposite, Style::Accent, Style::CaptionSize);
    return button;
}

void BrushButton::Refresh() {
    view->Refresh();
    ShowSides();
}

void BrushButton::Update() {
    if (KeyboardInput::AnyShiftHeld() != isReversed_) ShowSides();
}

void BrushButton::ShowSides() {
    isReversed_ = KeyboardInput::AnyShiftHeld();
    left_->SetText(TextOf(isReversed_ ? icons_.opposite : icons_.first));
    right_->SetText(TextOf(isReversed_ ? icons_.first : icons_.opposite));
    for (auto& sign : {left_, right_}) sign->GetGameObject().SetActive(view->IsLit());
}

}
