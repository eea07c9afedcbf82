#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

class MessageDialogScreen;

struct DialogButton {
    Text caption;   ///< without one, a second or third button isn't shown
    /// Called with the dialog, which it usually closes. Empty: the dialog closes.
    std::function<void(MessageDialogScreen&)> pressed;
};

struct MessageDialogRequest : ScreenRequest {
    Text title;
    Text message;
    DialogButton firstButton;
    DialogButton secondButton;
    DialogButton thirdButton;
    bool isWarning = false;   ///< shows a sign beside the title

    explicit MessageDialogRequest(ServiceContainer& context, ShowOptions options = {})
        : ScreenRequest(context, ScreenId::MessageDialog, std::move(options)) {}
    Text GetTitle() const override { return title; }
};

/// A title, a message and up to three buttons. Return presses the button if there is only one.
class MessageDialogScreen final : public ScreenPanel<MessageDialogRequest> {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<engine::GameObject> warningSign;
    Ref<TextLabel> messageLabel;
    Ref<TextButton> firstButton, secondButton, thirdButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;
    void Update() override;

private:
    void OnFirst() { Press(Request().firstButton); }
    void OnSecond() { Press(Request().secondButton); }
    void OnThird() { Press(Request().thirdButton); }
    void Press(const DialogButton& button);
};

}
