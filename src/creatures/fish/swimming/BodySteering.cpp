/*
 * Steers a fish by applying forces and turns to the bodies of its spine, once per physics step.
 * `Aim` comes first, because it sets the alignment and the target rotation that the later stages
 * read. `SwimStep` then turns the wanted speed into a distance, advances the beat's phase by it,
 * records the trail and pulls the bodies. `Turn` rotates the head, `BeatTail` swings the front of
 * the body by the new phase, and `AlignSegments` straightens the spine on request. When backing
 * off, the tail leads and the trail is not followed.
 */
#include "creatures/fish/swimming/BodySteering.h"
#include "core/values/VectorMath.h"
#include "creatures/fish/Creature.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

namespace {

constexpr float LeadingPull = 10;   ///< the factor on the pull of whatever leads: the head, or all segments when backing off
constexpr float MinBeatAlignment = 0.9f;
constexpr float BeatGrowthPerSecond = 0.5f;
constexpr float MinBeat = 0.01f;
constexpr float SurfaceClearance = 0.25f;   ///< the water above a back that is as high as it gets

// After a look rotation, these put the snout or the tail onto its direction.
const Quaternion ForwardCorrection = Quaternion::Euler(0, 90, 0);
const Quaternion ReverseCorrection = Quaternion::Euler(0, -90, 0);

Vector3 PullTowards(const Vector3& target, const Rigidbody& body) {
    return VelocityChangeToReach(target, body.Position(), body.Velocity(), Time::FixedDeltaTime());
}

void Push(Rigidbody& body, const Vector3& pull, const Vector3& flow) {
    body.AddForce(pull, ForceMode::Acceleration);
    body.AddForce(flow, ForceMode::Force);
}

/// Returns how high the body may be for its hull to stay below the surface.
float HighestPlace(const Rigidbody& body, const Collider& hull, float surfaceHeight) {
    // With the surface at 10 and a back 0.5 above the body's position, the limit is 10 - 0.25 -
    // 0.5 = 9.25. A hull that lies wholly below the position counts as 0, so it cannot raise the
    // limit.
    return surfaceHeight - SurfaceClearance - std::max(hull.GetBounds().Max().y - body.Position().y, 0.0f);
}

/// Pulls down what sticks out, as the back of a fish that darts up and the tail of one that dives from the surface do.
void KeepInWater(const BodyChain& chain, const std::vector<Ref<Collider>>& hulls, float surfaceHeight) {
    auto sink = [&](Rigidbody& body, float highest) {
        auto position = body.Position();
        if (position.y <= highest) return;
        auto pull = PullTowards({position.x, highest, position.z}, body);
        // Only the downward part is used: a body that already sinks fast enough would otherwise be
        // braked.
        body.AddForce({0, std::min(pull.y, 0.0f) * (2 * LeadingPull), 0}, ForceMode::Acceleration);
    };
    auto& segments = chain.Segments();
    // The first hull belongs to the head and hull i + 1 to segment i. The last segment is limited
    // by its position alone and needs no hull.
    sink(*chain.GetRootBody(), HighestPlace(*chain.GetRootBody(), *hulls.front(), surfaceHeight));
    for (std::size_t i = 0; i + 1 < segments.size(); ++i)
        sink(*segments[i].body, HighestPlace(*segments[i].body, *hulls[i + 1], surfaceHeight));
    sink(*segments.back().body, surfaceHeight);   // the tail fin bends
}

}

BodySteering::BodySteering(Creature& creature, const BodyChain& chain)
    : creature_(creature), chain_(chain), trail_(chain, creature.Measures().CurrentSize()) {}

void BodySteering::UpdateSpacing() { trail_.UpdateSpacing(creature_.Measures().CurrentSize()); }

