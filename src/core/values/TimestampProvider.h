#pragma once
#include "base/Ref.h"
#include "core/values/Timestamp.h"

namespace game {

/// The service that provides the current time. Tests override `Now`.
class TimestampProvider : public virtual Shared {
public:
    virtual Timestamp Now() const;
    /// Returns `Now` and updates `FrameDelta`. The application calls it once a frame.
    Timestamp NowWithDelta();
    /// Real seconds between the last two frames; 0 at first.
    float FrameDelta() const { return frameDelta_; }

private:
    Timestamp lastFrame_{};
    float frameDelta_ = 0;
};

}
