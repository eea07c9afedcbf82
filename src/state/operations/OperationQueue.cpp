/*
 * Shares one progress screen among operations. The operation shown is current_; those enqueued
 * meanwhile start without it and wait in waiting_ for their turn at the screen. When the shown
 * operation finishes or is cancelled, the screen passes to the front of that queue, or closes if
 * nobody waits.
 */
#include "state/operations/OperationQueue.h"
#include "api/IUiService.h"
#include "core/IActionScheduler.h"
#include "core/ServiceContainer.h"
#include "state/operations/QueuedOperation.h"
#include <algorithm>

namespace game {

using enum OperationStatus;

static bool IsRunning(const IQueuedOperation& operation) { return operation.State() == OperationState::Running; }

Ref<IQueuedOperation> OperationQueue::CreateOperation(OperationSetup setup) { return New<QueuedOperation>(context_, std::move(setup)); }

OperationStatus OperationQueue::Enqueue(IQueuedOperation& operation) {
    if (IsRunning(operation)) return AlreadyRunning;
    if (operation.State() == OperationState::Cancelled) return NotRunning;   // it would never give the screen back
    if (current_.Get() == &operation) return Done;
    if (!HasOpenScreen() && OpenScreen(operation)) return Done;

    const Ref<IQueuedOperation> entry(&operation);
    // current_ is null here when no screen could be opened; the operation then starts without
    // being queued for one.
    if (current_ && std::find(waiting_.begin(), waiting_.end(), entry) == waiting_.end()) waiting_.push_back(entry);
    operation.Start();
    return NotShown;
}

OperationStatus OperationQueue::ReportProgress(IQueuedOperation& operation, double fraction) {
    if (!IsRunning(operation)) return NotRunning;
    if (current_.Get() != &operation || !HasOpenScreen()) return NotShown;
    screen_->SetProgress(fraction);
    return Done;
}

OperationStatus OperationQueue::Finish(IQueuedOperation& operation) {
    const Ref<IQueuedOperation> entry(&operation);
    // Leaves the queue first, so that ReleaseScreen can't hand the screen back to the operation
    // that is ending.
    std::erase(waiting_, entry);
    if (!IsRunning(operation)) return NotRunning;
    operation.Complete();
    return ReleaseScreen(operation);
}

OperationStatus OperationQueue::Cancel(IQueuedOperation& operation) {
    const Ref<IQueuedOperation> entry(&operation);
    std::erase(waiting_, entry);
    const auto status = ReleaseScreen(operation);
    // QueuedOperation::Cancel changes its state after this call, so the state seen here is still
    // the one from before.
    return IsRunning(operation) ? status : NotRunning;
}

bool OperationQueue::OpenScreen(IQueuedOperation& operation) {
    if (auto ui = context_.Find<IUiService>()) screen_ = ui->OpenTaskProgress(operation);
    current_ = screen_ ? &operation : nullptr;
    return bool(screen_);
}

OperationStatus OperationQueue::ReleaseScreen(const IQueuedOperation& operation) {
    if (current_.Get() != &operation) return NotShown;
    if (waiting_.empty()) {
        current_ = nullptr;
        // screen_ is emptied at once and the close is posted, so an operation enqueued in between
        // opens a new screen.
        context_.Resolve<IActionScheduler>().Post([screen = std::exchange(screen_, {})] { screen->Close(); });
        return Done;
    }
    const auto next = std::move(waiting_.front());
    waiting_.pop_front();
    if (!HasOpenScreen()) return OpenScreen(*next) ? Done : NotShown;
    current_ = next;
    // With A shown and B, C waiting, ending A brings B onto the same screen and leaves C in the
    // queue.
    screen_->Rebind(*next);
    return Done;
}

}
