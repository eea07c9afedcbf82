#pragma once
#include "engine/assets/Material.h"
#include "engine/view/Camera.h"

namespace game {

class SceneHost;

/// Draws the moving net of light into a texture before the scene is drawn, and publishes it as `ShaderGlobals::CausticsTexture`.
class GlobalTextureCamera : public engine::Component {
public:
    /// `sourceCamera` is on the same scene object; its target texture is what is published.
    GlobalTextureCamera(Ref<engine::Camera> sourceCamera, Ref<engine::Material> quadMaterial)
        : sourceCamera_(std::move(sourceCamera)), quadMaterial_(std::move(quadMaterial)) {}
    /// Returns one on a new child object, with its camera enabled.
    static Ref<GlobalTextureCamera> Create(engine::Transform& parent);

    /// Draws and publishes the texture, and refreshes the lighting of the host, which may be null.
    void SetHost(SceneHost* host);
    void PublishWithoutHost();
    /// While off, the texture stays as it is.
    void SetCameraEnabled(bool enabled) { sourceCamera_->SetEnabled(enabled); }

    void OnEnable() override { PublishWithoutHost(); }
    void OnPreRender() override { PublishWithoutHost(); }
    void OnPostRender() override { DrawQuad(); }

private:
    void DrawQuad();

    Ref<engine::Camera> sourceCamera_;
    Ref<engine::Material> quadMaterial_;
};

}
