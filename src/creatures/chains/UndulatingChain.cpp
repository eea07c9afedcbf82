/*
 * Drives an eel by a wave that travels down its joints. In each fixed step the head is turned
 * towards an aim, either the target itself or a point on a curve to it, and each later body is
 * turned to its neighbour's rotation plus the wave's bend at its place. How well the head faces
 * the target sets the wanted amplitude, which the real one follows slowly and which also drives
 * the phase. A forward push can be added to all links alike. Reaching the target ends the step
 * early with a new one.
 */
#include "creatures/chains/UndulatingChain.h"
#include "core/values/VectorMath.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

namespace {

constexpr LinkFacts Eel{
    .drag = 0,
    .angularDrag = 2,
    .interpolation = RigidbodyInterpolation::Extrapolate,
    .maxLinearVelocity = 1000,
    .maxDepenetrationVelocity = 50,
    .angularX = ConfigurableJointMotion::Locked,
    .angularY = ConfigurableJointMotion::Limited,
    .angularZ = ConfigurableJointMotion::Locked,
    .yLimit = 45,
};

}

void UndulatingChain::Start() {
    // The spacing divides by one less than the count, so a single segment would divide by zero.
    if (settings.segmentCount < 2) throw ArgumentRangeError("An undulating chain needs two segments or more.");
    if (!segmentVisual_) throw ArgumentError("The segments have no visual.");
    auto spacing = settings.length / float(settings.segmentCount - 1);
    for (int index = 0; index < settings.segmentCount; ++index) AddSegment(Vector3::right * (spacing * float(index)));
    for (int index = 0; index + 1 < settings.segmentCount; ++index) {
        auto width = ChainBuilder::EelWidth(index, settings.segmentCount, settings.length);
        ChainBuilder::AddVisual(links_[std::size_t(index)], *segmentVisual_, {spacing, 4 * width, width});
    }
}

void UndulatingChain::AddSegment(const Vector3& offset) {
    auto& lastReference = references_.empty() ? GetTransform() : *references_.back();
    // Each reference is added under the one before, while the segments all share the component as
    // their parent.
    references_.push_back(ChainBuilder::AddStraight("Reference", lastReference, offset));

    auto segment = ChainBuilder::AddStraight("Segment", GetTransform(), settings.origin + offset);
    ChainBuilder::AppendLink(links_, segment->GetGameObject(), settings.totalMass / float(settings.segmentCount), Eel);
    links_.back().body->SetCenterOfMass(Vector3::zero);
}

float UndulatingChain::WaveBend(float place) const {
    // A wavelength of 0 turns the wave off, and would otherwise be a divisor.
    if (settings.wavelength == 0) return 0;
    auto wave = std::sin(2 * Mathf::PI / settings.wavelength * place + phase_ * settings.waveSpeed);
    // The slope grows with the place, so there is no bend at 0. The arctangent turns it into
    // radians below a quarter turn: a slope of 1 gives about 0.79.
    return std::atan(place * settings.waveAmplitude * amplitude_ * wave);
}

void UndulatingChain::PoseReference() {
    // The order from front to back matters: turning a reference carries along those under it,
    // which then get their own rotation.
    for (std::size_t i = 0; i < references_.size(); ++i) references_[i]->SetRotation(Quaternion::Euler(0, WaveAngle(PlaceOf(i)), 0));
}

void UndulatingChain::FixedUpdate() {
    if (links_.empty()) return;
    for (std::size_t i = 0; i < links_.size(); ++i) {
        // The limit grows with the root of the strength: a strength of 4 doubles it.
        links_[i].body->SetMaxAngularVelocity(std::sqrt(settings.strength) * settings.angularSpeedLimit);
        // The drag rises from 2 at place 0 to 5 at place 1. The head is skipped and keeps the 0
        // that it was built with.
        if (i > 0) links_[i].body->SetDrag(2 + 3 * PlaceOf(i));
    }

    auto& head = *links_.front().body;
    auto toTarget = Target() - head.Position();
    auto distance = toTarget.Magnitude();
    UpdateAim(toTarget);
    auto facing = 0.5f + 0.5f * Vector3::Dot(TurningCurve::SwimDirection(*links_.front().transform), direction_);

    float wantedAmplitude = 0;
    if (settings.propel || settings.retargetWhenFacing) {
        // The return skips the rest of the step, so the wave, its amplitude and its phase stand
        // still until the next one.
        if (distance < settings.length || (settings.retargetWhenFacing && facing > 0.9f)) return ChooseTarget();
        turning_.Turn(head, TurningCurve::SwimRotation(aim_), {settings.steerGain * settings.strength, settings.derivativeRatio});
        // The fifth power keeps the wave small until the head has come round: a facing of 0.9
        // gives 0.59 of the strength, and 0.5 only 0.03.
        if (distance > settings.length) wantedAmplitude = std::pow(facing, 5.0f) * settings.strength;
    }
    // A full amplitude also replaces the forward push, which is given only in the other branch.
    if (settings.fullAmplitude) wantedAmplitude = 1;
    else if (settings.propel) Propel(distance);

    for (int pass = 0; pass < settings.wavePasses; ++pass) BendSegments();
    if (settings.wobble) Wobble();
    // A tenth of the gap is closed in each step: from 0 towards 1 it goes 0.1, then 0.19. Freezing
    // sets it to 0 at once.
    amplitude_ = settings.freezeWave ? 0 : amplitude_ + (wantedAmplitude - amplitude_) * 0.1f;
    // The phase moves in proportion to the amplitude, so a flat wave does not travel either.
    phase_ += Time::FixedDeltaTime() * amplitude_;
}

