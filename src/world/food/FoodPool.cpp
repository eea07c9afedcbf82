#include "world/food/FoodPool.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "geometry/RayBox.h"
#include "world/food/DriftingFlake.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float DropCooldown = FoodPool::PelletsPerDrop * DriftingFlake::Lifetime / FoodPool::Capacity;
constexpr float SecondsPerOffer = 0.25f;
constexpr float KeepChance = 0.8f;   ///< that a creature stays with its flake without looking at another
constexpr float MaxOverlookChance = 0.9f;
constexpr float OverlookDistance = 3;     ///< in lengths of the creature; from here on the chance is at its greatest
constexpr float MouthDistance = 1;        ///< from a creature's mouth to the flakes that it is given
constexpr float FarSideDistance = 1000;   ///< beyond any tank

/// Moves the flake to the end of `to`. Returns false if it isn't in `from`.
bool MovePellet(DriftingFlake& pellet, std::vector<Ref<DriftingFlake>>& from, std::vector<Ref<DriftingFlake>>& to) {
    auto found = std::find(from.begin(), from.end(), Ref(&pellet));
    if (found == from.end()) return false;
    to.push_back(std::move(*found));
    from.erase(found);
    return true;
}

/// Returns a point of the volume a little way in from where the ray enters it; nothing if the ray misses it.
std::optional<Vector3> RandomPointNearEntry(const Ray& ray, const Bounds& volume) {
    auto entry = EntryDistance(ray, volume);
    if (!entry) return {};
    auto point = ray.GetPoint(*entry + Random::Range(2.0f, 4.0f));
    return volume.ClosestPoint(Random::InsideBounds({point, Vector3::one * 2}));
}

/// Returns a point near the ray's way through the volume, which it must hit.
Vector3 RandomPointAlong(const Ray& ray, const Bounds& volume) {
    auto nearSide = RandomPointNearEntry(ray, volume).value();
    auto farSide = RandomPointNearEntry(Ray(ray.GetPoint(FarSideDistance), -ray.direction), volume);
    return farSide ? Vector3::Lerp(nearSide, *farSide, Random::Value()) : nearSide;
}

Vector3 RandomPointAbove(const Vector3& point, const SceneHost& host) {
    Vector3 onSurface(point.x, host.GetSurfaceHeight(), point.z);
    if (!host.ContainsPoint(onSurface)) {
        auto anywhere = host.RandomPointWithMargin(1);
        return {anywhere.x, onSurface.y, anywhere.z};
    }
    onSurface.x += Random::Range(-1.0f, 1.0f);
    onSurface.z += Random::Range(-1.0f, 1.0f);
    return host.ClosestPoint(onSurface);
}

bool IsInGround(const Vector3& point, const SceneHost& host) {
    return Alive(host.GetGround()) && point.y <= host.GetGround()->SampleWorldHeight(point.x, point.z, host.GetVolumeBounds());
}

}

FoodPool::FoodPool(WorldManager& world) : world_(world) {}
FoodPool::~FoodPool() = default;

void FoodPool::CreatePelletPool() {
    look_ = FlakeLook::Create();
    activePellets_.reserve(Capacity);
    attractions_.reserve(HostContents::MaxCreatures);
    auto parent = New<GameObject>("Food", &world_.GetTransform());
    for (int count = 0; count < Capacity; ++count)
        freePellets_.push_back(New<GameObject>("Flake", &parent->GetTransform())->AddComponent<DriftingFlake>(world_));
}

SceneHost* FoodPool::HostToFeed() const {
    auto& host = world_.CurrentHost();
    bool mayDrop = Time::NowAsDouble() - lastDropTime_ >= DropCooldown && Alive(host) && !freePellets_.empty();
    return mayDrop ? host.Get() : nullptr;
}

void FoodPool::DropFoodAtPoint(const Vector3& point, int kind) {
    auto* host = HostToFeed();
    if (!host) return;
    for (int count = 0; count < PelletsPerDrop && !freePellets_.empty(); ++count) {
        Launch(RandomPointAbove(point, *host), kind, FlakeStart::Floating);
        world_.Audio().PlaySound(SoundId::FoodDrop);
    }
}

