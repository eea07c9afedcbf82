/*
 * Starts and stops sound groups at the animator's transform as a state is entered, played and
 * left. OnStateEnter restarts the loop count, and OnStateUpdate turns the animator's time into a
 * position in the loop that the timed points are tested against. A point that passes is disarmed
 * until Rearm, which runs on exit and, with `repeatEachLoop`, at each new loop.
 */
#include "audio/triggers/AnimatorStateSoundPlayer.h"
#include "audio/AudioManager.h"
#include "audio/control/PlaybackControl.h"
#include "audio/playing/SoundPlacement.h"
#include "audio/support/AudioLog.h"
#include "base/Trim.h"

namespace game {

static void Stop(const AnimatorStateSoundPlayer::Sound& sound, const engine::Animator& animator) {
    if (sound.groupName.empty() || sound.groupName == AudioNames::None) return;
    if (auto manager = AudioManager::GetInstanceSilently())
        manager->Control().StopGroupOfTransform(animator.GetTransform(), sound.groupName);
}

void AnimatorStateSoundPlayer::Play(const Sound& sound, const engine::Animator& animator) const {
    // The scene's end takes animators out of their states too.
    if (!AudioManager::GetInstanceSilently()) return;
    auto variation = Trim(sound.variationName);
    PlayPlaced(followAnimator ? SoundPlacement::FollowTransform : SoundPlacement::AtTransform, animator.GetTransform(), sound.groupName,
               {.variationName = variation == AudioNames::None ? std::string_view() : variation});
}

void AnimatorStateSoundPlayer::Rearm() {
    for (auto point : {&playTime, &stopTime})
        if (*point) (*point)->isArmed = true;
    for (auto& point : severalTimes) point.isArmed = true;
}

void AnimatorStateSoundPlayer::OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& /*state*/) {
    loops_.Begin();
    Play(enterSound, animator);
}

void AnimatorStateSoundPlayer::OnStateUpdate(engine::Animator& animator, const engine::AnimatorStateInfo& state) {
    if (loops_.Advance(state) && repeatEachLoop) Rearm();
    auto position = loops_.Position();
    if (playTime && playTime->Pass(position)) {
        // Equal times are accepted. Pass has already disarmed the point, so the error is logged
        // once per arming and not in every update.
        if (!stopTime || stopTime->time >= playTime->time) Play(timedSound, animator);
        else engine::Debug::LogError("An animator state stops " + AudioLog::Quoted(timedSound.groupName) + " before it plays it.");
    }
    // With a `playTime` of 0.2 and a `stopTime` of 0.6, updates at 0.25 and 0.65 play and then
    // stop. A single update that jumps from 0.1 to 0.7 does both, in that order.
    if (playTime && stopTime && !stopTimedOnExit && position > playTime->time && stopTime->Pass(position)) Stop(timedSound, animator);
    for (auto& point : severalTimes)
        if (point.Pass(position)) Play(severalSound, animator);
}

void AnimatorStateSoundPlayer::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& /*state*/) {
    // The stops come before the exit sound, which would otherwise be cut off at once if it
    // belonged to one of these groups.
    if (stopOnExit) Stop(enterSound, animator);
    if (stopTimedOnExit) Stop(timedSound, animator);
    if (stopSeveralOnExit) Stop(severalSound, animator);
    Play(exitSound, animator);
    Rearm();
}

}
