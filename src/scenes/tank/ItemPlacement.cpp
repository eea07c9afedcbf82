#include "scenes/tank/ItemPlacement.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Random.h"
#include "engine/view/Camera.h"
#include "geometry/RayBox.h"
#include "scenes/tank/SceneDecoration.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game::ItemPlacement {

using namespace engine;

namespace {

constexpr float RayLength = 10000;
constexpr float PlantHalfSize = 5;   ///< whatever the plant's size

/// Meets the ground, the relief wall and the items.
std::optional<RaycastHit> Cast(const SceneHost& host, const Ray& ray) {
    return Physics::Raycast(ray, RayLength, {LayerMask::Of({host.GetWorld().Layers().itemLayer}), QueryTriggerInteraction::Ignore});
}

/// Returns the highest thing at a place.
std::optional<RaycastHit> CastFromTop(const SceneHost& host, const Vector3& place) {
    return Cast(host, {{place.x, host.GetTopHeight(), place.z}, Vector3::down});
}

/// Prefers what the camera shows in the middle of the screen, where no panel covers it, and open ground for plants.
Vector3 Anywhere(const SceneHost& host, float halfSize, bool isPlant) {
    constexpr int MaxAttempts = 50;
    const auto& camera = host.GetWorld().GetCameraRig().GetCamera();
    Vector3 position;
    std::optional<RaycastHit> top;
    for (int attempt = 0; attempt < MaxAttempts; ++attempt) {
        position = host.RandomPointWithMargin(halfSize);
        top = CastFromTop(host, position);
        const auto seen = camera.WorldToViewportPoint(position);
        const bool isInMiddle = seen.z > 0 && std::abs(seen.x - 0.5f) < 0.2f;
        if (isInMiddle && (!isPlant || (top && As<TerrainCollider>(top->collider)))) break;
    }
    if (!top) return position;
    if (isPlant) return top->point;
    position.y = std::max(top->point.y, std::min(host.GetFloorHeight() + halfSize, host.GetTopHeight() - halfSize));
    return position;
}

/// Returns the top of the ground just behind the glass, if the ray meets the glass below it.
std::optional<RaycastHit> FindGroundEdge(const SceneHost& host, const Ray& ray) {
    const auto entry = EntryDistance(ray, host.GetVolumeBounds());
    if (!entry || !Alive(host.GetGround())) return {};
    auto place = ray.GetPoint(*entry);
    host.ClampInside(place, {1, 0, 1});
    auto top = host.GetGround()->RaycastGround({{place.x, host.GetTopHeight(), place.z}, Vector3::down});
    return top && top->point.y > place.y ? top : std::nullopt;
}

/// Returns where the ray meets the ground, also behind what hides it, or the next place further on that nothing covers. A ray that passes
/// above the ground leads behind the item that it meets. Empty if it meets nothing.
std::optional<Vector3> FindOpenGround(const SceneHost& host, const Ray& ray) {
    constexpr float LongestDetour = 20;
    constexpr int Clearance = 3;   // behind an item, or leaves would grow into it
    auto ground = Alive(host.GetGround()) ? host.GetGround()->GetFirstItemIfReady() : nullptr;
    auto hit = FindGroundEdge(host, ray);
    if (!hit && ground) hit = ground->Raycast(ray, RayLength);
    if (!hit) hit = Cast(host, ray);
    if (!hit) return {};
    const auto onwards = Vector3(ray.direction.x, 0, ray.direction.z).Normalized();
    auto open = hit->point;
    int openSteps = 0;
    for (float detour = 0; detour < LongestDetour; ++detour) {
        const auto place = hit->point + onwards * detour;
        const auto above = CastFromTop(host, place);
        const bool isOpen = above && above->collider == ground;
        if (!isOpen && openSteps == 0) continue;
        if (!isOpen) break;
        open = above->point;
        if (detour == 0 || ++openSteps == Clearance) break;
    }
    return open;
}

Ray PointerRay(const SceneHost& host, const Vector2& pointer) {
    return host.GetWorld().GetCameraRig().GetCamera().ScreenPointToRay(pointer);
}

/// For a ray over empty space: returns its point that is as far away as the tank's centre, moved inside.
Vector3 FindNearestInside(const SceneHost& host, const Ray& ray) {
    auto& rig = host.GetWorld().GetCameraRig();
    auto position = ray.GetPoint(rig.GetTransform().Position().Magnitude() - rig.GetCamera().nearClipPlane);
    host.ClampInside(position, Vector3::one);
    return position;
}

Vector3 UnderPointer(const SceneHost& host, const Ray& ray, bool isPlant) {
    if (const auto place = isPlant ? FindOpenGround(host, ray) : std::nullopt) return *place;
    auto hit = FindGroundEdge(host, ray);
    if (!hit) hit = Cast(host, ray);
    if (hit) return hit->point;
    const auto position = FindNearestInside(host, ray);
    const auto below = Cast(host, {position, Vector3::down});
    return below ? below->point : position;
}

}

ItemPose Choose(const SceneHost& host, const SceneDecoration& item, std::optional<Vector2> pointer) {
    const float halfSize = item.IsPlant() ? PlantHalfSize : item.GetSize() * 0.5f;
    ItemPose pose;
    if (item.IsYawOnly()) pose.angles = {0, Random::Range(0.0f, 360.0f), 0};
    else pose.angles = Quaternion::LookRotation(Random::OnUnitSphere()).EulerAngles();
    pose.position = pointer ? UnderPointer(host, PointerRay(host, *pointer), item.IsPlant()) : Anywhere(host, halfSize, item.IsPlant());
    return pose;
}

Vector3 FindSurface(const SceneHost& host, const Vector2& pointer) { return UnderPointer(host, PointerRay(host, pointer), false); }

Vector3 FindWater(const SceneHost& host, const Vector2& pointer) {
    const auto ray = PointerRay(host, pointer);
    const auto water = host.GetVolumeBounds();
    const auto entry = EntryDistance(ray, water);
    if (!entry) return FindNearestInside(host, ray);
    if (const auto edge = FindGroundEdge(host, ray)) return edge->point;
    const Ray back(ray.GetPoint(RayLength), -ray.direction);
    const auto hit = Cast(host, ray);
    const auto end = hit ? hit->point : back.GetPoint(EntryDistance(back, water).value_or(RayLength - *entry));
    return (ray.GetPoint(*entry) + end) / 2;
}

}
