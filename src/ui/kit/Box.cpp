#include "ui/kit/Box.h"

namespace game {

using namespace engine;

static TextGraphic::Look LookOf(TextLook look) {
    switch (look) {
        case TextLook::Display: return {.font = Font::Display, .fontSize = Style::DisplaySize};
        case TextLook::Title: return {.fontStyle = FontStyle::SemiBold, .fontSize = Style::TitleSize};
        case TextLook::Heading: return {.fontStyle = FontStyle::SemiBold, .fontSize = Style::HeadingSize};
        case TextLook::Body: return {.fontSize = Style::BodySize};
        case TextLook::Caption: return {.fontStyle = FontStyle::Medium, .fontSize = Style::CaptionSize};
    }
    return {};
}

RectTransform& Box::Rect() const { return *object_->GetComponent<RectTransform>(); }

Box Box::Part(const char* name, const Extent& extent) const {
    Box part(*New<GameObject>(name, &object_->GetTransform()));
    part.Add<RectTransform>()->SetSizeDelta({extent.width, extent.height});
    auto element = part.Add<LayoutElement>();
    if (extent.width > 0) element->preferred.x = extent.width;
    if (extent.height > 0) element->preferred.y = extent.height;
    element->grow = extent.grow;
    return part;
}

void Box::Arrange(StackAxis axis, const Arrangement& arrangement) const {
    auto stack = Add<Stack>();
    stack->axis = axis;
    stack->spacing = arrangement.spacing;
    stack->left = stack->bottom = stack->right = stack->top = arrangement.padding;
    stack->packing = arrangement.packing;
    stack->stretchesBreadth = axis == StackAxis::Column;
}

Box Box::Row(const Arrangement& arrangement) const {
    auto part = Part("Row", arrangement.extent);
    part.Arrange(StackAxis::Row, arrangement);
    return part;
}

Box Box::Column(const Arrangement& arrangement) const {
    auto part = Part("Column", arrangement.extent);
    part.Arrange(StackAxis::Column, arrangement);
    return part;
}

Box Box::Card(const Arrangement& arrangement) const {
    auto part = Column(arrangement);
    part.Surface(Style::Card, Style::CardRadius);
    return part;
}

void Box::Space(float grow) const { Part("Space", {.grow = grow}); }

void Box::Line() const { Part("Line", {.height = 1}).Surface(Style::Line); }

Ref<Image> Box::Surface(const Color& color, float radius) const {
    auto image = Add<Image>();
    image->SetColor(color);
    image->look.radius = radius;
    return image;
}

Ref<TextLabel> Box::Label(TextLook look, std::string text, const Extent& extent) const {
    auto label = Part("Label", extent).Add<TextLabel>();
    label->SetLook(LookOf(look));
    label->SetColor(look == TextLook::Caption ? Style::SoftInk : Style::Ink);
    label->SetText(std::move(text));
    label->raycastTarget = false;
    return label;
}

Ref<TextLabel> Box::Paragraph(TextLook look, std::string text, const Extent& extent) const {
    auto label = Label(look, std::move(text), extent);
    auto changed = label->GetLook();
    changed.alignment = TextAnchor::UpperLeft;
    changed.horizontalOverflow = HorizontalOverflow::Wrap;
    label->SetLook(changed);
    return label;
}

Ref<TextGraphic> Box::Symbol(Icon icon, const Color& color, float size) const {
    auto label = Label(TextLook::Body, TextOf(icon), {.width = size, .height = size});
    label->SetLook(
        {.font = Font::Icons, .fontSize = size, .alignment = TextAnchor::MiddleCenter, .horizontalOverflow = HorizontalOverflow::Overflow});
    label->SetColor(color);
    return label;
}

Ref<Image> Box::Picture(const Extent& extent, float radius) const {
    auto image = Part("Picture", extent).Surface(Color::white, radius);
    image->raycastTarget = false;
    return image;
}

}
