#pragma once
#include "audio/support/Fade.h"
#include "base/FunctionRef.h"
#include <string>
#include <vector>

namespace game {

/// Callbacks that wait for the end of a pitch glide, each under the name of its bus or group. A callback may start and finish timers.
class CompletionTimers {
public:
    /// The seconds are unscaled. The callback may be empty.
    void Start(std::string_view name, float seconds, AudioCallback done);
    /// Runs the callback of the first timer of this name now. Does nothing without one.
    void Finish(std::string_view name);
    /// Runs the callbacks that are due. A timer whose bus or group no longer exists is dropped without its callback.
    void Advance(FunctionRef<bool(std::string_view name)> exists);

private:
    struct Timer {
        std::string name;
        float dueTime = 0;
        AudioCallback done;
        bool active = true;
    };
    static void Complete(Timer& timer);

    std::vector<Timer> timers_;
};

}
