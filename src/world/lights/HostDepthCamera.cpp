#include "world/lights/HostDepthCamera.h"
#include "core/EngineObjects.h"
#include "rendering/RenderManager.h"
#include "world/ShaderGlobals.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

constexpr float NearPlane = 0.001f;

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
    camera_->orthographic = true;
    camera_->clearFlags = CameraClearFlags::SolidColor;
    camera_->backgroundColor = Color::black;
    camera_->SetReplacementShader(RenderManager::Instance()->replacementShader, ShaderTags::Shape);
}

void HostDepthCamera::Setup(const SceneHost& host) {
    EnsureCamera();
    ReleaseTexture();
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
        Shader::SetGlobalFloat(ShaderGlobals::DepthMapScale, host->GetDepthValue());
    }
    camera_->Render();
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

void HostDepthCamera::ReleaseTexture() {
    if (!depthTexture_) return;
    Shader::SetGlobalTexture(ShaderGlobals::DepthMapTexture, nullptr);
    depthTexture_->Release();
    Destroy(std::exchange(depthTexture_, {}));
}

void HostDepthCamera::OnDestroy() {
    ReleaseTexture();
    if (Alive(camera_)) EngineObjects::DeactivateAndDestroy(&camera_->GetGameObject());
}

}
