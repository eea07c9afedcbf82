/*
 * Casts rays from the mouth, and turns what they meet into headings along or towards the ground,
 * or into a place to cling to. The three corrections share one ground test that refuses steep
 * surfaces; the search for a cling point goes without it.
 */
#include "creatures/brain/SurfaceHeadings.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

namespace {

constexpr float FarBelow = 10000;
/// The least upward part of a ground's normal. Steeper things, as panes and rising branches, would lead up to the surface.
constexpr float MinGroundRise = 0.5f;
/// Far above the ground it pulls more than the wander does, or the fish would only sink by chance.
constexpr float MaxSinkWeight = 3;
constexpr float ClearancesPerWeight = 3;

// A fish that swims upside down has its transform's up towards the ground.
Vector3 AwayFromSurface(const Creature& creature) {
    auto up = creature.GetTransform().Up();
    return creature.GetDesign()->swimsUpsideDown ? -up : up;
}

std::optional<RaycastHit> CastFromMouth(Creature& creature, const Vector3& direction, float length, LayerMask layers) {
    return Physics::Raycast(Ray(creature.Body().GetMouthPosition(), direction), length, {layers, QueryTriggerInteraction::Ignore});
}

std::optional<RaycastHit> CastAtGround(Creature& creature, const Vector3& direction, float length) {
    // A unit normal with y = 0.5 belongs to a slope of 60 degrees. Only the first hit counts, so a
    // steep thing hides the ground behind it.
    auto hit = CastFromMouth(creature, direction, length, creature.Senses().Layers().SolidMask());
    return hit && hit->normal.y >= MinGroundRise ? hit : std::nullopt;
}

std::optional<RaycastHit> CastBelow(Creature& creature) { return CastAtGround(creature, Vector3::down, FarBelow); }

std::optional<Vector3> AlongSurface(const Creature& creature, const std::optional<RaycastHit>& hit) {
    if (!hit) return {};
    // Forward is at right angles to up, so the rotation that brings up onto the normal lays
    // forward along the surface.
    return Quaternion::FromToRotation(AwayFromSurface(creature), hit->normal) * creature.GetForward();
}

}

std::optional<Vector3> SurfaceAheadCorrection(Creature& creature, const Vector3& heading) {
    return AlongSurface(creature, CastAtGround(creature, heading, creature.Measures().BaseSize()));
}

std::optional<Vector3> SurfaceBelowCorrection(Creature& creature) { return AlongSurface(creature, CastBelow(creature)); }

std::optional<Vector3> SurfaceDistanceCorrection(Creature& creature) {
    auto hit = CastBelow(creature);
    if (!hit) return {};
    auto belly = creature.GetTransform().TransformPoint(creature.Measures().GetLocalBounds().Min());
    // A mouth 0.4 above the belly corner gives a clearance of 1.6. When the fish leans so that the
    // corner is above the mouth, it stays at 1.
    auto clearance = std::max((creature.Body().GetMouthPosition().y - belly.y) * 1.5f + 1, 1.0f);
    if (hit->distance <= clearance) return {};
    // The length is the weight of the pull: with a clearance of 1.6 it is 1 up to a distance of
    // 4.8, 2 at 9.6, and 3 from 14.4 on.
    return -hit->normal * Mathf::Clamp(hit->distance / (ClearancesPerWeight * clearance), 1, MaxSinkWeight);
}

std::optional<WallEntry> FindClingPoint(Creature& creature) {
    auto& brain = creature.Brain();
    if (Random::Value() < 0.5f) return brain.GetHost().FindWallEntry(creature.GetTransform(), creature.GetSize());

    auto obstacles = creature.Senses().Layers().ObstacleMask();
    // This ray follows the fish's own down, not the world's, so it can also find a wall beside a
    // fish that leans.
    auto hit = CastFromMouth(creature, -creature.GetTransform().Up(), brain.BodyExtent() * 0.125f, obstacles);
    if (!hit) return {};
    return WallEntry{hit->point, hit->normal};
}

}
