/*
 * Keeps a yaw and a pitch that take small random steps, and blends them with the present
 * direction, which counts half as much.
 */
#include "creatures/brain/RandomWalk.h"
#include "engine/scene/Random.h"

namespace game {

using namespace engine;

static constexpr float MaxPitch = 0.8f;

void RandomWalk::Turn(const WalkTurns& turns) {
    constexpr float MaxYawStep = 0.375f;
    constexpr float MaxPitchStep = 0.125f;
    yaw_ += Random::Range(-MaxYawStep, MaxYawStep) * turns.sideways;
    auto roomBelow = std::min(-MaxPitch - pitch_, 0.0f);
    auto roomAbove = std::max(MaxPitch - pitch_, 0.0f) * turns.upwards;
    // At a pitch of 0.75 the step lies between -0.125 and 0.05. If Aim has left the pitch beyond
    // the limit, steps lead only back towards it.
    pitch_ += Random::Range(std::max(roomBelow, -MaxPitchStep), std::min(roomAbove, MaxPitchStep));
    turnTimer_ = Random::Range(0.5f, 1.0f);
}

Vector3 RandomWalk::Next(const Vector3& direction, float seconds, const WalkTurns& turns) {
    turnTimer_ -= seconds;
    if (turnTimer_ <= 0) Turn(turns);
    auto next = 2 * Vector3(std::cos(yaw_), std::sin(pitch_), std::sin(yaw_)) + direction;
    return next.Magnitude() < 0.01f ? direction : next.Normalized();
}

void RandomWalk::Aim(const Vector3& direction) {
    yaw_ = std::atan2(direction.z, direction.x);
    // Rounding can push a unit vector's y just past 1, where asin gives NaN.
    pitch_ = std::asin(Mathf::Clamp(direction.y, -1, 1));
}

void RandomWalk::Restart(const Vector3& direction, float seconds) {
    Aim(direction);
    pitch_ = Mathf::Clamp(pitch_, -MaxPitch, MaxPitch);
    turnTimer_ = seconds;
}

Vector3 RandomWalk::TurnAside(const Vector3& direction, const Vector3& normal) {
    // Between nearly opposite directions a halfway turn has no definite plane, so the result stays
    // near the normal.
    const bool isHeadOn = Vector3::Dot(normal, direction) < -0.99f;
    return Vector3::Slerp(normal, direction, isHeadOn ? 0.1f : 0.5f);
}

}
