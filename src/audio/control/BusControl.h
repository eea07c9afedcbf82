#pragma once
#include "audio/control/CompletionTimers.h"
#include "engine/scene/Component.h"

namespace game {

class AudioManager;

/// Acts on some of the voices that play on a bus. An unknown bus is logged and changes nothing. Times are in unscaled seconds.
class BusControl {
public:
    explicit BusControl(AudioManager& manager) : manager_(manager) {}

    void StopBusVoicesOlderThan(std::string_view busName, float age);
    /// A fade time of 0 stops them at once.
    void FadeOutBusVoicesOlderThan(std::string_view busName, float age, float fadeSeconds);

    /// Adds an offset from -3 to 3 to the pitch of the playing voices. `done` runs when the glide ends or another one replaces it,
    /// and at once if there is nothing to glide. It never runs for an invalid offset or a bus that is gone.
    void GlideBusPitch(std::string_view busName, float offset, float seconds, AudioCallback done = {});
    /// Runs the callbacks of the glides that have ended.
    void AdvanceTimers();

    // These act on the voices that follow the transform or were placed at it.
    void PauseBusOfTransform(const engine::Transform& transform, std::string_view busName);
    void UnpauseBusOfTransform(const engine::Transform& transform, std::string_view busName);
    void StopBusOfTransform(const engine::Transform& transform, std::string_view busName);

private:
    AudioManager& manager_;
    CompletionTimers timers_;
};

}
