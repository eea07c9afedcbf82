/*
 * Keeps a bone's rest position in step with rescaling, and reads and writes its angles where they
 * take effect: in the follower while that is alive and active, otherwise in the transform.
 */
#include "creatures/rig/RigBones.h"

namespace game {

using namespace engine;

SkeletonBone::SkeletonBone(const Ref<Transform>& bone, int index)
    : transform(bone), bindIndex(index), restEuler(bone->LocalEulerAngles()), restPosition(bone->LocalPosition()) {}

void SkeletonBone::Rescale(float scale, const Vector3& offset) {
    transform->SetLocalPosition((transform->LocalPosition() + offset) * scale);
    // Changed separately, because the transform may have left its rest position by now.
    restPosition = (restPosition + offset) * scale;
    if (Alive(follower)) follower->Scale(scale);
}

Vector3 SkeletonBone::LocalAngles() const { return IsBlended() ? follower->rotationOffset : transform->LocalEulerAngles(); }

void SkeletonBone::SetLocalAngles(const Vector3& angles) const {
    if (IsBlended()) follower->rotationOffset = angles;
    else transform->SetLocalEulerAngles(angles);
}

}
