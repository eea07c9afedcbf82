/*
 * Raises custom events at the animator's transform as a state is entered, played and left.
 * OnStateEnter restarts the loop count, OnStateUpdate advances it and tests the armed points
 * against the new position, and OnStateExit arms the points again for the next visit.
 */
#include "audio/triggers/AnimatorStateEventFirer.h"
#include "audio/AudioManager.h"
#include "audio/events/CustomEvents.h"

namespace game {

static void Fire(const std::string& eventName, const engine::Animator& animator) {
    // The scene's end takes animators out of their states too.
    if (auto manager = AudioManager::GetInstanceSilently())
        manager->Events().RaiseCustomEvent(eventName, &animator.GetTransform(), IfRepeated::Warn);
}

void AnimatorStateEventFirer::Rearm() {
    if (fireTime) fireTime->isArmed = true;
    for (auto& point : severalTimes) point.isArmed = true;
}

void AnimatorStateEventFirer::OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& /*state*/) {
    loops_.Begin();
    Fire(enterEventName, animator);
}

void AnimatorStateEventFirer::OnStateUpdate(engine::Animator& animator, const engine::AnimatorStateInfo& state) {
    // Arming comes before the tests below, so a point early in the new loop can pass in this same
    // update.
    if (loops_.Advance(state) && repeatEachLoop) Rearm();
    if (fireTime && fireTime->Pass(loops_.Position())) Fire(timedEventName, animator);
    // AtOrBeyond lets a point at 0 pass at position 0 exactly, which `fireTime` above does not.
    for (auto& point : severalTimes)
        if (point.Pass(loops_.Position(), LoopPoint::Reach::AtOrBeyond)) Fire(severalEventName, animator);
}

void AnimatorStateEventFirer::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& /*state*/) {
    Fire(exitEventName, animator);
    Rearm();
}

}
