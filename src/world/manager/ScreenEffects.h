#pragma once
#include "engine/scene/Transform.h"

namespace game {

class HazeEffect;
class PostEffect;
class WorldManager;

/// The cameras that have image effects.
enum class EffectCamera : std::uint8_t { Main, Walk, Dive };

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

    /// Gives the camera's object a haze and a post effect with the camera's profile. From then on both follow the options.
    void AddEffects(EffectCamera camera, engine::GameObject& object);
    /// These are empty until `AddEffects` was called for the camera.
    Ref<PostEffect> GetPostEffect(EffectCamera camera) const;
    Ref<HazeEffect> GetHaze(EffectCamera camera) const;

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
