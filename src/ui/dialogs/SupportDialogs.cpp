#include "ui/dialogs/SupportDialogs.h"
#include "api/IGameStateService.h"
#include "api/kinds/FailureCode.h"
#include "core/services/IAppServices.h"
#include "core/texts/LocalizedText.h"
#include "persistence/web/WebSettings.h"
#include "state/GameState.h"
#include "state/storage/GameStateSnapshot.h"
#include "state/storage/GameSummary.h"
#include "state/support/ISupportService.h"
#include "text/messages/GameMessages.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/panels/UiManager.h"

namespace game {

static Outcome Refused(const char* reason) { return Outcome::FromMessage(reason, ToStatus(FailureCode::Support)); }

void SupportDialogs::ConfirmEnd(IGameState& present, Action confirmed, Action declined) {
    dialogs_.AskTwice(EndGameQuestion(SummaryOf(present), context_), "Game.OverwriteWarning", std::move(confirmed), std::move(declined));
}

void SupportDialogs::AskToQuit() {
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, context_); };
    dialogs_.Ask({.title = textOf("Game.QuitTitle"),
                  .text = textOf("Game.QuitQuestion"),
                  .firstCaption = textOf("Button.Quit"),
                  .secondCaption = textOf("Button.Stay"),
                  .first = [self = Ref(this)] { self->Quit(); }});
}

void SupportDialogs::Quit() {
    auto& games = context_.Resolve<IGameStateService>();
    auto saved = games.TrySave(SaveUrgency::Forced);
    if (!saved) return dialogs_.ShowWarning(SaveFailedText(saved.Kind(), context_));
    // "Continue" then shows the tank without a menu over it; a game in stages needs its menu to go on
    auto game = games.CurrentGameState();
    if (game && IsUnstaged(game->Kind())) context_.Resolve<UiManager>().Close(ScreenId::Home);
    context_.Resolve<UiManager>().Open(New<TitleMenuRequest>(context_, TitleOpening::FromGame));
}

bool SupportDialogs::RefuseIfOffline() {
    if (context_.Resolve<IAppServices>().IsOnline().Value()) return false;
    dialogs_.ShowWarning(LocalizedText::Create("Error.Offline", context_));
    return true;
}

void SupportDialogs::OfferReport() {
    auto request = New<MessageDialogRequest>(context_);
    request->title = LocalizedText::Create("Help.SupportReportTitle", context_);
    request->message = LocalizedText::Create("Help.SupportReportText", context_);
    request->firstButton = {.caption = LocalizedText::Create("Button.Ok", context_),
                            .pressed = [self = Ref(this)](MessageDialogScreen& dialog) { self->SendReport(dialog); }};
    request->secondButton.caption = LocalizedText::Create("Button.Cancel", context_);
    auto web = context_.Find<WebSettings>();
    if (web && !web->Address().empty()) {
        auto load = [&context = context_](MessageDialogScreen& dialog) {
            dialog.Close();
            context.Resolve<IGameStateService>().LoadFromPicker({});
        };
        request->thirdButton = {.caption = LocalizedText::Create("Help.LoadSupportGame", context_), .pressed = load};
    }
    context_.Resolve<UiManager>().Open(request);
}

void SupportDialogs::SendReport(MessageDialogScreen& dialog) {
    dialog.firstButton->SetInteractable(false);   // one report at a time
    context_.Resolve<ISupportService>().PrepareReport()->OnCompleted([self = Ref(this), opened = WeakRef(&dialog)](const SaveResult& sent) {
        auto& context = self->context_;
        if (auto dialog = opened.Lock(); engine::Alive(dialog)) dialog->firstButton->SetInteractable(true);
        if (IsCancelled(sent.code)) return;
        if (sent.code != SaveStatus::Saved) {
            if (!self->RefuseIfOffline()) self->dialogs_.ShowResult(sent.outcome);
            return;
        }
        auto& application = context.Resolve<IAppServices>();
        auto code = context.Resolve<ISupportService>().ReportText();
        auto textOf = [&](std::string_view key) { return LocalizedText::Create(key, context)->GetString(); };
        application.SetClipboard(code);
        application.OpenMail(textOf("Help.SupportMailAddress"), textOf("Help.SupportMailSubject"), FaultLetter(code, context)->GetString());
        if (auto dialog = opened.Lock(); engine::Alive(dialog)) dialog->Close();
    });
}

void SupportDialogs::FetchGame(IGameState& present, std::function<void(const Result<Ref<IGameState>>&)> done) {
    context_.Resolve<ISupportService>().FetchState()->OnCompleted(
        [self = Ref(this), shown = WeakRef(&present), done = std::move(done)](const LoadResult<GameStateSnapshot>& fetched) {
            auto& context = self->context_;
            auto present = shown.Lock();
            if (IsCancelled(fetched.code) || !present) return done(Refused("The player has cancelled the request."));
            if (!IsSuccess(fetched.code) || !fetched.value) {
                done(Refused("Support has no game for this one."));
                if (!self->RefuseIfOffline()) self->dialogs_.ShowWarning(LocalizedText::Create("Help.NoSupportGame", context));
                return;
            }
            if (fetched.value->refused) {
                self->dialogs_.ShowWarning(LocalizedText::Create("Game.NewerSave", context));
                return done(Refused("The game comes from a newer version."));
            }
            Ref<IGameState> game = GameState::FromSnapshot(context, *fetched.value, present->Slot());
            self->dialogs_.AskTwice(
                ChangeGameQuestion(SummaryOf(*present), SummaryOf(*game), context), "Game.OverwriteWarning", [=] { done(game); },
                [=] { done(Refused("The player keeps the present game.")); });
        });
}

}
