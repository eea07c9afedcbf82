/*
 * Draws the camera's image into the destination through a smoothing shader, and does nothing while
 * the graphics system isn't drawing.
 */
#include "rendering/effects/EdgeEffect.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"

namespace game {

using namespace engine;

EdgeEffect::EdgeEffect() = default;

EdgeEffect::~EdgeEffect() = default;

void EdgeEffect::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!GraphicsSystem::Current().IsDrawing()) return;
    // Made at the first image that is drawn, then kept for the later ones.
    if (!material_) material_ = New<Material>(Shader::Find("effects/SmoothEdges"));
    Graphics::Blit(source, destination, material_);
}

}
