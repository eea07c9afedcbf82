#include "plants/clumps/PlantRenderer.h"
#include "engine/scene/Time.h"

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

void PlantRenderer::MeasureReach() {
    std::vector<Vector3> joints;
    for (auto& bindpose : sharedMesh->bindposes) joints.push_back(bindpose.Inverse().Position());
    reach_ = 0;
    auto& weights = sharedMesh->BoneWeights();
    for (std::size_t vertex = 0; vertex < weights.size(); ++vertex)
        for (std::size_t i = 0; i < weights[vertex].bones.size(); ++i)
            if (weights[vertex].weights[i] > 0)
                reach_ =
                    std::max(reach_, Vector3::Distance(sharedMesh->Vertices()[vertex], joints.at(std::size_t(weights[vertex].bones[i]))));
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

Bounds PlantRenderer::WorldBounds() const {
    if (frame_ == Time::FrameCount()) return bounds_;
    Vector3 low = Vector3::one * Mathf::Infinity, high = -low;
    for (auto& bone : bones) {
        if (!Alive(bone)) return SkinnedMeshRenderer::WorldBounds();
        auto position = bone->Position();
        low = Vector3::Min(low, position);
        high = Vector3::Max(high, position);
    }
    if (bones.empty()) return SkinnedMeshRenderer::WorldBounds();
    auto margin = Vector3::one * (reach_ + 2 * bend_ * (high - low).SqrMagnitude());
    bounds_ = Bounds::FromMinMax(low - margin, high + margin);
    frame_ = Time::FrameCount();
    return bounds_;
}

}
