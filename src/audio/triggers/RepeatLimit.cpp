/*
 * Measures the gap since the last noted pass, in frames or unscaled seconds. Callers ask
 * CanRetrigger first and call NotePass when the event goes through.
 */
#include "audio/triggers/RepeatLimit.h"
#include "engine/scene/Time.h"

namespace game {

bool RepeatLimit::CanRetrigger() const {
    switch (repeatGuard) {
        case RepeatGuard::None: return true;
        // With a `minFrameGap` of 10 and a pass in frame 50, frame 59 is refused and frame 60
        // passes. The initial -100 means no pass yet.
        case RepeatGuard::FrameGap: return lastFrame <= 0 || engine::Time::FrameCount() - lastFrame >= minFrameGap;
        case RepeatGuard::TimeGap: return lastTime <= 0 || engine::Time::UnscaledNow() - lastTime >= minSecondsGap;
    }
    return true;
}

void RepeatLimit::NotePass() {
    if (repeatGuard == RepeatGuard::FrameGap) lastFrame = engine::Time::FrameCount();
    if (repeatGuard == RepeatGuard::TimeGap) lastTime = engine::Time::UnscaledNow();
}

}
