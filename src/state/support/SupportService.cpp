/*
 * Sends the running game to a remote store, or loads a replacement from it, as queued operations.
 * Request holds the shared course: it queues the work, starts it when the operation runs, and
 * completes one result with the answer, a failure or a cancellation. The store is made from the
 * game's identity in both directions, so a report and its replacement belong to the same owner.
 */
#include "state/support/SupportService.h"
#include "api/IGameStateService.h"
#include "api/IOperationQueue.h"
#include "persistence/web/RemoteItemStore.h"
#include "state/GameState.h"
#include "state/IdentifiedRecord.h"
#include "state/storage/GameStateSnapshot.h"

namespace game {

namespace {

constexpr auto ReportKey = "Report", ReplacementKey = "Replacement";

Ref<GameState> RunningGame(ServiceContainer& context) { return As<GameState>(context.Resolve<IGameStateService>().CurrentGameState()); }

Ref<RemoteItemStore> StoreOf(const Ref<GameState>& game) {
    return New<RemoteItemStore>(game->Context(), StreamMode::CompressedEnciphered, game->GetIdentifiedRecord().GetIdentity().ToString());
}

/// Enqueues an operation that calls `send` and waits for its answer. If that throws, the answer has the code `failed`.
template <class Answer, class Code> Ref<AsyncResult<Answer>> Request(ServiceContainer& context, Code failed, auto send) {
    auto result = New<AsyncResult<Answer>>(context);
    auto run = [=](IQueuedOperation& operation) {
        // The Ref keeps the operation alive until the answer arrives.
        auto finish = [result, operation = Ref<IQueuedOperation>(&operation)](const Answer& answer) {
            // The cancelled callback completes the result itself, so a late answer must not
            // complete it a second time.
            if (operation->State() == OperationState::Cancelled) return;
            operation->Finish();
            result->Complete(answer);
        };
        auto sent = AttemptValue(ToStatus(FailureCode::Support), send);
        // A request that couldn't start is answered through finish as well, so that its operation
        // is finished too.
        if (sent) sent.Value()->OnCompleted(finish);
        else finish({.code = failed, .outcome = sent.GetOutcome()});
    };
    auto done = [](IQueuedOperation&) {};   // an operation without this callback refuses Finish
    auto cancelled = [result](IQueuedOperation&) { result->Complete({.code = Code::Cancelled}); };
    context.Resolve<IOperationQueue>().CreateOperation({.run = run, .done = done, .cancelled = cancelled})->Enqueue();
    return result;
}

}

std::string SupportService::ReportText() const { return StoreOf(RunningGame(context_))->Owner(); }

Ref<AsyncResult<SaveResult>> SupportService::PrepareReport() {
    return Request<SaveResult>(context_, SaveStatus::NotConverted, [&context = context_] {
        // The game is looked up when the operation runs, and inside the attempt, so a missing game
        // becomes a NotConverted answer.
        auto game = RunningGame(context);
        auto store = StoreOf(game);
        auto report = game->CreateSnapshot();
        // The lambda measures the report anew after each cut, as it refers to the same object. A
        // size of 1,048,388 bytes is still too large, and 1,048,387 passes.
        Shrink(report, game->GetTarget().Identity(), [&] { return store->GetSerializedSize(report) >= ReportSizeLimit; });
        return store->SaveAsync(std::move(report), {ReportKey});
    });
}

Ref<AsyncResult<LoadResult<GameStateSnapshot>>> SupportService::FetchState() {
    return Request<LoadResult<GameStateSnapshot>>(context_, LoadStatus::ReadFailed, [&context = context_] {
        return StoreOf(RunningGame(context))->LoadAsync<GameStateSnapshot>({ReplacementKey});
    });
}

// Cuts the snapshot, not the running game. A staged game has empty lists, so for it only dropping
// the tally can help.
void SupportService::Shrink(GameStateSnapshot& game, const TypedValue& target, FunctionRef<bool()> isTooLarge) {
    if (!isTooLarge()) return;
    game.ReduceToTank(target);
    if (!isTooLarge()) return;
    game.DropWaterHistory();
    if (isTooLarge()) game.tallyData = {};
}

}
