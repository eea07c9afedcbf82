/*
 * Answers the requests of the game on the console, without waiting for anybody. Texts go to
 * standard output, and questions get a fixed answer before the call returns: yes for the water, no
 * for the rest.
 */
#include "player/PrintedUiService.h"
#include "api/IGameState.h"
#include "api/IVideoClipService.h"
#include "api/VideoDescription.h"
#include "api/kinds/FailureCode.h"
#include "base/Result.h"
#include "core/services/IAppServices.h"
#include "core/texts/LocalizedText.h"
#include "text/messages/GameMessages.h"
#include <cstdio>

namespace game {

void PrintedUiService::ShowMessage(const Text& text) { std::puts(text->GetString().c_str()); }

void PrintedUiService::OpenVideo(const Ref<VideoClipEntry>& clip) {
    // A clip without info prints nothing.
    if (auto info = clip->GetInfo()) ShowMessage(info->GetText(0));
}

void PrintedUiService::FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)> done) {
    // Calls `done` before returning, so the caller must be ready for the result by then.
    done(Outcome::FromMessage("A game can't be fetched without screens.", ToStatus(FailureCode::GameState)));
}

std::function<void()> PrintedUiService::ResetForGameState() {
    // Holds the game weakly, as it was when the step was requested. A game set later is not
    // touched, and one that is gone is skipped.
    return [installed = game_] {
        if (auto game = installed.Lock()) game->ConfirmTarget();
    };
}

void PrintedUiService::ConfirmWaterAction(std::function<void(bool)> answer) {
    ShowMessage(LocalizedText::Create("Water.UpgradeQuestion", context_));
    std::puts("Yes.");
    answer(true);
}

void PrintedUiService::OpenAboutScreen() { ShowMessage(ProgramVersionText(context_.Resolve<IAppServices>().GetVersion(), context_)); }

void PrintedUiService::ConfirmGameStateChange(std::function<void()> confirmed) {
    AskConfirmation(LocalizedText::Create("Game.OverwriteWarning", context_), std::move(confirmed));
}

// Drops the action, so `AppRoot::TrySaveToQuit` doesn't quit after a failed save.
void PrintedUiService::AskConfirmation(const Text& question, std::function<void()>) {
    ShowMessage(question);
    std::puts("No.");
}

}
