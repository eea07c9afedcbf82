#pragma once
#include "base/Ref.h"
#include "core/values/Timestamp.h"

namespace game {

/// The service that knows the current time. Tests put one with a time of their own in its place.
class TimestampProvider : public virtual Shared {
public:
    virtual Timestamp Now() const;
    /// The same, and measures the frame. The application asks once a frame.
    Timestamp NowWithDelta();
    /// Real seconds between the last two frames; 0 at first.
    float FrameDelta() const { return frameDelta_; }

private:
    Timestamp lastFrame_{};
    float frameDelta_ = 0;
};

}
