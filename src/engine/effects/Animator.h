#pragma once
#include "engine/effects/EffectSystem.h"
#include <string>

namespace engine {

class Animator;

/// The state that an animator is in.
struct AnimatorStateInfo {
    std::string_view name;
    float normalizedTime = 0;   ///< the completed loops, plus the fraction of the present one

    bool IsName(std::string_view other) const { return name == other; }
};

/// Runs along with the states of one animator that it belongs to. It may make the animator enter another state.
class AnimatorStateBehaviour : public virtual game::Shared {
public:
    virtual void OnStateEnter(Animator& /*animator*/, const AnimatorStateInfo& /*state*/) {}
    /// In each frame after the one of the entry.
    virtual void OnStateUpdate(Animator& /*animator*/, const AnimatorStateInfo& /*state*/) {}
    virtual void OnStateExit(Animator& /*animator*/, const AnimatorStateInfo& /*state*/) {}
};

struct AnimatorState {
    std::string name;
    float length = 1;   ///< of one loop, in seconds
    std::string next;   ///< entered after one loop; empty: the state repeats
    std::vector<Ref<AnimatorStateBehaviour>> behaviours;
};

/// Steps through the states of an animation in game time, and reports them. It moves nothing itself.
/// Enabling it enters the first state; disabling it leaves the current one.
class Animator : public Component, private IEffect {
public:
    /// Fill this while the object is inactive.
    std::vector<AnimatorState> states;

    /// Enters the state at its beginning, even if it is the current one. An unknown name is logged and changes nothing.
    void Play(std::string_view stateName);
    /// The name is empty while the animator is disabled.
    AnimatorStateInfo GetCurrentState() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    static constexpr int NoState = -1;

    void Advance(const Clock& clock) override;
    void Enter(int index);
    void Leave();

    int current_ = NoState;
    float time_ = 0;    ///< since the entry
    int entries_ = 0;   ///< tells one visit from the next
};

}
