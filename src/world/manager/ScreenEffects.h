#pragma once
#include "engine/scene/Transform.h"
#include <array>

namespace game {

class EdgeEffect;
class HazeEffect;
class PostEffect;
class WorldManager;

/// The cameras that have image effects.
enum class EffectCamera : std::uint8_t { Main, Walk, Dive };

/// The image effects of the world's cameras, and what the options and the view do to them.
class ScreenEffects {
public:
    explicit ScreenEffects(WorldManager& world) : world_(world) {}

    /// Gives the camera's object smooth edges, a haze and a post effect with the camera's profile. From then on they follow the options.
    void AddEffects(EffectCamera camera, engine::GameObject& object);
    /// These are empty until `AddEffects` was called for the camera.
    Ref<PostEffect> GetPostEffect(EffectCamera camera) const;
    Ref<HazeEffect> Haze(EffectCamera camera) const;

    /// These give all cameras the option's current value.
    void ApplyBloom();
    void ApplyLensDirt();
    void ApplyHaze();
    void ApplySmoothEdges();

    bool IsDepthOfFieldOn() const { return depthOfFieldOn_; }
    /// For the main camera. Stays off while the options forbid it.
    void ApplyDepthOfField(bool on);
    /// Gives another effect the main camera's depth of field.
    void ApplyDepthOfFieldTo(PostEffect& effect) const;
    /// Sets the look of the game's depth of field for a camera that draws that fraction of the screen's height. Doesn't switch it on.
    static void ConfigureDepthOfField(PostEffect& effect, float renderScale);
    /// Ignored while the effect is off.
    void SetDepthOfFieldTarget(const Ref<engine::Transform>& target);

    /// Makes the main camera's haze follow the fog and the camera. The rig calls it in every frame.
    void UpdateHazeDistances();
    void ResetHazeEffects();

private:
    struct CameraEffects {
        WeakRef<PostEffect> post;
        WeakRef<HazeEffect> haze;
        WeakRef<EdgeEffect> edges;
    };

    WorldManager& world_;
    std::array<CameraEffects, 3> cameras_;   ///< by `EffectCamera`
    bool depthOfFieldOn_ = false;
};

}
