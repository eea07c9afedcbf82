/*
 * Runs one duck of the music: a drop, a hold and a rise back to 1. `Begin` only plans the rise,
 * and the factor changes when `Step` is called, which moves the state on by at most one stage. A
 * new `Begin` replaces a duck that is still running.
 */
#include "audio/music/MusicDucking.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/support/AudioTiming.h"
#include "engine/scene/Time.h"

namespace game {

void MusicDucking::Begin(InstanceId sound, float soundSeconds, const MusicDuckGroup& rule) {
    auto now = engine::Time::UnscaledNow();
    auto riseStart = now + soundSeconds * rule.riseStartFraction;
    state_ = DuckState::Begin;
    sound_ = sound;
    riseTime_ = rule.riseTime;
    // A sound of 4 seconds with a start fraction of 0.5 and a rise time of 3 would rise from
    // second 2 to 5; the end is cut to 4, when the sound ends.
    rise_ = {.from = AudioTiming::DecibelsToLinear(rule.attenuationDb),
             .to = 1,
             .startTime = riseStart,
             .endTime = std::min(riseStart + rule.riseTime, now + soundSeconds)};
}

void MusicDucking::OnSoundEnded(InstanceId sound) {
    // Uses the rule's full rise time, as the planned rise may have been cut short. The state stays
    // `Holding`, and the next `Step` sees that the start time has come.
    if (sound_ == sound && state_ == DuckState::Holding) rise_ = Fade::Starting(engine::Time::UnscaledNow(), riseTime_, rise_.from, 1);
}

void MusicDucking::Step() {
    auto now = engine::Time::UnscaledNow();
    if (state_ == DuckState::Begin) {
        factor_ = rise_.from;
        state_ = DuckState::Holding;
    } else if (state_ == DuckState::Holding && now >= rise_.startTime) {
        state_ = DuckState::Rising;
    } else if (rise_.IsOver(now)) {
        Reset();
    } else {
        factor_ = rise_.ValueAt(now);
    }
}

}
