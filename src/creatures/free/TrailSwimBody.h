#pragma once
#include "creatures/free/SwimTrail.h"
#include "creatures/swimmers/SpineTurning.h"
#include "creatures/swimmers/SwimBodyParts.h"

namespace game {

class CreatureRoot;

/// Makes a free swimmer swim: its head is pulled and turned to where the `TrailSwimWander` wants to go, and the segments follow its trail,
/// which the beat of the tail bends.
class TrailSwimBody : public engine::Component {
public:
    /// The creature is on the same object.
    TrailSwimBody(CreatureRoot& creature, SwimBodyParts parts);
    ~TrailSwimBody() override;

    const SwimBodyParts& Parts() const { return parts_; }
    engine::Rigidbody& Head() const { return *parts_.segmentBodies.front(); }
    /// From 0 to 1: how far the tail beats. It fades while the swimmer turns.
    float GetBeat() const { return turning_.Straightness(); }

    /// Takes scale, masses and lengths from the creature's size.
    void ApplySize();
    bool IsKinematic() const { return kinematic_; }
    /// A kinematic body doesn't swim.
    void SetKinematic(bool kinematic);
    /// Has the next stroke turn upward velocities down.
    void RequestUpwardDamping() { dampsUpward_ = true; }

    /// The mass of a creature of that length in metres.
    static float MassForSize(float size);

    void Start() override;
    void FixedUpdate() override;

private:
    void Swim(float stroke);
    engine::Vector3 Sway(float stroke);
    void PullSegments(const engine::Vector3& headPull, float stroke);
    void DampUpward();

    CreatureRoot& creature_;
    const SwimBodyParts parts_;
    std::vector<float> segmentLengths_;   ///< from each segment to the next
    std::optional<SwimTrail> trail_;
    SpineTurning turning_;
    float thrust_ = 0;
    float phase_ = 0;   ///< of the beat, in radians
    bool kinematic_ = false;
    bool dampsUpward_ = false;
};

}
