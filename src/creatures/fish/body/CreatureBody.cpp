/*
 * Assembles chain, colliders, skeleton, face and steering into one body, and carries out the
 * changes that concern several of them. The parts are built in the order in which they are
 * declared, since later ones read earlier ones. Active, frozen and collisions-off are separate
 * flags that meet on the same rigid bodies, so a change to one may have to apply another again.
 */
#include "creatures/fish/body/CreatureBody.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyColliders.h"
#include "engine/physics/Physics.h"

namespace game {

using namespace engine;

template <class Visit> void CreatureBody::ForEachFinBone(Visit visit) const {
    for (auto& chain : skeleton_.FinChains())
        for (auto& bone : chain.Bones()) visit(bone);
}

/// The root is kinematic during the move, which also stops it.
template <class Move> void CreatureBody::MoveRoot(Move move) {
    auto& body = *chain_.GetRootBody();
    // Remembered so that a frozen body is still frozen after the move.
    bool wasKinematic = body.IsKinematic();
    body.SetKinematic(true);
    move(chain_.Root());
    // Transform and rigid body both get the new pose, so that neither brings the old one back.
    move(body);
    body.SetKinematic(wasKinematic);
    ResyncTrail();
    Physics::SyncTransforms();
}

CreatureBody::CreatureBody(Creature& creature, const CreatureBuildData& build)
    : creature_(creature),
      chain_(creature.GetTransform(), build),
      colliders_(BuildBodyColliders(chain_, build)),
      skeleton_(chain_, build),
      face_(build.design, skeleton_, build.placement.modelScale),
      steering_(creature, chain_) {
    ForEachFinBone([&](const FinBone& bone) { colliders_.push_back(bone.capsule); });
    // Growth is applied last, because the chain and its colliders are laid out at scale 1.
    Resize();
}

void CreatureBody::TeleportTo(const Vector3& position) {
    MoveRoot([&](auto& root) { root.SetPosition(position); });
}

void CreatureBody::RotateTo(const Quaternion& rotation) {
    MoveRoot([&](auto& root) { root.SetRotation(rotation); });
}

void CreatureBody::Steer(const SwimIntent& intent, const SceneHost& host) {
    if (!frozen_) steering_.Steer(intent, host);
}

void CreatureBody::UpdateFace() {
    auto& skin = creature_.Look().Skin();
    if (!active_) {
        // Only the segments go back to their rest pose; mouth, gills and eyes keep their last one.
        if (skin.IsSkinned()) chain_.ResetPose();
        return;
    }
    auto& animation = creature_.Animation();
    face_.UpdateMouth(animation.MouthPulse());
    face_.UpdateGills(animation.GillPulse(), skin);
    face_.SetLeftGaze(animation.LeftGaze());
    face_.SetRightGaze(animation.RightGaze());
}

void CreatureBody::Resize() {
    // The joints' anchors follow the scale. Connecting them again would make the present bend their rest pose.
    auto& measures = creature_.Measures();
    // The chain's scaled spacing follows the root's scale, so this comes before the steering
    // updates its own.
    chain_.Root().SetLocalScale(Vector3::one * measures.Scale());
    // The volume serves as the mass, as in the chain's constructor.
    chain_.SetMass(creature_.GetDesign()->EstimateBodyVolume(measures.CurrentSize()));
    steering_.UpdateSpacing();
    // A size of 10 gives 1.1, and from 25 upwards the factor stays at 1.25.
    sizeSpeedFactor_ = 1 + 0.25f * Mathf::Clamp01(measures.CurrentSize() / 25);
}

void CreatureBody::SetActive(bool active) {
    active_ = active;
    chain_.SetLocked(!active);
    ForEachFinBone([&](const FinBone& bone) { bone.SetLocked(!active); });
    // Unlocking a segment switches its collisions on, so a body that should have none needs them
    // switched off again.
    if (collisionsOff_) SetCollisionsOff(true);
}

void CreatureBody::SetFrozen(bool frozen) {
    // Whether the creature is held is read here and stored, so a release shows only after another
    // call.
    frozen_ = frozen || creature_.IsHeld();
    chain_.SetKinematic(frozen_);
    ForEachFinBone([&](const FinBone& bone) { bone.body->SetKinematic(frozen_); });
}

void CreatureBody::SetCollisionsOff(bool off) {
    collisionsOff_ = off || creature_.IsHeld();
    chain_.SetDetectCollisions(!collisionsOff_);
    ForEachFinBone([&](const FinBone& bone) {
        bone.body->SetDetectCollisions(!collisionsOff_);
        // Both flags count, so that switching collisions on again leaves the fins of a frozen body
        // kinematic.
        bone.body->SetKinematic(collisionsOff_ || frozen_);
    });
}

void CreatureBody::SetIgnoring(const CreatureBody& other, bool ignore) {
    // Every pair is set singly: 10 colliders against 12 make 120 calls.
    for (auto& own : colliders_)
        for (auto& foreign : other.colliders_) Physics::IgnoreCollision(*own, *foreign, ignore);
}

}
