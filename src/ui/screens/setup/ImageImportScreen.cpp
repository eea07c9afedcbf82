/*
 * Lets the player pick a picture file, shows it in a frame, and passes the picture and its framed
 * part to the request. OnChoose waits for the answer of the file dialog and loads the file into
 * pictureView, from which OnUse takes it later. The hint lies over that view and is there only
 * while it has no picture, so ShowWhetherLoaded must follow each change of the picture.
 */
#include "ui/screens/setup/ImageImportScreen.h"
#include "core/texts/LocalizedText.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/files/FileDialogService.h"

namespace game {

using namespace engine;

void ImageImportScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<ImageImportScreen>();
    auto panel = DialogPanel(object, {.width = 900});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Title, {}, {.grow = 1});
    screen->closeButton = head.IconAction(Icon::Close);
    screen->pictureView = ImageFileView::AddTo(panel, {.height = 520});
    screen->hintLabel = Box(screen->pictureView->GetGameObject()).Paragraph(TextLook::Body);
    screen->hintLabel->GetRectTransform().Stretch(Style::Large, Style::Large, Style::Large, Style::Large);
    // This is a copy, so the new alignment takes effect only through SetLook.
    auto hintLook = screen->hintLabel->GetLook();
    hintLook.alignment = TextAnchor::MiddleCenter;
    screen->hintLabel->SetLook(hintLook);
    screen->hintLabel->SetColor(Style::SoftInk);
    auto buttons = panel.Row({.packing = 1});
    screen->chooseButton = buttons.Action({}, ButtonLook::Plain, {}, Icon::Folder);
    screen->useButton = buttons.Action({}, ButtonLook::Main);
    // Refresh relies on these HoverViews when it sets the hover texts.
    for (auto& button : {screen->chooseButton, screen->useButton}) button->GetGameObject().AddComponent<HoverView>();

    screen->closeButton->onClick.Add(Bind<&ImageImportScreen::OnClose>(screen.Get()));
    screen->chooseButton->onClick.Add(Bind<&ImageImportScreen::OnChoose>(screen.Get()));
    screen->useButton->onClick.Add(Bind<&ImageImportScreen::OnUse>(screen.Get()));
}

void ImageImportScreen::Refresh() {
    auto textOf = [&](std::string_view key) { return LocalizedText::Create(key, Context()); };
    titleLabel->Show(Request().GetTitle());
    hintLabel->Show(textOf("Picture.ImportHint"));
    chooseButton->label->Show(textOf("Picture.Choose"));
    chooseButton->GetGameObject().GetComponent<HoverView>()->hoverText = textOf("Picture.ChooseHint");
    useButton->label->Show(textOf("Picture.Use"));
    useButton->GetGameObject().GetComponent<HoverView>()->hoverText = textOf("Picture.UseHint");
    pictureView->SetRule(Request().rule);
    pictureView->Show(Request().present);
    ShowWhetherLoaded();
}

void ImageImportScreen::ShowWhetherLoaded() { hintLabel->GetGameObject().SetActive(!pictureView->Picture()); }

void ImageImportScreen::OnChoose() {
    if (isChoosing_ || IsClosing()) return;
    // Set before the dialog is asked for, so that an answer that comes at once can still clear it.
    isChoosing_ = true;
    Context().Resolve<FileDialogService>().ChoosePicture()->OnCompleted(
        [screen = WeakRef<ImageImportScreen>(this)](const FileAnswer& file) {
            // The screen may be gone by the time the player answers, hence the weak reference
            // instead of a captured this.
            auto self = screen.Lock();
            if (!Alive(self)) return;
            // Cleared before the status is looked at, or a cancelled dialog would leave the button
            // without effect.
            self->isChoosing_ = false;
            if (!file || file.Value().status != ExportStatus::Done) return;
            self->pictureView->LoadFile(file.Value().path);
            self->ShowWhetherLoaded();
        });
}

void ImageImportScreen::OnUse() {
    if (IsClosing()) return;
    if (!pictureView->Picture()) return New<Dialogs>(Context())->ShowWarning(LocalizedText::Create("Picture.NoneLoaded", Context()));
    auto used = Request().use(pictureView->Picture(), pictureView->frame->Part());
    // A refusal is shown and leaves the screen open, so that the player can try another part or
    // picture.
    if (used) Close();
    else New<Dialogs>(Context())->ShowResult(used);
}

}
