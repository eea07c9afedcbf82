#include "plants/clumps/PlantRenderer.h"

namespace game {

using namespace engine;

namespace {

// As joints between the segments let them swing when the wobble pushed each of these.
constexpr float RadiansPerSecond = 1.5f;
constexpr float BendPerSpeed = 1 / 1500.0f;
constexpr float LeastSpeed = 0.1f;
/// How fast the swing follows a change of the water's speed.
constexpr float EasePerSecond = 0.5f;

}

void PlantRenderer::Swing(float wobbleSpeed, float seconds) {
    phase_ = std::fmod(phase_ + seconds * RadiansPerSecond, 20 * Mathf::PI);   // a whole number of both swings
    auto bend = (wobbleSpeed + LeastSpeed) * BendPerSpeed;
    bend_ = bend_ == 0 ? bend : Mathf::Lerp(bend_, bend, seconds * EasePerSecond);
}

/// Bends a plant like a rod that is fixed at its foot: its offset grows with the square of the distance, its turn with the distance.
Matrix4x4 PlantRenderer::PoseOf(std::size_t bone) const {
    auto pose = SkinnedMeshRenderer::PoseOf(bone);
    if (bend_ == 0) return pose;
    auto foot = bones[roots[bone]]->Position();
    auto fromFoot = pose.Position() - foot;
    auto phase = phase_ + foot.x + foot.y + foot.z;   // neighbours don't swing in step
    Vector3 push(std::sin(phase), 0, std::cos(0.7f * phase));
    auto halfTurn = Vector3::Cross(fromFoot, push) * bend_;
    auto rotation = Quaternion{halfTurn.x, halfTurn.y, halfTurn.z, 1}.Normalized();
    auto position = pose.Position() + Vector3::Cross(halfTurn, fromFoot);
    return Matrix4x4::TRS(position - rotation * pose.Position(), rotation, Vector3::one) * pose;
}

}
