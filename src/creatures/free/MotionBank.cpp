/*
 * Rolls a part about its z axis in proportion to its own sideways or upward speed, and moves the
 * tip of a paddling one in circles. Update works from the change of position since the last frame
 * that it handled, and writes the angles back once both are done.
 */
#include "creatures/free/MotionBank.h"
#include "creatures/free/CreatureRoot.h"
#include "creatures/free/TrailSwimWander.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

MotionBank::MotionBank(CreatureRoot& creature, const BankSettings& settings, Ref<TwoParentBlend> jointBlend)
    : creature_(creature), settings_(settings), rotation_(std::move(jointBlend)) {}

MotionBank::~MotionBank() = default;

void MotionBank::Start() { lastPosition_ = GetTransform().Position(); }

void MotionBank::Update() {
    auto seconds = Time::DeltaTime();
    auto length = creature_.GetScaledSize() / 100;
    if (seconds <= 0 || length <= 0) return;
    auto& own = GetTransform();
    auto motion = own.Position() - lastPosition_;
    lastPosition_ = own.Position();

    auto angles = rotation_.GetAngles(*this);
    if (settings_.mode >= BankMode::Paddling) Paddle(angles, seconds);
    auto speed = Vector3::Dot(motion, settings_.mode == BankMode::Upwards ? own.Up() : own.Right()) / seconds;
    // With a body 250 units long, 25 units a second are 10 hundredths of its length, and a gain of
    // 0.5 makes that 5 degrees.
    auto roll = Mathf::Clamp(speed / length * settings_.gain, -settings_.maxAngle, settings_.maxAngle);
    // Closes a tenth of the gap, but no more than the smoothing allows: at 90 degrees a second and
    // 0.02 s, a gap of 20 degrees closes by 1.8, not 2.
    angles.z += Mathf::MoveTowards(0, Mathf::DeltaAngle(angles.z, roll) / 10, settings_.smoothing * seconds);
    rotation_.SetAngles(*this, angles);
}

void MotionBank::Paddle(Vector3& angles, float seconds) {
    phase_ = Mathf::Repeat(phase_ + std::sqrt(creature_.Wander().GetSpeed()) * seconds * 5, 2 * Mathf::PI);
    auto lift = std::cos(phase_) * 30;
    // Swings between 0 and 60 degrees. The swapped sign starts the reversed circle at 60 instead
    // of 0, so it runs the other way.
    angles.x = settings_.mode == BankMode::Paddling ? 30 - lift : 30 + lift;
    angles.y = std::sin(phase_) * 45;
}

}
