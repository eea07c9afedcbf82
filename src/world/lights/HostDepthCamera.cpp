#include "world/lights/HostDepthCamera.h"
#include "core/EngineObjects.h"
#include "engine/graphics/Graphics.h"
#include "rendering/RenderManager.h"
#include "rendering/ShaderNames.h"
#include "world/ShaderGlobals.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

constexpr float NearPlane = 0.001f;
/// The blurred map's width and height, in pixels.
constexpr int SimpleShadowSize = 256;
constexpr int FineShadowSize = 512;
/// In pixels of the sharp map, of which the finest blurred one has a quarter.
constexpr float ShadowTolerance = 4;

bool IsDiveSite(const SceneHost* host) { return host && host->GetKind() == HostKind::DiveSite; }

int PixelsFor(const SceneHost& host, float length) {
    if (IsDiveSite(&host)) return host.GetWorld().overheadResolution;
    return length > 50 ? 2048 : 1024;
}

}

void HostDepthCamera::EnsureCamera() {
    if (camera_) return;
    auto object = New<GameObject>("Depth camera", &GetTransform());
    object->GetTransform().SetLocalPositionAndRotation({}, Quaternion::Euler(90, 0, 0));
    object->GetTransform().SetLocalScale({});

    auto& layers = WorldManager::Instance()->Layers();
    camera_ = object->AddComponent<Camera>();
    camera_->cullingMask = LayerMask::Of({layers.creatureRenderLayer, layers.itemRenderLayer});
    camera_->SetEnabled(false);
    camera_->meshTolerance = ShadowTolerance;
    camera_->orthographic = true;
    camera_->clearFlags = CameraClearFlags::SolidColor;
    camera_->backgroundColor = Color::black;
    camera_->SetReplacementShader(RenderManager::Instance()->replacementShader, ShaderTags::Shape);
}

void HostDepthCamera::Setup(const SceneHost& host) {
    EnsureCamera();
    ReleaseTextures();
    auto volume = host.GetVolumeBounds();
    depthTexture_ = New<RenderTexture>(PixelsFor(host, volume.Size().x), PixelsFor(host, volume.Size().z), 16, RenderTextureFormat::Depth);
    depthTexture_->wrapMode = TextureWrapMode::Clamp;
    PlaceCamera({0, volume.Max().y + NearPlane, 0}, volume.extents);
    camera_->targetTexture = depthTexture_;

    Shader::SetGlobalTexture(ShaderGlobals::DepthMapTexture, depthTexture_);
    Shader::SetGlobalFloat(ShaderGlobals::DepthMapDetail, IsDiveSite(&host) ? 0.2f : 0.1f);
    ApplyShadingValue(&host);
}

void HostDepthCamera::Render(const SceneHost* host) {
    // Without a map of its own the camera would draw over the screen.
    if (!IsActive() || !Alive(host) || !depthTexture_) return;
    if (IsDiveSite(host)) {
        auto volume = host->GetViewBounds();
        PlaceCamera(volume.center + Vector3::up * volume.extents.y, volume.extents);
        Shader::SetGlobalVector(ShaderGlobals::DepthMapMin, Vector4(volume.Min()));
        Shader::SetGlobalVector(ShaderGlobals::DepthMapSize, Vector4(volume.Size()));
        Shader::SetGlobalFloat(ShaderGlobals::DepthMapScale, host->DepthValue());
    }
    camera_->Render();
    DrawShadows();
}

void HostDepthCamera::DrawShadows() {
    using enum RenderTextureFormat;
    const auto isFine = WorldManager::Instance()->Options().Values().shadingMode == ShadingMode::Fine;
    const auto size = isFine ? FineShadowSize : SimpleShadowSize;
    if (!shadowMaterial_) shadowMaterial_ = New<Material>(Shader::Find(Shaders::Shadows));
    if (!shadowTexture_) shadowTexture_ = New<RenderTexture>(size, size, 0, ARGBFloat);
    shadowTexture_->SetDescriptor({.width = size, .height = size, .format = ARGBFloat});
    shadowTexture_->wrapMode = TextureWrapMode::Clamp;

    auto halfDone = RenderTexture::GetTemporary(size, size, 0, ARGBFloat);
    Graphics::Blit(depthTexture_, shadowTexture_, shadowMaterial_, 0);
    Graphics::Blit(shadowTexture_, halfDone, shadowMaterial_, 1);
    Graphics::Blit(halfDone, shadowTexture_, shadowMaterial_, 2);
    RenderTexture::ReleaseTemporary(halfDone);
    Shader::SetGlobalTexture(ShaderGlobals::ShadowMapTexture, shadowTexture_);
}

void HostDepthCamera::ApplyShadingValue(const SceneHost* host) {
    auto darkness = 0.25f;
    if (IsDiveSite(host)) darkness = host->HasDeepShadows() ? 0.6f : 0.45f;
    Shader::SetGlobalFloat(ShaderGlobals::DepthMapShading, darkness);
}

bool HostDepthCamera::IsActive() const { return WorldManager::Instance()->Options().IsShadingOn(); }

void HostDepthCamera::PlaceCamera(const Vector3& position, const Vector3& extents) {
    camera_->GetTransform().SetPosition(position);
    camera_->orthographicSize = extents.z;
    camera_->SetAspect(extents.x / extents.z);
    camera_->nearClipPlane = NearPlane;
    camera_->farClipPlane = 2 * extents.y;
}

void HostDepthCamera::ReleaseTextures() {
    for (auto [texture, name] :
         {std::pair(&depthTexture_, ShaderGlobals::DepthMapTexture), std::pair(&shadowTexture_, ShaderGlobals::ShadowMapTexture)}) {
        if (!*texture) continue;
        Shader::SetGlobalTexture(name, nullptr);
        (*texture)->Release();
        Destroy(std::exchange(*texture, {}));
    }
}

void HostDepthCamera::OnDestroy() {
    ReleaseTextures();
    if (Alive(camera_)) EngineObjects::DeactivateAndDestroy(&camera_->GetGameObject());
}

}
