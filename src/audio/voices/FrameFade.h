#pragma once
#include "audio/support/Fade.h"
#include "engine/system/Debug.h"
#include <utility>

namespace game {

/// Runs the callback, if there is one, and logs its exception.
inline void RunCallback(const AudioCallback& callback) {
    if (callback) engine::Debug::Contain(typeid(AudioCallback), callback);
}

/// A fade that takes one step in each frame, whatever the frames last.
class FrameFade {
public:
    FrameFade() = default;
    /// Has as many steps as whole frames fit into the time. Without any, it is over at once.
    FrameFade(float from, float to, float seconds, float frameSeconds, AudioCallback done)
        : fade_{from, to, 0, frameSeconds > 0 ? float(ToInteger<int>(seconds / frameSeconds)) : 0}, done_(std::move(done)) {}

    void Step() { ++step_; }
    bool IsOver() const { return fade_.IsOver(float(step_)); }
    float Value() const { return step_ == 0 ? fade_.from : fade_.ValueAt(float(step_)); }
    AudioCallback TakeCallback() { return std::exchange(done_, nullptr); }

private:
    Fade fade_;
    int step_ = 0;
    AudioCallback done_;
};

}
