/*
 * Collects the transforms that move a fish's skin into one indexed list and records their bind
 * poses. The constructor adds the head's bones, the root, the chain's segments and last the links
 * of newly built fin chains. Skin weights refer to bones by these indices, so the order of
 * insertion is part of the contract with the Bone enum.
 */
#include "creatures/fish/body/Skeleton.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyChain.h"
#include "creatures/fish/body/BodyObjects.h"
#include "genome/body/generators/MouthPlaces.h"

namespace game {

using namespace engine;
using BodyObjects::AddChild;

Skeleton::Skeleton(const BodyChain& chain, const CreatureBuildData& build) {
    auto& root = chain.Root();
    AddHeadBones(root, build);
    bones_.emplace_back(&root);
    for (auto& segment : chain.Segments()) bones_.push_back(segment.transform);

    // The enum fixes indices 0 to 6 and the segments start at 7, so with 5 segments the first fin
    // link is bone 12.
    firstFinBone_ = int(bones_.size());
    for (auto* appendage : build.design.GetShapesOfKind(AppendageKind::FinChain)) {
        finChains_.emplace_back(*appendage, chain, build);
        for (auto& bone : finChains_.back().Bones()) bones_.push_back(bone.transform);
    }
    // Kept out of the bone list, so it gets no bind pose and shifts no index.
    mouthPoint_ = AddChild("Mouth point", root, build.placement.ToBody(Vector3(GetLipCentre(build.design, build.shape))));
}

void Skeleton::AddHeadBones(Transform& root, const CreatureBuildData& build) {
    auto head = AddChild("Head", root, build.placement.ToBody(Vector3(GetJawPivot(build.design))));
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

// Scale and offset go unused because the bones were already placed in the scaled body's space.
void Skeleton::SetBindPoses(Mesh& mesh, float, const Vector3&) const {
    mesh.bindposes.clear();
    for (auto& bone : bones_) mesh.bindposes.push_back(bone->WorldToLocalMatrix());
}

}
