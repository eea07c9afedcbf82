/*
 * Measures gaps between two placed shapes and finds where a moving shape or a ray first touches
 * one. `FindGap` solves convex pairs directly and reduces a concave shape to its triangles,
 * keeping the nearest. `FindTouch` first clips the sweep to the target's bounds, then hands the
 * remaining stretch to one of three casts, which report distances from the sweep's start. Solvers
 * and callbacks live for one call, so nothing is shared between queries.
 */
#include "engine/physics/bullet/ShapeQueries.h"
#include <BulletCollision/CollisionDispatch/btCollisionWorld.h>
#include <BulletCollision/CollisionShapes/btConcaveShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpaPenetrationDepthSolver.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkPairDetector.h>
#include <BulletCollision/NarrowPhaseCollision/btPointCollector.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <BulletCollision/NarrowPhaseCollision/btVoronoiSimplexSolver.h>

namespace engine::bullet {

namespace {

/// Shapes that overlap by less than this only touch: a sweep may leave or slide along.
constexpr btScalar TouchDepth = 0.02;
/// A moving shape that approaches a surface by less than this per unit of its way slides along it.
constexpr btScalar MinApproach = 1e-4;
/// A cast starts and ends this far outside the target's bounds.
constexpr btScalar CastPadding = 0.1;
/// Cores that are closer than this give no direction.
constexpr btScalar MinCoreDistance = 1e-9;
// The largest error at which the detector's gap is accepted without asking the second solver.
constexpr btScalar GapTolerance = 1e-3;
// A ray's tip that is closer than this has arrived.
constexpr btScalar RayTolerance = 1e-6;
// A ray that has not arrived after this many steps counts as a miss.
constexpr int MaxRaySteps = 32;

// The cast is unchecked, so callers must have made sure that the shape is convex.
const btConvexShape* AsConvex(const PlacedShape& placed) { return static_cast<const btConvexShape*>(placed.shape); }

// The result is empty if Bullet finds no answer. The depth solver takes over where the simplex
// search alone can't measure an overlap.
std::optional<Gap> DetectGap(const PlacedShape& placed, const PlacedShape& other) {
    btVoronoiSimplexSolver simplex;
    btGjkEpaPenetrationDepthSolver depthSolver;
    btGjkPairDetector detector(AsConvex(placed), AsConvex(other), &simplex, &depthSolver);
    btGjkPairDetector::ClosestPointInput input;
    input.m_transformA = placed.pose;
    input.m_transformB = other.pose;
    btPointCollector result;
    detector.getClosestPoints(input, result, nullptr);
    if (!result.m_hasResult) return {};
    return Gap{result.m_distance, result.m_normalOnBInWorld, result.m_pointInWorld};
}

/// Asks Bullet's other pair of solvers, which is less exact but copes with symmetric poses.
std::optional<Gap> SolveGap(const PlacedShape& placed, const PlacedShape& other) {
    auto shape = AsConvex(placed);
    auto otherShape = AsConvex(other);
    btGjkEpaSolver2::sResults result;
    // measures between the cores: the shapes without their margins, so a sphere is a point and a capsule a line
    if (btGjkEpaSolver2::Distance(shape, placed.pose, otherShape, other.pose, UnitVector(1), result) && result.distance > MinCoreDistance) {
        // The first witness is on the placed shape's core and the second on the other's, so the
        // normal points out of the other. For two spheres of radius 0.5 with centres 2 apart, the
        // distance is 2 - 0.5 - 0.5 = 1.
        auto normal = (result.witnesses[0] - result.witnesses[1]).normalized();
        auto otherMargin = otherShape->getMargin();
        return Gap{result.distance - shape->getMargin() - otherMargin, normal, result.witnesses[1] + normal * otherMargin};
    }
    // Reached when the cores overlap or nearly coincide. This solver includes the margins itself
    // and gives the normal in the placed shape's own axes, hence the rotation below.
    if (!btGjkEpaSolver2::Penetration(shape, placed.pose, otherShape, other.pose, UnitVector(1), result)) return {};
    return Gap{result.distance, placed.pose.getBasis() * result.normal, result.witnesses[1]};
}

/// Returns the furthest that the shape reaches in the direction.
btScalar Reach(const PlacedShape& placed, const btVector3& direction) {
    auto shape = AsConvex(placed);
    // Multiplying with the basis on the right turns the direction into the shape's axes. The
    // direction must have unit length, or the margin would be out of proportion.
    return placed.pose(shape->localGetSupportingVertexWithoutMargin(direction * placed.pose.getBasis())).dot(direction) +
           shape->getMargin();
}

/// The detector reports some capsules that cross at right angles as apart, so its result is checked against the shapes.
Gap ConvexGap(const PlacedShape& placed, const PlacedShape& other) {
    // Along a correct normal, the gap equals the space between the shapes' extreme points. A unit
    // sphere at x = 3 and one at the origin, with normal +x, reach -2 and 1, so a distance of 1
    // gives an error of 0.
    auto error = [&](const Gap& gap) { return std::abs(gap.distance + Reach(placed, -gap.normal) + Reach(other, gap.normal)); };
    auto detected = DetectGap(placed, other);
    if (detected && error(*detected) < GapTolerance) return *detected;
    auto solved = SolveGap(placed, other);
    // The second answer has to be strictly better, unless it is the only one.
    if (solved && (!detected || error(*solved) < error(*detected))) return *solved;
    // both give up only on shapes that touch without a clear direction
    return detected.value_or(Gap{0, UnitVector(1), placed.pose.getOrigin()});
}

// Receives corners in the mesh's own space and measures each triangle in world space through
// `meshPose`. Both references must outlive the search.
struct NearestTriangle final : btTriangleCallback {
    const PlacedShape& convex;
    const btTransform& meshPose;
    std::optional<Gap> nearest;

