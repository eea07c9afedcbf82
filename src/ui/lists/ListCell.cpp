#include "ui/lists/ListCell.h"
#include "ui/lists/ListView.h"

namespace game {

using namespace engine;

void ListCell::Build(const Box& box, const CellParts& parts) {
    auto stack = box.Object().GetComponent<Stack>();
    if (parts.isTile) {
        stack->axis = StackAxis::Column;
        stack->packing = 0.5f;
        stack->spacing = Style::Tight;
        stack->stretchesBreadth = false;
    }
    if (parts.picture.width > 0) picture = GraphicStyleBinding::AddTo(box, parts.picture);
    auto texts = parts.isTile ? box : box.Column({.spacing = 0, .extent = {.width = 1, .grow = 1}});
    title = parts.isTile ? texts.Label(TextLook::Body) : texts.Paragraph(TextLook::Body);
    auto look = title->GetLook();
    look.maxLines = 2;   // players give long names
    title->SetLook(look);
    if (parts.hasDetails) details = parts.isTile ? texts.Label(TextLook::Caption) : texts.Paragraph(TextLook::Caption);
    if (parts.sign != Icon::None) sign = box.Symbol(parts.sign, Style::SoftInk, 20);
}

void ListCell::SetChosen(bool isChosen) {
    isChosen_ = isChosen;
    if (Alive(highlight)) highlight->SetActive(isChosen);
}

void ListCell::BeginScrolling(const PointerEvent& event) const {
    if (list_) list_->BeginDrag(event);
}

void ListCell::Scroll(const PointerEvent& event) const {
    if (list_) list_->Drag(event);
}

bool ListCell::IsOverList(const PointerEvent& event) const {
    return list_ && list_->rows->GetGameObject().GetComponent<RectTransform>()->Contains(event.position);
}

void ListCell::OnClick() {
    if (list_ && index_ >= 0) list_->OnClicked(index_);
}

}
