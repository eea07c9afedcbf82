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

/// Runs along with one state of one animator.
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
class Animator : public Component, private IEffect {
public:
    /// Fill this while the object is inactive. The first state is entered when the animator first runs.
    std::vector<AnimatorState> states;

    /// Enters the state at its beginning, even if it is the current one. Logs an error for an unknown name.
    void Play(std::string_view stateName);
    /// Before the first state, its name is empty.
    AnimatorStateInfo GetCurrentState() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    void Advance(const Clock& clock) override;

    int current_ = -1;
    float time_ = 0;
};

}
