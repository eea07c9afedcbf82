/*
 * Draws the camera's image through the haze shader, or copies it unchanged when there is no haze
 * to show.
 */
#include "rendering/effects/HazeEffect.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/view/Camera.h"
#include "rendering/effects/PostEffectIds.h"

namespace game {

using namespace engine;

HazeEffect::HazeEffect() = default;

HazeEffect::~HazeEffect() = default;

void HazeEffect::OnEnable() {
    // Haze depends on the distance from the camera, so the camera has to supply its depth. It must
    // be on the object by the time the effect is enabled.
    if (auto camera = GetGameObject().GetComponent<Camera>()) camera->depthTextureMode = DepthTextureMode::Depth;
}

void HazeEffect::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!GraphicsSystem::Current().IsDrawing()) return;
    // While the shader is missing, each image looks for it again.
    if (auto shader = material_ ? nullptr : Shader::Find(PostEffectIds::HazeShader)) material_ = New<Material>(shader);
    if (!material_ || settings == HazeSettings()) return Graphics::Blit(source, destination);
    // The default spread of 1.75 is sent as 0.00175 of the image's height.
    material_->SetVector(PostEffectIds::Haze, {settings.distance, settings.range, settings.spread / 1000});
    Graphics::Blit(source, destination, material_);
}

}
