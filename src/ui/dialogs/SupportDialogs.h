#pragma once
#include "api/IGameState.h"
#include "base/Result.h"
#include "ui/dialogs/Dialogs.h"

namespace game {

class MessageDialogScreen;

/// What is asked before the running game ends, and what the player exchanges with the game's support.
class SupportDialogs final : public virtual Shared {
public:
    SupportDialogs(ServiceContainer& context, Dialogs& dialogs) : context_(context), dialogs_(dialogs) {}

    /// Asks twice, since the present game will be lost.
    void ConfirmEnd(IGameState& present, Action confirmed, Action declined = {});

    /// Asks whether to leave the running game.
    void AskToQuit();
    /// Saves the running game, and opens the title menu. If saving fails, says why and stays.
    void Quit();

    /// Explains the report, sends it, and then opens a mail in which the player tells what happened. The dialog stays open until that worked.
    /// With a web service, the player can also go on with the game that support has sent back.
    void OfferReport();
    /// Fetches the game that support has left for the running one, and asks whether it may replace that. Says why if there is none.
    /// Calls `done` once.
    void FetchGame(IGameState& present, std::function<void(const Result<Ref<IGameState>>& fetched)> done);

private:
    /// Returns whether the player is offline, and tells that.
    bool RefuseIfOffline();
    void SendReport(MessageDialogScreen& dialog);

    ServiceContainer& context_;
    Dialogs& dialogs_;
};

}
