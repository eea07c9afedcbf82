#include "ui/dialogs/VideoClipScreen.h"

namespace game {

using namespace engine;

Text VideoClipRequest::GetTitle() const {
    auto info = entry->GetInfo();
    return info ? info->Title() : PlainText::Empty();
}

void VideoClipScreen::Build(GameObject& object) {
    constexpr float Width = 720;
    auto screen = object.AddComponent<VideoClipScreen>();
    auto panel = DialogPanel(object, {.width = Width});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Heading, {}, {.grow = 1});
    screen->closeButton = head.IconAction(Icon::Close);
    screen->closeButton->onClick.Add(Bind<&VideoClipScreen::OnClose>(screen.Get()));
    screen->display = panel.Part("Display", {.height = (Width - 2 * Style::PanelPadding) * 9 / 16}).Add<RawImage>();
    screen->display->radius = Style::ControlRadius;
    screen->descriptionLabel = panel.Paragraph(TextLook::Body);
}

void VideoClipScreen::Refresh() {
    auto info = Request().entry->GetInfo();
    titleLabel->Show(Request().GetTitle());
    descriptionLabel->Show(info ? info->GetText(0) : PlainText::Empty());
    if (!player_) player_ = New<VideoClipPlayer>(*display);
    if (Request().clip) player_->Play(Request().clip);
}

void VideoClipScreen::OnHidden() {
    player_ = nullptr;
    ScreenView::OnHidden();
}

}
