#pragma once
#include "api/IOperationQueue.h"
#include "api/ITaskProgressScreen.h"
#include <deque>

namespace game {

class ServiceContainer;

/// Gets the progress screen from the IUiService. Where there is none, every operation starts as soon as it is enqueued.
class OperationQueue final : public IOperationQueue {
public:
    explicit OperationQueue(ServiceContainer& context) : context_(context) {}

    Ref<IQueuedOperation> CreateOperation(OperationSetup setup) override;
    OperationStatus Enqueue(IQueuedOperation& operation) override;
    OperationStatus ReportProgress(IQueuedOperation& operation, double fraction) override;
    OperationStatus Finish(IQueuedOperation& operation) override;
    /// An operation that has not started yet is refused as NotRunning, but gives up the screen too.
    OperationStatus Cancel(IQueuedOperation& operation) override;

private:
    bool HasOpenScreen() const { return current_ && screen_->IsOpen(); }
    /// Shows the operation on a new screen. Returns false if there is none.
    bool OpenScreen(IQueuedOperation& operation);
    /// Passes the screen to the oldest waiting operation, or closes it. Returns NotShown if the operation doesn't have it.
    OperationStatus ReleaseScreen(const IQueuedOperation& operation);

    ServiceContainer& context_;
    Ref<ITaskProgressScreen> screen_;
    Ref<IQueuedOperation> current_;   ///< the operation on the screen; null while there is no screen
    std::deque<Ref<IQueuedOperation>> waiting_;
};

}
