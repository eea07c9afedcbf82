#include "engine/physics/bullet/DynamicsWorld.h"
#include "engine/physics/bullet/Actor.h"
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>

namespace engine::bullet {

namespace {

constexpr int SolverIterations = 10;
constexpr btScalar SecondsUntilSleep = 0.4;
/// Slower impacts don't bounce, so that a bouncy body comes to rest.
constexpr btScalar MinBounceSpeed = 1;

bool ShapesCollide(const btCollisionShape* first, const btCollisionShape* second) {
    auto proxy = static_cast<const ColliderProxy*>(first->getUserPointer());
    auto other = static_cast<const ColliderProxy*>(second->getUserPointer());
    return !proxy || !other || proxy->Blocks(*other);   // a compound has no proxy; its children are asked next
}

btScalar Friction(const Collider& collider) {
    return collider.sharedMaterial ? collider.sharedMaterial->friction : PhysicMaterial::DefaultFriction;
}
btScalar Bounciness(const Collider& collider) { return collider.sharedMaterial ? collider.sharedMaterial->bounciness : 0; }
btScalar DepenetrationLimit(const Actor& actor) { return actor.IsDynamic() ? actor.settings.maxDepenetrationVelocity : SIMD_INFINITY; }

void PrepareContacts(btPersistentManifold& manifold, const btContactSolverInfo& info) {
    auto& first = Actor::Of(*manifold.getBody0());
    auto& second = Actor::Of(*manifold.getBody1());
    auto maxPush = std::min(DepenetrationLimit(first), DepenetrationLimit(second)) * info.m_timeStep;
    for (int i = 0; i < manifold.getNumContacts(); ++i) {
        auto& point = manifold.getContactPoint(i);
        auto& collider = first.PartAt(point.m_index0).collider;
        auto& other = second.PartAt(point.m_index1).collider;
        point.m_combinedFriction = (Friction(collider) + Friction(other)) / 2;
        point.m_combinedRestitution = (Bounciness(collider) + Bounciness(other)) / 2;
        if (point.getDistance() >= 0) continue;
        point.m_contactPointFlags |= BT_CONTACT_FLAG_HAS_CONTACT_ERP;
        point.m_contactERP = std::min(info.m_erp2, maxPush / -point.getDistance());
    }
}

}

/// Bullet leaves a row's softness out of its effective mass, which diverges once the softness is large.
void SoftRowSolver::convertJoints(btTypedConstraint** constraints, int count, const btContactSolverInfo& info) {
    btSequentialImpulseConstraintSolver::convertJoints(constraints, count, info);
    for (int i = 0; i < m_tmpSolverNonContactConstraintPool.size(); ++i) {
        auto& row = m_tmpSolverNonContactConstraintPool[i];
        if (row.m_cfm == 0) continue;
        auto factor = 1 / (1 + row.m_cfm * row.m_jacDiagABInv);
        row.m_rhs *= factor;
        row.m_jacDiagABInv *= factor;
        row.m_cfm *= row.m_jacDiagABInv;
    }
}

bool ActorPairFilter::needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const {
    auto& body = *static_cast<const btCollisionObject*>(first->m_clientObject);
    auto& other = *static_cast<const btCollisionObject*>(second->m_clientObject);
    return !(body.isStaticObject() && other.isStaticObject()) && Actor::Of(body).MayBlock(Actor::Of(other));
}

DynamicsWorld::DynamicsWorld() : btDiscreteDynamicsWorld(&dispatcher, &broadphase, &solver, &configuration) {
    setGravity(Uniform(0));
    getSolverInfo().m_numIterations = SolverIterations;
    getSolverInfo().m_restitutionVelocityThreshold = MinBounceSpeed;
    getPairCache()->setOverlapFilterCallback(&pairFilter);
    // Bullet keeps these three for the whole process
    gCompoundChildShapePairCallback = ShapesCollide;
    gCompoundCompoundChildShapePairCallback = ShapesCollide;
    gDeactivationTime = SecondsUntilSleep;
}

void DynamicsWorld::solveConstraints(btContactSolverInfo& info) {
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) PrepareContacts(*dispatcher.getManifoldByIndexInternal(i), info);
    btDiscreteDynamicsWorld::solveConstraints(info);
}

}
