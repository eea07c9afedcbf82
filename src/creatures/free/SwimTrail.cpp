/*
 * Keeps the line along which a swimmer's segments are pulled. While the head moves roughly
 * forwards, Update records it with its sway and fades towards following; otherwise Reseed lays the
 * line anew through the bodies and fades back. Both paths set lastHead_, so the motion tested is
 * that since the previous call.
 */
#include "creatures/free/SwimTrail.h"
#include "creatures/swimmers/SwimBodyParts.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace game {

using namespace engine;

static constexpr std::size_t NodeCount = 18;
// Seventeen gaps of a sixteenth make 1.0625 body lengths, so the line reaches past the tail.
static constexpr float SpacingShare = 0.0625f;   ///< of the body's length

SwimTrail::SwimTrail(const SwimBodyParts& parts, float bodyLength)
    : parts_(parts), path_(NodeCount, bodyLength * SpacingShare, parts.segmentBodies.back()->Position()) {
    Reseed();
}

void SwimTrail::SetBodyLength(float length) { path_.SetSpacing(length * SpacingShare); }

void SwimTrail::FadeTo(float blend) { blend_ = Mathf::MoveTowards(blend_, blend, Time::FixedDeltaTime()); }

void SwimTrail::Update(const Vector3& sway) {
    auto head = parts_.segmentBodies.front()->Position();
    auto motion = (head - lastHead_).Normalized();
    if (Vector3::Dot(parts_.segments.front()->Forward(), motion) < 0.5f) return Reseed();
    // The sway goes in twice, within the point and by itself, so that Sample can take a part of it
    // back.
    path_.Push(head + sway, sway);
    lastHead_ = head;
    FadeTo(1);
}

void SwimTrail::Reseed() {
    auto& bodies = parts_.segmentBodies;
    for (auto body = bodies.rbegin(); body != bodies.rend(); ++body) path_.Push((*body)->Position());
    lastHead_ = bodies.front()->Position();
    path_.Push(lastHead_);
    FadeTo(0);
}

}
