/*
 * Keeps a Bullet body in step with a transform and carries it through the simulation's steps. A
 * change only queues a rebuild, which takes the actor out of its simulation, reads the transform,
 * joins the colliders' shapes into a compound, sets mass and inertia and enters again. Around each
 * step, BeginStep turns loads, gravity and drag into velocities, and EndStep records the new pose
 * beside the previous one, from which the Show methods write the transform. The body's own
 * transform is the centre of mass frame, so objectInBody_ stands between it and the object's pose.
 */
#include "engine/physics/bullet/Actor.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/bullet/JointConstraint.h"
#include "engine/physics/bullet/Simulation.h"
#include <LinearMath/btTransformUtil.h>

namespace engine::bullet {

constexpr btScalar Gravity = 9.81;
/// Bullet takes a mass of 0 for a static body.
constexpr btScalar MinMass = 1e-7;
constexpr btScalar SecondsUntilRest = 0.5;
/// A body that stays this close to a pose doesn't count as moving. The turn is the sine of half an angle.
constexpr float StillDistance = 0.02f;
constexpr float StillTurn = 0.01f;

Actor::Actor(Transform& transform, Rigidbody* owner) : owner_(owner), link_(transform), pose_(link_.Shown()), previousPose_(pose_) {
    body_.setUserPointer(this);
    body_.setFlags(0);   // turns the gyroscopic force off
    body_.setCenterOfMassTransform(ToBullet(pose_));
}

void Actor::Enable() {
    system_ = &PhysicsSystem::Current();
    Invalidate();
}

void Actor::Disable() {
    Leave();
    // A queued rebuild must be cancelled while system_ is still set, since Rebuild needs it.
    if (rebuildQueued_) {
        rebuildQueued_ = false;
        system_->CancelRebuild(*this);
    }
    system_ = nullptr;
    loads = {};
}

void Actor::Invalidate() {
    // Several changes before the queue is worked off cost a single rebuild.
    if (!system_ || rebuildQueued_) return;
    rebuildQueued_ = true;
    system_->QueueRebuild(*this);
}

void Actor::Refresh() {
    ReadTransform();
    if (system_) system_->RebuildActors();
}

void Actor::Leave() {
    if (!simulation_) return;
    // This must come before the removal, as it needs both the simulation and the body's broadphase
    // handle.
    WakeNeighbours();
    while (!constraints_.empty()) constraints_.back()->Unlink();
    std::exchange(simulation_, nullptr)->Remove(*this);
    parts_.clear();
    // The body lets go of the compound before the compound is freed.
    body_.setCollisionShape(nullptr);
    compound_.reset();
}

void Actor::Rebuild() {
    Leave();
    // Outside the simulation a teleport just places the body. The queue flag is still set, so an
    // Invalidate from in here doesn't queue the actor again.
    ReadTransform();
    rebuildQueued_ = false;
    scale_ = GetTransform().LossyScale();
    depth_ = 0;
    for (auto parent = GetTransform().Parent(); parent; parent = parent->Parent()) ++depth_;
    BuildShape();
    body_.forceActivationState(ACTIVE_TAG);   // Bullet switches a body off for good once its bounds have been huge
    simulation_ = &system_->SimulationOf(GetTransform().GetGameObject().GetScene());
    simulation_->Add(*this);
    if (IsDynamic()) Wake();
    else WakeNeighbours();
}

void Actor::BuildShape() {
    MassMoments moments;
    solidLayers_ = {};
    wantedLayers_ = {};
    for (auto proxy : colliders_) {
        proxy->Prepare();
        auto geometry = proxy->GetGeometry();
        if (geometry) parts_.push_back(proxy);
        // A trigger becomes a part too, but adds neither mass nor layers.
        if (!geometry || proxy->IsTrigger()) continue;
        moments += geometry->moments.Transformed(proxy->PoseInActor() * geometry->offset);
        solidLayers_ = solidLayers_ | proxy->Layer();
        wantedLayers_ = wantedLayers_ | proxy->WantedLayers();
    }
    // This comes before the compound is filled, because it sets objectInBody_, which places the
    // children.
    SetMassProperties(owner_ ? moments.MainAxes() : MassFrame());

    compound_ = std::make_unique<btCompoundShape>(true, int(parts_.size()));
    for (auto part : parts_) {
        auto geometry = part->GetGeometry();
        // Children lie relative to the centre of mass: if that is at (0, 1, 0) without a turn, a
        // shape at the object's origin goes to (0, -1, 0).
        compound_->addChildShape(objectInBody_ * part->PoseInActor() * geometry->offset, geometry->shape.get());
    }
    body_.setCollisionShape(compound_.get());
}

void Actor::SetMassProperties(const MassFrame& massFrame) {
    auto frame = massFrame.frame;
    // A centre set by the game replaces only the origin; the axes and the inertia found from the
    // colliders stay.
    if (settings.centerOfMass) frame.setOrigin(ToBullet(*settings.centerOfMass));
    // ObjectPose still uses the old objectInBody_ here, so the object stays in place while
    // Bullet's frame shifts within it.
    auto bodyPose = ObjectPose() * frame;
    objectInBody_ = frame.inverse();
    auto mass = IsDynamic() ? std::max<btScalar>(settings.mass, MinMass) : 0;
    auto& inertia = massFrame.inertiaPerMass;
    body_.setMassProps(mass, inertia * mass);
    body_.setCenterOfMassTransform(bodyPose);
    // The threshold is an energy per mass, v * v / 2, so the default of 0.005 gives a speed of
    // sqrt(0.01) = 0.1. For the spin, the largest inertia yields the lowest limit.
    btScalar twiceEnergy = 2 * btScalar(settings.sleepThreshold);
    body_.setSleepingThresholds(std::sqrt(twiceEnergy), std::sqrt(twiceEnergy / inertia[inertia.maxAxis()]));
}

void Actor::AddCollider(ColliderProxy& proxy) {
    colliders_.push_back(&proxy);
    Invalidate();
}

void Actor::RemoveCollider(ColliderProxy& proxy) {
    Leave();   // at once, since the collider's shape may be freed
    std::erase(colliders_, &proxy);
    Invalidate();
}

/// For a concave shape the index names a triangle; such a shape is always its actor's only part.
ColliderProxy& Actor::PartAt(int index) const { return *parts_[parts_.size() == 1 ? 0 : std::size_t(index)]; }

Aabb Actor::BoundsOfPart(int index) const {
    return BoundsOf({compound_->getChildShape(index), body_.getWorldTransform() * compound_->getChildTransform(index)});
}

bool Actor::MayBlock(const Actor& other) const {
    if (!settings.detectCollisions || !other.settings.detectCollisions) return false;
    // Each side keeps the solid layers that the other's body doesn't exclude. Exclusions by single
    // colliders and ignored pairs aren't looked at, which is why the answer may be true too often.
    auto own = solidLayers_ & ~other.settings.excludeLayers;
    auto others = other.solidLayers_ & ~settings.excludeLayers;
    if (!own.bits || !others.bits) return false;
    return (wantedLayers_ & others).bits || (other.wantedLayers_ & own).bits;
}

/// Bullet doesn't wake sleeping bodies when their support appears, moves or vanishes.
void Actor::WakeNeighbours() {
    simulation_->VisitActors({body_.getBroadphaseHandle()->m_aabbMin, body_.getBroadphaseHandle()->m_aabbMax}, [this](Actor& other) {
        if (MayBlock(other)) other.Wake();
    });
    for (auto constraint : constraints_) constraint->WakeBodies();
}

const Pose& Actor::CurrentPose() {
    ReadTransform();
    return pose_;
}

void Actor::ReadTransform() {
    if (link_.HasChanged()) {
        // A new pose only moves the body, but the scale is built into the shapes, so a new scale
        // needs a rebuild.
        if (auto pose = link_.Read(pose_); pose != pose_) Teleport(pose);
        if (!NearlyEqual(GetTransform().LossyScale(), scale_)) Invalidate();
    }
    for (auto proxy : colliders_)
        if (proxy->HasMovedInActor()) Invalidate();
}

void Actor::Teleport(const Pose& pose) {
    if (!std::isfinite(pose.position.Sum())) return;   // huge offsets and scales of the ancestors can overflow
    pose_ = pose;
    // With both poses equal, interpolation doesn't glide across the jump.
    previousPose_ = pose;
    // The neighbours are searched within the body's current bounds: here those at the old place,
    // and after UpdateBounds those at the new one.
    if (simulation_) WakeNeighbours();
    body_.setCenterOfMassTransform(ToBullet(pose) * objectInBody_.inverse());
    if (!simulation_) return;
    Wake();
    simulation_->UpdateBounds(*this);
    WakeNeighbours();
}

void Actor::Correct(const btTransform& bodyPose) {
    body_.setCenterOfMassTransform(bodyPose);
    // Makes EndStep take over the pose even if the body was asleep when the step began.
    movedInStep_ = true;
    if (!IsAwake()) Wake();   // waking an active body would keep it from ever coming to rest
    simulation_->UpdateBounds(*this);
}

void Actor::Show(const Pose& pose) {
    if (pose == link_.Shown()) {
        if (!link_.HasChanged()) return;
        // an ancestor has moved: a dynamic body stays where it is, anything else is carried along
        if (!IsDynamic()) return ReadTransform();
    }
    // Accepting the colliders' new versions after the write spares the next ReadTransform from
    // measuring their poses again.
    link_.Write(pose);
    for (auto proxy : colliders_) proxy->FollowActor();
}

void Actor::ShowTruePose() { Show(pose_); }

void Actor::ShowInterpolatedPose(float sinceStep, float stepSeconds) {
    if (settings.interpolation == RigidbodyInterpolation::None || !IsDynamic() || pose_ == previousPose_) return Show(pose_);
    if (settings.interpolation == RigidbodyInterpolation::Interpolate) {
        // For example, 0.005 s after a step of 0.02 s the share is 0.25, a quarter of the way from
        // the previous pose to the latest. What is shown thus lags behind the simulation.
        auto share = sinceStep / stepSeconds;
        return Show({Vector3::Lerp(previousPose_.position, pose_.position, share),
                     Quaternion::Lerp(previousPose_.rotation, pose_.rotation, share)});
    }
    btTransform ahead;
    // The body turns about its centre of mass, so that frame is moved ahead and only then
    // converted to the object's pose.
    btTransformUtil::integrateTransform(body_.getWorldTransform(), body_.getLinearVelocity(), body_.getAngularVelocity(), sinceStep, ahead);
    Show(FromBullet(ahead * objectInBody_));
}

void Actor::Wake() {
    body_.activate();
    // Without the reset, stillness counted earlier could send the body back to rest at the next
    // step.
    stillSeconds_ = 0;
}

void Actor::Stop() {
    body_.setLinearVelocity(Uniform(0));
    body_.setAngularVelocity(Uniform(0));
    loads = {};
}

/// Bullet's own damping is a share per second of at most 1; a drag of 5 would stop a body dead.
static btVector3 Slowed(btVector3 velocity, btScalar drag, btScalar seconds, btScalar maxSpeed) {
    // A drag of 5 over 0.02 s leaves 1 - 0.1 = 0.9 of the velocity. A drag above 50 would make the
    // factor negative and reverse the motion, hence the floor of 0.
    velocity *= std::max(0.0, 1 - drag * seconds);
    auto square = velocity.length2();
    return square > maxSpeed * maxSpeed ? velocity * (maxSpeed / std::sqrt(square)) : velocity;
}

void Actor::BeginStep(btScalar seconds, btScalar loadSeconds) {
    // Stored for sleeping and static bodies too, since a contact's relative velocity is computed
    // from both actors.
    velocityBeforeStep_ = body_.getLinearVelocity();
    if (!IsAwake()) return;
    movedInStep_ = true;
    // The loads act once and are then cleared: a force of 10 on a mass of 2 for 0.02 s adds 10 *
    // 0.5 * 0.02 = 0.1 to the speed.
    auto velocity = velocityBeforeStep_ + (loads.acceleration + loads.force * body_.getInvMass()) * loadSeconds;
    velocity += ToBullet(settings.steadyAcceleration) * seconds;
    if (settings.useGravity) velocity.setY(velocity.y() - Gravity * seconds);
    auto spin = body_.getAngularVelocity() + (loads.angularAcceleration + body_.getInvInertiaTensorWorld() * loads.torque) * loadSeconds;
    body_.setLinearVelocity(Slowed(velocity, settings.drag, seconds, settings.maxLinearVelocity));
    body_.setAngularVelocity(Slowed(spin, settings.angularDrag, seconds, settings.maxAngularVelocity));
    loads = {};
}

void Actor::EndStep(btScalar seconds) {
    // Done before the early return, so that both poses become equal once the body rests and
    // interpolation ends.
    previousPose_ = pose_;
    if (!movedInStep_ && !IsAwake()) {
        stillSeconds_ = 0;   // it may be woken by another body that touches it
        return;
    }
    movedInStep_ = false;
    pose_ = FromBullet(ObjectPose());
    simulation_->UpdateBounds(*this);
    RestIfStill(seconds);
}

void Actor::RestIfStill(btScalar seconds) {
    // The turn since the reference pose. The squared length of its vector part is the same for a
    // quaternion and its negative, which mean the same rotation.
    auto turn = Quaternion::Inverse(stillPose_.rotation) * pose_.rotation;
    auto hasTurned = Vector3(turn.x, turn.y, turn.z).SqrMagnitude() > StillTurn * StillTurn;
    // The reference moves only when the body has left its surroundings, so slow drift is noticed
    // too: at 0.01 per step, the third step is 0.03 away and restarts the clock.
    if (hasTurned || Vector3::Distance(pose_.position, stillPose_.position) > StillDistance) {
        stillPose_ = pose_;
        stillSeconds_ = 0;
    }
    stillSeconds_ += seconds;
    // This only offers the body for sleep: Bullet puts an island to rest when none of its bodies
    // is still active.
    if (stillSeconds_ > SecondsUntilRest && body_.getActivationState() == ACTIVE_TAG) body_.setActivationState(WANTS_DEACTIVATION);
}

}
