#include "world/hosts/tank/TankPlacement.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "world/ground/GroundBuilder.h"
#include "world/manager/WorldManager.h"

namespace game::TankPlacement {

using namespace engine;

namespace {

constexpr int MaxAttempts = 51;

Quaternion RandomYaw() { return Quaternion::Euler(0, Random::Range(0.0f, 360.0f), 0); }

/// The ground's collider is only a skin, so an overlap test misses a body that lies wholly beneath it.
bool IsBuried(const SceneHost& host, const Vector3& point, float radius) {
    auto ground = Alive(host.GetGround()) ? host.GetGround()->GetFirstItemIfReady() : nullptr;
    if (!ground) return false;
    Ray fromSurface({point.x, host.GetSurfaceHeight(), point.z}, Vector3::down);
    auto hit = ground->Raycast(fromSurface, host.GetVolumeBounds().Size().y);
    return hit && hit->point.y > point.y - radius;
}

bool IsFree(const SceneHost& host, const Bounds& bounds, const ScenePose& pose) {
    auto radius = std::max(bounds.extents.y, bounds.extents.z);
    auto head = pose.position + Vector3::up * bounds.center.y;
    auto tail = head + pose.rotation * Vector3::right * bounds.Size().x;
    if (Physics::CheckCapsule({head, tail, radius}, {host.GetWorld().Layers().ObstacleMask()})) return false;
    return !IsBuried(host, head, radius) && !IsBuried(host, tail, radius) && !IsBuried(host, pose.position, radius);
}

float RandomEntryHeight(const SceneHost& host, float bodyHeight, float size) {
    return std::min(bodyHeight + size * Random::Range(0.5f, 1.0f), host.GetSurfaceHeight());
}

std::optional<WallEntry> ProposeWallEntry(const SceneHost& host, const Transform& body, float size) {
    auto min = host.GetVolumeBounds().Min();
    auto max = host.GetVolumeBounds().Max();
    auto position = body.Position();
    auto heading = -body.Right();

    if (std::abs(heading.x) > std::abs(heading.z)) {
        auto facesRight = heading.x > 0;
        auto gap = facesRight ? max.x - position.x : position.x - min.x;
        if (gap >= size) return {};
        auto y = RandomEntryHeight(host, position.y, size);
        return WallEntry{{facesRight ? max.x : min.x, y, Random::Range(min.z, max.z)}, facesRight ? Vector3::left : Vector3::right};
    }
    if (heading.z >= 0 || position.z - min.z >= size) return {};
    auto x = Random::Range(min.x, max.x);
    return WallEntry{{x, RandomEntryHeight(host, position.y, size), min.z}, Vector3::forward};
}

bool IsEntryClear(const SceneHost& host, const Vector3& entry, const Vector3& bodyPosition, float size) {
    if (entry.y > host.GetSurfaceHeight() - size) return false;
    auto items = LayerMask::Of({host.GetWorld().Layers().itemLayer});
    return !Physics::Raycast(Ray(bodyPosition, entry - bodyPosition), 2 * size, {items});
}

}

std::optional<ScenePose> FindFreePose(const SceneHost& host, const Bounds& bounds) {
    for (int attempt = 0; attempt < MaxAttempts; ++attempt) {
        auto rotation = RandomYaw();
        ScenePose pose{host.RandomPoint(), rotation};
        if (IsFree(host, bounds, pose)) return pose;
    }
    return {};
}

std::optional<ScenePose> FindFreePoseNear(const SceneHost& host, const Bounds& bounds, const Vector3& point) {
    for (int attempt = 0; attempt < MaxAttempts; ++attempt) {
        auto rotation = RandomYaw();
        auto middle = point + Random::OnUnitSphere() * (2 * bounds.Size().x * float(attempt) / MaxAttempts);
        ScenePose pose{middle - rotation * Vector3(bounds.extents.x, bounds.center.y, 0), rotation};
        if (IsFree(host, bounds, pose)) return pose;
    }
    return {};
}

std::optional<WallEntry> FindWallEntry(const SceneHost& host, const Transform& body, float size) {
    auto entry = ProposeWallEntry(host, body, size);
    return entry && IsEntryClear(host, entry->position, body.Position(), size) ? entry : std::nullopt;
}

}
