#include "world/manager/WorldFog.h"
#include "engine/view/RenderSettings.h"
#include "geometry/RayBox.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/WalkCamera.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

/// How far before the tank a fog of full strength starts.
constexpr float FogReach = 200;
constexpr float Unbounded = 999999;
constexpr float NoSurface = 9999999;
/// Keeps what lies exactly on the glass outside the volume.
constexpr Vector3 VolumeMargin{0.02f, 0.02f, 0.02f};

void Publish(PropertyId id, const Vector3& value) { Shader::SetGlobalVector(id, {value.x, value.y, value.z, 0}); }

void PublishVolume(const Vector3& min, const Vector3& max, const Vector3& size) {
    Publish(ShaderGlobals::VolumeMin, min);
    Publish(ShaderGlobals::VolumeMax, max);
    Publish(ShaderGlobals::VolumeSize, size);
    Publish(ShaderGlobals::VolumeMaxOpenTop, {max.x, Unbounded, max.z});
}

void PublishUnboundedVolume() {
    auto far = Vector3::one * Unbounded;
    PublishVolume(-far, far, far);
}

/// The footprint's height is ignored.
void PublishFootprint(const Vector3& origin, const Vector3& size, const Bounds& volume) {
    Publish(ShaderGlobals::FootprintOrigin, {origin.x, origin.z, 0});
    Publish(ShaderGlobals::FootprintSize, {size.x, size.z, 0});
    Shader::SetGlobalFloat(ShaderGlobals::FootprintAspect, volume.extents.x / volume.extents.z);
}

void PublishVolumeOf(HostKind kind, const Bounds& volume) {
    switch (kind) {
        case HostKind::Empty: break;
        case HostKind::Tank: {
            auto min = volume.Min() + VolumeMargin;
            auto max = volume.Max() - VolumeMargin;
            PublishVolume(min, max, max - min);
            PublishFootprint(min, max - min, volume);
            break;
        }
        case HostKind::Showcase:
            PublishUnboundedVolume();
            PublishFootprint(volume.Min(), volume.Size(), volume);
            break;
        case HostKind::DiveSite:
            PublishUnboundedVolume();
            PublishFootprint({500, 0, 500}, {500, 0, 500}, volume);
            break;
    }
}

float DistanceToWater(const Transform& camera, const SceneHost& host) {
    auto eye = camera.Position();
    auto alongView = EntryDistance(Ray(eye, camera.Forward()), host.GetVolumeBounds()).value_or(0);
    return (alongView + Vector3::Distance(eye, host.ClosestPoint(eye))) / 2;
}

}

void ApplyVolumeBoundsToShaders(const SceneHost* host) {
    if (!host) {
        PublishUnboundedVolume();
        Shader::SetGlobalFloat(ShaderGlobals::SurfaceHeight, NoSurface);
        Shader::SetGlobalFloat(ShaderGlobals::FootprintAspect, 1);
        return;
    }
    auto volume = host->GetVolumeBounds();
    PublishVolumeOf(host->GetKind(), volume);
    Shader::SetGlobalFloat(ShaderGlobals::SurfaceHeight, host->GetSurfaceHeight());
    Publish(ShaderGlobals::WaterMin, volume.Min());
    Publish(ShaderGlobals::WaterSize, volume.Size());
    Shader::SetGlobalFloat(ShaderGlobals::WaterLimit, std::numeric_limits<float>::max());
}

void WorldFog::SetFogColor(const Color& color) {
    fogColor_ = color;
    auto& settings = RenderSettings::Current();
    settings.fogColor = {color.r, color.g, color.b, 1};
    settings.fog = color.a > 0.001f;
    if (!settings.fog) return;
    auto& host = world_.CurrentHost();
    fogDepthExtra_ = host ? host->GetVolumeBounds().Size().Magnitude() : 200;
}

void WorldFog::UpdateFogDistances() {
    auto& host = world_.CurrentHost();
    if (!host || world_.IsDefaultHost(*host) || world_.IsDiving()) return;

    auto toWater = world_.GetWalkCamera().IsCameraEnabled() ? 0 : DistanceToWater(world_.GetCameraRig().GetTransform(), *host);
    auto lead = fogColor_.a * FogReach;
    auto& settings = RenderSettings::Current();
    settings.fogStartDistance = toWater - lead;
    settings.fogEndDistance = toWater + fogDepthExtra_ + (FogReach - lead);
}

}
