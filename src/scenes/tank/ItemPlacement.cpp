#include "scenes/tank/ItemPlacement.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/view/Camera.h"
#include "scenes/tank/SceneDecoration.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game::ItemPlacement {

using namespace engine;

namespace {

constexpr float RayLength = 10000;
/// For an item that starts at the top, whatever its size.
constexpr float FixedHalfSize = 5;

/// Meets the ground, the relief wall and the items.
std::optional<RaycastHit> Cast(const SceneHost& host, const Ray& ray) {
    return Physics::Raycast(ray, RayLength, {LayerMask::Of({host.GetWorld().Layers().itemLayer}), QueryTriggerInteraction::Ignore});
}

Vector3 Anywhere(const SceneHost& host, float halfSize) {
    auto position = host.RandomPointWithMargin(halfSize);
    if (auto hit = Cast(host, {{position.x, host.GetTopHeight(), position.z}, Vector3::down}))
        position.y = std::max(hit->point.y, std::min(host.GetFloorHeight() + halfSize, host.GetTopHeight() - halfSize));
    return position;
}

Vector3 UnderPointer(const SceneHost& host, float halfSize, const Vector2& pointer) {
    auto& rig = host.GetWorld().GetCameraRig();
    const auto ray = rig.GetCamera().ScreenPointToRay(pointer);
    const auto hit = Cast(host, ray);
    // Over empty space the item goes as far along the ray as the tank's centre is away, and from there straight down.
    auto position = hit ? hit->point : ray.GetPoint(rig.GetTransform().Position().Magnitude() - rig.GetCamera().nearClipPlane);
    host.ClampInside(position, Vector3::one * halfSize);
    if (hit) return position;
    const auto below = Cast(host, {position, Vector3::down});
    return below ? below->point : position;
}

}

ItemPose Choose(const SceneHost& host, const SceneDecoration& item, std::optional<Vector2> pointer) {
    const float halfSize = item.StartsAtTop() ? FixedHalfSize : item.GetSize() * 0.5f;
    ItemPose pose;
    if (item.IsYawOnly()) pose.angles = {0, Random::Range(0.0f, 360.0f), 0};
    else pose.angles = Quaternion::LookRotation(Random::OnUnitSphere()).EulerAngles();
    pose.position = pointer ? UnderPointer(host, halfSize, *pointer) : Anywhere(host, halfSize);
    if (item.StartsAtTop()) pose.position.y = host.GetTopHeight();
    return pose;
}

}
