#pragma once
#include "engine/physics/bullet/BodySettings.h"
#include "engine/physics/bullet/ColliderProxy.h"
#include "engine/physics/bullet/TransformLink.h"
#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

namespace engine {
class PhysicsSystem;
}

namespace engine::bullet {

class JointConstraint;
class Simulation;

/// One Bullet body with a compound shape: a `Rigidbody` with its colliders, or a single static collider.
/// Bullet keeps stale pairs and flags when a body changes in place, so any change to shape, mass or filter rebuilds the actor:
/// it leaves its simulation and enters again, keeping its pose and velocity.
class Actor {
public:
    BodySettings settings;
    Loads loads;

    /// `owner` is null for a static collider.
    Actor(Transform& transform, Rigidbody* owner);
    static Actor& Of(const btCollisionObject& body) { return *static_cast<Actor*>(body.getUserPointer()); }

    Rigidbody* Owner() const { return owner_; }
    Transform& GetTransform() const { return link_.transform; }
    btRigidBody& Body() { return body_; }
    bool IsDynamic() const { return owner_ && !settings.isKinematic; }
    bool IsAwake() const { return IsDynamic() && body_.isActive(); }

    // Membership

    void Enable();
    void Disable();
    /// Null while the actor is disabled or waits to enter.
    Simulation* GetSimulation() const { return simulation_; }
    /// Queues a rebuild if the actor is enabled.
    void Invalidate();
    void Rebuild();
    /// Reads the transform and applies all queued rebuilds.
    void Refresh();
    /// The number of the object's ancestors, as of the last rebuild.
    int Depth() const { return depth_; }

    void AddCollider(ColliderProxy& proxy);
    void RemoveCollider(ColliderProxy& proxy);
    const std::vector<ColliderProxy*>& Colliders() const { return colliders_; }
    /// The colliders that have a shape, in the order of the compound's children. Empty outside a simulation.
    const std::vector<ColliderProxy*>& Parts() const { return parts_; }
    /// Returns the part that a contact point's index names.
    ColliderProxy& PartAt(int index) const;
    /// The bounds within which Bullet looks for contacts of the part. Requires a simulation.
    Aabb BoundsOfPart(int index) const;
    /// A quick test that errs towards true; `ColliderProxy::Blocks` decides for each pair of parts.
    bool MayBlock(const Actor& other) const;

    void AddConstraint(JointConstraint& constraint) { constraints_.push_back(&constraint); }
    void RemoveConstraint(JointConstraint& constraint) { std::erase(constraints_, &constraint); }

    // Poses

    /// Bullet's frame is the centre of mass on the main axes. This is the object's pose in that frame.
    const btTransform& ObjectInBody() const { return objectInBody_; }
    btTransform ObjectPose() const { return body_.getWorldTransform() * objectInBody_; }
    /// The object's true pose, after reading the transform.
    const Pose& CurrentPose();
    /// Takes over what the game has done to the transforms of the object and its colliders.
    void ReadTransform();
    void Teleport(const Pose& pose);
    /// Moves Bullet's frame, as a correction within a step.
    void Correct(const btTransform& bodyPose);
    /// These two write the transform, so parents must come before their children.
    void ShowTruePose();
    void ShowInterpolatedPose(float sinceStep, float stepSeconds);

    // Motion

    void Wake();
    /// Clears the velocities and the loads.
    void Stop();
    /// Applies gravity and drag for `seconds`, and the loads for `loadSeconds`.
    void BeginStep(btScalar seconds, btScalar loadSeconds);
    void EndStep(btScalar seconds);
    const btVector3& VelocityBeforeStep() const { return velocityBeforeStep_; }

private:
    void Leave();
    void BuildShape();
    void SetMassProperties(const MassFrame& mass);
    void WakeNeighbours();
    /// Lets a body sleep that has trembled on the spot for a while, as those do that can't get out of each other.
    void RestIfStill(btScalar seconds);
    void Show(const Pose& pose);

    Rigidbody* const owner_;
    TransformLink link_;
    PhysicsSystem* system_ = nullptr;   ///< set while the actor is enabled
    Simulation* simulation_ = nullptr;
    bool rebuildQueued_ = false;
    bool movedInStep_ = false;
    int depth_ = 0;
    Vector3 scale_;   ///< at the last rebuild
    Pose pose_;
    Pose previousPose_;   ///< one step earlier

    std::vector<ColliderProxy*> colliders_;
    std::vector<ColliderProxy*> parts_;
    std::vector<JointConstraint*> constraints_;
    LayerMask solidLayers_;    ///< of the parts that are no triggers
    LayerMask wantedLayers_;   ///< by those parts

    btTransform objectInBody_ = btTransform::getIdentity();
    btVector3 velocityBeforeStep_ = Uniform(0);
    Pose stillPose_;   ///< it has stayed close to this one for `stillSeconds_`
    btScalar stillSeconds_ = 0;
    std::unique_ptr<btCompoundShape> compound_;
    btRigidBody body_{0, nullptr, nullptr};
};

}
