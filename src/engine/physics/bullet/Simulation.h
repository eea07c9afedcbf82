#pragma once
#include "base/FunctionRef.h"
#include "engine/physics/bullet/Actor.h"
#include "engine/physics/bullet/ContactMessages.h"
#include "engine/physics/bullet/DynamicsWorld.h"

namespace engine::bullet {

/// The actors and constraints of one physics scene, with their step and the search for colliders.
class Simulation {
public:
    explicit Simulation(PhysicsSystem& system) : system_(system) {}

    void Add(Actor& actor);
    void Remove(Actor& actor);
    void Add(JointConstraint& constraint);
    void Remove(JointConstraint& constraint);
    void UpdateBounds(Actor& actor) { world_.updateSingleAabb(&actor.Body()); }
    /// Parents come before their children.
    const std::vector<Actor*>& Actors() const { return actors_; }
    /// The other end of a joint without a connected body.
    btRigidBody& FixedBody() { return fixedBody_; }

    /// Throws `InvalidOperationError` when called from one of its own collision or trigger calls.
    void Simulate(btScalar seconds);
    void ShowInterpolatedPoses(float sinceStep, float stepSeconds);
    /// Undoes `ShowInterpolatedPoses`.
    void ShowTruePoses();

    // These visit whatever has bounds near the box or the sweep. A visitor must not add, remove or move actors.
    void VisitActors(const Aabb& box, game::FunctionRef<void(Actor&)> visit);
    void VisitCandidates(const Aabb& box, game::FunctionRef<void(ColliderProxy&)> visit);
    void VisitCandidates(const Sweep& sweep, game::FunctionRef<void(ColliderProxy&)> visit);
    std::optional<RaycastHit> CastNearest(const Sweep& sweep, game::FunctionRef<bool(const ColliderProxy&)> accepts);
    /// Returns the nearest hit among the colliders of other actors that `moving` meets.
    std::optional<RaycastHit> SweepCollider(const ColliderProxy& moving, const Sweep& sweep, QueryTriggerInteraction triggers);

private:
    void Step(btScalar seconds, btScalar loadSeconds);
    void ReadTransforms();
    void ProjectJoints();
    void PullChainsAfterTheirEnds();
    /// Returns whether it moved a body.
    bool LiftOntoTerrain(const ColliderProxy& terrain);
    void FindTriggerOverlaps(const ColliderProxy& trigger);

    PhysicsSystem& system_;
    btRigidBody fixedBody_{0, nullptr, nullptr};
    DynamicsWorld world_;
    std::vector<Actor*> actors_;
    std::vector<ColliderProxy*> terrains_;
    std::vector<ColliderProxy*> triggers_;
    std::vector<JointConstraint*> constraints_;   ///< in the order in which their joints were created
    ContactMessages messages_;
    bool isSendingMessages_ = false;
    bool showsInterpolatedPoses_ = false;
};

}
