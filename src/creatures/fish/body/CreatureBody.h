#pragma once
#include "creatures/fish/body/BodyChain.h"
#include "creatures/fish/body/BodyFace.h"
#include "creatures/fish/body/Skeleton.h"
#include "creatures/fish/swimming/BodySteering.h"

namespace game {

class Creature;

/// What physics moves of a fish, and the bones that hang on it. Each topic is a class of its own; here is what concerns several.
class CreatureBody {
public:
    /// The creature must stand at the origin, unturned and unscaled.
    CreatureBody(Creature& creature, const CreatureBuildData& build);
    CreatureBody(const CreatureBody&) = delete;

    // The topics.
    BodyChain& Chain() { return chain_; }
    const BodyChain& Chain() const { return chain_; }
    const Skeleton& GetSkeleton() const { return skeleton_; }
    BodyFace& Face() { return face_; }
    /// The hulls of the body from head to tail, then the capsules of the fin chains.
    const std::vector<Ref<engine::Collider>>& Colliders() const { return colliders_; }

    // Places in the world.
    engine::Vector3 GetHeadPosition() const { return skeleton_.GetHeadBone().Position(); }
    engine::Vector3 GetMouthPosition() const { return skeleton_.MouthPoint().Position(); }
    engine::Vector3 GetMidPosition() const { return chain_.MidTransform().Position(); }
    engine::Vector3 GetTailPosition() const { return chain_.GetTailBody().Position(); }
    void TeleportTo(const engine::Vector3& position);
    void RotateTo(const engine::Quaternion& rotation);

    /// Adds the forces of one fixed step. Does nothing while the body is frozen.
    void Steer(const SwimIntent& intent, const SceneHost& host);
    const BodySteering& Steering() const { return steering_; }
    /// Has the segments follow their present line, after the body was moved by other means than swimming.
    void ResyncTrail() { steering_.ResyncTrail(); }

    /// Once a frame: moves mouth, gills and eyes as the creature's animation says. An inactive body only straightens.
    void UpdateFace();

    /// Takes over the creature's growth.
    void Resize();
    /// From 1 to 1.25: a larger fish takes longer strokes.
    float SizeSpeedFactor() const { return sizeSpeedFactor_; }

    /// An inactive body is stiff, and only its head collides.
    bool IsActive() const { return active_; }
    void SetActive(bool active);
    /// A frozen body is kinematic. While the creature is held, it stays frozen and without collisions whatever is set here.
    bool IsFrozen() const { return frozen_; }
    void SetFrozen(bool frozen);
    void SetCollisionsOff(bool off);

    void IgnoreCollisionsWith(const CreatureBody& other) { SetIgnoring(other, true); }
    void RestoreCollisionsWith(const CreatureBody& other) { SetIgnoring(other, false); }

private:
    void SetIgnoring(const CreatureBody& other, bool ignore);
    template <class Move> void MoveRoot(Move move);
    template <class Visit> void ForEachFinBone(Visit visit) const;

    Creature& creature_;
    BodyChain chain_;
    std::vector<Ref<engine::Collider>> colliders_;
    Skeleton skeleton_;
    BodyFace face_;
    BodySteering steering_;

    float sizeSpeedFactor_ = 1;
    bool active_ = true;
    bool frozen_ = false;
    bool collisionsOff_ = false;
};

}
