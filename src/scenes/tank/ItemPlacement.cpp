#include "scenes/tank/ItemPlacement.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/view/Camera.h"
#include "scenes/tank/SceneDecoration.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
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

/// Returns where the ray meets the ground, also behind what hides it, or the next place further on that nothing covers. A ray that passes
/// above the ground leads behind the item that it meets. Empty if it meets nothing.
std::optional<Vector3> FindOpenGround(const SceneHost& host, const Ray& ray) {
    constexpr float LongestDetour = 20;
    constexpr int Clearance = 3;   // behind an item, or leaves would grow into it
    auto ground = Alive(host.GetGround()) ? host.GetGround()->GetFirstItemIfReady() : nullptr;
    auto hit = ground ? ground->Raycast(ray, RayLength) : std::nullopt;
    if (!hit) hit = Cast(host, ray);
    if (!hit) return {};
    const auto onwards = Vector3(ray.direction.x, 0, ray.direction.z).Normalized();
    auto open = hit->point;
    int openSteps = 0;
    for (float detour = 0; detour < LongestDetour; ++detour) {
        const auto place = hit->point + onwards * detour;
        const auto above = Cast(host, {{place.x, host.GetTopHeight(), place.z}, Vector3::down});
        const bool isOpen = above && above->collider == ground;
        if (!isOpen && openSteps == 0) continue;
        if (!isOpen) break;
        open = above->point;
        if (detour == 0 || ++openSteps == Clearance) break;
    }
    return open;
}

Vector3 UnderPointer(const SceneHost& host, const Vector2& pointer, bool isRooted) {
    auto& rig = host.GetWorld().GetCameraRig();
    const auto ray = rig.GetCamera().ScreenPointToRay(pointer);
    if (const auto place = isRooted ? FindOpenGround(host, ray) : std::nullopt) return *place;
    if (const auto hit = Cast(host, ray)) return hit->point;
    // Over empty space the item goes as far along the ray as the tank's centre is away, and from there straight down.
    auto position = ray.GetPoint(rig.GetTransform().Position().Magnitude() - rig.GetCamera().nearClipPlane);
    host.ClampInside(position, Vector3::one);
    const auto below = Cast(host, {position, Vector3::down});
    return below ? below->point : position;
}

}

ItemPose Choose(const SceneHost& host, const SceneDecoration& item, std::optional<Vector2> pointer) {
    const float halfSize = item.StartsAtTop() ? FixedHalfSize : item.GetSize() * 0.5f;
    ItemPose pose;
    if (item.IsYawOnly()) pose.angles = {0, Random::Range(0.0f, 360.0f), 0};
    else pose.angles = Quaternion::LookRotation(Random::OnUnitSphere()).EulerAngles();
    pose.position = pointer ? UnderPointer(host, *pointer, item.StartsAtTop()) : Anywhere(host, halfSize);
    if (item.StartsAtTop()) pose.position.y = host.GetTopHeight();
    return pose;
}

}
