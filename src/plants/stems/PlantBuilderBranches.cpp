#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Transform.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stems/BranchMesher.h"
#include "plants/stems/PlantBuilder.h"

namespace game {

using namespace engine;

PlantBuild PlantBuilder::BuildBranching() {
    PlantBuild build;
    BranchMesher mesher{.settings = *settings_, .leaves = *leaves_, .length = length_, .random = random_, .mesh = build};
    for (auto& branch : layout_.branches) {
        mesher.BuildBranchMesh(branch);
        CreateBranchSegments(branch);
    }
    build.bindPoses = BindPoses();

    for (std::size_t order = 0; order < layout_.branches.size(); ++order) {
        auto& branch = layout_.branches[order];
        if (order > 0) TurnAside(branch, order % 2 == 0 ? -1 : 1);
        Bend(branch.front().id, int(branch.size()) - 1, Turn::Split, settings_->TwistAngle(random_));
    }
    return build;
}

void PlantBuilder::CreateBranchSegments(const Branch& branch) {
    auto mainSpans = float(layout_.branches.front().size() - 1);
    for (std::size_t i = 0; i + 1 < branch.size(); ++i) {
        auto& node = branch[i];
        CreateSegment(node.id, node.position, float(node.depth) / mainSpans);
        AddCapsule(node.id, settings_->branchRadiusFactor * settings_->tubeRadius, node.position - branch[i + 1].position);
        AddJoint(node.id, node.parent);
        if (node.parent == StemNode::None) bodies_[node.id]->SetExcludeLayers(leaves_->rootExcludeLayers);
    }
}

/// Moves a side branch's first segment to the fork on the bent main stem, and turns it away from that.
void PlantBuilder::TurnAside(const Branch& branch, float direction) {
    auto first = branch.front().id;
    auto fork = branch.front().parent + 1;
    Physics::IgnoreCollision(*colliders_[first], *colliders_[fork]);
    auto angles = segments_[fork]->LocalEulerAngles();
    PlaceSegment(first, segments_[fork]->Position(), Quaternion::Euler(-angles.x, direction * float(random_.Range(10, 40)), -angles.z));
}

void PlantBuilder::SetGrowth(float growth) {
    auto front = float(layout_.maxDepth - 2) * growth;
    auto grownDepth = Mathf::FloorToInt(front);
    auto share = front - float(grownDepth);
    Vector3 growing(share, std::sqrt(share), std::sqrt(share));
    for (auto& branch : layout_.branches) {
        for (auto& node : std::span(branch).first(branch.size() - 1)) {
            auto scale = node.depth <= grownDepth ? Vector3::one : node.depth == grownDepth + 1 ? growing : Vector3::zero;
            segments_[node.id]->SetLocalScale(scale * (0.6f + 0.4f * growth));
        }
    }
}

}
