/*
 * Uploads tanks to the Workshop or unsubscribes from their items, through callbacks between
 * screens. Sharing goes from an optional question and picker to the form, then to Upload and
 * RunBehindProgress; an update joins at the form. A Sharing record is copied from step to step and
 * holds the tank only weakly, so later steps look it up again with FindTank and end quietly if it
 * is gone.
 */
#include "ui/sharing/TankSharing.h"
#include "api/IGameStateService.h"
#include "api/IOperationQueue.h"
#include "api/ITally.h"
#include "core/texts/LocalizedText.h"
#include "state/collections/WorkshopTanks.h"
#include "steam/SteamService.h"
#include "tank/ITank.h"
#include "text/messages/GameMessages.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/PickerRequest.h"

namespace game {

SteamService& TankSharing::Steam() const { return context_.Resolve<SteamService>(); }

bool TankSharing::RequireSteam(const DialogOptions& options) const {
    if (Steam().IsAvailable()) return true;
    dialogs_.ShowOutcome(options, WorkshopTexts::SteamUnavailable(context_));
    return false;
}

bool TankSharing::RequireOwnTank(const DialogOptions& options, const ITank& tank) const {
    if (!IsDownloaded(tank.GetOrigin())) return true;
    dialogs_.ShowOutcome(options, LocalizedText::Create("Workshop.SharingForbidden", context_));
    return false;
}

void TankSharing::ReportNotShared(const DialogOptions& options) const {
    dialogs_.ShowOutcome(options, LocalizedText::Create("Workshop.NotShared", context_));
}

// A live reference is not enough: something may still hold a tank that was sold, or one of a game
// that has been replaced. So the tank must also be held by the game that is current at the time of
// the call.
Ref<ITank> TankSharing::FindTank(const Sharing& sharing) const {
    auto tank = sharing.tank.Lock();
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    return tank && game && game->HoldsTank(*tank) ? tank : nullptr;
}

// Sharing

void TankSharing::ShareTank(const DialogOptions& options, const Ref<ITank>& tank, const Action& done) {
    if (!RequireSteam(options) || !RequireOwnTank(options, *tank)) return;
    const Sharing sharing{options, tank, done};
    if (!FindTank(sharing)) return;
    // The name is read when the form opens, not when the question is asked. Since item stays
    // empty, Upload asks for a new item and counts a success as a publication.
    auto shareAsNew = [self = Ref(this), sharing] {
        if (auto shared = self->FindTank(sharing)) self->OpenForm(sharing, {.title = shared->Name().GetText()->GetString()});
    };
    if (tank->Owner()->GetWorkshopTanks().OwnEntries().empty()) return shareAsNew();

    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, context_); };
    dialogs_.Ask({.title = textOf("Common.ConfirmTitle"),
                  .text = textOf("Workshop.UpdateOrNewQuestion"),
                  .firstCaption = textOf("Workshop.UpdateExisting"),
                  .secondCaption = textOf("Workshop.ShareAsNew"),
                  .first = [self = Ref(this), sharing] { self->ChooseItemToUpdate(sharing); },
                  .second = shareAsNew,
                  .dismissed = [] {},
                  .isWarning = true});
}

void TankSharing::ChooseItemToUpdate(const Sharing& sharing) {
    auto tank = FindTank(sharing);
    if (!tank) return;
    // The game is held weakly so that an open picker doesn't keep it alive; once it is gone, the
    // list is empty.
    auto listEntries = [game = WeakRef(tank->Owner())] {
        auto running = game.Lock();
        return running ? running->GetWorkshopTanks().OwnEntries() : std::vector<WorkshopTankEntry>();
    };
    auto listTanks = [listEntries] {
        std::vector<Ref<ITank>> tanks;
        for (auto& entry : listEntries()) tanks.push_back(entry.tank);
        return tanks;
    };
    auto update = [self = Ref(this), sharing, listEntries](const Ref<ITank>& picked) {
        if (!picked) return;
        // the list may have changed since it was shown
        const auto entries = listEntries();
        auto entry = std::ranges::find(entries, picked, &WorkshopTankEntry::tank);
        if (entry == entries.end()) return self->ReportNotShared(sharing.options);
        // The tank stays the one to share; only the item comes from the picked entry. If the
        // player shares tank A and picks tank B, shared as item 7, A is uploaded to item 7 and the
        // form starts with that item's title and description.
        auto replacing = sharing;
        replacing.item = entry->item.id;
        self->OpenForm(replacing, {.title = entry->item.title, .description = entry->item.description});
    };
    context_.Resolve<UiManager>().Open(New<PickerRequest<ITank>>(context_, ScreenId::TankPicker, listTanks, update));
}

void TankSharing::UpdateSharedTank(const DialogOptions& options, const Ref<ITank>& tank, const Action& done) {
    if (!RequireSteam(options)) return;
    auto item = Steam().GetMyItems().Find(tank->GetIdentity());
    if (!item || item->kind != WorkshopItemKind::Tank) return ReportNotShared(options);
    if (!RequireOwnTank(options, *tank)) return;
    OpenForm({options, tank, done, item->id}, {.title = item->title, .description = item->description, .allowsCopies = item->allowsCopies});
}

