#include "ui/dialogs/MessageDialog.h"

namespace game {

using namespace engine;

void MessageDialogScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<MessageDialogScreen>();
    auto panel = DialogPanel(object, {.width = 600});
    auto head = panel.Row();
    screen->warningSign = &head.Symbol(Icon::Alert, Style::Danger)->GetGameObject();
    screen->titleLabel = head.Label(TextLook::Heading, {}, {.grow = 1});
    screen->messageLabel = panel.Paragraph(TextLook::Body);
    auto buttons = panel.Row({.packing = 1});
    screen->thirdButton = buttons.Action({}, ButtonLook::Quiet);
    screen->secondButton = buttons.Action({});
    screen->firstButton = buttons.Action({}, ButtonLook::Main);
    screen->firstButton->onClick.Add(Bind<&MessageDialogScreen::OnFirst>(screen.Get()));
    screen->secondButton->onClick.Add(Bind<&MessageDialogScreen::OnSecond>(screen.Get()));
    screen->thirdButton->onClick.Add(Bind<&MessageDialogScreen::OnThird>(screen.Get()));
}

void MessageDialogScreen::Refresh() {
    auto& request = Request();
    titleLabel->Show(request.GetTitle());
    warningSign->SetActive(request.isWarning);
    messageLabel->Show(request.message);

    auto hasCaption = [](const DialogButton& button) { return button.caption && !button.caption->GetString().empty(); };
    auto show = [](TextButton& view, const DialogButton& button, bool isShown) {
        view.GetGameObject().SetActive(isShown);
        view.label->Show(button.caption);
    };
    auto hasSecond = hasCaption(request.secondButton);
    show(*firstButton, request.firstButton, true);
    show(*secondButton, request.secondButton, hasSecond);
    show(*thirdButton, request.thirdButton, hasSecond && hasCaption(request.thirdButton));
}

void MessageDialogScreen::Update() {
    if (!secondButton->GetGameObject().IsActiveSelf() && IsReturnPressed()) OnFirst();
}

void MessageDialogScreen::Press(const DialogButton& button) {
    if (IsInputBlocked()) return;
    Ref kept = this;
    BlockInput();   // a second click must not answer twice
    if (button.pressed) button.pressed(*this);
    else Close();
    if (Alive(kept) && GetGameObject().IsActiveInHierarchy() && !IsClosing()) UnblockInput();
}

}
