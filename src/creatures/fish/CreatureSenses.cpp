/*
 * Answers a fish's questions about its surroundings with physics queries and the lists of its
 * host. The search for prey has two stages: an overlap sphere refills a list of neighbours now and
 * then, and each call judges the listed fish afresh. The list holds weak references, so a
 * neighbour may be gone by the time it is read and is tested first. Spots, items ahead and mates
 * are looked up on every call and leave no state behind.
 */
#include "creatures/fish/CreatureSenses.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Time.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr int FramesPerRefresh = 10;
static constexpr float PreyRange = 50;
static constexpr float MinSpotDistance = 1;

CreatureSenses::CreatureSenses(Creature& creature) : creature_(creature), layers_(WorldLayers::Of(*creature.GetProfile())) {
    // Each hit adds at most one entry, so a refill never outgrows this capacity.
    nearby_.reserve(hitBuffer_.size());
}

CreatureSenses::~CreatureSenses() = default;

// A size of 50 gives a share of 0.5 and so a range of 60.
float CreatureSenses::GetRange() const { return Mathf::Lerp(20, 100, creature_.Measures().CurrentSize() * 0.01f); }

float CreatureSenses::Radius() const { return creature_.Measures().GetBodyMeasure() / 2; }

void CreatureSenses::RefreshNearby() {
    if (Time::FrameCount() < lastRefreshFrame_ + FramesPerRefresh) return;
    lastRefreshFrame_ = Time::FrameCount();
    nearby_.clear();

    SphereVolume around{creature_.Body().GetSkeleton().GetBone(Bone::FirstSegment).Position(), GetRange()};
    int count =
        Physics::OverlapSphereNonAlloc(around, hitBuffer_, {LayerMask::Of({layers_.creatureLayer}), QueryTriggerInteraction::Ignore});
    // Taking each reference out of the buffer keeps it from holding on to colliders between
    // refreshes. A fish with several colliders in range can be listed more than once.
    for (auto& collider : std::span(hitBuffer_).first(std::size_t(count))) {
        auto other = std::exchange(collider, {})->GetGameObject().GetComponentInParent<Creature>();
        if (other && other.Get() != &creature_) nearby_.emplace_back(other);
    }
}

void CreatureSenses::ClearNearby() {
    nearby_.clear();
    // The next refresh then no longer waits for the ten frames since the last one.
    lastRefreshFrame_ = 0;
}

Ref<Creature> CreatureSenses::FindBestTarget() {
    RefreshNearby();
    auto mouth = creature_.Body().GetMouthPosition();
    Creature* best = nullptr;
    float bestFacing = -1;
    for (auto& neighbour : nearby_) {
        auto* prey = neighbour.Peek();
        if (!Alive(prey) || !prey->IsOutclassedBy(creature_) || prey->Brain().IsBusy()) continue;
        auto way = prey->Body().GetMidPosition() - mouth;
        float facing = Vector3::Dot(way.Normalized(), creature_.GetForward());
        // The physics cast comes last, so it runs only for prey that would replace the best so
        // far. The strict comparison also drops a fish that is listed twice.
        if (way.SqrMagnitude() >= PreyRange * PreyRange || facing < 0 || facing <= bestFacing || IsBlocked(mouth, way)) continue;
        best = prey;
        bestFacing = facing;
    }
    return best;
}

bool CreatureSenses::IsBlocked(const Vector3& start, const Vector3& way) const {
    // The sphere's front runs one radius ahead of its centre: with a radius of 2 and prey 10 away,
    // the cast covers 8. Prey closer than the radius counts as unblocked.
    float distance = way.Magnitude() - Radius();
    return distance > 0 && Physics::SphereCast(Ray(start, way), Radius(), distance, {layers_.ObstacleMask()});
}

std::optional<Vector3> CreatureSenses::TryClearPathToSpot() const {
    auto host = creature_.GetHost();
    auto spot = host ? host->Interests().RandomInterestPosition(InterestKind::DressingSpot) : std::nullopt;
    if (!spot) return {};
    auto mouth = creature_.Body().GetMouthPosition();
    float distance = Vector3::Distance(*spot, mouth);
    // The distance test also keeps a ray of no length from being cast. The ray runs half a unit
    // past the spot, so an item just behind it counts as hiding it.
    if (distance <= MinSpotDistance || CastAtItems(Ray(mouth, *spot - mouth), distance + 0.5f)) return {};
    return spot;
}

std::optional<RaycastHit> CreatureSenses::LookAhead() const {
    auto forward = creature_.GetForward();
    auto hit = CastAtItems(Ray(creature_.Body().GetMouthPosition(), forward), GetRange());
    // The normal points against the fish: a wall met head-on gives -1, and one met 70 degrees off
    // its normal gives about -0.34 and is dropped.
    if (!hit || As<TerrainCollider>(hit->collider) || Vector3::Dot(hit->normal, forward) >= -0.5f) return {};
    return hit;
}

std::optional<RaycastHit> CreatureSenses::CastAtItems(const Ray& ray, float distance) const {
    return Physics::Raycast(ray, distance, {LayerMask::Of({layers_.itemLayer})});
}

int CreatureSenses::CollectMates(std::span<WeakRef<Creature>> mates) const {
    std::size_t count = 0;
    for (auto& member : GetHostCreatures()) {
        // A full span ends the search, so the number returned never exceeds its size.
        if (count == mates.size()) break;
        auto* fish = dynamic_cast<Creature*>(member.Get());
        if (Alive(fish) && fish->HasSameDesign(creature_)) mates[count++] = fish;
    }
    return int(count);
}

// The span doesn't own the list, so use it before the host's creatures change.
std::span<const Ref<ISceneCreature>> CreatureSenses::GetHostCreatures() const {
    auto host = creature_.GetHost();
    if (!host) return {};
    return host->Contents().Creatures();
}

}
