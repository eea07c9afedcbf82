#pragma once
#include "base/Ref.h"

namespace game {

class IQueuedOperation;

/// The screen that shows the progress of one operation. It starts the operation that it was opened for.
class ITaskProgressScreen : public virtual Shared {
public:
    /// Returns false once it was closed, also by others, such as a game that begins. Its operation goes on unseen.
    virtual bool IsOpen() const = 0;
    virtual void SetProgress(double fraction) = 0;
    /// Shows another operation, which is already started.
    virtual void Rebind(IQueuedOperation& operation) = 0;
    virtual void Close() = 0;
};

}
