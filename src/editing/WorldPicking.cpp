#include "editing/WorldPicking.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "world/ICreatureHolder.h"
#include "world/ISceneCreature.h"
#include "world/cameras/CameraRig.h"
#include "world/food/FoodPool.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"
#include "world/items/PlacedItem.h"
#include "world/items/Turntable.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/walls/BackgroundWall.h"

namespace game {

using namespace engine;

namespace {

constexpr float CreatureMargin = 2;

Ray RayThrough(const WorldManager& world, const Vector2& screenPoint) {
    return world.GetCameraRig().GetCamera().ScreenPointToRay(screenPoint);
}

/// Returns the collider of the hit that is closest to the ray's line.
Ref<Collider> ClosestToLine(std::span<const RaycastHit> hits, const Ray& ray) {
    auto offLine = [&](const RaycastHit& hit) { return Vector3::Cross(ray.direction, hit.point - ray.origin).SqrMagnitude(); };
    return hits.empty() ? nullptr : std::ranges::min_element(hits, {}, offLine)->collider;
}

/// The segments of a body lie below their creature's object.
Ref<ISceneCreature> CreatureOf(const Collider& collider) {
    auto& object = collider.GetGameObject();
    if (auto creature = object.GetComponentInParent<ISceneCreature>()) return creature;
    auto turntable = object.GetComponent<Turntable>();
    auto owner = turntable ? turntable->GetMount().owner.Lock() : nullptr;
    return Alive(owner) ? owner : nullptr;
}

/// Returns the outermost item or wall at or above the collider.
Ref<ScenePart> PlacedObjectOf(const Collider& collider) {
    Ref<ScenePart> outermost;
    for (auto transform = &collider.GetTransform(); transform; transform = transform->Parent()) {
        auto part = transform->GetGameObject().GetComponent<ScenePart>();
        if (As<PlacedItem>(part) || As<BackgroundWall>(part)) outermost = part;
    }
    return outermost;
}

/// Casts on from behind each hit of `ignored`. Disabling that collider would take it out of the simulation, with all its contacts.
std::optional<RaycastHit> RaycastPast(const Ref<Collider>& ignored, const Ray& ray, const QueryFilter& filter) {
    constexpr float StepBehind = 0.01f;
    for (float start = 0; start < WorldPicking::Reach;) {
        auto hit = Physics::Raycast({ray.GetPoint(start), ray.direction}, WorldPicking::Reach - start, filter);
        if (!hit || hit->collider != ignored) return hit;
        start += hit->distance + StepBehind;
    }
    return {};
}

}

Ref<ISceneCreature> WorldPicking::PickObjectAtScreenPoint(const Vector2& screenPoint) const {
    auto ray = RayThrough(world_, screenPoint);
    QueryFilter creatures{LayerMask::Of({world_.Layers().creatureLayer}), QueryTriggerInteraction::Ignore};
    if (auto hit = Physics::Raycast(ray, Reach, creatures)) return CreatureOf(*hit->collider);

    std::array<RaycastHit, 10> hits;
    auto count = Physics::SphereCastNonAlloc(ray, CreatureMargin, hits, Reach, creatures);
    auto collider = ClosestToLine(std::span(hits).first(std::size_t(count)), ray);
    return collider ? CreatureOf(*collider) : nullptr;
}

PlacedPick WorldPicking::PickPlacedObject(const Vector2& screenPoint, PickOptions options) const {
    auto& host = world_.CurrentHost();
    auto ground = options.ignoreGround && Alive(host) && Alive(host->GetGround()) ? host->GetGround()->GetFirstItemIfReady() : nullptr;
    auto& layers = world_.Layers();
    auto mask = options.includePlants ? LayerMask::Of({layers.itemLayer, layers.plantLayer}) : LayerMask::Of({layers.itemLayer});
    auto hit = RaycastPast(ground, RayThrough(world_, screenPoint), {mask, QueryTriggerInteraction::Collide});
    return hit ? PlacedPick{PlacedObjectOf(*hit->collider), hit->point} : PlacedPick();
}

Ref<ScenePart> WorldPicking::PickPlacedObjectSimple(const Vector2& screenPoint) const {
    return PickPlacedObject(screenPoint, {.ignoreGround = true, .includePlants = true}).object;
}

Interaction WorldPicking::TryInteractAtScreenPoint(const Vector2& screenPoint, int kind) const {
    auto creature = PickObjectAtScreenPoint(screenPoint);
    auto holder = creature ? creature->GetHolder() : nullptr;
    if (!holder || !holder->CanInteract(kind))
        return {.handled = false, .succeeded = world_.Food().DropFoodAlongRay(RayThrough(world_, screenPoint), kind)};
    world_.Audio().PlaySound(SoundId::FishTended);
    return {.handled = true, .succeeded = holder->Interact(kind)};
}

}
