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
    auto radius = std::max(bounds.extents.y, bounds.extents.z);
    auto obstacles = host.GetWorld().Layers().ObstacleMask();
    for (int attempt = 0; attempt < MaxAttempts; ++attempt) {
        auto rotation = RandomYaw();
        auto position = host.RandomPoint();
        auto head = position + Vector3::up * bounds.center.y;
        auto tail = head + rotation * Vector3::right * bounds.Size().x;
        if (Physics::CheckCapsule({head, tail, radius}, {obstacles})) continue;
        if (IsBuried(host, head, radius) || IsBuried(host, tail, radius) || IsBuried(host, position, radius)) continue;
        return ScenePose{position, rotation};
    }
    // The capsule of a ray, or of any large fish in a furnished tank, is seldom free. The body itself needs less room.
    return FindFreePoseNear(host, bounds, host.GetVolumeBounds().center);
}

std::optional<ScenePose> FindFreePoseNear(const SceneHost& host, const Bounds& body, const Vector3& point) {
    constexpr int Attempts = 200;
    const auto& ground = host.GetGround();
    const auto volume = host.GetVolumeBounds();
    const auto water = Bounds::FromMinMax(volume.Min(), {volume.Max().x, host.GetSurfaceHeight(), volume.Max().z});
    const auto size = body.extents * 1.1f;   // its fins need some room, too
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        const auto rotation = RandomYaw();
        const auto half = rotation * Vector3::right * size.x;
        const Vector3 reach(std::abs(half.x) + size.z, size.y, std::abs(half.z) + size.z);
        const Bounds room{water.center, Vector3::Max(water.extents - reach, Vector3::zero)};
        // The first attempts lie close to the point, and the last ones anywhere.
        auto middle = room.ClosestPoint(Vector3::Lerp(point, host.RandomPoint(), float(attempt) / Attempts));
        if (Alive(ground)) middle.y = std::max(middle.y, ground->SampleWorldHeight(middle.x, middle.z, volume) + size.y);
        if (!Physics::CheckBox({middle, size, rotation}, {host.GetWorld().Layers().ObstacleMask()}))
            return ScenePose{middle - rotation * Vector3(body.extents.x, body.center.y, 0), rotation};
    }
    return {};
}

std::optional<WallEntry> FindWallEntry(const SceneHost& host, const Transform& body, float size) {
    auto entry = ProposeWallEntry(host, body, size);
    return entry && IsEntryClear(host, entry->position, body.Position(), size) ? entry : std::nullopt;
}

}
