#pragma once
#include "rendering/effects/stages/AuxiliaryCamera.h"
#include "rendering/effects/stages/FocusStage.h"
#include "rendering/effects/stages/GlowStage.h"
#include "rendering/effects/stages/LuminanceStage.h"
#include "rendering/effects/stages/ScaledTarget.h"

namespace game {

/// The drawing half of a `PostEffect`: its materials, and its stages in their order.
class PostEffectRenderer {
public:
    /// A rebuild and a scaled render correct some of the settings.
    explicit PostEffectRenderer(PostEffectSettings& settings) : settings_(settings) {}

    const Ref<engine::Material>& GetMaterial() const { return material_; }
    FocusStage& Focus() { return focus_; }
    ScaledTarget& Target() { return target_; }

    /// Chooses the path's material and gives it the settings. The camera may be null.
    void Rebuild(const engine::Camera* camera);
    /// Takes sharpening away while the camera moves, and gives it back while it rests.
    void FollowMotion(const engine::Transform& camera);
    /// Renders the focus masks and the glow layers. They are kept until the next call.
    void PrepareFrame(const engine::Camera& camera);
    /// Requires a material.
    void Render(const engine::Camera& camera, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination);
    /// Frees materials, textures and the auxiliary camera. The camera may be null.
    void Release(engine::Camera* camera);

private:
    void ChooseFormat();
    void ChooseMaterial();

    PostEffectSettings& settings_;
    std::array<Ref<engine::Material>, 3> materials_;   ///< by `RenderPath`
    Ref<engine::Material> material_;
    engine::RenderTextureFormat format_ = engine::RenderTextureFormat::ARGBHalf;

    engine::Vector3 lastPosition_;
    engine::Quaternion lastRotation_;
    float sharpenLoss_ = 0;

    AuxiliaryCamera auxiliaryCamera_;
    ScaledTarget target_;
    FocusStage focus_;
    GlowStage glow_;
    LuminanceStage luminance_;
};

}
