#pragma once
#include "base/FunctionRef.h"
#include "creatures/walkers/WalkerBody.h"
#include "engine/math/Color.h"

namespace game {

/// Moves a walker's body: sideways towards a direction that it picks, and at its height above the ground, tilted with it.
/// An inner ring of rays measures the height; an outer one finds the slope and the obstacles. The legs carry nothing.
class WalkerLocomotion {
public:
    /// `legReach` is an unscaled leg's length, from which the speed follows.
    WalkerLocomotion(const WalkerBody& body, float legReach);

    /// Makes a direction in the world the target for 5 to 10 seconds; without one, a random direction.
    void PickTarget(const std::optional<engine::Vector3>& direction = std::nullopt);

    // A fixed step calls one of the first two, and then the third.
    void Walk(float paceFactor);
    void SlowDown();
    void GroundAndContacts();

    bool IsMoving() const { return stepVelocity_.SqrMagnitude() > 0.001f; }
    /// Until `GroundAndContacts` has made the turn.
    bool IsTurning() const { return spin_ != 0; }

    using LineDrawer = FunctionRef<void(const engine::Vector3& from, const engine::Vector3& to, const engine::Color&)>;
    /// For debugging: passes on both rings as they are cast from the present pose.
    void DrawSensorRays(LineDrawer draw) const;

private:
    void BuildSensorRings();
    engine::Ray InWorld(const engine::Ray& sensor) const;
    float RayLength() const { return 2.5f * currentBodyHeight_; }
    /// Halfway between the mean and the least distance to the ground.
    float MeasureHeight() const;
    /// Returns the mean normal of the surroundings, and turns away from the obstacles among them.
    engine::Vector3 FeelSurroundings();
    /// Turns away if the hit is an obstacle ahead. Returns whether the hit counts as ground.
    bool React(const engine::RaycastHit& hit);
    void AvoidContact(const engine::Vector3& normal);
    void Push(const engine::Vector3& displacement);
    engine::Vector3 ProjectOnBodyPlane(const engine::Vector3& vector) const;

    const WalkerBody& body_;
    const float legReach_;
    std::array<engine::Ray, 10> groundRays_;    ///< local
    std::array<engine::Ray, 30> contactRays_;   ///< local

    engine::Vector3 targetDirection_;
    float targetTimer_ = 0;
    engine::Vector3 stepVelocity_;   ///< the displacement wanted in each fixed step
    float spin_ = 0;                 ///< the turn wanted in this step, in degrees
    float currentBodyHeight_ = 0;
};

}
