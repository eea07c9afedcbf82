#include "engine/physics/bullet/DynamicsWorld.h"
#include "engine/physics/bullet/Actor.h"
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btSimulationIslandManager.h>
#include <algorithm>
#include <span>
#include <vector>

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

/// Returns false only for actors whose shapes can't meet in this step.
bool MayTouch(const btBroadphaseProxy& proxy, const btBroadphaseProxy& otherProxy) {
    if (!TestAabbAgainstAabb2(proxy.m_aabbMin, proxy.m_aabbMax, otherProxy.m_aabbMin, otherProxy.m_aabbMax)) return false;
    auto& actor = Actor::Of(*static_cast<const btCollisionObject*>(proxy.m_clientObject));
    auto& other = Actor::Of(*static_cast<const btCollisionObject*>(otherProxy.m_clientObject));
    if (actor.Parts().size() != 1 || other.Parts().size() != 1) return true;
    if (!actor.PartAt(0).Blocks(other.PartAt(0))) return false;
    auto box = actor.BoundsOfPart(0), otherBox = other.BoundsOfPart(0);
    return TestAabbAgainstAabb2(box.min, box.max, otherBox.min, otherBox.max);
}

bool IsActive(const btBroadphaseProxy& proxy) { return static_cast<const btCollisionObject*>(proxy.m_clientObject)->isActive(); }

/// Bullet gives each pair whose padded bounds overlap a cache for the contacts of its parts. Most pairs never need one.
void FindContacts(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
    if (!IsActive(*pair.m_pProxy0) && !IsActive(*pair.m_pProxy1)) return;
    if (!pair.m_algorithm && !MayTouch(*pair.m_pProxy0, *pair.m_pProxy1)) return;
    btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
    if (!pair.m_algorithm) return;
    btManifoldArray manifolds;
    pair.m_algorithm->getAllContactManifolds(manifolds);
    if (manifolds.size() > 0) return;
    pair.m_algorithm->~btCollisionAlgorithm();
    dispatcher.freeCollisionAlgorithm(pair.m_algorithm);
    pair.m_algorithm = nullptr;
}

bool HasContacts(const btPersistentManifold* manifold) { return manifold->getNumContacts() > 0; }

/// Either body may be static, and then belongs to no island.
int IslandOf(const btTypedConstraint& joint) {
    const auto island = joint.getRigidBodyA().getIslandTag();
    return island >= 0 ? island : joint.getRigidBodyB().getIslandTag();
}

struct ByIsland {
    bool operator()(const btTypedConstraint* joint, int island) const { return IslandOf(*joint) < island; }
    bool operator()(int island, const btTypedConstraint* joint) const { return island < IslandOf(*joint); }
};

/// Solves small islands together, as Bullet's own callback does. That one searches all joints of the world for those of each island.
class IslandSolver final : public btSimulationIslandManager::IslandCallback {
public:
    IslandSolver(btDiscreteDynamicsWorld& world, const btContactSolverInfo& info, std::span<btTypedConstraint* const> sortedJoints,
                 IslandBatch& batch)
        : world_(world), info_(info), joints_(sortedJoints), batch_(batch) {}

    void processIsland(btCollisionObject** bodies, int bodyCount, btPersistentManifold** manifolds, int manifoldCount,
                       int island) override {
        const auto [firstJoint, endOfJoints] = std::equal_range(joints_.begin(), joints_.end(), island, ByIsland());
        batch_.bodies.insert(batch_.bodies.end(), bodies, bodies + bodyCount);
        // one without contacts may lead to a body of another island
        std::copy_if(manifolds, manifolds + manifoldCount, std::back_inserter(batch_.manifolds), HasContacts);
        batch_.joints.insert(batch_.joints.end(), firstJoint, endOfJoints);
        if (int(batch_.joints.size() + batch_.manifolds.size()) > info_.m_minimumSolverBatchSize) SolveBatch();
    }

    void SolveBatch() {
        world_.getConstraintSolver()->solveGroup(batch_.bodies.data(), int(batch_.bodies.size()), batch_.manifolds.data(),
                                                 int(batch_.manifolds.size()), batch_.joints.data(), int(batch_.joints.size()), info_,
                                                 world_.getDebugDrawer(), world_.getDispatcher());
        batch_.bodies.clear();
        batch_.manifolds.clear();
        batch_.joints.clear();
    }

private:
    btDiscreteDynamicsWorld& world_;
    const btContactSolverInfo& info_;
    std::span<btTypedConstraint* const> joints_;
    IslandBatch& batch_;
};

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
    dispatcher.setNearCallback(FindContacts);
    // Bullet keeps these three for the whole process
    gCompoundChildShapePairCallback = ShapesCollide;
    gCompoundCompoundChildShapePairCallback = ShapesCollide;
    gDeactivationTime = SecondsUntilSleep;
}

void DynamicsWorld::calculateSimulationIslands() {
    int count = 0;
    for (int i = 0; i < getNumCollisionObjects(); ++i) {
        auto& body = *getCollisionObjectArray()[i];
        body.setCompanionId(-1);
        if (!body.isStaticOrKinematicObject()) body.setIslandTag(count++);
    }
    m_islandManager->initUnionFind(count);
    auto join = [&](const btCollisionObject& body, const btCollisionObject& other) {
        if (!body.isStaticOrKinematicObject() && !other.isStaticOrKinematicObject())
            m_islandManager->getUnionFind().unite(body.getIslandTag(), other.getIslandTag());
    };
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
        if (auto manifold = dispatcher.getManifoldByIndexInternal(i); HasContacts(manifold))
            join(*manifold->getBody0(), *manifold->getBody1());
    for (int i = 0; i < m_constraints.size(); ++i) join(m_constraints[i]->getRigidBodyA(), m_constraints[i]->getRigidBodyB());
    m_islandManager->storeIslandActivationState(this);
}

void DynamicsWorld::solveConstraints(btContactSolverInfo& info) {
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) PrepareContacts(*dispatcher.getManifoldByIndexInternal(i), info);
    m_sortedConstraints.copyFromArray(m_constraints);
    m_sortedConstraints.quickSort([](auto* joint, auto* other) { return IslandOf(*joint) < IslandOf(*other); });
    IslandSolver islands(*this, info,
                         {m_sortedConstraints.size() ? &m_sortedConstraints[0] : nullptr, std::size_t(m_sortedConstraints.size())}, batch_);
    solver.prepareSolve(getNumCollisionObjects(), dispatcher.getNumManifolds());
    m_islandManager->buildAndProcessIslands(&dispatcher, this, &islands);
    islands.SolveBatch();
    solver.allSolved(info, getDebugDrawer());
}

}