    NearestTriangle(const PlacedShape& convex, const btTransform& meshPose) : convex(convex), meshPose(meshPose) {}
    void processTriangle(btVector3* corners, int /*part*/, int /*index*/) override {
        btTriangleShape triangle(corners[0], corners[1], corners[2]);
        // Bullet gives new convex shapes a margin, which would thicken the triangle and shorten
        // the gap.
        triangle.setMargin(0);
        auto gap = ConvexGap(convex, {&triangle, meshPose});
        if (!nearest || gap.distance < nearest->distance) nearest = gap;
    }
};

// `reach` only widens the box that selects triangles, so the gap returned can be longer: at reach
// 1, a triangle off the box's corner may be 1.7 away.
std::optional<Gap> ConcaveGap(const PlacedShape& convex, const PlacedShape& concave, btScalar reach) {
    auto box = BoundsOf({convex.shape, concave.pose.inverseTimes(convex.pose)});
    NearestTriangle search(convex, concave.pose);
    static_cast<const btConcaveShape*>(concave.shape)->processAllTriangles(&search, box.min - Uniform(reach), box.max + Uniform(reach));
    return search.nearest;
}

/// The part of a sweep's way, as distances from its start.
struct Stretch {
    btScalar from = 0;
    btScalar to = 0;
    // Converts a fraction of the clipped cast into a distance from the sweep's start: on a stretch
    // from 4 to 6, 0.5 gives 5.
    btScalar At(btScalar fraction) const { return from + (to - from) * fraction; }
};

/// Returns the stretch on which the sweep is near the box. Casting only that keeps long sweeps fast and precise.
std::optional<Stretch> Clip(const Sweep& sweep, const Aabb& box) {
    // Growing the box by the shape's extent lets the shape be treated as a point. A box from x =
    // 10 to 12 and a shape of extent ±1 that starts at 0 and moves along +x give a stretch from
    // 8.9 to 13.1.
    auto low = box.min - sweep.extent.max - Uniform(CastPadding) - sweep.start.pose.getOrigin();
    auto high = box.max - sweep.extent.min + Uniform(CastPadding) - sweep.start.pose.getOrigin();
    Stretch stretch{0, sweep.length};
    for (int axis = 0; axis < 3; ++axis) {
        auto speed = sweep.direction[axis];
        // Without motion on this axis the sweep is either outside the box all the way or not
        // limited by it, and a division by zero is avoided.
        if (speed == 0 && (low[axis] > 0 || high[axis] < 0)) return {};
        if (speed == 0) continue;
        // A negative speed swaps the sides of entry and exit, so the smaller quotient is the
        // entry.
        stretch.from = std::max(stretch.from, std::min(low[axis] / speed, high[axis] / speed));
        stretch.to = std::min(stretch.to, std::max(low[axis] / speed, high[axis] / speed));
    }
    // Also true when the box lies behind the start or beyond the end.
    if (stretch.from > stretch.to) return {};
    return stretch;
}

// Keeps the nearest hit: the stored fraction makes Bullet pass over triangles further away. Bullet
// has already turned a triangle's normal into world space.
struct RayResult final : btCollisionWorld::RayResultCallback {
    std::optional<btVector3> normal;

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& hit, bool /*normalInWorldSpace*/) override {
        normal = hit.m_hitNormalLocal;
        m_closestHitFraction = hit.m_hitFraction;
        return m_closestHitFraction;
    }
};

/// Advances to the plane through the nearest point until it arrives. Bullet's own test reports some near misses as hits.
std::optional<Gap> CastRayAtConvex(const Sweep& ray, const Stretch& stretch, const PlacedShape& target) {
    btSphereShape tip(0);
    auto distance = stretch.from;
    for (int step = 0; step < MaxRaySteps && distance <= stretch.to; ++step) {
        auto gap = ConvexGap({&tip, Translation(ray.PositionAt(distance))}, target);
        auto approach = -gap.normal.dot(ray.direction);
        // A convex target lies wholly behind the plane, so a ray that doesn't approach it can
        // never hit. Only the first step can mean a start inside; a slightly negative gap later is
        // rounding and counts as arrival.
        if (approach <= 0 || (step == 0 && gap.distance < 0)) return {};
        if (gap.distance < RayTolerance) return Gap{distance, gap.normal, ray.PositionAt(distance)};
        // A gap of 1 approached at 0.5 per unit of way allows an advance of 2, which can't pass
        // the surface.
        distance += gap.distance / approach;
    }
    return {};
}

std::optional<Gap> CastRayAtConcave(const Sweep& ray, const Stretch& stretch, const PlacedShape& target) {
    RayResult result;
    // A ray that comes from behind a triangle passes through it.
    result.m_flags = btTriangleRaycastCallback::kF_FilterBackfaces;
    btCollisionWorld::rayTestSingle(Translation(ray.PositionAt(stretch.from)), Translation(ray.PositionAt(stretch.to)), nullptr,
                                    target.shape, target.pose, result);
    if (!result.normal) return {};
    auto distance = stretch.At(result.m_closestHitFraction);
    return Gap{distance, result.normal->normalized(), ray.PositionAt(distance)};
}

// Needs `direction` and `stretch` before the cast. An ignored hit returns the old fraction, so
// Bullet keeps looking for others.
struct ShapeResult final : btCollisionWorld::ConvexResultCallback {
    btVector3 direction;
    Stretch stretch;
    std::optional<Gap> touch;

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool /*normalInWorldSpace*/) override {
        // A shape moving along +x over a floor with normal +y approaches at 0 and slides on. The
        // bound also keeps the division by the approach in `FreeLength` finite.
        if (-hit.m_hitNormalLocal.dot(direction) < MinApproach) return m_closestHitFraction;
        touch = Gap{stretch.At(hit.m_hitFraction), hit.m_hitNormalLocal, hit.m_hitPointLocal};
        m_closestHitFraction = hit.m_hitFraction;
        return m_closestHitFraction;
    }
};

