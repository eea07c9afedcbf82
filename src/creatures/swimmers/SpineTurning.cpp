#include "creatures/swimmers/SpineTurning.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace game {

using namespace engine;

namespace {

constexpr float TurnRate = 90;   // degrees a second
constexpr float ChainGain = 100;
constexpr float DerivativeShare = 0.001f;   // of the gain of a turn

}

void SpineTurning::Aim(const Transform& head, const Vector3& direction) {
    alignment_ = Vector3::Dot(direction, head.Forward()) * 0.5f + 0.5f;
    heading_ = Vector3::RotateTowards(heading_, direction, TurnRate * Mathf::Deg2Rad * Time::FixedDeltaTime(), 1);
}

void SpineTurning::Turn(Rigidbody& body, const Quaternion& target, float gain) { turning_.Turn(body, target, {gain, DerivativeShare}); }

void SpineTurning::TurnHead(Bodies bodies, float gain) {
    smoothedRotation_ = Quaternion::Lerp(Quaternion::LookRotation(heading_), smoothedRotation_, 0.5f);
    for (auto& body : bodies.first(2)) Turn(*body, smoothedRotation_, gain);
    straightness_ = alignment_ > 0.9f ? std::min(straightness_ + Time::FixedDeltaTime() / 2, 1.f) : straightness_ / 2;
}

void SpineTurning::TurnWithHead(Rigidbody& body, float gain, float dampingGain) {
    turning_.Turn(body, smoothedRotation_, {gain, dampingGain / gain * DerivativeShare});
}

void SpineTurning::AlignSegments(Bodies bodies) {
    for (std::size_t i = 1; i < bodies.size(); ++i) {
        auto towardsNext = Quaternion::LookRotation(bodies[i - 1]->Position() - bodies[i]->Position());
        Turn(*bodies[i], towardsNext, (1 - float(i) / float(bodies.size())) * ChainGain);
    }
}

}
