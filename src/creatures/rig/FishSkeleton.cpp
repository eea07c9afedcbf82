#include "creatures/rig/FishSkeleton.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/GameObject.h"

namespace game {

using namespace engine;

std::vector<Ref<Transform>> FishSkeleton::BoneTransforms() const {
    std::vector<Ref<Transform>> transforms(std::size_t(bones_.Count()));
    bones_.ForEach([&](const SkeletonBone& bone) { transforms.at(std::size_t(bone.bindIndex)) = bone.transform; });
    return transforms;
}

void FishSkeleton::Configure(const FishDesign& design, float size) {
    measures = SkeletonMeasures::Of(design, size, int(bones_.spine.size()));
    active_ = true;
}

void FishSkeleton::ApplyBindPoses(Mesh& mesh, float scale, const Vector3& offset) const {
    std::vector<Matrix4x4> poses(std::size_t(bones_.Count()));
    bones_.ForEach([&](const SkeletonBone& bone) {
        bool isRoot = bone.bindIndex == RigBone::Root;
        auto position = isRoot ? bone.transform->Position() : (bone.transform->Position() + offset) * scale;
        poses.at(std::size_t(bone.bindIndex)) = Matrix4x4::TRS(position, bone.transform->Rotation(), Vector3::one).Inverse();
    });
    mesh.bindposes = std::move(poses);
}

void FishSkeleton::Rescale(float scale, const Vector3& offset) {
    // What hangs on another bone is moved by that one.
    bones_.ForEach([&](SkeletonBone& bone) {
        bool hangsOnRoot = bone.transform->Parent() == &GetTransform();
        bone.Rescale(scale, hangsOnRoot ? offset : Vector3::zero);
    });
    for (auto& place : {bones_.bodyRoot, bones_.mouthPoint}) place->SetLocalPosition((place->LocalPosition() + offset) * scale);
}

}
