/*
 * Steers by a countdown: when it runs out, a new direction is drawn, and the object turns towards
 * it gradually while moving where its head points, so its path bends.
 */
#include "motion/movers/Wanderer.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace game {

using namespace engine;

void Wanderer::PickDirection() {
    auto draw = [] { return float(Random::Range(-100, 100)); };
    Vector3 drawn;
    drawn.x = draw();
    drawn.y = draw();
    drawn.z = draw();
    // A draw of three zeros has no direction, so the former one stays.
    if (drawn != Vector3::zero) direction_ = drawn.Normalized();
    secondsLeft_ = 1;
}

void Wanderer::Update() {
    constexpr float TurnPerFrame = 0.05f;
    // Carries the model's -x axis onto +z, the axis that `LookRotation` aims.
    static const auto ModelYaw = Quaternion::Euler(0, 90, 0);
    auto seconds = Time::DeltaTime();
    secondsLeft_ -= seconds;
    if (secondsLeft_ <= 0) PickDirection();

    auto& own = GetTransform();
    own.SetRotation(Quaternion::Slerp(own.Rotation(), Quaternion::LookRotation(direction_) * ModelYaw, TurnPerFrame));
    own.SetPosition(own.Position() - own.Right() * (Speed * seconds));
}

}
