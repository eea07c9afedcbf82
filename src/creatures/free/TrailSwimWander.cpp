/*
 * Picks the direction and the speed with which the body swims. The fixed step turns the direction
 * by a random walk, an obstacle ahead overrides that, and a swimmer found outside its bounds is
 * sent back. The frame update eases the speed towards drawn targets and moves the jaw. It pauses
 * while the body is kinematic, though the walk goes on.
 */
#include "creatures/free/TrailSwimWander.h"
#include "creatures/free/CreatureRoot.h"
#include "creatures/free/CreatureWorld.h"
#include "creatures/free/HingeFlap.h"
#include "creatures/free/TrailSwimBody.h"
#include "creatures/swimmers/SwimWander.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

TrailSwimWander::TrailSwimWander(CreatureRoot& creature, Ref<HingeFlap> flap) : creature_(creature), flap_(std::move(flap)) {}

TrailSwimWander::~TrailSwimWander() = default;

void TrailSwimWander::Start() {
    direction = creature_.Body().Parts().segments.front()->Forward();
    flapTimer_ = Random::Range(5.f, 20.f);
    bounds_ = creature_.GetWorld().swimBounds;
}

void TrailSwimWander::FixedUpdate() { WanderStep(Time::FixedDeltaTime()); }

void TrailSwimWander::WanderStep(float seconds) {
    stepTimer_ -= seconds;
    // Still positive only after an obstacle, so the new way is held for a second without walk or
    // ray. The bounds timer waits meanwhile, so the bounds are checked 3 s after the turn at the
    // earliest.
    if (stepTimer_ > 0) return;
    boundsTimer_ -= seconds;
    auto& profile = creature_.GetProfile();
    direction = walk_.Next(direction, seconds, {profile.turnsGently ? 0.5f : 1, profile.bottomDweller ? 0.05f : 1});
    if (auto way = AvoidObstacle()) {
        stepTimer_ = 1;
        boundsTimer_ = 2;
        return Follow(*way);
    }
    if (boundsTimer_ > 0) return;
    boundsTimer_ = 1;
    ReturnToBounds();
}

void TrailSwimWander::Follow(const Vector3& way) {
    // A zero way gives nothing to swim towards, as when the goal is where the head is, so the old
    // direction stays.
    if (way != Vector3::zero) direction = way;
    walk_.Restart(direction, Random::Range(0.5f, 1.f));
}

std::optional<Vector3> TrailSwimWander::AvoidObstacle() const {
    auto& head = creature_.Body().Head();
    // Looks ahead half a body length, or a quarter of a second of travel if that is more: with 250
    // units, 125 up to a speed of 500.
    auto reach = std::max(creature_.GetScaledSize() / 2, head.Velocity().Magnitude() / 4);
    auto hit = Physics::Raycast({head.WorldCenterOfMass(), direction.Normalized()}, reach,
                                {creature_.GetWorld().settings.obstacleMask, QueryTriggerInteraction::Ignore});
    if (!hit) return {};
    auto way = RandomWalk::TurnAside(direction, hit->normal);
    way.y /= 2;
    // An upward 0.8 has become 0.4 by now, and becomes 0.1 for a bottom dweller, which so turns
    // aside rather than over the obstacle.
    if (creature_.GetProfile().bottomDweller && way.y > 0) way.y /= 4;
    return way.Normalized();
}

void TrailSwimWander::ReturnToBounds() {
    auto head = creature_.Body().Head().Position();
    if (bounds_.Contains(head)) return;
    auto goal = Random::InsideBounds(bounds_);
    if (creature_.GetProfile().bottomDweller) goal.y = bounds_.Min().y;
    Follow((goal - head).Normalized());
}

void TrailSwimWander::Update() {
    if (creature_.Body().IsKinematic()) return;
    auto seconds = Time::DeltaTime();
    if (Alive(flap_)) MoveFlap(seconds);
    speedTimer_ -= seconds;
    if (speedTimer_ <= 0) DrawSpeed();
    speed_ = Mathf::MoveTowards(speed_, targetSpeed_, seconds);
}

void TrailSwimWander::MoveFlap(float seconds) {
    // At a speed of 0.25 the phase runs at 2 radians a second, so a breath takes about 3.1 s. By
    // itself it opens the jaw between 0 and 0.2.
    flapPhase_ = Mathf::Repeat(flapPhase_ + std::sqrt(speed_) * seconds * 4, 2 * Mathf::PI);
    auto opening = std::sin(flapPhase_) * 0.1f + 0.1f;
    flapTimer_ -= seconds;
    if (flapTimer_ <= 0) {
        flapRamp_ = std::min(flapRamp_ + 0.35f * seconds, 1.0f);
        if (flapRamp_ == 1) flapTimer_ = Random::Range(3.f, 20.f);
        opening = std::max(opening, SwimWander::EaseInOut(flapRamp_));
    }
    flap_->SetAmount(opening);
}

void TrailSwimWander::DrawSpeed() {
    // Gives 0.05 to 0.333. One draw in ten is a burst at three times that, so just under 1 at
    // most, and lasts 2 to 5 s instead of 4 to 10.
    targetSpeed_ = Random::Value() * 0.283f + 0.05f;
    speedTimer_ = Random::Range(4.f, 10.f);
    if (Random::Value() >= 0.1f) return;
    targetSpeed_ *= 3;
    speedTimer_ /= 2;
}

}
