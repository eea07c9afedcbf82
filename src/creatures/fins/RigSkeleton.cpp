#include "creatures/fins/RigSkeleton.h"
#include "base/Errors.h"

namespace game {

using namespace engine;

namespace {

bool OnlyTranslates(const Matrix4x4& pose) {
    using Mathf::Approximately;
    return Approximately(pose.m[0][0], 1) && Approximately(pose.m[1][1], 1) && Approximately(pose.m[1][0], 0) &&
           Approximately(pose.m[0][1], 0);
}

}

RigSkeleton::RigSkeleton(std::span<const Ref<Transform>> bones, std::span<const Matrix4x4> bindPoses) {
    if (bones.size() != bindPoses.size()) throw ArgumentError("Each bone needs one bind pose.");
    for (std::size_t i = 0; i < bones.size(); ++i) bones_.push_back({bones[i], bindPoses[i], OnlyTranslates(bindPoses[i])});
    Update();
}

void RigSkeleton::Bone::Pose(const Matrix4x4& matrix) {
    skinMatrix = translateOnly ? TranslateXY(matrix, bindPose.m[0][3], bindPose.m[1][3]) : MultiplyAffine2D(matrix, bindPose);
}

void RigSkeleton::Update() {
    for (auto& bone : bones_) {
        bone.formerToWorld = bone.toWorld;
        bone.toWorld = bone.transform->LocalToWorldMatrix();
        bone.Pose(bone.toWorld);
    }
}

void RigSkeleton::PoseBetweenUpdates(float progress) {
    for (auto& bone : bones_) {
        if (bone.toWorld == bone.formerToWorld) continue;
        auto turn = bone.formerToWorld.Rotation() * Quaternion::Inverse(bone.toWorld.Rotation());
        auto turnBack = Matrix4x4::TRS({}, Quaternion::Slerp(turn, Quaternion::identity, progress), Vector3::one);
        auto position = Vector3::Lerp(bone.formerToWorld.Position(), bone.toWorld.Position(), progress);
        bone.Pose(Matrix4x4::TRS(position, Quaternion::identity, Vector3::one) * turnBack *
                  Matrix4x4::TRS(-bone.toWorld.Position(), Quaternion::identity, Vector3::one) * bone.toWorld);
    }
}

const Matrix4x4& RigSkeleton::GetBoneMatrix(int bone) const {
    if (std::size_t(bone) >= bones_.size()) throw IndexError("The skeleton has no such bone.");
    return bones_[std::size_t(bone)].skinMatrix;
}

Matrix4x4 RigSkeleton::TranslateXY(const Matrix4x4& matrix, float x, float y) {
    auto result = matrix;
    for (auto& row : result.m) row[3] = row[3] + row[0] * x + row[1] * y;
    return result;
}

Matrix4x4 RigSkeleton::MultiplyAffine2D(const Matrix4x4& matrix, const Matrix4x4& affine) {
    auto result = TranslateXY(matrix, affine.m[0][3], affine.m[1][3]);
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 2; ++column)
            result.m[row][column] = matrix.m[row][0] * affine.m[0][column] + matrix.m[row][1] * affine.m[1][column];
    return result;
}

}