void UndulatingChain::UpdateAim(const Vector3& toTarget) {
    // On the target there is no direction, so it keeps the last one.
    if (auto direction = toTarget.Normalized(); direction != Vector3::zero) direction_ = direction;
    if (!settings.followCurve) {
        aim_ = direction_;
        return;
    }
    auto& head = *links_.front().body;
    // The point on the curve moves as fast as the head really swims, so it does not run away from
    // a slow or blocked eel.
    curve_.Advance(head.Velocity().Magnitude() * Time::FixedDeltaTime());
    if (auto aim = (curve_.CurrentPoint() - head.Position()).Normalized(); aim != Vector3::zero) aim_ = aim;
}

void UndulatingChain::Propel(float distance) {
    auto seconds = Time::FixedDeltaTime();
    auto& head = *links_.front().body;
    // The step is capped at the distance, so that the goal does not lie farther off than the
    // target.
    auto step = std::min(seconds * settings.maxSpeed * settings.strength, distance);
    auto goal = head.Position() + TurningCurve::SwimDirection(*links_.front().transform) * step;
    auto push = VelocityChangeToReach(goal, head.Position(), head.Velocity(), seconds);
    // The push is worked out for the head and given to each link, so the row is sped up together
    // instead of being towed through its joints.
    for (auto& link : links_) link.body->AddForce(push, ForceMode::Acceleration);
}

void UndulatingChain::BendSegments() {
    for (std::size_t i = 1; i < links_.size(); ++i) {
        auto bend = Quaternion::AngleAxis(WaveAngle(PlaceOf(i)), Vector3::up);
        // The goal is relative to the body in front, so bends add up along the chain, and a turn
        // of the head is passed on backwards. The head itself is steered elsewhere.
        turning_.Turn(*links_[i].body, links_[i - 1].body->Rotation() * bend,
                      {settings.bodyGain * settings.strength, settings.derivativeRatio}, settings.waveTorqueScale);
    }
}

void UndulatingChain::Wobble() {
    auto index = std::size_t(settings.wobbleSegment);
    // A negative number would wrap to a huge index and be refused here as well.
    if (index >= links_.size()) throw IndexError("The chain has no segment " + std::to_string(settings.wobbleSegment) + " to wobble.");
    auto torque = std::sin(Time::Now() * settings.wobbleFrequency) * settings.wobbleTorque;
    links_[index].body->AddRelativeTorque(Vector3::up * torque, ForceMode::Acceleration);
}

void UndulatingChain::ChooseTarget() {
    auto angle = Random::Range(0.0f, 2 * Mathf::PI);
    // Targets lie on a circle around the world's origin at height 0; an angle of 0 gives a point
    // on the +z axis.
    auto target = Vector3(std::sin(angle), 0, std::cos(angle)) * settings.targetRadius;
    // The curve is begun even when it is not followed, and starts at the head's body and along its
    // present heading.
    curve_.Begin(links_.front().body->Position(), target, *links_.front().transform);
}

void UndulatingChain::DrawGizmos() const {
    auto drawRow = [](const auto& places, const Color& colour, auto positionOf) {
        for (std::size_t i = 0; i < places.size(); ++i) {
            DebugLines::DrawSphere(positionOf(places[i]), 0.25f, colour);
            if (i > 0) DebugLines::Draw({positionOf(places[i - 1]), positionOf(places[i]), colour});
        }
    };
    constexpr Color Red{1, 0, 0};
    drawRow(references_, {0, 0, 1}, [](const Ref<Transform>& reference) { return reference->Position(); });
    drawRow(links_, Red, [](const ChainLink& link) { return link.body->Position(); });
    // Before the start the rows are empty and draw nothing, but the line to the target needs a
    // first link.
    if (links_.empty()) return;
    DebugLines::Draw({links_.front().body->Position(), Target(), Red});
    curve_.DrawGizmos();
}

}
