/*
 * Answers queries in stages: the arguments become a Bullet shape or a sweep, the simulation finds
 * candidates for it, and these must pass the filter and a precise test. Arguments that give no
 * shape or sweep end the query in the first stage, so it reports nothing. Queries reach the
 * simulation through `UpToDate`, whereas `Simulate` fetches it without emptying the rebuild queue
 * first. `Check` is a call of `OverlapNonAlloc`, which shares `VisitOverlaps` with `Overlap`.
 */
#include "engine/physics/PhysicsScene.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

using namespace bullet;

namespace {

constexpr float MaxSimulatedSeconds = 60;

using ShapeUser = game::FunctionRef<void(const PlacedShape&)>;

/// Returns the scene's simulation with all pending changes applied.
Simulation& UpToDate(const Ref<Scene>& scene) {
    // A rebuild can move an actor from one scene's simulation to another's, so the whole queue is
    // applied, not just this scene's share.
    auto& system = PhysicsSystem::Current();
    system.RebuildActors();
    return system.SimulationOf(scene);
}

bool Passes(const ColliderProxy& proxy, const QueryFilter& filter) {
    return proxy.IsOnLayer(filter.layers) && proxy.IsFoundBy(filter.triggers);
}

// Each of these calls `use` with the volume's shape, unless the volume is NaN or infinite.
void WithShape(const SphereVolume& sphere, ShapeUser use) {
    // One sum tests four numbers: a NaN or an infinity survives the addition, and infinities of
    // opposite sign give NaN.
    if (!std::isfinite(sphere.center.Sum() + sphere.radius)) return;
    btSphereShape shape(std::abs(sphere.radius));
    // The shape lives on this stack frame and is passed by address, so `use` must be done with it
    // when it returns.
    use({&shape, ToBullet(Pose{sphere.center})});
}

void WithShape(const BoxVolume& box, ShapeUser use) {
    if (!std::isfinite(box.center.Sum() + box.halfExtents.Sum() + Quaternion::Dot(box.orientation, box.orientation))) return;
    auto shape = BoxShape(ToBullet(box.halfExtents));
    use({&shape, ToBullet(Pose{box.center, box.orientation.Normalized()})});
}

void WithShape(const CapsuleVolume& capsule, ShapeUser use) {
    if (!std::isfinite(capsule.start.Sum() + capsule.end.Sum() + capsule.radius)) return;
    // Bullet's capsule length runs between the cap centres. From (0, 0, 0) to (0, 4, 0) with
    // radius 1, the length is 4, the middle (0, 2, 0), and the whole capsule measures 6.
    auto start = ToBullet(capsule.start);
    auto axis = ToBullet(capsule.end) - start;
    btCapsuleShape shape(std::abs(capsule.radius), axis.length());
    use({&shape, CapsulePose(start + axis / 2, axis)});
}

/// Visits the colliders that overlap the volume, until the visitor returns false.
void VisitOverlaps(const Ref<Scene>& scene, const QueryVolume& volume, const QueryFilter& filter,
                   game::FunctionRef<bool(Collider&)> visit) {
    // The candidate visitor returns nothing and so can't end the walk. Once the caller has enough,
    // this flag spares the remaining candidates the costly overlap test.
    auto wantsMore = true;
    auto search = [&](const PlacedShape& shape) {
        // The bounds are just a coarse choice. For a sphere of radius 1 at the origin they include
        // the point (0.9, 0.9, 0.9), which is about 1.56 away, so `Overlaps` must decide.
        UpToDate(scene).VisitCandidates(BoundsOf(shape), [&](ColliderProxy& proxy) {
            if (wantsMore && Passes(proxy, filter) && Overlaps(shape, proxy.Placed())) wantsMore = visit(proxy.collider);
        });
    };
    std::visit([&](auto& kind) { WithShape(kind, search); }, volume);
}

/// Calls `use` with the sweep of a sphere along the ray, unless the arguments give none.
void WithSphereSweep(const Ray& ray, float radius, float maxDistance, game::FunctionRef<void(const Sweep&)> use) {
    WithShape(SphereVolume{ray.origin, radius}, [&](const PlacedShape& sphere) {
        if (auto sweep = Sweep::Of(sphere, ray.direction, maxDistance)) use(*sweep);
    });
}

std::optional<RaycastHit> NearestHit(const Ref<Scene>& scene, const Sweep& sweep, const QueryFilter& filter) {
    return UpToDate(scene).CastNearest(sweep, [&](const ColliderProxy& proxy) { return Passes(proxy, filter); });
}

}

void PhysicsScene::Simulate(float seconds) const {
    // Negating the range also refuses NaN, for which both comparisons are false.
    if (!(seconds >= 0 && seconds <= MaxSimulatedSeconds)) return Debug::LogError("A simulated time was ignored: it is not 0 to 60.");
    PhysicsSystem::Current().SimulationOf(scene_).Simulate(seconds);
}

std::optional<RaycastHit> PhysicsScene::Raycast(const Ray& ray, float maxDistance, const QueryFilter& filter) const {
    auto sweep = Sweep::Along(ray, maxDistance);
    return sweep ? NearestHit(scene_, *sweep, filter) : std::nullopt;
}

std::optional<RaycastHit> PhysicsScene::SphereCast(const Ray& ray, float radius, float maxDistance, const QueryFilter& filter) const {
    std::optional<RaycastHit> hit;
    WithSphereSweep(ray, radius, maxDistance, [&](const Sweep& sweep) { hit = NearestHit(scene_, sweep, filter); });
    return hit;
}

int PhysicsScene::SphereCastNonAlloc(const Ray& ray, float radius, std::span<RaycastHit> hits, float maxDistance,
                                     const QueryFilter& filter) const {
    std::size_t count = 0;
    WithSphereSweep(ray, radius, maxDistance, [&](const Sweep& sweep) {
        UpToDate(scene_).VisitCandidates(sweep, [&](ColliderProxy& proxy) {
            // A full span is tested first, which prevents a write past its end; later candidates
            // are still visited, but skipped.
            if (count == hits.size() || !Passes(proxy, filter)) return;
            if (auto hit = proxy.Cast(sweep)) hits[count++] = std::move(*hit);
        });
    });
    return int(count);
}

bool PhysicsScene::Check(const QueryVolume& volume, const QueryFilter& filter) const {
    Ref<Collider> first;
    // With a single slot, the first overlap fills the span and ends the testing.
    return OverlapNonAlloc(volume, {&first, 1}, filter) > 0;
}

std::vector<Ref<Collider>> PhysicsScene::Overlap(const QueryVolume& volume, const QueryFilter& filter) const {
    std::vector<Ref<Collider>> colliders;
    VisitOverlaps(scene_, volume, filter, [&](Collider& collider) {
        colliders.emplace_back(&collider);
        return true;
    });
    return colliders;
}

int PhysicsScene::OverlapNonAlloc(const QueryVolume& volume, std::span<Ref<Collider>> colliders, const QueryFilter& filter) const {
    // The visitor stores before it compares, so an empty span would be written at index 0 without
    // this check.
    if (colliders.empty()) return 0;
    std::size_t count = 0;
    VisitOverlaps(scene_, volume, filter, [&](Collider& collider) {
        colliders[count++] = &collider;
        return count < colliders.size();
    });
    return int(count);
}

}