bool FoodPool::DropFoodAlongRay(const Ray& ray, int kind) {
    auto* host = dynamic_cast<PlacementSceneHost*>(HostToFeed());
    if (!host) return false;
    auto volume = host->GetVolumeBounds();
    auto entry = EntryDistance(ray, volume);
    if (!entry) return false;

    bool fromAbove = ray.GetPoint(*entry).y >= host->GetSurfaceHeight();
    bool dropped = false;
    for (int count = 0; count < PelletsPerDrop && !freePellets_.empty(); ++count) {
        auto position = fromAbove ? RandomPointNearEntry(ray, volume).value() : RandomPointAlong(ray, volume);
        if (fromAbove) position.y = host->GetSurfaceHeight();
        else if (IsInGround(position, *host)) continue;
        Launch(position, kind, fromAbove ? FlakeStart::Floating : FlakeStart::Submerged);
        world_.Audio().PlaySound(SoundId::FoodThrow);
        dropped = true;
    }
    return dropped;
}

void FoodPool::DropFoodBefore(const Ref<ISceneCreature>& creature, int kind) {
    auto* host = HostToFeed();
    if (!host) return;
    const auto mouth = creature->MidTransform().Position() + creature->GetForward() * (0.5f * creature->GetSize() + MouthDistance);
    for (int count = 0; count < PelletsPerDrop && !freePellets_.empty(); ++count) {
        const auto position = host->ClosestPoint(Random::InsideBounds({mouth, Vector3::one}));
        if (IsInGround(position, *host)) continue;
        auto pellet = Launch(position, kind, FlakeStart::Submerged);
        if (creature->WantsFood() && !world_.Lighting().IsNightMode()) Attract(creature, *pellet);
    }
}

Ref<DriftingFlake> FoodPool::Launch(const Vector3& position, int kind, FlakeStart start) {
    auto pellet = freePellets_.front();
    pellet->Spawn(position, Random::Range(0, std::numeric_limits<std::int32_t>::max()), kind, start);
    lastDropTime_ = Time::NowAsDouble();
    return pellet;
}

bool FoodPool::TakePellet(DriftingFlake& pellet) { return MovePellet(pellet, freePellets_, activePellets_); }

bool FoodPool::ReleasePellet(DriftingFlake& pellet) {
    if (!MovePellet(pellet, activePellets_, freePellets_)) return false;
    std::erase_if(attractions_, [&](const Attraction& attraction) { return attraction.pellet.Get() == &pellet; });
    AttractionStep();
    return true;
}

void FoodPool::ReleaseAllPellets() {
    // Each release drops the attractions to its flake, so none is left at the end.
    while (!activePellets_.empty()) Ref(activePellets_.back())->DeactivateIfAllowed();
}

void FoodPool::SetPelletsPaused(bool paused) {
    for (auto& pellet : activePellets_) pellet->SetKinematic(paused);
}

Ref<DriftingFlake> FoodPool::GetPelletFor(const ISceneCreature& creature) const {
    for (auto& attraction : attractions_)
        if (attraction.creature.Peek() == &creature) return attraction.pellet;
    return {};
}

void FoodPool::AttractionStep() {
    if (Time::NowAsDouble() - lastAttractionTime_ < SecondsPerOffer) return;
    lastAttractionTime_ = Time::NowAsDouble();
    if (activePellets_.empty() || world_.Lighting().IsNightMode()) return;
    if (++attractionIndex_ >= activePellets_.size()) attractionIndex_ = 0;
    OfferPellet(*activePellets_[attractionIndex_]);
}

void FoodPool::OfferPellet(DriftingFlake& pellet) {
    auto& host = world_.CurrentHost();
    if (!Alive(host) || world_.Lighting().IsNightMode()) return;
    for (auto& creature : host->Contents().Creatures()) {
        if (!Alive(creature) || !creature->WantsFood() || !Prefers(*creature, pellet)) continue;
        Attract(creature, pellet);
    }
}

void FoodPool::Attract(const Ref<ISceneCreature>& creature, DriftingFlake& pellet) {
    std::erase_if(attractions_, [&](const Attraction& attraction) { return attraction.creature.Peek() == creature.Get(); });
    attractions_.push_back({creature, &pellet});
}

bool FoodPool::Prefers(const ISceneCreature& creature, const DriftingFlake& pellet) const {
    auto present = GetPelletFor(creature);
    if (present && (Random::Value() < KeepChance || present.Get() == &pellet)) return false;

    auto position = creature.GetTransform().Position();
    auto way = pellet.GetPosition() - position;
    float distance = way.Magnitude();
    bool isBehind = distance > 0.01f && Vector3::Dot(way / distance, creature.GetForward()) < -0.5f;
    if (isBehind || Random::Value() < MaxOverlookChance * Mathf::Clamp01(distance / (OverlookDistance * creature.GetSize()))) return false;
    if (present && distance >= Vector3::Distance(present->GetPosition(), position)) return false;
    return !Physics::Raycast(Ray(position, way), distance, {world_.Layers().ObstacleMask(), QueryTriggerInteraction::Ignore});
}

}
