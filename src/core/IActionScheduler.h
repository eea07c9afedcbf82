#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <functional>

namespace game {

/// When and where a posted action runs. The numbers are fixed.
enum class Timing : std::uint8_t {
    MainThread,          ///< at once on the main thread, else in the scheduler's next pass
    MainThreadDelayed,   ///< after the default delay: the next pass
    Pool,                ///< on a pool thread
    OffMainThread,       ///< at once when already off the main thread, else on a pool thread
    Here                 ///< at once on the calling thread
};

/// Runs actions on the main thread or on a thread pool. Their exceptions go to the error reporter and are not rethrown.
class IActionScheduler : public virtual Shared {
public:
    using Action = std::function<void()>;
    virtual void Post(Timing timing, Action action) = 0;
    /// Runs the action on the main thread in a later pass, never inside this call.
    virtual void Post(Action action) = 0;
    /// Runs the action on the main thread after the delay.
    virtual void ScheduleAfter(Action action, float seconds) = 0;
    virtual bool IsMainThread() const = 0;
    /// Throws MainThreadRequiredException on any other thread.
    void RequireMainThread() const {
        if (!IsMainThread()) throw MainThreadRequiredException();
    }
    void RunOnMainThread(Action action) { Post(Timing::MainThread, std::move(action)); }
};

}
