#include "world/manager/ScreenEffects.h"
#include "world/WorldManager.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldOptions.h"

namespace game {

void ScreenEffects::ApplyDepthOfField(bool on) { depthOfFieldOn_ = on && world_.Options().Values().depthOfFieldAllowed; }

void ScreenEffects::SetDepthOfFieldTarget(const Ref<engine::Transform>& target) {
    if (depthOfFieldOn_) depthOfFieldTarget_ = target;
}

void ScreenEffects::UpdateHazeDistances() {
    auto cloudiness = world_.Fog().GetFogColor().a;
    auto& rig = world_.GetCameraRig();
    auto& host = world_.GetCurrentHost();
    auto hasWater = host && host->GetKind() != HostKind::Empty;
    if (cloudiness <= 0.01f || rig.GetMode() == CameraMode::External || !hasWater || !world_.Options().Values().haze) {
        haze_ = {};
        return;
    }
    auto distance = host->GetVolumeBounds().extents.Magnitude() + rig.GetTransform().Position().Magnitude();
    haze_ = {.distance = distance, .range = distance * 0.5f * cloudiness};
}

}
