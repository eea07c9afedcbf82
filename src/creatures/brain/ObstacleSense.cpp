/*
 * Casts a ray along the heading, turns a new hit into a way past it, and steers by the sum of the
 * ways remembered. For a collider that isn't remembered yet, Deflect picks the way and Clear
 * adjusts it to what lies beyond. Engaged colliders don't count as hits, and the water's surface
 * is tried when nothing else blocks the ray.
 */
#include "creatures/brain/ObstacleSense.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "world/hosts/SceneHost.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

static constexpr float MemorySeconds = 1;
static constexpr std::size_t UsualMemoryCount = 8;

ObstacleSense::ObstacleSense(CreatureBrain& brain) : brain_(brain) { memories_.reserve(UsualMemoryCount); }

std::optional<Vector3> ObstacleSense::SenseObstacle() {
    if (brain_.GetCurrentTask().GetKind() == TaskKind::Cling) return {};

    auto& creature = brain_.GetCreature();
    auto& head = *creature.Body().Chain().GetRootBody();
    // Half a body length, or the distance covered in a quarter of a second if that is more: size 2
    // at speed 6 gives 1.5.
    auto reach = std::max(creature.Measures().CurrentSize() * 0.5f, head.Velocity().Magnitude() * 0.25f);
    // A fish that backs off moves tail first, so the ray has to start at the tail.
    auto origin = brain_.UsesDirectMotion() ? creature.Body().GetTailPosition() : head.WorldCenterOfMass();
    auto hit = FindObstacle(Ray(origin, brain_.GetHeading()), reach);

    auto now = Time::Now();
    // Expired ways go before the lookup below, so a collider that still blocks gets a new way in
    // the same step.
    std::erase_if(memories_, [&](const AvoidMemory& memory) { return memory.expiry <= now; });
    // Deflect draws at random, so asking it again in each step would make the fish waver.
    if (hit && !Remembers(hit->collider))
        memories_.push_back({hit->collider, Clear(Deflect(*hit, origin), origin, reach), now + MemorySeconds});

    Vector3 sum;
    for (auto& memory : memories_) sum += memory.direction;
    // Opposite ways cancel out and leave no direction to normalize.
    if (sum.Magnitude() < 0.01f) return {};
    return sum.Normalized();
}

std::optional<RaycastHit> ObstacleSense::FindObstacle(const Ray& ahead, float reach) {
    auto hit = Physics::Raycast(ahead, reach, {brain_.GetCreature().Senses().Layers().ObstacleMask()});
    if (hit && !IsEngaged(hit->collider)) return hit;
    auto boundary = GetBoundaryCollider();
    // The surface is looked for twice as far ahead as other obstacles.
    return boundary ? boundary->Raycast(ahead, 2 * reach) : std::nullopt;
}

Vector3 ObstacleSense::Deflect(const RaycastHit& hit, const Vector3& origin) const {
    auto facing = Vector3::Dot(hit.normal, brain_.GetHeading());
    auto slides = !As<TerrainCollider>(hit.collider) && Random::Value() > 0.3f;
    // Above -0.5 the heading is within 30 degrees of the face, shallow enough to slide along it.
    if (slides && facing > -0.5f) {
        auto along = hit.point - hit.collider->ClosestPoint(origin);
        // The two points nearly coincide when the ray meets the nearest spot, and then give no
        // direction.
        if (along.Magnitude() > 0.01f) return along.Normalized();
    }
    return RandomWalk::TurnAside(brain_.GetHeading(), hit.normal);
}

Vector3 ObstacleSense::Clear(Vector3 way, const Vector3& origin, float reach) const {
    auto length = std::max(brain_.BodyExtent() * 4, reach * 0.5f);
    if (auto next = Physics::Raycast(Ray(origin, way), length, {brain_.GetCreature().Senses().Layers().ObstacleMask()}))
        way = Vector3::Slerp(way, next->normal, 0.5f);
    // Halving the rise flattens a climb of 53 degrees to about 34.
    way.y *= 0.5f;
    way = way.Normalized();

    // From a height of 9, a reach of 2 and a rise of 0.6 end at 10.2; under a surface at 10 the
    // way becomes level.
    if (origin.y + reach * way.y <= brain_.GetHost().GetSurfaceHeight()) return way;
    // Straight up has no level part to keep, so the fish turns to the middle of the scene.
    auto level = way.y > 0.95f ? -origin : way;
    return Vector3(level.x, 0, level.z).Normalized();
}

bool ObstacleSense::Remembers(const WeakRef<Collider>& collider) const {
    return std::ranges::find(memories_, collider, &AvoidMemory::collider) != memories_.end();
}

Ref<Collider> ObstacleSense::GetBoundaryCollider() {
    // The collider is looked up again only once the known one is gone.
    if (auto known = boundary_.Lock(); Alive(known)) return known;
    auto host = brain_.GetCreature().GetHost();
    if (!host || !Alive(host->GetSurface())) return {};
    boundary_ = host->GetSurface()->GetGameObject().GetComponent<Collider>();
    return boundary_.Lock();
}

void ObstacleSense::Engage(const WeakRef<Collider>& collider) {
    if (!IsEngaged(collider)) engaged_.push_back(collider);
}

bool ObstacleSense::IsEngaged(const WeakRef<Collider>& collider) const { return std::ranges::find(engaged_, collider) != engaged_.end(); }

}
