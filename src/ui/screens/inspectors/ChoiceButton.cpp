#include "ui/screens/inspectors/ChoiceButton.h"
#include "core/texts/LocalizedText.h"
#include "ui/panels/PanelTracker.h"

namespace game {

using namespace engine;

static constexpr float FrameWidth = 3;

/// Adds a button whose surface is lit as a frame around its content, and returns the content.
static Box AddFramed(const Box& at, const Extent& extent, ChoiceButton& view) {
    auto button = at.Action({}, ButtonLook::Plain, extent);
    button->label->GetGameObject().SetActive(false);
    view.button = button;
    auto content = Box(button->GetGameObject()).Part("Content");
    content.Object().GetComponent<LayoutElement>()->ignored = true;
    content.Rect().Stretch(FrameWidth, FrameWidth, FrameWidth, FrameWidth);
    return content;
}

Ref<ChoiceButton> ChoiceButton::AddTo(const Box& at, Look look) {
    auto view = look == Look::Picture ? AddPicture(at) : look == Look::Name ? AddName(at) : AddColour(at);
    view->button->onClick.Add(Bind<&ChoiceButton::OnClick>(view.Get()));
    return view;
}

Ref<ChoiceButton> ChoiceButton::AddPicture(const Box& at) {
    constexpr float Height = 96;
    auto box = at.Column({.spacing = Style::Tight, .extent = {.width = 1, .grow = 1}});
    auto view = box.Add<ChoiceButton>();
    view->picture = AddFramed(box, {.height = Height}, *view).Add<RawImage>();
    view->picture->radius = Style::ControlRadius - FrameWidth;
    view->picture->raycastTarget = false;
    auto texts = box.Column({.spacing = 2});
    view->caption = texts.Paragraph(TextLook::Caption);
    view->name = texts.Paragraph(TextLook::Body);
    return view;
}

Ref<ChoiceButton> ChoiceButton::AddName(const Box& at) {
    auto box = at.Column({.spacing = Style::Tight});
    auto view = box.Add<ChoiceButton>();
    view->caption = box.Label(TextLook::Caption);
    auto button = box.Action({}, ButtonLook::Plain);
    button->GetGameObject().GetComponent<Stack>()->packing = 0;
    view->button = button;
    view->name = button->label;
    view->name->GetGameObject().GetComponent<LayoutElement>()->grow = 1;
    Box(button->GetGameObject()).Symbol(Icon::ChevronRight);
    return view;
}

Ref<ChoiceButton> ChoiceButton::AddColour(const Box& at) {
    constexpr Extent Swatch{72, 36};
    auto box = at.Row();
    auto view = box.Add<ChoiceButton>();
    view->caption = box.Label(TextLook::Caption, {}, {.grow = 1});
    view->swatch = AddFramed(box, Swatch, *view).Surface(Style::Fill, Style::ControlRadius - FrameWidth);
    view->swatch->raycastTarget = false;
    return view;
}

void ChoiceButton::ShowName(const Text& text) {
    const bool isSet = text && !text->GetString().empty();
    name->Show(isSet ? text : LocalizedText::Create("Common.NotSet", Context()));
}

void ChoiceButton::OnClick() {
    Context().Resolve<PanelTracker>().Interact();
    auto invoke = clicked;   // a copy: the panel may get another subject
    if (invoke) invoke();
}

}
