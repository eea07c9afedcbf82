/*
 * Moves a snake by planning places first and pulling bodies to them afterwards. In each fixed step
 * the head's place runs along a curve to its target, weaving to both sides, and is pushed onto a
 * trail; the other places are read off that trail at equal distances. Forces then pull the bodies
 * to the places and torques align them. After a collision, or when it only steers, the chain is
 * held: the head's place is taken from its body, and on release the trail is rebuilt from where
 * the bodies are.
 */
#include "creatures/chains/TrailChain.h"
#include "core/SceneInstance.h"
#include "core/values/VectorMath.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr LinkFacts Snake{
    .drag = 5,
    .angularDrag = 2,
    .maxLinearVelocity = 1000,
    .maxAngularVelocity = 100,
    .maxDepenetrationVelocity = 50,
    .angularX = ConfigurableJointMotion::Locked,
    .angularY = ConfigurableJointMotion::Free,
    .angularZ = ConfigurableJointMotion::Locked,
    .projection = JointProjectionMode::PositionAndRotation,
};

}

void TrailChain::Start() {
    if (settings.segmentCount < 3) throw ArgumentRangeError("A chain that follows its trail needs three segments or more.");
    if (!segmentVisual_) throw ArgumentError("The segments have no visual.");
    for (int index = 0; index < settings.segmentCount; ++index) AddLink(index);
    // The trail starts from the last place and is then refilled from the bodies, so all links must
    // exist by now.
    trail_ = PathTrail::OfLength(settings.length, settings.trailSpacing, places_.back());
    RestartTrail();
    AddVisuals();
}

void TrailChain::AddVisuals() {
    // Six links have five gaps, and a visual is one spacing long, so the last link gets none.
    for (int index = 0; index + 1 < settings.segmentCount; ++index) {
        auto width = ChainBuilder::EelWidth(index, settings.segmentCount, settings.length);
        ChainBuilder::AddVisual(links_[std::size_t(index)], *segmentVisual_, {Spacing(), width * settings.visualHeight, width});
    }
    auto colliders = GetGameObject().GetComponentsInChildren<BoxCollider>();
    // Each pair is visited once: five colliders make ten pairs. The visuals must have been added
    // before.
    for (std::size_t i = 0; i < colliders.size(); ++i)
        for (std::size_t earlier = 0; earlier < i; ++earlier) Physics::IgnoreCollision(*colliders[earlier], *colliders[i]);
}

void TrailChain::AddLink(int index) {
    auto place = places_.emplace_back(Spacing() * float(index), 0, 0);
    // The component's own object becomes the head; it is put at the origin, unturned, before the
    // other links are added under it.
    if (index == 0) GetTransform().SetPositionAndRotation(place, Quaternion::identity);
    auto transform = index == 0 ? Ref(&GetTransform()) : ChainBuilder::AddStraight("Segment", GetTransform(), place);
    auto& object = transform->GetGameObject();
    ChainBuilder::AppendLink(links_, object, settings.totalMass / float(settings.segmentCount), Snake);
    object.AddComponent<ChainResetRelay>(*this);
    // The pulling force acts at the centre of mass, so it is kept at the link's origin, the point
    // that is compared with its place.
    links_.back().body->SetCenterOfMass(Vector3::zero);
}

void TrailChain::FixedUpdate() {
    if (links_.empty()) return;
    AdvancePlaces();
    DriveBodies();
}

void TrailChain::AdvancePlaces() {
    UpdateHold();
    auto unwiggled = places_.front() + headOffset_;
    auto toTarget = Target() - unwiggled;
    auto distance = toTarget.Magnitude();
    // On the target there is no direction, so it keeps the last one.
    if (auto direction = toTarget.Normalized(); direction != Vector3::zero) targetDirection_ = direction;
    if (settings.steerOnly) return TurnOnSpot(distance);

    MoveHead(unwiggled);
    // The trail of a pushed body may be a little shorter than the chain.
    auto trailLength = trail_.Length();
    // With a length of 10 and six segments the places follow at 2, 4, 6, 8 and 10 along the trail.
    for (std::size_t i = 1; i < places_.size(); ++i) places_[i] = trail_.PointAlong(std::min(Spacing() * float(i), trailLength));
    if (distance < settings.length * 0.1f) ChooseTarget();
}

void TrailChain::UpdateHold() {
    auto held = resetRequested_ || settings.steerOnly;
    // A request holds the chain for one step; a lasting contact renews it.
    resetRequested_ = false;
    // While held, the bodies may have left the old trail, and following it again would drag them
    // back.
    if (holding_ && !held) RestartTrail();
    holding_ = held;
    if (!held) return;
    places_.front() = links_.front().body->Position();
    headOffset_ = {};
}

void TrailChain::TurnOnSpot(float distance) {
    // This maps the cosine from -1 to 1 onto 0 to 1; 0.9 is a cosine of 0.8, about 37 degrees off
    // the target.
    auto facing = 0.5f + 0.5f * Vector3::Dot(TurningCurve::SwimDirection(*links_.front().transform), targetDirection_);
    if (facing > 0.9f || distance < settings.length) ChooseTarget();
}

