#pragma once
#include "engine/scene/Component.h"
#include <string_view>

namespace game {

class AudioManager;

/// What happens when an event is fired for the second time in one frame. It is never delivered again.
enum class IfRepeated : std::uint8_t { Ignore, Warn };

/// The named events through which parts of a scene set off each other's sounds.
class CustomEvents {
public:
    explicit CustomEvents(AudioManager& manager) : manager_(manager) {}

    /// Logs an error for an undefined event, except during the manager's start-up.
    void RaiseCustomEvent(std::string_view eventName, const Ref<engine::Transform>& origin, IfRepeated ifRepeated);
    void FlushQueuedCustomEvents();
    /// Lets every event fire again in this frame.
    void ResetLastFiredFrames();

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
