/*
 * Finds the creature ahead with a sphere cast each frame and times how long it is observed without
 * a break. `ObserveAhead` gathers the frame's facts in a `Sighting`, then resets, begins with a
 * new creature or continues with the same one, and lastly informs the driver. Only `Continue` adds
 * time, so the frame in which a creature is first seen doesn't count.
 */
#include "dives/CreatureObservation.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/IDiveSiteDriver.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/Camera.h"
#include "world/ICreatureHolder.h"
#include "world/IObservableCreature.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

// A thick probe, so that a creature slightly off the view's axis is still found.
constexpr float ProbeRadius = 3;
// Shorter than the probe may reach, as that runs to the far clip plane. A creature beyond this is
// followed, but gains no time.
constexpr float ObserveRange = 100;
/// The highlight fades over this last stretch of the range.
constexpr float FadeRange = 20;

/// From 0 for a tiny creature to 1 for one of 30 units or more.
float LargenessOf(const IObservableCreature& creature) { return Mathf::Clamp01(creature.GetSize() / 30); }

/// Whether rocks or ground lie between the eye and a point.
bool IsHidden(const Vector3& eye, const Vector3& point, const DiveSiteSceneHost& host) {
    // The cast ends at the point, so an obstacle behind it doesn't count.
    const auto way = point - eye;
    return Physics::Raycast(Ray(eye, way), way.Magnitude(), {host.GetWorld().Layers().ObstacleMask(), QueryTriggerInteraction::Ignore})
        .has_value();
}

/// `nearLimit` runs from 0 to 1, where the creature is about to be too near or too far.
Color HighlightFor(float nearLimit) { return nearLimit <= 1e-6f ? Color::clear : Color(0, 1, 0, (1 - nearLimit) * 0.5f); }

}

struct CreatureObservation::Sighting {
    Vector3 eye;
    float viewHeight = 0;   ///< of the view, at the creature's distance
    bool isHeld = false;
    bool isPassive = false;
};

float CreatureObservation::DistanceTo(const IObservableCreature& creature, const Sighting& sighting) {
    return Vector3::Distance(sighting.eye, creature.GetTransform().Position());
}

CreatureObservation::CreatureObservation() = default;

CreatureObservation::~CreatureObservation() = default;

Ref<IObservableCreature> CreatureObservation::Observed() const { return Alive(observed_) ? observed_.Lock() : nullptr; }

// `Begin` sets at least one second and the initial value is two, so the divisor is never zero.
float CreatureObservation::GetProgress() const { return Mathf::Clamp01(observedSeconds_ / requiredSeconds_); }

void CreatureObservation::Reset() {
    // Must come before `observed_` is cleared, or the highlight would stay on.
    if (auto creature = Observed()) creature->SetHighlighted(false);
    observed_ = {};
    observedSeconds_ = 0;
    isInReach_ = false;
}

void CreatureObservation::ObserveAhead(const Camera& camera, const DiveSiteSceneHost& host) {
    auto driver = host.Driver();
    if (!driver) return;
    Ray view(camera.GetTransform().Position(), camera.GetTransform().Forward());
    QueryFilter creatures{LayerMask::Of({host.GetWorld().Layers().creatureLayer}), QueryTriggerInteraction::Ignore};
    auto hit = Physics::SphereCast(view, ProbeRadius, camera.farClipPlane, creatures);
    auto creature = hit && !IsHidden(view.origin, hit->point, host)
                        ? hit->collider->GetGameObject().GetComponentInParent<IObservableCreature>()
                        : nullptr;
    // The view's height follows from half the field of view: at distance 50 and 60 degrees it is
    // 100 * tan(30°), about 57.7. It is 0 without a hit, but then there is no creature either and
    // `Continue`, which divides by it, isn't called.
    Sighting sighting{.eye = view.origin,
                      .viewHeight = hit ? hit->distance * 2 * std::tan(camera.fieldOfView / 2 * Mathf::Deg2Rad) : 0,
                      .isHeld = driver->IsObserving(),
                      .isPassive = host.GetActivityMode() == DiveActivity::Watch};

    if (!creature) Reset();
    else if (creature != Observed()) Begin(creature, sighting);
    else Continue(*creature, sighting);

    // While held, progress is reported even when it is 0 or no creature is there.
    if (sighting.isHeld) driver->ReportObservation(GetProgress(), creature ? creature->GetHolder() : nullptr);
    else if (sighting.isPassive) driver->EndObservation(bool(creature));
}

void CreatureObservation::Begin(const Ref<IObservableCreature>& creature, const Sighting& sighting) {
    Reset();
    observed_ = creature;
    // From 1 to 5 seconds: a creature of size 15 has largeness 0.5 and needs 3.
    requiredSeconds_ = 1 + 4 * LargenessOf(*creature);
    isInReach_ = DistanceTo(*creature, sighting) < ObserveRange;
    if (!sighting.isPassive && Random::Value() > 0.5f) creature->TurnAwayFrom(sighting.eye);
}

// A creature is too close when it fills more of the view than the limit. At size 15 the limit is 2
// - 0.375 = 1.625, so it startles once the view at its distance is about 9.2 units high or less.
// Watching passively allows 2 for any size.
void CreatureObservation::Continue(IObservableCreature& creature, const Sighting& sighting) {
    auto apparentSize = creature.GetSize() / sighting.viewHeight;
    auto limit = sighting.isPassive ? 2 : 2 - 0.75f * LargenessOf(creature);
    auto distance = DistanceTo(creature, sighting);
    auto isTooClose = apparentSize >= limit;
    if (isTooClose) creature.Startle();

    isInReach_ = distance < ObserveRange;
    auto counts = !isTooClose && sighting.isHeld && isInReach_;
    // One frame that doesn't count sets the time back to zero, so the observation has to be
    // unbroken.
    observedSeconds_ = counts ? observedSeconds_ + Time::DeltaTime() : 0;
    creature.SetHighlighted(counts);
    if (!counts) return;
    // The more pressing limit wins. At distance 90 the range's share is (90 - 100 + 20) / 20 =
    // 0.5, which gives an alpha of 0.25 unless the size's share is higher. Below 80 the range's
    // share is negative and the size decides.
    auto nearLimit = std::max(apparentSize / limit, (distance - ObserveRange + FadeRange) / FadeRange);
    creature.SetHighlightColour(HighlightFor(nearLimit));
}

}
