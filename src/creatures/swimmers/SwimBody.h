#pragma once
#include "creatures/swimmers/SpineTurning.h"
#include "creatures/swimmers/SwimBodyParts.h"
#include "engine/math/Shapes.h"
#include "engine/physics/QueryTypes.h"

namespace game {

class FishBody;

/// Turns what the `SwimWander` has decided into accelerations of a chain of rigid bodies, and into the beat of the fins.
class SwimBody : public engine::Component {
public:
    engine::LayerMask obstacleMask;   ///< what it turns away from, and sinks onto
    /// It swims no higher than a tenth of its length below this. A tank's lid alone would let it out of the water.
    float surfaceHeight = engine::Mathf::Infinity;

    /// The fish is on the same object.
    SwimBody(FishBody& fish, SwimBodyParts parts);
    ~SwimBody() override;

    const SwimBodyParts& Parts() const { return parts_; }
    engine::Rigidbody& Head() const;
    engine::Vector3 MiddlePosition() const;
    /// From 0 to 1: rises while the head points where the fish wants to go.
    float Straightness() const { return turning_.Straightness(); }
    std::optional<engine::RaycastHit> CastAtObstacles(const engine::Ray& ray, float length) const;

    /// Takes scale and masses from the fish's size.
    void Resize();
    bool IsFrozen() const { return frozen_; }
    void SetFrozen(bool frozen);
    /// A kinematic body collides with nothing either.
    void SetKinematic(bool kinematic);
    /// These move the head; the caller moves the fish's transform first.
    void TeleportPosition(const engine::Vector3& position);
    void TeleportRotation(const engine::Quaternion& rotation);

    static float MassForSize(float size) { return size * size * size * 0.01f; }
    static engine::Vector3 RequiredAcceleration(const engine::Vector3& target, const engine::Vector3& position,
                                                const engine::Vector3& velocity);
    /// The angle between the two in degrees, times their triple product with the axis.
    static float SignedTurnAngle(const engine::Vector3& from, const engine::Vector3& to, const engine::Vector3& axis);

    void Start() override;
    void FixedUpdate() override;

private:
    void ApplySwimForce(float thrust);
    void BeatFins();
    void Sink();
    void Turn();
    void MoveHead(const std::function<void(engine::Rigidbody&)>& move);

    FishBody& fish_;
    SwimBodyParts parts_;
    std::vector<Ref<engine::Rigidbody>> attachedBodies_;
    SpineTurning turning_;
    bool frozen_ = false;
    float turnGain_ = 50;
};

}
