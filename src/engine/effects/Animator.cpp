/*
 * Moves an animator from state to state and calls the behaviours of the state concerned. Play
 * leaves the current state and enters another; Advance adds the frame's time and plays the next
 * state after one loop. Behaviours may call Play from inside these calls, so entries_ grows with
 * each entry, and a caller that finds it changed gives up its own work.
 */
#include "engine/effects/Animator.h"

namespace engine {

static AnimatorStateInfo InfoOf(const AnimatorState& state, float time) {
    // Time 2.5 in a state of length 2 gives 1.25. The name is a view into the state, so it is
    // valid only as long as the state's string is.
    return {.name = state.name, .normalizedTime = state.length > 0 ? time / state.length : 0};
}

template <class Call> static void ForEachBehaviour(const AnimatorState& state, Call&& call) {
    for (auto& reference : state.behaviours) {
        auto& behaviour = *reference;
        Debug::Contain(typeid(behaviour), [&] { call(behaviour); });
    }
}

AnimatorStateInfo Animator::GetCurrentState() const { return current_ == NoState ? AnimatorStateInfo() : InfoOf(states[current_], time_); }

void Animator::Play(std::string_view stateName) {
    auto found = std::ranges::find(states, stateName, &AnimatorState::name);
    if (found == states.end()) return Debug::LogError("The animator has no state named \"" + std::string(stateName) + "\".");
    if (!IsActiveAndEnabled()) return Debug::LogError("An animator that isn't enabled can't enter a state.");
    auto entries = entries_;
    Leave();
    if (entries_ == entries) Enter(int(found - states.begin()));   // unless a behaviour has chosen another state
}

void Animator::Enter(int index) {
    current_ = index;
    time_ = 0;
    auto entry = ++entries_;
    ForEachBehaviour(states[index], [&](AnimatorStateBehaviour& behaviour) {
        if (entries_ == entry) behaviour.OnStateEnter(*this, GetCurrentState());
    });
}

void Animator::Leave() {
    if (current_ == NoState) return;
    auto info = GetCurrentState();
    // Cleared before the calls, so that a Play inside OnStateExit doesn't leave this state a
    // second time. The info had to be taken earlier for the same reason.
    auto& state = states[std::exchange(current_, NoState)];
    ForEachBehaviour(state, [&](AnimatorStateBehaviour& behaviour) { behaviour.OnStateExit(*this, info); });
}

void Animator::Advance(const Clock& clock) {
    if (current_ == NoState || IsDestroyed()) return;
    time_ += clock.deltaTime;
    auto& state = states[current_];
    // Time beyond the length is dropped: with length 1, a step to 1.04 starts the next state at 0.
    if (!state.next.empty() && time_ >= state.length) return Play(state.next);
    auto entry = entries_;
    ForEachBehaviour(state, [&](AnimatorStateBehaviour& behaviour) {
        // Leaving without a new entry, as on disabling, doesn't change entries_, hence the second
        // test.
        if (entries_ == entry && current_ != NoState) behaviour.OnStateUpdate(*this, GetCurrentState());
    });
}

void Animator::OnEnable() {
    EffectSystem::Current().Add(*this);
    if (!states.empty()) Enter(0);
}

void Animator::OnDisable() {
    EffectSystem::Current().Remove(*this);
    Leave();
}

}