std::optional<Gap> CastShape(const Sweep& sweep, const Stretch& stretch, const PlacedShape& target) {
    // A stretch that begins later means that the start is outside the padded bounds, so no overlap
    // is possible there.
    if (sweep.stopsInOverlap && stretch.from == 0) {
        auto gap = FindGap(sweep.start, target, 0);
        if (gap && gap->distance < -TouchDepth) return Gap{0, gap->normal, gap->point};
    }
    ShapeResult result;
    result.direction = sweep.direction;
    result.stretch = stretch;
    auto poseAt = [&](btScalar distance) { return btTransform(sweep.start.pose.getBasis(), sweep.PositionAt(distance)); };
    // No collision object is passed, so the result callback must not read one from the hit.
    btCollisionWorld::objectQuerySingle(AsConvex(sweep.start), poseAt(stretch.from), poseAt(stretch.to), nullptr, target.shape, target.pose,
                                        result, 0);
    return result.touch;
}

}

// The box is aligned to the space the pose leads into. `ConcaveGap` uses this for bounds in mesh
// space, and `Sweep::Of` passes a pure rotation for bounds relative to the position.
Aabb BoundsOf(const PlacedShape& placed) {
    Aabb box;
    placed.shape->getAabb(placed.pose, box.min, box.max);
    return box;
}

