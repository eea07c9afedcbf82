#include "ui/kit/Box.h"
#include "ui/kit/ChoiceList.h"

namespace game {

using namespace engine;

namespace {

/// Tints of the surface: it is lit under the pointer and recedes while it is pressed.
ColorBlock TintsOf(ButtonLook look) {
    ColorBlock tints{.highlighted = {1, 1, 1, 1.9f}, .pressed = {1, 1, 1, 0.6f}, .fadeDuration = Style::HoverTime};
    if (look == ButtonLook::Quiet) {
        tints.normal.a = tints.selected.a = 0;
        tints.highlighted.a = 1;
    }
    if (look == ButtonLook::Main) {
        tints.highlighted = {1.12f, 1.07f, 1.07f, 1};
        tints.pressed = {0.82f, 0.82f, 0.82f, 1};
    }
    return tints;
}

/// Makes the part a widget that shows its state by the surface, and fades as a whole while it can't be used.
template <class T> Ref<T> AddWidget(const Box& part, const Ref<Graphic>& surface, ButtonLook look = ButtonLook::Plain) {
    auto widget = part.Add<T>();
    widget->group = part.Add<CanvasGroup>();
    widget->SetColors(TintsOf(look));
    widget->SetTargetGraphic(surface);
    return widget;
}

/// A row with a surface, as high as a control.
Box ControlRow(const Box& parent, ButtonLook look, float packing, const Extent& extent) {
    auto row =
        parent.Row({.packing = packing, .extent = {extent.width, extent.height > 0 ? extent.height : Style::ControlHeight, extent.grow}});
    row.Surface(look == ButtonLook::Main ? Style::Accent : Style::Fill, Style::ControlRadius);
    return row;
}

void SetSidePadding(const Box& row, float left, float right) {
    auto stack = row.Object().GetComponent<Stack>();
    stack->left = left;
    stack->right = right;
}

Ref<Image> AddKnob(const Box& track, float size) {
    auto knob = track.Part("Knob", {size, size}).Surface(Style::Ink, size / 2);
    knob->raycastTarget = false;
    return knob;
}

}

Ref<TextButton> Box::Action(std::string text, ButtonLook look, const Extent& extent, Icon icon) const {
    auto part = ControlRow(*this, look, 0.5f, extent);
    SetSidePadding(part, Style::Medium, Style::Medium);
    auto color = look == ButtonLook::Main ? Style::OnAccent : Style::Ink;
    if (icon != Icon::None) part.Symbol(icon, color);
    auto label = part.Label(TextLook::Body, std::move(text));
    auto textLook = label->GetLook();
    textLook.fontStyle = look == ButtonLook::Main ? FontStyle::SemiBold : FontStyle::Medium;
    label->SetLook(textLook);
    label->SetColor(color);
    auto button = AddWidget<TextButton>(part, part.Object().GetComponent<Image>(), look);
    button->label = label;
    return button;
}

Ref<Button> Box::IconAction(Icon icon, ButtonLook look) const {
    auto part = ControlRow(*this, look, 0.5f, {.width = Style::ControlHeight});
    part.Symbol(icon, look == ButtonLook::Main ? Style::OnAccent : look == ButtonLook::Quiet ? Style::SoftInk : Style::Ink);
    return AddWidget<Button>(part, part.Object().GetComponent<Image>(), look);
}

Ref<Toggle> Box::Switch() const {
    constexpr float Width = 52, Height = 30, KnobSize = 22;
    auto part = Part("Switch", {Width, Height});
    auto track = part.Surface(Style::Track, Height / 2);
    auto knob = AddKnob(part, KnobSize);
    auto toggle = AddWidget<Toggle>(part, track);
    toggle->glideDuration = Style::ToggleTime;
    toggle->showPosition = [track = track.Get(), knob = knob.Get()](float position) {
        track->SetColor(Color::Lerp(Style::Track, Style::Accent, position));
        knob->SetColor(Color::Lerp(Style::Ink, Style::OnAccent, position));
        knob->GetRectTransform().SetAnchoredPosition({(position - 0.5f) * (Width - Height), 0});
    };
    return toggle;
}

Ref<Toggle> Box::CheckBox() const {
    constexpr float Size = 26;
    auto part = Part("CheckBox", {Size, Size});
    auto surface = part.Surface(Style::Field, Style::SmallRadius);
    surface->look.border = Style::Edge;
    auto mark = part.Symbol(Icon::Check, Style::OnAccent, Size - 6);
    auto toggle = AddWidget<Toggle>(part, surface);
    toggle->glideDuration = Style::ToggleTime;
    toggle->showPosition = [surface = surface.Get(), mark = mark.Get()](float position) {
        surface->SetColor(Color::Lerp(Style::Field, Style::Accent, position));
        mark->SetColor({Style::OnAccent.r, Style::OnAccent.g, Style::OnAccent.b, position});
    };
    return toggle;
}

Ref<engine::Slider> Box::Slider(const Extent& extent) const {
    constexpr float Height = 32, KnobSize = 20;
    auto part = Part("Slider", {extent.width, Height, extent.grow});
    part.Surface(Color::clear);   // the whole height takes the pointer
    auto track = part.Part("Track");
    track.Rect().SetAnchors({0, 0.5f}, {1, 0.5f});
    track.Rect().SetSizeDelta({-KnobSize, Style::TrackHeight});
    auto groove = track.Surface(Style::Track, Style::TrackHeight / 2);
    groove->raycastTarget = false;
    auto fill = track.Part("Fill");
    fill.Rect().Stretch();
    fill.Surface(Style::Accent, Style::TrackHeight / 2)->raycastTarget = false;
    auto knob = AddKnob(track, KnobSize);
    knob->look.shadow = Style::Shadow;
    knob->look.shadowSize = 6;
    knob->look.shadowOffset = {0, -2};

    auto slider = AddWidget<engine::Slider>(part, groove);
    slider->fill = &fill.Rect();
    slider->handle = &knob->GetRectTransform();
    slider->SetValueWithoutNotify(slider->Value());
    return slider;
}

Ref<InputField> Box::Field(const Extent& extent) const {
    auto part = Part("Field", {extent.width, Style::ControlHeight, extent.grow});
    auto surface = part.Surface(Style::Field, Style::ControlRadius);
    surface->look.border = Style::Edge;
    auto view = part.Part("View");
    view.Rect().Stretch(Style::Medium, 0, Style::Medium, 0);
    view.Add<RectMask>();

    auto addBar = [&](const char* name, float width, const Color& color) {
        auto bar = view.Part(name, {width, Style::BodySize * 1.4f});
        bar.Rect().SetAnchors({0, 0.5f}, {0, 0.5f});
        bar.Rect().SetPivot({0, 0.5f});
        auto image = bar.Surface(color);
        image->raycastTarget = false;
        return image;
    };
    auto field = AddWidget<InputField>(part, surface);
    field->selection = addBar("Selection", 0, Style::Selection);
    field->textComponent = view.Label(TextLook::Body);
    field->placeholder = view.Label(TextLook::Body);
    field->placeholder->SetColor(Style::SoftInk);
    for (auto& label : {field->textComponent, field->placeholder}) label->GetRectTransform().Stretch();
    field->caret = addBar("Caret", 2, Style::Accent);
    return field;
}

Ref<Dropdown> Box::Choice(const Extent& extent) const {
    auto part = ControlRow(*this, ButtonLook::Plain, 0, extent);
    SetSidePadding(part, Style::Medium, Style::Small);
    auto caption = part.Label(TextLook::Body, {}, {.grow = 1});
    part.Symbol(Icon::ChevronDown);
    auto dropdown = AddWidget<Dropdown>(part, part.Object().GetComponent<Image>());
    dropdown->captionText = caption;
    dropdown->createList = CreateChoiceList;
    return dropdown;
}

static constexpr float ScrollbarRoom = 16;

/// Adds a mask, the content and a scrollbar to an empty part.
static void AddScrollParts(const Box& part, ScrollRect& view) {
    constexpr float BarWidth = 5;
    part.Surface(Color::clear);   // takes the wheel between the rows, too
    part.Add<RectMask>()->fade = Style::Small;
    auto content = part.Part("Content");
    content.Rect().SetPivot({0, 1});
    content.Rect().SetAnchors({0, 1}, {1, 1});
    content.Rect().SetSizeDelta({-ScrollbarRoom, 0});

    auto track = part.Part("ScrollbarTrack");
    track.Surface(Color::clear);   // wider than the bar, so that it is easily caught
    track.Rect().SetPivot({1, 0.5f});
    track.Rect().SetAnchors({1, 0}, {1, 1});
    track.Rect().SetSizeDelta({ScrollbarRoom, -Style::Small});
    auto scrollbar = track.Part("Scrollbar");
    scrollbar.Surface(Style::Track, BarWidth / 2);
    scrollbar.Rect().SetPivot({1, 0.5f});
    scrollbar.Rect().SetAnchors({0, 0}, {1, 1});
    scrollbar.Rect().SetSizeDelta({BarWidth - ScrollbarRoom, 0});

    view.content = &content.Rect();
    view.scrollbar = &scrollbar.Rect();
}

Ref<ScrollRect> Box::Scroll(const Arrangement& arrangement) const {
    auto part = Part("Scroll", arrangement.extent);
    auto view = part.Add<ScrollRect>();
    AddScrollParts(part, *view);
    Box content(view->content->GetGameObject());
    content.Arrange(StackAxis::Column, arrangement);
    content.Object().GetComponent<Stack>()->fitsContent = true;
    return view;
}

Ref<VirtualList> Box::List(float rowHeight, const Extent& extent) const {
    auto part = Part("List", extent);
    auto list = part.Add<VirtualList>();
    AddScrollParts(part, *list);
    list->SetRowHeight(rowHeight);
    return list;
}

Box ListRow(Transform& content, float height) {
    auto row = ControlRow(Box(content.GetGameObject()), ButtonLook::Quiet, 0, {.height = height});
    SetSidePadding(row, Style::Small, Style::Small);
    AddWidget<Button>(row, row.Object().GetComponent<Image>(), ButtonLook::Quiet);
    return row;
}

}
