/*
 * Stores an offset and a rotation once, then rebuilds the object's pose from the blend of both
 * parents in each `LateUpdate`.
 */
#include "motion/movers/PoseBlendFollower.h"

namespace game {

using namespace engine;

void PoseBlendFollower::Setup(Transform& first, Transform& second, float blend) {
    parents_ = {&first, &second, blend};
    // Taken along the world's axes without undoing any rotation, which is why the parents must be
    // unturned here.
    offset_ = GetTransform().Position() - parents_.Between(&Transform::Position);
    rotationOffset_ = GetTransform().LocalRotation();
}

void PoseBlendFollower::LateUpdate() {
    if (!parents_.IsAlive()) return;
    auto& own = GetTransform();
    auto rotation = parents_.Between(&Transform::Rotation);
    auto position = parents_.Between(&Transform::Position) + rotation * Vector3::Scale(offset_, own.LossyScale());
    own.SetPositionAndRotation(position, rotation * rotationOffset_);
}

}
