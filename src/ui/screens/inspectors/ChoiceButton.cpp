#include "ui/screens/inspectors/ChoiceButton.h"
#include "core/texts/LocalizedText.h"
#include "ui/panels/PanelTracker.h"

namespace game {

using namespace engine;

Ref<ChoiceButton> ChoiceButton::AddTo(const Box& at, Look look) {
    constexpr float PictureHeight = 96, SwatchWidth = 72, SwatchHeight = 36, Frame = 3;
    const bool isTile = look == Look::Picture;
    auto box = look == Look::Colour
                   ? at.Row()
                   : at.Column({.spacing = Style::Tight, .extent = {.width = isTile ? 1.0f : 0, .grow = isTile ? 1.0f : 0}});
    auto view = box.Add<ChoiceButton>();
    if (look != Look::Picture) view->caption = box.Label(TextLook::Caption, {}, {.grow = look == Look::Colour ? 1.0f : 0});
    if (look == Look::Name) {
        auto button = box.Action({}, ButtonLook::Plain);
        button->GetGameObject().GetComponent<Stack>()->packing = 0;
        view->button = button;
        view->name = button->label;
        view->name->GetGameObject().GetComponent<LayoutElement>()->grow = 1;
        Box(button->GetGameObject()).Symbol(Icon::ChevronRight);
    } else {
        // the surface is lit as a frame around the picture
        auto button = box.Action({}, ButtonLook::Plain, isTile ? Extent{.height = PictureHeight} : Extent{SwatchWidth, SwatchHeight});
        button->label->GetGameObject().SetActive(false);
        view->button = button;
        Box frame(button->GetGameObject());
        auto part = frame.Part("Content");
        part.Object().GetComponent<LayoutElement>()->ignored = true;
        part.Rect().Stretch(Frame, Frame, Frame, Frame);
        if (isTile) {
            view->picture = part.Add<RawImage>();
            view->picture->radius = Style::ControlRadius - Frame;
            view->picture->raycastTarget = false;
        } else {
            view->swatch = part.Surface(Style::Fill, Style::ControlRadius - Frame);
            view->swatch->raycastTarget = false;
        }
    }
    if (isTile) {
        auto texts = box.Column({.spacing = 2});
        view->caption = texts.Paragraph(TextLook::Caption);
        view->name = texts.Paragraph(TextLook::Body);
    }
    view->button->onClick.Add(Bind<&ChoiceButton::OnClick>(view.Get()));
    return view;
}

void ChoiceButton::ShowName(std::string text) {
    if (!text.empty()) name->SetText(std::move(text));
    else name->Show(LocalizedText::Create("Common.NotSet", Context()));
}

void ChoiceButton::OnClick() {
    Context().Resolve<PanelTracker>().Interact();
    auto invoke = clicked;   // a copy: the panel may get another subject
    if (invoke) invoke();
}

}
