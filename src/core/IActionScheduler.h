#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <functional>

namespace game {

/// When and where a posted action runs. The numbers are fixed.
enum class Timing : std::uint8_t {
    MainThread,          ///< at once when already there, else in the scheduler's next pass
    MainThreadDelayed,   ///< after the default delay: the next pass
    Pool,                ///< on a pool thread
    OffMainThread,       ///< at once when already off the main thread, else on a pool thread
    Here                 ///< at once on the calling thread
};

/// The way to the main thread, and away from it. Errors of the actions go to the error reporter and no further.
class IActionScheduler : public virtual Shared {
public:
    using Action = std::function<void()>;
    virtual void Post(Timing timing, Action action) = 0;
    /// Once, on the main thread, in a later pass: never inside this call.
    virtual void Post(Action action) = 0;
    /// Once, on the main thread, after so many seconds.
    virtual void ScheduleAfter(Action action, float seconds) = 0;
    virtual bool IsMainThread() const = 0;
    /// Raises MainThreadRequiredException elsewhere.
    void RequireMainThread() const {
        if (!IsMainThread()) throw MainThreadRequiredException();
    }
    void RunOnMainThread(Action action) { Post(Timing::MainThread, std::move(action)); }
};

}
