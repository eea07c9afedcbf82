#pragma once
#include "engine/scene/Transform.h"

namespace game {

class WorldManager;

/// Where the haze of cloudy water lies, measured from the camera.
struct HazeDistances {
    float distance = 1000;
    float range = 10;

    bool operator==(const HazeDistances&) const = default;
};

/// The state of the image effects that follow the camera: depth of field and haze.
class ScreenEffects {
public:
    explicit ScreenEffects(WorldManager& world) : world_(world) {}

    bool IsDepthOfFieldOn() const { return depthOfFieldOn_; }
    /// Stays off while the options forbid it.
    void ApplyDepthOfField(bool on);
    Ref<engine::Transform> GetDepthOfFieldTarget() const { return depthOfFieldTarget_.Lock(); }
    /// Ignored while the effect is off.
    void SetDepthOfFieldTarget(const Ref<engine::Transform>& target);

    const HazeDistances& GetHazeDistances() const { return haze_; }
    /// Follows the fog and the camera. The rig calls it in every frame.
    void UpdateHazeDistances();
    void ResetHazeEffects() { haze_ = {}; }

private:
    WorldManager& world_;
    bool depthOfFieldOn_ = false;
    WeakRef<engine::Transform> depthOfFieldTarget_;
    HazeDistances haze_;
};

}
