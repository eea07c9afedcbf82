#pragma once
#include "api/DialogOptions.h"
#include "base/Result.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include <functional>

namespace game {

class IAmount;

using Action = std::function<void()>;

/// What the player is asked and told. Each operation returns as soon as its screen is open. An empty action is skipped.
/// A question that is closed without a button counts as declined, once.
class Dialogs final : public virtual Shared {
public:
    /// For what the player starts on a screen.
    static constexpr DialogOptions All{.reportFailures = true, .showNotices = true, .confirmFirst = true};
    /// For what is easily undone.
    static constexpr DialogOptions WithoutQuestion{.reportFailures = true, .showNotices = true};

    explicit Dialogs(ServiceContainer& context) : context_(context) {}

    // One button
    void ShowMessage(const Text& text, Action closed = {}, const Text& title = {});
    void ShowWarning(const Text& text);
    /// Only if the options report failures.
    void ShowOutcome(const DialogOptions& options, const Text& text);
    /// Tells why something has failed, in words for players. The rest goes to the log.
    void ShowResult(const Outcome& failure);
    /// Does the same if the options report failures.
    void ShowRefusal(const DialogOptions& options, const Outcome& failure);
    /// Explains an error in a sentence. Shows nothing for a kind that a player can't do anything about.
    void ShowErrorKind(ErrorKind kind);
    /// A text that disappears by itself. Several follow one another. Only if the options show notices.
    void ShowNotice(const DialogOptions& options, const Text& text, float seconds);

    // Two buttons
    struct Question {
        Text title;
        Text text;
        Text firstCaption;
        Text secondCaption;
        Action first;
        Action second;
        Action dismissed;         ///< empty: the second action
        bool isWarning = false;   ///< shows the warning sign
    };
    void Ask(Question question);
    /// With the buttons yes and no.
    void AskConfirmation(const Text& question, Action confirmed, Action declined = {});
    /// Asks, and once more with the other text, before something that can't be undone.
    void AskTwice(const Text& question, std::string_view lastQuestionKey, Action confirmed, Action declined = {});
    /// Asks before something is sold or removed, with what comes back for it, if the options ask for that. Else runs the action at once.
    /// With a note about what is lost, the question carries the warning sign.
    void ConfirmRemoval(const DialogOptions& options, const Text& question, const IAmount& refund, Action action, const Text& note = {});

private:
    Text TextOf(std::string_view key) const;
    void ShowOneButton(const Text& title, const Text& text, Action closed);

    ServiceContainer& context_;
};

}
