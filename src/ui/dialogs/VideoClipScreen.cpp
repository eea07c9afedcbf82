#include "ui/dialogs/VideoClipScreen.h"
#include "core/texts/LocalizedText.h"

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
    screen->failureLabel = panel.Paragraph(TextLook::Body);
    screen->failureLabel->SetColor(Style::Warning);
    screen->failureLabel->GetGameObject().SetActive(false);
    screen->descriptionLabel = panel.Paragraph(TextLook::Body);
}

void VideoClipScreen::Refresh() {
    auto info = Request().entry->GetInfo();
    titleLabel->Show(Request().GetTitle());
    descriptionLabel->Show(info ? info->GetText(0) : PlainText::Empty());
    failureLabel->Show(LocalizedText::Create("Help.VideoFailed", Context()));
    ShowDisplay(bool(Request().clip));
    if (!Request().clip) return;
    auto onFailed = [this](const std::string& message) {
        Debug::LogWarning("A help video can't be shown. " + message);
        ShowDisplay(false);
    };
    if (!player_) player_ = New<VideoClipPlayer>(*display, VideoClipPlayer::Events{.failed = onFailed});
    player_->Play(Request().clip);
}

void VideoClipScreen::ShowDisplay(bool isWorking) {
    display->GetGameObject().SetActive(isWorking);
    failureLabel->GetGameObject().SetActive(!isWorking);
}

void VideoClipScreen::OnHidden() {
    player_ = nullptr;
    ScreenView::OnHidden();
}

}
