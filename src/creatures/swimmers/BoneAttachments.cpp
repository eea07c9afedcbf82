/*
 * Moves parts that hang between or behind other transforms. A blend computes its object's pose
 * from two parents, and a servo turns a part through `PartRotation`, which writes to the blend's
 * base rotation if there is one. The follower works on its own, with a leader and no blend.
 */
#include "creatures/swimmers/BoneAttachments.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

void TwoParentBlend::Init(Transform& first, Transform& second, float blend, Follows follows) {
    parents_ = {&first, &second, blend};
    follows_ = follows;
    // Cancels the turn the parents already have, so with an identity base rotation the object
    // starts unturned.
    rotationCorrection_ = follows == Follows::PoseFromPresent ? Quaternion::Inverse(BlendedRotation()) : Quaternion::identity;
    baseRotation = GetTransform().LocalRotation();
    // These are plain world differences, which `LateUpdate` turns and scales with each parent. A
    // parent already turned or scaled here would have that applied to its offset as well.
    firstOffset_ = GetTransform().Position() - first.Position();
    secondOffset_ = GetTransform().Position() - second.Position();
}

void TwoParentBlend::LateUpdate() {
    auto carried = [](const Transform& parent, const Vector3& offset) {
        return parent.Position() + parent.Rotation() * Vector3::Scale(offset, parent.LossyScale());
    };
    auto first = carried(*parents_.first.Lock(), firstOffset_);
    auto second = carried(*parents_.second.Lock(), secondOffset_);
    GetTransform().SetPosition(Vector3::Lerp(first, second, parents_.blend));
    if (follows_ != Follows::Position) GetTransform().SetRotation(BlendedRotation() * baseRotation * rotationCorrection_);
}

Vector3 PartRotation::GetAngles(const Component& part) const {
    return (blend_ ? blend_->baseRotation : part.GetTransform().LocalRotation()).EulerAngles();
}

void PartRotation::SetAngles(const Component& part, const Vector3& angles) const {
    if (blend_) blend_->baseRotation = Quaternion::Euler(angles);
    else part.GetTransform().SetLocalEulerAngles(angles);
}

void AngleServo::Update() {
    auto angles = rotation_.GetAngles(*this);
    // Takes the shorter way round without overshooting. From 350 towards 10 degrees the difference
    // is 20, so 0.1 seconds at 20 degrees a second lead to 352.
    angles.x += Mathf::MoveTowards(0, Mathf::DeltaAngle(angles.x, targetAngle_), degreesPerSecond_ * Time::DeltaTime());
    rotation_.SetAngles(*this, angles);
}

void TransformFollower::Start() { offset_ = follower_->Position() - leader_->Position(); }

void TransformFollower::Update() {
    follower_->SetPosition(leader_->TransformPoint(offset_));
    // The further apart the two are, the larger the share of the gap that is aimed for. At 30
    // degrees about one axis the share is 1/6 and the wanted step 5 degrees; a smoothed step
    // starting from 0 gets halfway there, 2.5.
    auto eagerness = Mathf::Clamp01(Quaternion::Angle(follower_->LocalRotation(), leader_->LocalRotation()) / 180);
    auto angles = follower_->LocalRotation().EulerAngles();
    auto leading = leader_->LocalRotation().EulerAngles();
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z})
        smoothedStep_.*axis += (Mathf::DeltaAngle(angles.*axis, leading.*axis) * eagerness - smoothedStep_.*axis) / 2;
    follower_->SetLocalRotation(Quaternion::Euler(angles + smoothedStep_));
}

}
