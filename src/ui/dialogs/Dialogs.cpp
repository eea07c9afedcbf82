#include "ui/dialogs/Dialogs.h"
#include "api/kinds/FailureCode.h"
#include "core/texts/EnumNameText.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/messages/GameMessages.h"
#include "text/messages/OutcomeText.h"
#include "text/messages/RecordMessages.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/dialogs/NoticeScreen.h"
#include "ui/panels/UiManager.h"

namespace game {

/// Closes the dialog before the action runs, which may open the next one.
static DialogButton ClosingButton(Text caption, Action action) {
    return {.caption = std::move(caption), .pressed = [action = std::move(action)](MessageDialogScreen& dialog) {
                dialog.Close();
                if (action) action();
            }};
}

Text Dialogs::TextOf(std::string_view key) const { return LocalizedText::Create(key, context_); }

void Dialogs::ShowOneButton(const Text& title, const Text& text, Action closed) {
    auto request = New<MessageDialogRequest>(context_, ShowOptions{.onDismissed = closed});
    request->title = title;
    request->message = text;
    request->firstButton = ClosingButton(TextOf("Button.Ok"), closed);
    context_.Resolve<UiManager>().Open(request);
}

void Dialogs::ShowMessage(const Text& text, Action closed, const Text& title) {
    ShowOneButton(title ? title : TextOf("Common.MessageTitle"), text, std::move(closed));
}
void Dialogs::ShowWarning(const Text& text) { ShowOneButton(TextOf("Common.WarningTitle"), text, {}); }

void Dialogs::ShowOutcome(const DialogOptions& options, const Text& text) {
    if (options.reportFailures) ShowWarning(text);
}

void Dialogs::ShowResult(const Outcome& failure) {
    const Text parts[] = {EnumNameText(FailureCode(failure.Status())), EnumNameText(failure.Kind()), New<PlainText>(failure.Message())};
    ShowWarning(NoticeText(TextFactory::Join(JoinSeparator::Comma, parts), context_));
}

void Dialogs::ShowRefusal(const DialogOptions& options, const Outcome& failure) {
    if (options.reportFailures) ShowResult(failure);
}

void Dialogs::ShowErrorKind(ErrorKind kind) {
    if (auto key = OutcomeText::KeyFor(kind); key != CommonKeys::Empty) ShowMessage(TextOf(key));
}

void Dialogs::ShowNotice(const DialogOptions& options, const Text& text, float seconds) {
    if (options.showNotices) NoticeScreen::ShowText(context_, text, seconds);
}

void Dialogs::Ask(Question question) {
    auto request = New<MessageDialogRequest>(
        context_, ShowOptions{.onDismissed = question.dismissed ? std::move(question.dismissed) : question.second});
    request->title = question.title ? question.title : TextOf("Common.MessageTitle");
    request->message = question.text;
    request->firstButton = ClosingButton(question.firstCaption ? question.firstCaption : TextOf("Button.Yes"), std::move(question.first));
    request->secondButton =
        ClosingButton(question.secondCaption ? question.secondCaption : TextOf("Button.No"), std::move(question.second));
    request->isWarning = question.isWarning;
    context_.Resolve<UiManager>().Open(request);
}

void Dialogs::AskConfirmation(const Text& question, Action confirmed, Action declined) {
    Ask({.title = TextOf("Common.ConfirmTitle"), .text = question, .first = std::move(confirmed), .second = std::move(declined)});
}

void Dialogs::AskTwice(const Text& question, std::string_view lastQuestionKey, Action confirmed, Action declined) {
    auto askAgain = [this, lastQuestionKey, confirmed, declined] {
        // the safe answer stands where the player has just clicked
        Ask({.text = TextOf(lastQuestionKey),
             .firstCaption = TextOf("Button.No"),
             .secondCaption = TextOf("Button.Yes"),
             .first = declined,
             .second = confirmed,
             .dismissed = declined ? declined : [] {},
             .isWarning = true});
    };
    Ask({.text = question, .first = askAgain, .second = declined});
}

void Dialogs::ConfirmRemoval(const DialogOptions& options, const IAmount* refund, Action action, const Text& loss) {
    if (!options.confirmFirst || !refund) {
        if (action) action();
        return;
    }
    Ask({.title = TextOf("Common.ConfirmTitle"),
         .text = AmountQuestion(1, *refund, loss, context_),
         .first = std::move(action),
         .isWarning = bool(loss)});
}

void Dialogs::ConfirmCost(const DialogOptions& options, const IAmount& amount, int count, Action action) {
    if (options.confirmFirst && count > 0) return AskConfirmation(AmountQuestion(count, amount, {}, context_), std::move(action));
    if (action) action();
}

}
