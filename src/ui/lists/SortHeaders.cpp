#include "ui/lists/SortHeaders.h"
#include "core/IContextHolder.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/KeyFamily.h"

namespace game {

using namespace engine;

constexpr KeyFamily<SortColumn> ColumnKeys{"Sort"};

struct SortHeaders::Header final : Component {
    SortHeaders* owner = nullptr;
    SortColumn column{};
    Ref<TextGraphic> arrow;
    Ref<TextLabel> caption;

    void OnClick() {
        if (owner->clicked) owner->clicked(column);
    }
    void Show(std::optional<SortDirection> direction) {
        arrow->GetGameObject().SetActive(direction.has_value());
        arrow->SetText(TextOf(direction == SortDirection::Descending ? Icon::ArrowDown : Icon::ArrowUp));
        caption->SetColor(direction ? Style::Ink : Style::SoftInk);
    }
};

Ref<SortHeaders> SortHeaders::AddTo(const Box& at) { return at.Row({.spacing = 0}).Add<SortHeaders>(); }

void SortHeaders::SetColumns(std::span<const SortColumn> columns) {
    for (auto& header : headers_) Object::Destroy(&header->GetGameObject());
    headers_.clear();
    for (auto column : columns) headers_.push_back(AddHeader(column));
}

Ref<SortHeaders::Header> SortHeaders::AddHeader(SortColumn column) {
    auto button = Box(GetGameObject()).Action({}, ButtonLook::Quiet, {}, Icon::ArrowUp);
    auto stack = button->GetGameObject().GetComponent<Stack>();
    stack->left = stack->right = Style::Small;
    stack->spacing = Style::Tight;
    auto header = button->GetGameObject().AddComponent<Header>();
    header->owner = this;
    header->column = column;
    header->arrow = button->GetGameObject().GetComponentInChildren<TextGraphic>();
    header->arrow->SetColor(Style::Ink);
    header->caption = button->label;
    auto look = header->caption->GetLook();
    look.fontSize = Style::CaptionSize;
    header->caption->SetLook(look);
    header->caption->Show(
        LocalizedText::Create(ColumnKeys.Of(column), GetGameObject().GetComponentInParent<IContextHolder>(true)->Context()));
    button->onClick.Add(Bind<&Header::OnClick>(header.Get()));
    header->Show({});
    return header;
}

void SortHeaders::ShowOrder(SortCode code) {
    for (auto& header : headers_) header->Show(SortColumns::DirectionOf(code, header->column));
}

}
