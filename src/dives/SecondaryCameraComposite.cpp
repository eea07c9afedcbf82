/*
 * Runs after the camera's image is drawn: it renders the second camera into a square texture,
 * smears that into rays in a temporary texture, and blends the rays with the frame into the
 * destination. The texture and the material are made on first use and belong to this component,
 * which destroys them with itself.
 */
#include "dives/SecondaryCameraComposite.h"
#include "base/ScopeExit.h"
#include "engine/assets/Material.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Transform.h"
#include "engine/view/Camera.h"
#include "engine/view/CameraRender.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

constexpr int RaysPass = 0;
constexpr int CombinePass = 1;

SecondaryCameraComposite::SecondaryCameraComposite(Ref<Camera> secondCamera) : secondCamera_(std::move(secondCamera)) {}

SecondaryCameraComposite::~SecondaryCameraComposite() = default;

const Ref<RenderTexture>& SecondaryCameraComposite::GetTexture() {
    // The side is compared on each call, so a change of `textureSize` takes effect with the next
    // frame.
    if (Alive(texture_) && texture_->Width() == textureSize) return texture_;
    Destroy(texture_);
    texture_ = New<RenderTexture>(textureSize, textureSize, 0);
    texture_->wrapMode = TextureWrapMode::Mirror;
    return texture_;
}

void SecondaryCameraComposite::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (CameraRender::SkipsFrame()) return;
    RenderSecondCamera();
    UpdateMaterial();
    // This needs the texture that `RenderSecondCamera` has just made sure of; the rays get the
    // same size and format.
    TemporaryTexture rays(texture_->Descriptor());
    Graphics::Blit(texture_, rays.Get(), material_, RaysPass);
    material_->SetTexture(ShaderProperties::FrameTexture, source);
    Graphics::Blit(rays.Get(), destination, material_, CombinePass);
}

void SecondaryCameraComposite::RenderSecondCamera() {
    secondCamera_->targetTexture = GetTexture();
    Shader::EnableKeyword(ShaderKeywords::RaySources);
    // The keyword is global, so it must go off again even if the render throws, or later cameras
    // would draw with it.
    ScopeExit restore([] { Shader::DisableKeyword(ShaderKeywords::RaySources); });
    secondCamera_->Render();
}

void SecondaryCameraComposite::UpdateMaterial() {
    if (!material_) material_ = New<Material>(Shader::Find(Shaders::SurfaceRays));
    material_->SetFloat(ShaderProperties::RaySamples, float(samples));
    material_->SetFloat(ShaderProperties::RayLength, blendValue);
    material_->SetFloat(ShaderProperties::RayStrength, strength);
    material_->SetFloat(ShaderProperties::RayDecay, decay);
    // The sideways part is taken in the camera's space, with 0.5 as the middle of the image. For a
    // direction straight up and a level camera, x is 0 + 0.5 = 0.5 and y is 1, the middle of the
    // top edge.
    auto local = GetTransform().InverseTransformVector(direction);
    material_->SetColor(ShaderProperties::RayOrigin, {Mathf::Clamp01(local.x + 0.5f), std::abs(direction.y), 0, 0});
}

void SecondaryCameraComposite::OnDestroy() {
    Destroy(std::exchange(texture_, {}));
    Destroy(std::exchange(material_, {}));
}

}
