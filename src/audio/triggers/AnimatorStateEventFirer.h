#pragma once
#include "audio/support/AudioNames.h"
#include "audio/triggers/LoopPoint.h"
#include <optional>

namespace game {

/// Fires custom events from the animator's object when a state is entered or left, and at points of its loop:
///
///     auto firer = New<AnimatorStateEventFirer>();
///     firer->severalTimes = {{0.25f}, {0.75f}};
///     firer->severalEventName = "Step";
class AnimatorStateEventFirer : public engine::AnimatorStateBehaviour {
public:
    bool repeatEachLoop = false;   ///< the points are passed in every loop
    std::string enterEventName{AudioNames::None};
    std::string exitEventName{AudioNames::None};
    std::optional<LoopPoint> fireTime;
    std::string timedEventName{AudioNames::None};
    std::vector<LoopPoint> severalTimes;
    std::string severalEventName{AudioNames::None};

    void OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& state) override;
    void OnStateUpdate(engine::Animator& animator, const engine::AnimatorStateInfo& state) override;
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& state) override;

private:
    void Rearm();

    LoopCounter loops_;
};

}