void BodySteering::Steer(const SwimIntent& intent, const SceneHost& host) {
    auto& neck = *chain_.Segments().front().body;
    creature_.Stuck().Update(neck.Velocity(), neck.AngularVelocity(), neck.Position(), intent.allowsStuckCheck);

    // Without a wish from the intent, a spent fish turns belly up, as does a design that swims
    // that way.
    auto up = intent.up.value_or(creature_.IsSpent() || creature_.GetDesign()->swimsUpsideDown ? Vector3::down : Vector3::up);
    Aim(intent, up);
    SwimStep(intent, host);
    Turn(intent.agility);
    BeatTail(intent);
    if (intent.alignsSegments) AlignSegments(up);
}

void BodySteering::Aim(const SwimIntent& intent, const Vector3& up) {
    // The snout points along the root's negative right axis, so the positive one is the tail's
    // direction.
    auto leadingEnd = intent.directMotion ? chain_.Root().Right() : -chain_.Root().Right();
    // Rounding can take the product of two unit vectors beyond -1, and the alignment's square root is needed.
    alignment_ = Mathf::Clamp01(Vector3::Dot(leadingEnd, intent.heading) * 0.5f + 0.5f);
    auto target = Quaternion::LookRotation(intent.heading, up) * (intent.directMotion ? ReverseCorrection : ForwardCorrection);
    // Goes halfway from the previous target to the new one in each step, which smooths sudden
    // changes of heading.
    targetRotation_ = Quaternion::Lerp(target, targetRotation_, 0.5f);
}

void BodySteering::SwimStep(const SwimIntent& intent, const SceneHost& host) {
    auto& body = creature_.Body();
    float step = host.WorldScale() * intent.speed * Time::FixedDeltaTime() * body.SizeSpeedFactor();
    // A fish at a right angle to its heading has an alignment of 0.5 and takes half a step; one
    // that faces the opposite way takes none.
    if (!intent.ignoresFacing) step *= alignment_;

    auto target = PointAhead(intent, step);
    auto& head = *chain_.GetRootBody();
    const float surfaceHeight = host.GetSurfaceHeight();
    // A cheap test that spares deeper fish the work on hulls. The fish's whole length serves as
    // the margin.
    const bool isNearSurface = head.Position().y + creature_.Measures().CurrentSize() > surfaceHeight;
    if (isNearSurface) target.y = std::min(target.y, HighestPlace(head, *body.Colliders().front(), surfaceHeight));
    // A phase that only grew would soon be too large for a float to take these steps.
    float strideLength = creature_.Measures().CurrentSize() * creature_.GetDesign()->swimSettings.stride;
    // The phase follows distance, not time, so faster fish beat faster. With size 2 and stride 0.5
    // the stride length is 1, and a step of 0.1 adds 0.1 radians; a full beat takes about 6.28
    // units of way.
    swimPhase_ = Mathf::Repeat(swimPhase_ + step / strideLength, 2 * Mathf::PI);
    // Has to come before the pulls, which measure their places along the trail from the head's
    // current position.
    trail_.Update();

    if (intent.directMotion) PullBackwards(target, FlowPerBody(host));
    else PullForwards(target, step, body.IsActive() && intent.followsTrail, FlowPerBody(host));
    if (isNearSurface) KeepInWater(chain_, body.Colliders(), surfaceHeight);
}

Vector3 BodySteering::FlowPerBody(const SceneHost& host) const {
    auto flow = host.GetFlowAt(chain_.MidTransform().Position()) / float(chain_.Segments().size());
    // The flow acts as a force, so a light body drifts more than a heavy one. The factor grows
    // with the head's mass, which lets the flow carry spent fish of different weight along: a mass
    // of 1 gives 10.
    return creature_.IsSpent() ? flow * (chain_.GetRootBody()->Mass() * 9.9f + 0.1f) : flow;
}

