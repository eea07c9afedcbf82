#include "ui/dialogs/ImageNoticeScreen.h"

namespace game {

void ImageNoticeScreen::Build(engine::GameObject& object) {
    auto screen = object.AddComponent<ImageNoticeScreen>();
    auto panel = DialogPanel(object, {.width = 600});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Heading, {}, {.grow = 1});
    head.IconAction(Icon::Close)->onClick.Add(Bind<&ImageNoticeScreen::OnClose>(screen.Get()));
    screen->firstLabel = panel.Paragraph(TextLook::Body);
    screen->picture = GraphicStyleBinding::AddTo(panel, {.height = 260});
    screen->secondLabel = panel.Paragraph(TextLook::Caption);
}

void ImageNoticeScreen::Refresh() {
    titleLabel->Show(Request().title);
    firstLabel->Show(Request().firstText);
    secondLabel->Show(Request().secondText);
    picture->Show(Request().item, Request().create);
}

void ImageNoticeScreen::OnHidden() {
    picture->ShowSprite({});
    ScreenPanel::OnHidden();
}

}
