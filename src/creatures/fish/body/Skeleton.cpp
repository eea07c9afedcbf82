#include "creatures/fish/body/Skeleton.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyChain.h"
#include "creatures/fish/body/BodyObjects.h"

namespace game {

using namespace engine;
using BodyObjects::AddChild;

namespace {

/// Returns the point, in design space, that the jaws move about. For a sliding mouth it lies on the belly line.
Vector2 JawPivot(const FishDesign& design) {
    auto corner = design.GetMouthShape().Tip();
    if (!design.UseSlidingMouth()) return corner;
    auto crossings = design.sideOutline.CrossingsAtX(corner.x);
    return {corner.x, crossings.size() == 2 ? std::max(crossings[0].y, crossings[1].y) : -corner.y};
}

/// Returns the middle of the lips, in design space.
Vector2 LipCentre(const CreatureBuildData& build) {
    if (!build.design.UseSlidingMouth()) return build.design.GetHingedMouth().centreRay.crossing;
    auto start = build.design.GetMouthShape().outline.FirstPoint();
    auto point = build.shape.VertexAtLevel(start.x, build.shape.LevelAtPoint(start.x, -start.y)).position;
    return {point.x, point.y};
}

}

Skeleton::Skeleton(const BodyChain& chain, const CreatureBuildData& build) {
    auto& root = chain.Root();
    AddHeadBones(root, build);
    bones_.emplace_back(&root);
    for (auto& segment : chain.Segments()) bones_.push_back(segment.transform);

    firstFinBone_ = int(bones_.size());
    for (auto* appendage : build.design.GetShapesOfKind(AppendageKind::FinChain)) {
        finChains_.emplace_back(*appendage, chain, build);
        for (auto& bone : finChains_.back().Bones()) bones_.push_back(bone.transform);
    }
    mouthPoint_ = AddChild("Mouth point", root, build.placement.ToBody(Vector3(LipCentre(build))));
}

void Skeleton::AddHeadBones(Transform& root, const CreatureBuildData& build) {
    auto head = AddChild("Head", root, build.placement.ToBody(Vector3(JawPivot(build.design))));
    bones_.push_back(head);
    for (auto name : {"Upper jaw", "Lower jaw", "Throat"}) bones_.push_back(AddChild(name, *head));

    auto eye = build.placement.ToBody(build.design.eye.pose.value().centre);
    bones_.push_back(AddChild("Left eye", root, eye));
    bones_.push_back(AddChild("Right eye", root, {eye.x, eye.y, -eye.z}));
}

Ref<Transform> Skeleton::CreateMarker(std::string name, const Vector3& position) const {
    auto& root = GetBone(Bone::Root);
    return AddChild(std::move(name), root, root.InverseTransformPoint(position));
}

void Skeleton::SetBindPoses(Mesh& mesh, float, const Vector3&) const {
    mesh.bindposes.clear();
    for (auto& bone : bones_) mesh.bindposes.push_back(bone->WorldToLocalMatrix());
}

}
