#pragma once
#include "api/DialogOptions.h"
#include "records/RecordTexts.h"
#include "ui/controllers/ControllerParts.h"
#include "ui/dialogs/Dialogs.h"

namespace game {

class ITank;
enum class CommandStatus : std::uint8_t;

/// The base of the controllers: what the player may do with one kind of thing in a tank. Each action gets the `DialogOptions`,
/// by which the player is asked before and told afterwards.
class Controller : public virtual Shared {
public:
    explicit Controller(const ControllerParts& parts)
        : context_(parts.context), dialogs_(parts.dialogs), modes_(parts.modes), switches_(parts.switches) {}

protected:
    /// For what the player starts without options of its own.
    static constexpr DialogOptions AllDialogs = Dialogs::All;

    /// Returns whether the tank, which may be null, belongs to a game. If not, tells the player to choose one.
    /// An action that has asked a question calls this again: the tank may be gone by the answer.
    bool RequireTank(const DialogOptions& options, const ITank* tank) const;
    /// Tells that no record was chosen.
    void ReportNoRecord(const DialogOptions& options) const;
    void ReportKey(const DialogOptions& options, std::string_view key) const;
    /// Shows the sentence of a result.
    template <class Code>
    void Report(const DialogOptions& options, Code result, std::span<const std::type_identity_t<ResultText<Code>>> texts = {}) const {
        dialogs_.ShowOutcome(options, TextOf(result, texts, context_));
    }
    /// Tells why a command to the scene was refused, and returns its status.
    CommandStatus ReportRefusal(const DialogOptions& options, CommandStatus status) const;

    ServiceContainer& context_;
    Dialogs& dialogs_;
    ModeSwitch& modes_;
    ViewSwitches& switches_;
};

}
