/*
 * Finds a skinned mesh's bounds from its bones instead of its vertices. MeasureReach stores the
 * largest distance between a vertex and a joint that moves it; WorldBounds then widens the box
 * around the bones by that reach, at most once per frame.
 */
#include "plants/clumps/ClumpRenderer.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

void ClumpRenderer::MeasureReach() {
    std::vector<Vector3> joints;
    // The inverse bind pose gives the joint's place in mesh space, where the vertices are.
    for (auto& bindpose : sharedMesh->bindposes) joints.push_back(bindpose.Inverse().Position());
    reach_ = 0;
    auto& weights = sharedMesh->BoneWeights();
    for (std::size_t vertex = 0; vertex < weights.size(); ++vertex)
        for (std::size_t i = 0; i < weights[vertex].bones.size(); ++i)
            if (weights[vertex].weights[i] > 0)
                reach_ =
                    std::max(reach_, Vector3::Distance(sharedMesh->Vertices()[vertex], joints.at(std::size_t(weights[vertex].bones[i]))));
}

Bounds ClumpRenderer::WorldBounds() const {
    if (frame_ == Time::FrameCount()) return bounds_;
    Vector3 low = Vector3::one * Mathf::Infinity, high = -low;
    for (auto& bone : bones) {
        if (!Alive(bone)) return SkinnedMeshRenderer::WorldBounds();
        auto position = bone->Position();
        low = Vector3::Min(low, position);
        high = Vector3::Max(high, position);
    }
    if (bones.empty()) return SkinnedMeshRenderer::WorldBounds();
    // Bones from x = 1 to 4 with a reach of 0.5 give 0.5 to 4.5.
    bounds_ = Bounds::FromMinMax(low - Vector3::one * reach_, high + Vector3::one * reach_);
    frame_ = Time::FrameCount();
    return bounds_;
}

}