void TankSharing::OpenForm(const Sharing& sharing, WorkshopUploadFields start) {
    auto submit = [self = Ref(this), sharing](const WorkshopUploadFields& form) { self->Upload(sharing, form); };
    context_.Resolve<UiManager>().Open(New<WorkshopUploadRequest>(context_, std::move(start), submit));
}

// Behind the progress screen

/// Sends a request to Steam as an operation that the player can leave. Then `answered` is not called, but `left` gets the open request.
template <class Answer> struct SteamRequest {
    std::function<Ref<AsyncResult<Answer>>()> send;   ///< returns null if there is nothing to send any more
    std::function<void(const Answer& answer)> answered;
    std::function<void(const Ref<AsyncResult<Answer>>& request)> left = [](auto&) {};
};
template <class Answer> static void RunBehindProgress(ServiceContainer& context, const SteamRequest<Answer>& request) {
    // Shared by run and leave, which are separate callbacks of one operation. It stays null until
    // run has sent the request, so an operation cancelled while it still waits in the queue has
    // nothing to hand to left.
    auto sent = std::make_shared<Ref<AsyncResult<Answer>>>();
    auto run = [request, sent](IQueuedOperation& started) {
        *sent = request.send();
        if (!*sent) return void(started.Finish());
        (*sent)->OnCompleted([request, operation = Ref(&started)](const Answer& answer) {
            // An answer that comes after the player has left finds the operation no longer running
            // and is dropped here.
            if (operation->State() != OperationState::Running) return;
            // Finished first, since answered may open a dialog or run the caller's action.
            operation->Finish();
            request.answered(answer);
        });
    };
    auto leave = [request, sent](IQueuedOperation&) {
        if (*sent) request.left(*sent);
    };
    auto& queue = context.Resolve<IOperationQueue>();
    queue.CreateOperation({.kind = OperationKind::Plain, .run = run, .done = [](auto&) {}, .cancelled = leave})->Enqueue();
}

void TankSharing::Upload(const Sharing& sharing, const WorkshopUploadFields& form) {
    auto send = [self = Ref(this), sharing, form]() -> Ref<AsyncResult<WorkshopSubmitInfo>> {
        // Checked once more because time passes while the form is open and the operation is
        // queued. The empty result tells RunBehindProgress to finish without calling answered.
        auto tank = self->FindTank(sharing);
        if (!tank) return {};
        auto upload = self->Steam().GetUploads().SubmitAsync(
            {.tank = tank,
             .data = {.title = form.title, .description = form.description, .changeNote = form.changeNote},
             .allowsCopies = form.allowsCopies,
             .item = sharing.item,
             .dialogs = sharing.options});
        // the item outlives a tank that was sold meanwhile, but the link to it must not
        upload->OnCompleted([self, sharing, tank](auto&) {
            // This handler is apart from answered and doesn't look at the operation's state. It
            // holds the tank strongly, since ForgetMyItem needs the object even after the game has
            // let go of it.
            if (!self->FindTank(sharing)) self->Steam().ForgetMyItem(*tank);
        });
        return upload;
    };
    auto answered = [self = Ref(this), sharing](const WorkshopSubmitInfo& info) {
        auto tank = self->FindTank(sharing);
        // Only a successful upload of a tank that the game still holds is tallied; done below
        // depends on neither.
        if (tank && info.code == WorkshopSubmitCode::Ok) {
            auto& tally = tank->Owner()->GetTally();
            if (sharing.item) tally.OnWorkshopItemUpdated(tank.Get());
            else tally.OnWorkshopItemPublished(tank.Get());
        }
        if (sharing.done) sharing.done();
    };
    auto leave = [self = Ref(this)](const Ref<AsyncResult<WorkshopSubmitInfo>>& upload) { self->Steam().GetUploads().Cancel(*upload); };
    RunBehindProgress<WorkshopSubmitInfo>(context_, {send, answered, leave});
}

void TankSharing::WithdrawSharedTank(const DialogOptions& options, const Ref<ITank>& tank, const Action& done) {
    if (!RequireSteam(options)) return;
    auto game = tank->Owner();
    if (!game) return;
    auto report = [self = Ref(this), options](UnsubscribeCode code) {
        auto& context = self->context_;
        self->dialogs_.ShowOutcome(options, NoticeText(WorkshopTexts::UnsubscribeCodeText(code, context), context));
    };
    auto item = game->GetWorkshopTanks().FindItemOf(*tank);
    // A tank without an item is reported at once, without a progress screen, and done is not run.
    if (!item) return report(UnsubscribeCode::NotSubscribed);
    auto send = [self = Ref(this), id = item->id] { return self->Steam().GetSubscriptions().UnsubscribeAsync(id); };
    auto answered = [report, done](UnsubscribeCode code) {
        // Success shows no message. For any other code done still runs, before the outcome is
        // shown.
        if (done) done();
        if (code != UnsubscribeCode::Unsubscribed) report(code);
    };
    // No left is given, so leaving doesn't cancel the request to Steam; its answer is dropped, and
    // neither done nor report runs.
    RunBehindProgress<UnsubscribeCode>(context_, {send, answered});
}

}
