#include "engine/physics/bullet/Simulation.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/bullet/HeightField.h"
#include "engine/physics/bullet/JointConstraint.h"

namespace engine::bullet {

namespace {

/// In longer steps, small items sink into the ground.
constexpr btScalar MaxStepSeconds = 0.02;
/// How far above the terrain a lifted body's centre is put.
constexpr btScalar LiftClearance = 0.01;
/// A body is swept when its way in one step exceeds a quarter of its thickness, taken within these limits.
constexpr btScalar MinSweptWay = 0.05;
constexpr btScalar MaxSweptWay = 0.2;
/// How deep a swept body is left in the obstacle, so that the next step finds the contact.
constexpr btScalar StopDepth = 0.02;

/// Passes the actors that the broadphase finds, in a box or along a ray, to a visitor.
struct ActorVisitor final : btBroadphaseRayCallback {
    game::FunctionRef<void(Actor&)> visit;

    explicit ActorVisitor(game::FunctionRef<void(Actor&)> visit) : visit(visit) {}
    bool process(const btBroadphaseProxy* proxy) override {
        visit(Actor::Of(*static_cast<const btCollisionObject*>(proxy->m_clientObject)));
        return true;
    }
};

auto ForEachPart(game::FunctionRef<void(ColliderProxy&)> visit) {
    return [visit](Actor& actor) {
        for (auto part : actor.Parts()) visit(*part);
    };
}

/// Inserts behind the last element whose key is not greater.
template <class T, class Key> void InsertSorted(std::vector<T*>& list, T& element, Key (T::*key)() const) {
    auto isBefore = [key](const T* a, const T* b) { return (a->*key)() < (b->*key)(); };
    list.insert(std::upper_bound(list.begin(), list.end(), &element, isBefore), &element);
}

/// Whether the body could sink noticeably into an obstacle on a way of this length.
bool NeedsSweep(const btRigidBody& body, btScalar way) {
    if (way <= MinSweptWay) return false;
    auto box = BoundsOf({body.getCollisionShape(), btTransform::getIdentity()});
    auto size = box.max - box.min;
    return way > std::min(size[size.minAxis()] / 4, MaxSweptWay);
}

/// Other dynamic bodies have moved too, so a sweep against them would tell nothing. A terrain lifts what gets through it.
bool StopsSweep(const ColliderProxy& obstacle, const ColliderProxy& moving) {
    auto& actor = *moving.GetActor();
    auto& other = *obstacle.GetActor();
    if (other.IsDynamic() || !obstacle.GetGeometry()->shape->isConvex()) return false;
    return actor.MayBlock(other) && moving.Blocks(obstacle) && actor.Body().checkCollideWith(&other.Body());
}

/// Returns how much of the way that it has just come the part could move before it was `StopDepth` inside an obstacle.
btScalar FreeLength(Simulation& simulation, const ColliderProxy& part, const btVector3& way) {
    auto free = way.length();
    auto start = part.Placed();
    start.pose.getOrigin() -= way;
    auto sweep = Sweep::Of(start, FromBullet(way), float(free));
    if (!sweep) return free;
    sweep->stopsInOverlap = false;
    simulation.VisitCandidates(*sweep, [&](ColliderProxy& obstacle) {
        auto touch = StopsSweep(obstacle, part) ? FindTouch(*sweep, obstacle.Placed()) : std::nullopt;
        if (touch) free = std::min(free, touch->distance + StopDepth / -touch->normal.dot(sweep->direction));
    });
    return free;
}

/// Takes a fast body back to the first obstacle on the way of its last step. It keeps its velocity, so that the next step's contact
/// has the bounce, the friction and the collision calls of the full impact.
void StopAtFirstObstacle(Simulation& simulation, Actor& actor, btScalar seconds) {
    if (!actor.IsAwake() || actor.Parts().empty()) return;
    auto& body = actor.Body();
    auto way = body.getLinearVelocity() * seconds;
    auto length = way.length();
    if (!NeedsSweep(body, length)) return;
    auto free = length;
    for (auto part : actor.Parts())
        if (!part->IsTrigger()) free = std::min(free, FreeLength(simulation, *part, way));
    if (free < length) actor.Correct(Translation(way * (free / length - 1)) * body.getWorldTransform());
}

}

void Simulation::Add(Actor& actor) {
    InsertSorted(actors_, actor, &Actor::Depth);
    for (auto part : actor.Parts()) {
        if (part->IsTrigger()) triggers_.push_back(part);
        else if (dynamic_cast<const HeightField*>(part->GetGeometry())) terrains_.push_back(part);
    }
    world_.addRigidBody(&actor.Body());
    UpdateBounds(actor);   // adds the padding within which contacts are kept
}

void Simulation::Remove(Actor& actor) {
    std::erase(actors_, &actor);
    for (auto part : actor.Parts()) std::erase(part->IsTrigger() ? triggers_ : terrains_, part);
    world_.removeRigidBody(&actor.Body());
}

void Simulation::Add(JointConstraint& constraint) {
    InsertSorted(constraints_, constraint, &JointConstraint::Id);
    world_.addConstraint(&constraint, true);
    // Bullet stops updating the contacts between the two bodies, but would go on solving those that exist
    auto connected = constraint.getRigidBodyA().getBroadphaseHandle();
    auto pairs = world_.getPairCache();
    if (auto pair = connected ? pairs->findPair(connected, constraint.getRigidBodyB().getBroadphaseHandle()) : nullptr)
        pairs->cleanOverlappingPair(*pair, world_.getDispatcher());
}

void Simulation::Remove(JointConstraint& constraint) {
    std::erase(constraints_, &constraint);
    world_.removeConstraint(&constraint);
}

void Simulation::Simulate(btScalar seconds) {
    if (isSendingMessages_) throw game::InvalidOperationError("A physics scene can't be stepped from its own collision calls.");
    // the tolerance keeps a time that is a float's rounding above a whole number of steps from taking one more
    auto steps = int(std::ceil(seconds / MaxStepSeconds - 1e-4));
    // forces that were added before the call act for its whole time
    for (int i = 0; i < steps; ++i) Step(seconds / steps, i == 0 ? seconds : seconds / steps);
}

void Simulation::Step(btScalar seconds, btScalar loadSeconds) {
    ReadTransforms();
    system_.LinkJoints();
    ProjectJoints();   // or the solver would fling the rest of a teleported chain after its head
    for (auto actor : actors_) actor->BeginStep(seconds, loadSeconds);
    world_.stepSimulation(seconds, 0);
    for (auto actor : actors_) StopAtFirstObstacle(*this, *actor, seconds);
    ProjectJoints();
    for (auto terrain : terrains_) {
        if (!LiftOntoTerrain(*terrain)) continue;
        PullChainsAfterTheirEnds();
        LiftOntoTerrain(*terrain);   // the pull may have drawn another link under
    }
    for (auto actor : actors_) {
        actor->EndStep(seconds);
        actor->ShowTruePose();
    }

    messages_.AddCollisions(*world_.getDispatcher());
    for (auto trigger : triggers_) FindTriggerOverlaps(*trigger);
    isSendingMessages_ = true;
    messages_.Send();
    isSendingMessages_ = false;
}

void Simulation::ReadTransforms() {
    for (auto actor : actors_) actor->ReadTransform();
    system_.RebuildActors();
}

void Simulation::ProjectJoints() {
    for (auto constraint : constraints_) constraint->Project();
}

void Simulation::PullChainsAfterTheirEnds() {
    for (auto constraint = constraints_.rbegin(); constraint != constraints_.rend(); ++constraint) (*constraint)->PullConnectedBody();
}

/// The terrain's triangles have no thickness, so a fast or hard-pressed body gets through them.
bool Simulation::LiftOntoTerrain(const ColliderProxy& terrain) {
    auto& field = static_cast<const HeightField&>(*terrain.GetGeometry());
    auto terrainPose = terrain.GetActor()->ObjectPose();
    auto toTerrain = terrainPose.inverse();
    auto up = terrainPose.getBasis().getColumn(1);
    auto lifted = false;
    for (auto actor : actors_) {
        auto& body = actor->Body();
        auto depth = actor->IsAwake() ? field.DepthOf(toTerrain(body.getCenterOfMassPosition())) : std::nullopt;
        auto& parts = actor->Parts();
        if (!depth || std::none_of(parts.begin(), parts.end(), [&](auto part) { return part->Blocks(terrain); })) continue;
        actor->Correct(Translation(up * (*depth + LiftClearance)) * body.getWorldTransform());
        body.setLinearVelocity(body.getLinearVelocity() - up * std::min(0.0, up.dot(body.getLinearVelocity())));
        lifted = true;
    }
    return lifted;
}

void Simulation::FindTriggerOverlaps(const ColliderProxy& trigger) {
    auto placed = trigger.Placed();
    auto& actor = *trigger.GetActor();
    auto triggerListens = ContactMessages::ListensToTriggers(trigger);
    VisitCandidates(BoundsOf(placed), [&](ColliderProxy& other) {
        auto& otherActor = *other.GetActor();
        if (&otherActor == &actor || (!actor.Owner() && !otherActor.Owner()) || !trigger.Meets(other)) return;
        if (other.IsTrigger() && other.Id() < trigger.Id()) return;   // found from the other side
        if (!triggerListens && !ContactMessages::ListensToTriggers(other)) return;
        if (Overlaps(placed, other.Placed())) messages_.AddTriggerOverlap(trigger, other);
    });
}

void Simulation::ShowInterpolatedPoses(float sinceStep, float stepSeconds) {
    auto isInterpolated = [](Actor* actor) { return actor->settings.interpolation != RigidbodyInterpolation::None; };
    if (std::none_of(actors_.begin(), actors_.end(), isInterpolated)) return;
    ReadTransforms();
    for (auto actor : actors_) actor->ShowInterpolatedPose(sinceStep, stepSeconds);
    showsInterpolatedPoses_ = true;
}

void Simulation::ShowTruePoses() {
    if (!showsInterpolatedPoses_) return;
    showsInterpolatedPoses_ = false;
    ReadTransforms();
    for (auto actor : actors_) actor->ShowTruePose();
}

void Simulation::VisitActors(const Aabb& box, game::FunctionRef<void(Actor&)> visit) {
    ActorVisitor visitor(visit);
    world_.getBroadphase()->aabbTest(box.min, box.max, visitor);
}

void Simulation::VisitCandidates(const Aabb& box, game::FunctionRef<void(ColliderProxy&)> visit) { VisitActors(box, ForEachPart(visit)); }

void Simulation::VisitCandidates(const Sweep& sweep, game::FunctionRef<void(ColliderProxy&)> visit) {
    auto visitParts = ForEachPart(visit);
    ActorVisitor visitor(visitParts);
    for (int axis = 0; axis < 3; ++axis) {
        visitor.m_rayDirectionInverse[axis] = sweep.direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / sweep.direction[axis];
        visitor.m_signs[axis] = sweep.direction[axis] < 0;
    }
    visitor.m_lambda_max = sweep.length;
    world_.getBroadphase()->rayTest(sweep.PositionAt(0), sweep.PositionAt(sweep.length), visitor, sweep.extent.min, sweep.extent.max);
}

std::optional<RaycastHit> Simulation::CastNearest(const Sweep& sweep, game::FunctionRef<bool(const ColliderProxy&)> accepts) {
    std::optional<RaycastHit> nearest;
    auto shortened = sweep;
    VisitCandidates(sweep, [&](ColliderProxy& proxy) {
        auto hit = accepts(proxy) ? proxy.Cast(shortened) : std::nullopt;
        if (!hit) return;
        shortened.length = hit->distance;
        nearest = std::move(hit);
    });
    return nearest;
}

std::optional<RaycastHit> Simulation::SweepCollider(const ColliderProxy& moving, const Sweep& sweep, QueryTriggerInteraction triggers) {
    return CastNearest(sweep, [&](const ColliderProxy& other) {
        return other.GetActor() != moving.GetActor() && moving.Meets(other) && other.IsFoundBy(triggers);
    });
}

}