void TrailChain::MoveHead(const Vector3& unwiggled) {
    auto way = Time::FixedDeltaTime() * settings.speed;
    if (settings.length > 0) wigglePhase_ = Mathf::Repeat(wigglePhase_ + settings.wiggleRate / settings.length * way, 2 * Mathf::PI);
    // A held place starts from the body again in each step, so it is set twice as far ahead. The
    // wiggle has already advanced by the single way.
    if (holding_) way *= 2;

    curve_.Advance(way);
    if (auto aim = (curve_.CurrentPoint() - unwiggled).Normalized(); aim != Vector3::zero) aim_ = aim;
    places_.front() += Quaternion::AngleAxis(std::sin(wigglePhase_) * settings.wiggleAngle, Vector3::up) * aim_ * way;
    // The offset leads from the woven place back to the straight course. The next step aims from
    // there, so the weaving does not add up to a drift.
    headOffset_ = unwiggled + aim_ * way - places_.front();
    trail_.Push(places_.front());
}

void TrailChain::RestartTrail() {
    trail_.Restart(links_.back().body->Position());
    // Points go in from the tail forwards, for six links 5, then 4 to 1. The head is left out
    // because MoveHead pushes its place next. At least two links are needed, or the unsigned index
    // would wrap.
    for (auto i = links_.size() - 2; i > 0; --i) trail_.Push(links_[i].body->Position());
}

void TrailChain::ChooseTarget() {
    // The new curve starts at the woven place itself, so the old offset no longer applies.
    headOffset_ = {};
    curve_.Begin(places_.front(), PickTarget(), *links_.front().transform);
}

Vector3 TrailChain::PickTarget() const {
    auto world = SceneInstance<WorldManager>::Find();
    auto host = world ? world->CurrentHost() : nullptr;
    if (host && host->GetKind() != HostKind::Empty) return host->RandomPointWithMargin(settings.length / 2);

    auto angle = Random::Range(0.0f, 2 * Mathf::PI);
    // The distance is drawn evenly rather than the area, so targets lie denser towards the middle.
    auto distance = Random::Value() * settings.targetRadius;
    auto height = Random::Range(0.0f, settings.targetHeightFactor * settings.targetRadius);
    return {std::sin(angle) * distance, height, std::cos(angle) * distance};
}

void TrailChain::DriveBodies() {
    // A held chain has only its first two links pulled; the rest are dragged by their joints and
    // turned after the one in front.
    auto pulled = holding_ ? 2 : links_.size();
    for (std::size_t i = 0; i < pulled; ++i) Pull(i);
    if (settings.steerOnly) SteerOnSpot();
    if (holding_) FollowEachOther();
    if (!settings.steerOnly) AlignAlongChain();
    if (!retargetRequested_) return;
    retargetRequested_ = false;
    // Choosing at the end lets this step finish with one consistent target.
    ChooseTarget();
}

void TrailChain::Pull(std::size_t index) {
    constexpr float PullStrength = 10;
    auto& body = *links_[index].body;
    // As an acceleration, ten times the change makes up only a part of it in a step: a fifth at
    // 0.02 seconds.
    auto change = VelocityChangeToReach(places_[index], body.Position(), body.Velocity(), Time::FixedDeltaTime());
    body.AddForce(change * PullStrength, ForceMode::Acceleration);
}

void TrailChain::SteerOnSpot() {
    constexpr float SidePush = 0.1f;
    auto look = TurningCurve::SwimRotation(targetDirection_);
    auto side = (links_.front().transform->Right() - targetDirection_).Normalized();
    for (std::size_t i = 0; i < links_.size(); ++i) {
        auto gains = settings.steering;
        // The head gets the full gain and the links behind it less and less: with six links the
        // tail gets a sixth.
        gains.proportional *= HeadShare(i);
        auto torque = turning_.Turn(*links_[i].body, look, gains);
        links_[i].body->AddForce(side * (torque.Magnitude() * SidePush), ForceMode::Acceleration);
    }
}

void TrailChain::FollowEachOther() {
    for (std::size_t i = 1; i < links_.size(); ++i) turning_.Turn(*links_[i].body, links_[i - 1].body->Rotation(), settings.following);
}

void TrailChain::AlignAlongChain() {
    auto up = settings.upsideDown ? Vector3::down : Vector3::up;
    Quaternion along;
    for (std::size_t i = 0; i < links_.size(); ++i) {
        auto& body = *links_[i].body;
        // The tail has nothing behind it, and turns like the one before.
        if (i + 1 < links_.size()) along = TurningCurve::SwimRotation(body.Position() - links_[i + 1].body->Position(), up);
        auto gains = settings.alignment;
        gains.proportional *= HeadShare(i);
        turning_.Turn(body, along, gains);
    }
}

}
