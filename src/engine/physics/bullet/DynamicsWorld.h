#pragma once
#include "engine/physics/bullet/PairCache.h"
#include <BulletCollision/BroadphaseCollision/btDbvtBroadphase.h>
#include <BulletCollision/CollisionDispatch/btDefaultCollisionConfiguration.h>
#include <BulletDynamics/ConstraintSolver/btSequentialImpulseConstraintSolver.h>
#include <BulletDynamics/Dynamics/btDiscreteDynamicsWorld.h>

namespace engine::bullet {

/// Bullet's solver, with soft joint rows that stay stable however soft they are.
class SoftRowSolver final : public btSequentialImpulseConstraintSolver {
    void convertJoints(btTypedConstraint** constraints, int count, const btContactSolverInfo& info) override;
};

/// Lets only those actors form a pair that may block each other.
class ActorPairFilter final : public btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override;
};

/// What a Bullet world is made of. A base class of `DynamicsWorld`, so that it exists before and after the world.
struct DynamicsWorldParts {
    ActorPairFilter pairFilter;
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    PairCache pairs;
    btDbvtBroadphase broadphase{&pairs};
    SoftRowSolver solver;
};

/// Small islands that are solved together.
struct IslandBatch {
    std::vector<btCollisionObject*> bodies;
    std::vector<btPersistentManifold*> manifolds;
    std::vector<btTypedConstraint*> joints;
};

/// Bullet's world for actors: without gravity or damping of its own, with filters and materials for each collider.
class DynamicsWorld final : private DynamicsWorldParts, public btDiscreteDynamicsWorld {
public:
    DynamicsWorld();

private:
    /// Actors update their bounds whenever they move, so that queries find them between steps.
    void updateAabbs() override {}
    /// The prediction serves only Bullet's damping and its continuous detection, which doesn't work on compounds.
    void predictUnconstraintMotion(btScalar /*seconds*/) override {}
    /// Joins only bodies that touch. Bullet joins all whose padded bounds overlap, so that a crowd never sleeps.
    void calculateSimulationIslands() override;
    void solveConstraints(btContactSolverInfo& info) override;

    IslandBatch batch_;   ///< kept for its capacity
};

}
