#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

/// Selects the texts of the progress screen. The numbers are fixed.
enum class OperationKind : std::uint8_t { WithTip, Plain };

/// The numbers are fixed.
enum class OperationState : std::uint8_t { Created = 1, Running, Finished, Cancelled };

/// The result of a request to the queue of operations. The numbers are fixed.
enum class OperationStatus : std::uint8_t {
    Done,
    NotShown,   ///< accepted, but the progress screen is not showing this operation
    NotRunning = 4,
    AlreadyRunning,
    NoDoneCallback
};

/// Work that takes a while and reports its progress. Its creator calls Enqueue; the work calls ReportProgress, then Finish.
class IQueuedOperation : public virtual Shared {
public:
    virtual OperationKind Kind() const = 0;
    virtual OperationState State() const = 0;
    /// Returns false for an operation that can only be cancelled, not finished.
    virtual bool HasDone() const = 0;

    virtual OperationStatus Enqueue() = 0;
    virtual OperationStatus ReportProgress(double fraction) = 0;
    virtual OperationStatus Finish() = 0;
    /// The operation is cancelled whatever the status is.
    virtual OperationStatus Cancel() = 0;

    // Called by the queue and its progress screen. Both take effect in a later pass of the scheduler.
    /// Runs the work, unless the operation is cancelled first.
    virtual void Start() = 0;
    /// Runs the `done` callback.
    virtual void Complete() = 0;
};

}
