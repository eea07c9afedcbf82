#pragma once
#include "creatures/fish/swimming/BodyTrail.h"
#include "geometry/TurnController.h"

namespace engine {
class Rigidbody;
}

namespace game {

class Creature;
class SceneHost;
struct SwimIntent;

/// Turns what a fish intends into forces on its spine: it pulls and turns the head, beats the tail, and has the segments follow.
class BodySteering {
public:
    BodySteering(Creature& creature, const BodyChain& chain);

    /// The forces act in the next step of the physics. Also feeds the creature's `StuckDetector`.
    void Steer(const SwimIntent& intent, const SceneHost& host);
    void ResyncTrail() { trail_.Resync(); }
    /// Takes over the creature's growth.
    void UpdateSpacing();

    /// From 0, turned away from where it should point, to 1.
    float Alignment() const { return alignment_; }
    /// The strength of the tail beat, from 0 to 1.
    float WiggleEnvelope() const { return wiggleEnvelope_; }

private:
    void Aim(const SwimIntent& intent, const engine::Vector3& up);
    void SwimStep(const SwimIntent& intent, const SceneHost& host);
    engine::Vector3 FlowPerBody(const SceneHost& host) const;
    engine::Vector3 PointAhead(const SwimIntent& intent, float step) const;
    void PullForwards(const engine::Vector3& target, float step, bool followsTrail, const engine::Vector3& flow) const;
    void PullBackwards(const engine::Vector3& target, const engine::Vector3& flow) const;
    void Turn(float agility);
    void BeatTail(const SwimIntent& intent);
    void AlignSegments(const engine::Vector3& up);

    Creature& creature_;
    const BodyChain& chain_;
    BodyTrail trail_;
    TurnController turning_;
    engine::Quaternion targetRotation_{0, 0, 0, 0};   ///< all zero, so that the first blend gives the target itself
    float alignment_ = 0;
    float wiggleEnvelope_ = 0;
    float swimPhase_ = 0;   ///< radians
};

}
