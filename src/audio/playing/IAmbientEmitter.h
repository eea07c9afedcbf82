#pragma once
#include "base/Ref.h"

namespace game {

/// A component whose sound the manager starts a frame after it was asked to. See `WorkQueues::RequestEmitterStart`.
class IAmbientEmitter : public virtual Shared {
public:
    virtual void StartSound() = 0;
};

}
