#pragma once
#include "engine/scene/Component.h"
#include "rendering/effects/PostEffectSettings.h"
#include <memory>

namespace engine {
class Camera;
class Material;
}

namespace game {

class PostEffectProfile;
class PostEffectRenderer;
struct StorageRule;

/// Post-processes the image of the camera on the same object: sharpening, bloom, depth of field, colours and more. In a
/// world that doesn't draw it only keeps its settings.
class PostEffect final : public engine::Component, private PostEffectTypes {
public:
    /// The names of two textures in `Resources`.
    static constexpr auto DirtResource = "Effects/Dirt";
    static constexpr auto ShaftsPatternResource = "Effects/ShaftsPattern";

    PostEffect();
    ~PostEffect() override;
    /// The effect of the first enabled camera that has one, or empty. It stays the same until it is destroyed.
    static Ref<PostEffect> Instance();

    const PostEffectSettings& Settings() const { return settings_; }
    /// `SetBloomEnabled`, `SetDirtIntensity` and so on. An unchanged value does nothing; another is stored by its row's rule and
    /// applied before the next image.
#define SETTING(Name, Type, ...) void Set##Name(const Type& value);
#include "rendering/effects/PostEffectSettings.inc"

    const Ref<PostEffectProfile>& Profile() const { return profile_; }
    /// Applies a new profile, which ends the preset. An empty one is only stored.
    void SetProfile(const Ref<PostEffectProfile>& profile);
    /// Sets the resolutions of depth of field and shafts that suit the `Mode`, without a rebuild.
    void ApplyModeDefaults();
    /// Corrects values that were edited out of range.
    void OnValidate();

    /// Applies all settings to the material now.
    void Rebuild();
    /// Asks for a rebuild before the next image.
    void MarkDirty() { dirty_ = true; }
    bool IsDirty() const { return dirty_; }

    /// Empty without a camera on the same object.
    Ref<engine::Camera> GetCamera() const;
    /// Empty before the first rebuild, while disabled, and when the path's shader is missing.
    const Ref<engine::Material>& GetMaterial() const;
    /// What the screen's size is divided by for the camera's render.
    float RenderScale() const;
    /// What the last autofocus ray found.
    float AutoFocusDistance() const;
    /// Maps the focus distance before it is smoothed. May be empty.
    void SetFocusDistanceOverride(std::function<float(float)> mapping);

    /// Closes the vignette to `peak` within `duration` seconds, and opens it again as fast. Does nothing without a duration.
    void StartClosurePulse(float duration, float peak);
    /// Returns the routine of `StartClosurePulse`, not started.
    engine::Coroutine::Step ClosurePulse(float duration, float peak);

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void OnPreCull() override;
    void OnPreRender() override;
    void OnPostRender() override;
    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    template <class T> void Store(T& setting, const T& value, const StorageRule& rule);
    /// Changes the settings that depend on the one that was just stored.
    void FollowUp(const void* setting);

    PostEffectSettings settings_;
    Ref<PostEffectProfile> profile_;
    WeakRef<engine::Camera> camera_;
    std::unique_ptr<PostEffectRenderer> renderer_;
    bool dirty_ = false;
};

}
