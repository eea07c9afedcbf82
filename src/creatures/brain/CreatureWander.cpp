#include "creatures/brain/CreatureWander.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "engine/scene/Random.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr float MaxPitch = 0.8f;
static constexpr float MaxPitchDrift = 0.125f;
static constexpr float MaxYawDrift = 0.375f;
static constexpr float SecondsBetweenZoneChecks = 5;

Vector3 CreatureWander::Wander(float dt) {
    driftTimer_ -= dt;
    if (driftTimer_ <= 0) Drift();

    auto way = 2 * Vector3(std::cos(yaw_), std::sin(pitch_), std::sin(yaw_)) + brain_.GetHeading();
    zoneTimer_ -= dt;
    if (way.Magnitude() < 0.01f) return brain_.GetHeading();
    if (zoneTimer_ > 0) return way.Normalized();

    zoneTimer_ = SecondsBetweenZoneChecks;
    if (interestPoint_) return KeepToZone(way.Normalized());
    DrawInterestPoint();
    return way.Normalized();
}

void CreatureWander::Drift() {
    yaw_ += Random::Range(-MaxYawDrift, MaxYawDrift);
    pitch_ += Random::Range(Mathf::Clamp(-MaxPitch - pitch_, -MaxPitchDrift, 0), Mathf::Clamp(MaxPitch - pitch_, 0, MaxPitchDrift));
    driftTimer_ = Random::Range(0.5f, 1.0f);
}

Vector3 CreatureWander::KeepToZone(const Vector3& direction) {
    auto mouth = brain_.GetCreature().Body().GetMouthPosition();
    if (interestPoint_->IntersectsRay(mouth, direction)) return direction;
    auto inwards = interestPoint_->OffsetTo(mouth).Normalized();
    if (inwards == Vector3::zero) return direction;
    Aim(inwards);
    return inwards;
}

void CreatureWander::Aim(const Vector3& direction) {
    yaw_ = std::atan2(direction.z, direction.x);
    pitch_ = std::asin(Mathf::Clamp(direction.y, -1, 1));
}

void CreatureWander::SetWanderAngles(const Vector3& direction) {
    Aim(direction);
    pitch_ = Mathf::Clamp(pitch_, -MaxPitch, MaxPitch);
    driftTimer_ = 0.5f;
}

void CreatureWander::SetWanderAnglesFromHeading() { SetWanderAngles(brain_.GetHeading()); }

void CreatureWander::EnsureInterestPoint() {
    auto host = brain_.GetCreature().GetHost();
    if (host && !(interestPoint_ && host->KeepsInterestPoints())) DrawInterestPoint();
}

void CreatureWander::DrawInterestPoint() { interestPoint_ = brain_.Host().Interests().RandomInterestPoint(InterestKind::RoamingZone); }

Vector3 CreatureWander::DirectionToFocus() const { return (focusPoint - brain_.GetCreature().Body().GetMouthPosition()).Normalized(); }

}