std::optional<Gap> FindGap(const PlacedShape& placed, const PlacedShape& other, btScalar reach) {
    if (placed.shape->isConvex()) return other.shape->isConvex() ? ConvexGap(placed, other) : ConcaveGap(placed, other, reach);
    auto reverse = other.shape->isConvex() ? ConcaveGap(other, placed, reach) : std::nullopt;
    if (!reverse) return {};
    // The reversed gap has its point on the placed shape, so it is carried across. With a floor at
    // y = 0 and a sphere whose lowest point is at y = 2, the normal becomes -y and the point moves
    // from y = 0 to 2.
    return Gap{reverse->distance, -reverse->normal, reverse->point + reverse->normal * reverse->distance};
}

bool Overlaps(const PlacedShape& placed, const PlacedShape& other) {
    auto box = BoundsOf(placed);
    auto otherBox = BoundsOf(other);
    if (!TestAabbAgainstAabb2(box.min, box.max, otherBox.min, otherBox.max)) return false;
    auto gap = FindGap(placed, other, 0);
    // Mere touching counts, and so does the zero gap that `ConvexGap` returns when both solvers
    // give up. A shape enclosed by a mesh without meeting a triangle does not overlap it.
    return gap && gap->distance <= 0;
}

std::optional<Sweep> Sweep::Of(const PlacedShape& start, const Vector3& direction, float length) {
    // The negated comparison rejects NaN along with negative lengths. An infinite length passes
    // and is cut to `MaxQueryDistance` below.
    if (!(length >= 0) || !std::isfinite(direction.Sum()) || direction.Normalized() == Vector3::zero) return {};
    // A ray gets an empty extent, so `Clip` pads the target's box for it by `CastPadding` alone.
    auto extent = start.shape ? BoundsOf({start.shape, btTransform(start.pose.getBasis())}) : Aabb{Uniform(0), Uniform(0)};
    return Sweep{start, ToBullet(direction).normalized(), std::min<btScalar>(length, MaxQueryDistance), extent};
}

std::optional<Sweep> Sweep::Along(const Ray& ray, float length) {
    // `Of` checks only direction and length, so a bad origin has to be stopped here.
    if (!std::isfinite(ray.origin.Sum())) return {};
    return Of({nullptr, Translation(ToBullet(ray.origin))}, ray.direction, length);
}

// A sweep with a shape must have a convex one, since `CastShape` casts it as such; the target may
// be of either kind.
std::optional<Gap> FindTouch(const Sweep& sweep, const PlacedShape& target) {
    auto stretch = Clip(sweep, BoundsOf(target));
    if (!stretch) return {};
    if (sweep.start.shape) return CastShape(sweep, *stretch, target);
    return target.shape->isConvex() ? CastRayAtConvex(sweep, *stretch, target) : CastRayAtConcave(sweep, *stretch, target);
}

}
