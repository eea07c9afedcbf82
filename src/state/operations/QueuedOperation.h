/*
 * Wraps callbacks as an operation whose requests go to the queue, which in turn calls Start and
 * Complete on it.
 */
#pragma once
#include "api/IOperationQueue.h"

namespace game {

class ServiceContainer;

/// An operation made of callbacks. It reports to the IOperationQueue of its context.
class QueuedOperation final : public IQueuedOperation {
public:
    QueuedOperation(ServiceContainer& context, OperationSetup setup) : context_(context), setup_(std::move(setup)) {}

    OperationKind Kind() const override { return setup_.kind; }
    OperationState State() const override { return state_; }
    bool HasDone() const override { return bool(setup_.done); }

    OperationStatus Enqueue() override { return Queue().Enqueue(*this); }
    OperationStatus ReportProgress(double fraction) override { return Queue().ReportProgress(*this, fraction); }
    // Without a done callback the queue isn't asked, so the state and the screen stay as they are.
    OperationStatus Finish() override { return HasDone() ? Queue().Finish(*this) : OperationStatus::NoDoneCallback; }
    OperationStatus Cancel() override;

    void Start() override;
    void Complete() override;

private:
    IOperationQueue& Queue() const;
    void Run();

    ServiceContainer& context_;
    OperationSetup setup_;
    // Run moves it to Running; from there Complete leads to Finished and Cancel to Cancelled.
    OperationState state_ = OperationState::Created;
};

}
