#include "creatures/swimmers/SwimWander.h"
#include "core/SceneInstance.h"
#include "creatures/swimmers/FishBody.h"
#include "creatures/swimmers/SwimBody.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float FullTurn = 6.2831855f;

float SecondsToNextYawn() { return Random::Range(15.f, 50.f); }

}

SwimWander::SwimWander(FishBody& fish, Ref<AngleServo> servo) : fish_(fish), servo_(std::move(servo)) {}

SwimWander::~SwimWander() = default;

bool SwimWander::IsNightMode() {
    auto world = SceneInstance<WorldManager>::Find();
    return world && world->Lighting().IsNightMode();
}

void SwimWander::Start() {
    direction = fish_.Body().Head().GetTransform().Forward();
    pulseTimer_ = SecondsToNextYawn();
    targetActivity_ = 0;
    const bool hardlyRests = fish_.GetDefinition().restChance < 0.1f;
    activityTimer_ = hardlyRests ? 0 : Random::Range(2.f, 10.f);
    resting = !hardlyRests && Random::Value() > 0.4f;
}

void SwimWander::Startle() {
    if (alwaysRest || IsNightMode()) return;
    resting = false;
    targetActivity_ = 1;
    activityTimer_ = Random::Range(2.f, 4.f);
}

void SwimWander::Update() {
    if (fish_.Body().IsFrozen()) return;
    auto seconds = Time::DeltaTime();
    if (Alive(servo_)) PulseServo(seconds);
    activityTimer_ -= seconds;
    if (activityTimer_ <= 0) DrawActivity();
    activity_ = Mathf::Lerp(activity_, targetActivity_, 1 - std::exp(-0.5f * seconds));
}

void SwimWander::PulseServo(float seconds) {
    pulseTimer_ -= seconds;
    if (pulseTimer_ <= 0) {
        if (pulseTimer_ <= -1) pulseTimer_ = SecondsToNextYawn();
        return servo_->SetAmount(1);
    }
    pulsePhase_ += std::sqrt(activity_) * seconds * 4;
    if (pulsePhase_ > FullTurn) pulsePhase_ -= FullTurn;
    servo_->SetAmount(0.15f * std::sin(pulsePhase_) + 0.15f);
}

void SwimWander::DrawActivity() {
    activityTimer_ = Random::Range(6.f, 14.f);
    resting = alwaysRest || IsNightMode() || Random::Value() < fish_.GetDefinition().restChance;
    if (resting) return;
    targetActivity_ = Random::Value() * 0.25f + 0.25f;
    if (Random::Value() >= 0.1f) return;
    targetActivity_ *= 2;
    activityTimer_ /= 2;
}

void SwimWander::FixedUpdate() { StepSteering(Time::FixedDeltaTime()); }

void SwimWander::StepSteering(float seconds) {
    avoidTimer_ -= seconds;
    if (IsAvoiding()) return;
    direction = walk_.Next(direction, seconds);
    auto escape = CheckObstacle();
    if (!escape) return;
    avoidTimer_ = 1;
    direction = *escape;
    SyncAngles();
}

void SwimWander::SyncAngles() { walk_.Restart(direction, Random::Range(0.5f, 1.f)); }

std::optional<Vector3> SwimWander::CheckObstacle() const {
    auto& body = fish_.Body();
    auto hit = body.CastAtObstacles({body.Head().WorldCenterOfMass(), direction.Normalized()}, fish_.GetSize() / 2);
    if (!hit) return {};
    auto escape = RandomWalk::TurnAside(direction, hit->normal);
    escape.y /= 2;
    return escape.Normalized();
}

}
