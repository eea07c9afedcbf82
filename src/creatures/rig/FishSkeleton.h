#pragma once
#include "creatures/rig/RigBones.h"
#include "creatures/rig/SkeletonMeasures.h"
#include <optional>

namespace engine {
class Mesh;
}

namespace game {

/// A fish's skeleton that moves by itself: no physics, only a wave that runs along the spine. `FishRigBuilder` makes one.
/// In each frame its owner advances the phase and then calls what should move:
///
///     skeleton->AdvancePhaseByMove(position, 1);
///     skeleton->UpdateSpine(1, velocity, 0.3f);
///     skeleton->AnimateFins(0);
class FishSkeleton : public engine::Component {
public:
    SkeletonMeasures measures;
    float phase = 0;   ///< of the wave, in percent of the body's length

    explicit FishSkeleton(RigBones bones) : bones_(std::move(bones)) {}

    const RigBones& Bones() const { return bones_; }
    /// By bind index, as a renderer needs them.
    std::vector<Ref<engine::Transform>> BoneTransforms() const;

    /// Takes the measures of a design for a body that is 100 · `size` long, and starts the animation.
    /// It moves no bone: see `Rescale`.
    void Configure(const FishDesign& design, float size);

    // The offsets of these two count in the skeleton's units before it is scaled, with y upwards.

    /// Gives the mesh the bind poses that fit after `Rescale` with the same arguments.
    /// The skeleton must stand at the origin in its rest pose.
    void ApplyBindPoses(engine::Mesh& mesh, float scale, const engine::Vector3& offset) const;
    /// Moves the whole skeleton by the offset and then scales it about the creature's origin. The creature's own position is scaled
    /// too. Fish that grow need `Configure` as well.
    void Rescale(float scale, const engine::Vector3& offset);

    /// Advances the phase by the distance from the last call's position, but at least by 10 a second. `scale` is the creature's.
    void AdvancePhaseByMove(const engine::Vector3& position, float scale);
    void AdvancePhase(float amount);

    /// Whether the wave runs. Otherwise the spine straightens, and is then left alone.
    bool IsActive() const { return active_; }
    /// Starts the wave from the body's present direction.
    void Restart();
    void BeginSettle();

    /// Moves spine, head and wings for one frame. `swingScale` scales the wave, `motion.y` tilts the wings, and `looseness`, from 0
    /// to 1, lets each bone lag further behind the one before it.
    void UpdateSpine(float swingScale, const engine::Vector3& motion, float looseness);
    /// Moves the solid fins for one frame. `drive` turns them by up to their limits, at 200 and -200.
    void AnimateFins(float drive);
    /// Moves the fins out with the swelling underside, from 0 to 1.
    void SetFollowerWeight(float weight);

private:
    /// What a bone of the spine follows: the one before it, or the body's root.
    engine::Transform& GetSpineParent(std::size_t index) const;
    engine::Vector3 GetSpineParentAngles(std::size_t index) const;
    void PlaceSpineBone(std::size_t index);
    void TurnSpineBone(std::size_t index, float swingScale, float looseness);
    void SettleSpineBone(std::size_t index);
    void PoseSpineBone(SkeletonBone& bone, const engine::Vector3& angles) const;
    void UpdateHead();
    void UpdateWings(float climb);

    RigBones bones_;
    bool active_ = true;
    float settleTime_ = 0;   ///< the spine is straight from 1 on
    std::optional<engine::Vector3> lastPosition_;
};

}
