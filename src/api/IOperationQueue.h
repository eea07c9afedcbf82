#pragma once
#include "api/IQueuedOperation.h"
#include <functional>

namespace game {

/// What an operation is created from.
struct OperationSetup {
    using Callback = std::function<void(IQueuedOperation&)>;

    OperationKind kind = OperationKind::Plain;
    Callback run{};         ///< the work; if it throws, the error is reported and the operation cancelled
    Callback done{};        ///< called after Finish; may be empty
    Callback cancelled{};   ///< called by the first Cancel; may be empty
};

/// Shares the one progress screen among the operations, oldest first. An operation that waits for the screen runs nevertheless.
class IOperationQueue : public virtual Shared {
public:
    /// Returns an operation that is not enqueued yet.
    virtual Ref<IQueuedOperation> CreateOperation(OperationSetup setup) = 0;

    // Called by the operations
    virtual OperationStatus Enqueue(IQueuedOperation& operation) = 0;
    virtual OperationStatus ReportProgress(IQueuedOperation& operation, double fraction) = 0;
    virtual OperationStatus Finish(IQueuedOperation& operation) = 0;
    virtual OperationStatus Cancel(IQueuedOperation& operation) = 0;
};

}
