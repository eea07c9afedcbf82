#pragma once
#include "audio/triggers/CollisionFilter.h"
#include "audio/triggers/RepeatLimit.h"
#include "audio/triggers/TriggerAction.h"

namespace game {

/// What letting go does to the sound that holding has started.
enum class ReleaseAction : std::uint8_t { None, Stop, FadeOut };

/// When a receiver reacts to one kind of event, and what it does then.
struct TriggerEventRecord {
    std::vector<TriggerAction> actions;   ///< run in this order
    RepeatLimit limit;
    CollisionFilter filter;   ///< for a particle collision

    bool customEventEnabled = false;
    std::string customEventName;

    bool animatorStateEnabled = false;
    bool animatorStateActive = false;   ///< the state was current at the last check
    std::string animatorStateName;

    // for a release
    ReleaseAction releaseAction = ReleaseAction::None;
    float releaseFadeSeconds = 1;

    float eventValue = 0;     ///< the last value of a slider
    bool isRunning = false;   ///< while the actions run

    bool operator==(const TriggerEventRecord&) const = default;
};

}
