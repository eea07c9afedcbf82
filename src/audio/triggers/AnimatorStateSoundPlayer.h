#pragma once
#include "audio/support/AudioNames.h"
#include "audio/triggers/LoopPoint.h"
#include <optional>

namespace game {

/// Plays sound groups at the animator's object when a state is entered or left, and at points of its loop.
/// What it stops are all sounds of the group at that object.
class AnimatorStateSoundPlayer : public engine::AnimatorStateBehaviour {
public:
    struct Sound {
        std::string groupName{AudioNames::None};
        std::string variationName;   ///< blank: any
    };

    bool followAnimator = false;   ///< the sounds move with the animator's object
    bool repeatEachLoop = false;   ///< the points are passed in every loop

    Sound enterSound;
    bool stopOnExit = false;
    Sound exitSound;

    std::optional<LoopPoint> playTime;
    Sound timedSound;
    std::optional<LoopPoint> stopTime;   ///< not before `playTime`; ignored with `stopTimedOnExit`
    bool stopTimedOnExit = false;

    std::vector<LoopPoint> severalTimes;
    Sound severalSound;
    bool stopSeveralOnExit = false;

    void OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& state) override;
    void OnStateUpdate(engine::Animator& animator, const engine::AnimatorStateInfo& state) override;
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& state) override;

private:
    void Play(const Sound& sound, const engine::Animator& animator) const;
    void Rearm();

    LoopCounter loops_;
};

}
