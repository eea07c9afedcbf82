/*
 * Plans a quadratic curve from a swimmer's place to its target and walks a point along it. Begin
 * fixes the three control points and resets the progress, Advance moves it on, and the current
 * point is evaluated from it on request.
 */
#include "creatures/chains/TurningCurve.h"
#include "engine/view/DebugLines.h"

namespace game {

using namespace engine;

Quaternion TurningCurve::SwimRotation(const Vector3& direction, const Vector3& up) {
    // The quarter turn brings the body's +x opposite to the look direction, so its -x end leads.
    static const Quaternion HeadFirst = Quaternion::Euler(0, 90, 0);   // a look rotation aims the z axis
    return Quaternion::LookRotation(direction, up) * HeadFirst;
}

void TurningCurve::Begin(const Vector3& start, const Vector3& target, const Transform& head) {
    start_ = start;
    target_ = target;
    length_ = Vector3::Distance(start, target);
    progress_ = 0;

    auto ahead = SwimDirection(head);
    auto direction = length_ > 0 ? (target - start) / length_ : ahead;
    auto side = Vector3::Dot(direction, head.Forward()) > 0 ? head.Forward() : -head.Forward();
    auto alignment = Vector3::Dot(direction, ahead);
    // A target ahead or abreast keeps the control point straight ahead; only one behind moves it
    // towards the target's side.
    auto bend = Vector3::LerpUnclamped(ahead, side, Mathf::Clamp01(-alignment)).Normalized();
    // The control point is half the distance away for a target dead ahead, three quarters for one
    // abreast, and the full distance for one behind.
    control_ = start + bend * (0.75f - 0.25f * alignment) * length_;
}

void TurningCurve::Advance(float distance) {
    if (length_ > 0) progress_ += distance / length_;
}

Vector3 TurningCurve::PointAt(float t) const {
    t = Mathf::Clamp01(t);
    return start_ * ((1 - t) * (1 - t)) + control_ * (2 * (1 - t) * t) + target_ * (t * t);
}

void TurningCurve::DrawGizmos() const {
    constexpr Color Yellow{1, 0.92156863f, 0.015686275f};
    constexpr int Pieces = 50;
    for (int piece = 0; piece < Pieces; ++piece)
        DebugLines::Draw({PointAt(float(piece) / Pieces), PointAt(float(piece + 1) / Pieces), Yellow});
    DebugLines::DrawSphere(control_, 0.25f, Yellow);
    DebugLines::DrawSphere(CurrentPoint(), 0.25f, Yellow);
}

}
