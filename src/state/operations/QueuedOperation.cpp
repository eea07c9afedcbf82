/*
 * Carries an operation through its states and calls its callbacks. Start and Complete post their
 * work to the scheduler, while Cancel acts at once and has the queue release the screen first. An
 * exception from the run callback ends in Cancel.
 */
#include "state/operations/QueuedOperation.h"
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"

namespace game {

OperationStatus QueuedOperation::Cancel() {
    const Ref<QueuedOperation> self(this);   // the queue may hold the last reference
    const auto status = Queue().Cancel(*this);
    const auto former = std::exchange(state_, OperationState::Cancelled);
    // The state is already Cancelled here, so a Cancel from within the callback doesn't call it
    // again.
    if (former <= OperationState::Running && setup_.cancelled) setup_.cancelled(*this);
    return status;
}

void QueuedOperation::Start() {
    context_.Resolve<IActionScheduler>().Post([self = Ref(this)] { self->Run(); });
}

void QueuedOperation::Complete() {
    context_.Resolve<IActionScheduler>().Post([self = Ref(this)] {
        // A Cancel between the post and this action wins: done is then not called.
        if (self->state_ != OperationState::Running) return;
        self->state_ = OperationState::Finished;
        if (self->setup_.done) self->setup_.done(*self);
    });
}

IOperationQueue& QueuedOperation::Queue() const { return context_.Resolve<IOperationQueue>(); }

void QueuedOperation::Run() {
    if (state_ == OperationState::Running || state_ == OperationState::Cancelled) return;
    state_ = OperationState::Running;
    bool hasRun = false;
    ReportErrors(context_, typeid(*this), [&] {
        setup_.run(*this);
        hasRun = true;
    });
    if (!hasRun) Cancel();   // otherwise it would keep the screen for ever
}

}