Vector3 BodySteering::PointAhead(const SwimIntent& intent, float step) const {
    if (intent.directMotion) return chain_.GetTailBody().Position() + intent.heading * step;
    bool straight = intent.pullsAlongHeading || intent.ignoresFacing;
    // Halfway between the heading and where the snout points, so the fish swims a curve: a heading
    // 90 degrees to the side pulls the head at 45 degrees.
    auto direction = straight ? intent.heading : Vector3::Slerp(intent.heading, -chain_.Root().Right(), 0.5f);
    return chain_.GetRootBody()->Position() + direction * step;
}

void BodySteering::PullForwards(const Vector3& target, float step, bool followsTrail, const Vector3& flow) const {
    auto& head = *chain_.GetRootBody();
    auto headPull = PullTowards(target, head);
    Push(head, headPull * (2 * LeadingPull), flow);

    // Each segment aims one step further along the trail than its place behind the head. With an
    // offset of 0.5, a spacing of 0.3 and a step of 0.1, the segments aim at 0.4, 0.7 and 1.0
    // behind the head.
    float behind = std::max(0.0f, chain_.ScaledHeadOffset() - step);
    for (auto& segment : chain_.Segments()) {
        auto pull = headPull;
        if (followsTrail) pull = Vector3::Slerp(headPull, PullTowards(trail_.PointAlong(behind), *segment.body), trail_.FollowBlend());
        Push(*segment.body, pull, flow);
        behind += chain_.ScaledSpacing();
    }
}

void BodySteering::PullBackwards(const Vector3& target, const Vector3& flow) const {
    // The pull is worked out for the tail and given to all segments alike. The head gets neither
    // pull nor flow here.
    auto pull = PullTowards(target, chain_.GetTailBody()) * LeadingPull;
    for (auto& segment : chain_.Segments()) Push(*segment.body, pull, flow);
}

void BodySteering::Turn(float agility) {
    // From 1 when aligned to 50 when facing the opposite way; an alignment of 0.25 gives 25.5.
    float urgency = 50 - 49 * std::sqrt(alignment_);
    turning_.Turn(*chain_.GetRootBody(), targetRotation_, {.proportional = agility * 100}, urgency);
}

void BodySteering::BeatTail(const SwimIntent& intent) {
    bool beating = intent.beatsTail && alignment_ > MinBeatAlignment;
    // Growing from 0 to 1 takes two seconds, but the beat dies quickly: halved in each step, it
    // falls from 1 to below `MinBeat` in seven. This runs before the return below, so the envelope
    // stays current for an inactive body too.
    wiggleEnvelope_ = beating ? std::min(wiggleEnvelope_ + Time::FixedDeltaTime() * BeatGrowthPerSecond, 1.0f) : wiggleEnvelope_ / 2;
    if (!creature_.Body().IsActive() || wiggleEnvelope_ <= MinBeat) return;

    float amplitude = (intent.speed + 1) * creature_.GetDesign()->swimSettings.wiggleAmplitude * wiggleEnvelope_ * alignment_;
    auto swing = Quaternion::Euler(0, std::sin(swimPhase_) * amplitude, 0);
    // The swing is relative to each body's present rotation. The chain needs at least two segments
    // for this.
    for (auto* body : {chain_.GetRootBody().Get(), chain_.Segments()[1].body.Get()})
        turning_.Turn(*body, body->Rotation() * swing, {.proportional = alignment_ * 400});
}

void BodySteering::AlignSegments(const Vector3& up) {
    auto& segments = chain_.Segments();
    auto inFront = chain_.GetRootBody()->Position();
    for (std::size_t index = 0; index < segments.size(); ++index) {
        auto& body = *segments[index].body;
        auto position = body.Position();
        auto target = Quaternion::LookRotation(inFront - position, up) * ForwardCorrection;
        // The spine gets softer towards the tail: five segments get 100, 80, 60, 40 and 20.
        float stiffness = (1 - float(index) / float(segments.size())) * 100;
        turning_.Turn(body, target, {.proportional = stiffness, .derivativeShare = 0.001f}, 2);
        inFront = position;
    }
}

}
