#pragma once
#include "engine/math/Quaternion.h"
#include "engine/physics/QueryTypes.h"
#include "engine/scene/Component.h"
#include <memory>
#include <optional>

namespace engine {

namespace bullet {
class Actor;
}

enum class ForceMode : std::uint8_t {
    Force,          ///< divided by the mass or the inertia
    Acceleration,   ///< the same for every body
};

/// The pose that a body's transform shows between two fixed steps. `FixedUpdate` always sees the true pose.
enum class RigidbodyInterpolation : std::uint8_t {
    None,          ///< that of the last step
    Interpolate,   ///< between the last two steps
    Extrapolate,   ///< ahead of the last step, by the body's velocity
};

/// Moves its object by forces, contacts and joints. The solid colliders at and below the object give its centre of mass and inertia.
/// Positions and directions are in world space, angular velocities in radians a second.
/// A setter ignores a value that is NaN, infinite or, for an amount, negative, and logs an error.
class Rigidbody : public Component {
public:
    Rigidbody();
    ~Rigidbody() override;

    float Mass() const;
    /// A body of mass 0 moves like a very light one.
    void SetMass(float mass);
    /// The fraction of its velocity that the body loses in a second.
    void SetDrag(float drag);
    void SetAngularDrag(float drag);
    void SetUseGravity(bool useGravity);
    /// Relative to the object, unscaled. Replaces the centre that the colliders give.
    void SetCenterOfMass(const Vector3& center);
    void SetMaxLinearVelocity(float speed);
    void SetMaxAngularVelocity(float speed);
    /// The highest speed at which the body is pushed out of a collider that it overlaps.
    void SetMaxDepenetrationVelocity(float speed);
    void SetInterpolation(RigidbodyInterpolation interpolation);

    /// A kinematic body stands still unless its pose is set. Becoming kinematic clears the velocities.
    bool IsKinematic() const;
    void SetKinematic(bool isKinematic);
    /// Without detection the colliders touch nothing and enter no trigger; queries still find them.
    void SetDetectCollisions(bool detect);
    /// Layers that none of the body's colliders meets.
    void SetExcludeLayers(LayerMask layers);

    /// The true pose, whatever an interpolated transform shows.
    Vector3 Position() const;
    Quaternion Rotation() const;
    Vector3 WorldCenterOfMass() const;
    /// These teleport the body. Its transform follows in the next step.
    void SetPosition(const Vector3& position);
    void SetRotation(const Quaternion& rotation);

    Vector3 Velocity() const;
    Vector3 AngularVelocity() const;
    // A kinematic body ignores velocities and forces. A force acts in the next step only, and wakes the body.
    void SetVelocity(const Vector3& velocity);
    void SetAngularVelocity(const Vector3& velocity);
    void AddForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    /// The torque is in the body's own axes.
    void AddRelativeTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    // Under these two a body can come to rest and sleep, where something holds it against them.
    /// Acts in every step until it is set again. Only a change wakes the body.
    void SetSteadyAcceleration(const Vector3& acceleration);
    /// Acts in the next step only, and never on a sleeping body.
    void AddPassiveAcceleration(const Vector3& acceleration);

    /// The body falls asleep once its kinetic energy per mass has stayed below this for 0.4 seconds.
    void SetSleepThreshold(float threshold);
    bool IsSleeping() const;

    /// Returns the first collider that the body's solid colliders would meet if it moved that way.
    std::optional<RaycastHit> SweepTest(const Vector3& direction, float maxDistance = Mathf::Infinity,
                                        QueryTriggerInteraction triggers = QueryTriggerInteraction::Collide) const;

    /// For the physics folder only. Throws `NullReferenceError` once the component is torn down.
    bullet::Actor& GetActor() const;

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnHierarchyChanged() override;

private:
    mutable std::unique_ptr<bullet::Actor> actor_;   ///< created at first use, as the constructor has no transform yet
};

}
