#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace game {

/// What letting go does to the sound that holding has started.
enum class ReleaseAction : std::uint8_t { None, Stop, FadeOut };
/// Keeps an event from passing again too soon.
enum class RepeatGuard : std::uint8_t { None, FrameGap, TimeGap };

/// When a receiver reacts to one kind of event. Times are in seconds.
struct TriggerEventRecord {
    // for a particle collision: what the other object must be
    bool useLayerFilter = false;
    bool useTagFilter = false;
    std::vector<int> layers = {0};
    std::vector<std::string> tags = {""};

    bool customEventEnabled = false;
    bool isCustomEventRecord = false;
    std::string customEventName;

    bool animatorStateEnabled = false;
    bool animatorStateActive = false;   ///< the state was current at the last check
    std::string animatorStateName;

    ReleaseAction releaseAction = ReleaseAction::None;
    float releaseFadeSeconds = 1;

    RepeatGuard repeatGuard = RepeatGuard::None;
    int minFrameGap = 0;
    float minSecondsGap = 0;
    int lastFrame = -100;    ///< of the last pass
    float lastTime = -100;   ///< unscaled

    float eventValue = 0;   ///< the last value of a slider

    bool operator==(const TriggerEventRecord&) const = default;
};

}
