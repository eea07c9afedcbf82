#include "creatures/fins/VectorRig.h"
#include "engine/physics/Physics.h"

namespace game {

using namespace engine;

namespace {

constexpr float CapsuleRadius = 0.25f;

int CountInfluences(const BoneWeight& weight) {
    if (weight.weights[2] > 0) return 3;
    return weight.weights[1] > 0 ? 2 : 1;
}

/// A single bone counts in full, whatever its weight.
Matrix4x4 BlendBones(const RigSkeleton& skeleton, const BoneWeight& weight, int influenceCount) {
    if (influenceCount == 1) return skeleton.GetBoneMatrix(weight.bones[0]);
    Matrix4x4 sum{.m = {}};
    for (std::size_t i = 0; i < std::size_t(influenceCount); ++i) {
        auto& bone = skeleton.GetBoneMatrix(weight.bones[i]);
        for (int row = 0; row < 4; ++row)
            for (int column = 0; column < 4; ++column) sum.m[row][column] += bone.m[row][column] * weight.weights[i];
    }
    return sum;
}

}

VectorRig::VectorRig(const Setup& setup)
    : RigPoint{setup.point},
      setup_(setup),
      influenceCount_(CountInfluences(setup.weights)),
      localPoint_(setup.point),
      localDirection_(setup.spreadDirection),
      worldDirection_(setup.spreadDirection) {}

void VectorRig::Update(const RigSkeleton& skeleton) {
    skinMatrix_ = BlendBones(skeleton, setup_.weights, influenceCount_);
    position = skinMatrix_.MultiplyPoint3x4(localPoint_);
    worldDirection_ = skinMatrix_.MultiplyVector(localDirection_);
    if (setup_.altDirection) worldAltDirection_ = skinMatrix_.MultiplyVector(*setup_.altDirection);
}

void VectorRig::SetExtension(float amount) {
    if (setup_.offset) localPoint_ = setup_.point + *setup_.offset * scale_ * amount;
}

void VectorRig::SetDirectionBlend(float amount) {
    localDirection_ = Vector3::Lerp(setup_.spreadDirection, setup_.foldedDirection, amount).Normalized();
}

std::vector<Ref<Collider>> VectorRig::OverlapCapsule(LayerMask layers) const {
    auto tip = GetTip();
    return Physics::OverlapCapsule({(position + tip) * 0.5f, tip, CapsuleRadius}, {layers, QueryTriggerInteraction::Ignore});
}

}
