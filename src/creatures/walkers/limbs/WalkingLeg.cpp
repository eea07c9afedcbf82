#include "creatures/walkers/limbs/WalkingLeg.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

namespace {

constexpr HingeSettings Knee{.lowerLimit = 0, .upperLimit = 180, .rollLimit = 2, .gain = 0.75f, .initialAngle = 90};
constexpr HingeSettings Ankle{.lowerLimit = 0, .upperLimit = 60, .rollLimit = 2, .gain = 0.2f, .initialAngle = 45};

constexpr HingeSettings Hip(float minAngle) {
    return {.lowerLimit = minAngle, .upperLimit = 90, .rollLimit = 10, .gain = 1, .initialAngle = minAngle / 2};
}

}

WalkingLeg::WalkingLeg(Bones bones, const WalkerBody& body, WalkerSide side, Stance stance)
    : body_(body),
      side_(side),
      restFraction_(stance == Stance::Wide ? 0.6f : 0.4f),
      hip_(bones[0]),
      foot_(bones[3]),
      joints_{{{*bones[0], Hip(body.settings.hipMinAngle)}, {*bones[1], Knee}, {*bones[2], Ankle}}},
      chain_({&joints_[0], &joints_[1], &joints_[2]}, *foot_) {
    Measure();
    Step();
}

void WalkingLeg::Measure() {
    auto hip = body_.LocalPositionOf(*hip_);
    auto toFoot = body_.LocalPositionOf(*foot_) - hip;
    legLength_ = toFoot.Magnitude();
    legDirection_ = Vector3(toFoot.x, 0, toFoot.z).Normalized();

    auto reach = std::min(body_.settings.bodyHeight + body_.settings.moveLift, legLength_);
    auto belowHip = hip + Vector3::down * reach;
    auto extent = std::sqrt(legLength_ * legLength_ - reach * reach);
    farPoint_ = belowHip + legDirection_ * extent * 1.1f;
    nearPoint_ = belowHip + legDirection_ * extent * 0.2f;
    stride_ = std::abs(nearPoint_.x - farPoint_.x);
    hipAnchor_ = body_.ClosestOnHull(hip) + Vector3(side_ == WalkerSide::First ? 0.001f : -0.001f, 0.001f, 0);
}

void WalkingLeg::Update() {
    if (ReachError() > 0.05f * body_.scale) chain_.ResetJoints();
    Step();
    chain_.target = footTarget_ + groundNormal_ * lift_;
    chain_.Solve();
}

Vector3 WalkingLeg::BeginStep(float duration) {
    if (IsStepping()) return Vector3::zero;
    stepFraction_ = strideFraction_;
    stepDuration_ = duration;
    stepRemaining_ = duration;
    stepOrigin_ = hip_->Position();
    return stepOrigin_;
}

void WalkingLeg::PlaceFootAtRest() {
    if (IsStepping()) return;
    groundPoint_ = RestPoint();
    grounded_ = false;
    footTarget_ = groundPoint_;
    chain_.target = groundPoint_;
    chain_.Solve();
}

void WalkingLeg::Step() {
    if (IsStepping()) AdvanceStep();
    else Stand();
    footTarget_ = Vector3::Lerp(groundPoint_, footTarget_, std::exp(-20 * Time::DeltaTime()));
    UpdateStride();
}

void WalkingLeg::Stand() {
    lift_ = 0;
    if (grounded_ && ReachError() <= 0.5f) return;
    auto rest = RestPoint();
    auto anchor = Anchor();
    auto hit = body_.CastToGround({anchor, rest - anchor}, Vector3::Distance(rest, anchor));
    grounded_ = hit.has_value();
    StandOn(hit.value_or(RaycastHit{.collider = {}, .point = rest, .normal = body_.root->Up()}));
}

void WalkingLeg::AdvanceStep() {
    stepRemaining_ = std::max(0.f, stepRemaining_ - Time::DeltaTime());
    auto progress = 1 - stepRemaining_ / stepDuration_;
    lift_ = std::sin(progress * Mathf::PI) * body_.settings.stepHeight * body_.scale;

    auto strideEnd = StrideEndAhead();
    if (strideEnd && progress > 0.99f && onTerrain_) body_.RaiseFootstep(groundPoint_);
    stepFraction_ = Mathf::MoveTowards(stepFraction_, strideEnd.value_or(restFraction_), Time::DeltaTime() / stepDuration_);

    auto hit = SearchGround();
    grounded_ = hit.has_value();
    if (hit) {
        StandOn(*hit);
        KeepFootInReach();
    }
    stepOrigin_ = hip_->Position();
}

std::optional<float> WalkingLeg::StrideEndAhead() const {
    auto motion = Vector3::ProjectOnPlane(hip_->Position() - stepOrigin_, body_.root->Up());
    auto distance = motion.Magnitude();
    if (distance <= 0.5f * Time::DeltaTime()) return {};
    auto toTheRight = Vector3::Dot(body_.root->Right(), motion / distance);
    if (std::abs(toTheRight) <= 0.8f) return {};
    auto isLeading = (toTheRight > 0) == (side_ == WalkerSide::Second);
    return isLeading ? 1.f : 0.f;
}

std::optional<RaycastHit> WalkingLeg::SearchGround() const {
    auto aboveFoot = Vector3::Lerp(nearPoint_, farPoint_, stepFraction_);
    aboveFoot.y = 0;
    auto outwards = body_.root->TransformVector(aboveFoot - hipAnchor_);
    auto direction = outwards.Normalized();
    auto up = body_.root->Up();
    auto anchor = Anchor();
    // Something stands in the leg's way: the foot goes up on it.
    if (body_.CastToGround({anchor, direction}, outwards.Magnitude()))
        return body_.CastToGround({anchor, direction + 0.25f * up}, 1.2f * outwards.Magnitude());

    auto origin = body_.root->TransformPoint(aboveFoot);
    auto length = body_.scale * legLength_;
    if (auto hit = body_.CastToGround({origin, -up}, length)) return hit;
    if (auto hit = body_.CastToGround({origin, -up - 0.25f * direction}, 2 * length)) return hit;
    return body_.CastToGround({origin, -up - 0.5f * direction}, 2 * length);
}

void WalkingLeg::StandOn(const RaycastHit& hit) {
    groundPoint_ = hit.point;
    groundNormal_ = hit.normal;
    onTerrain_ = dynamic_cast<const TerrainCollider*>(hit.collider.Get()) != nullptr;
}

void WalkingLeg::KeepFootInReach() {
    auto anchor = Anchor();
    auto length = body_.scale * legLength_;
    auto distance = Vector3::Distance(groundPoint_, anchor);
    auto allowed = Mathf::Clamp(distance, 0.15f * length, 0.9f * length);
    if (allowed == distance) return;
    groundPoint_ = anchor + (groundPoint_ - anchor).Normalized() * allowed;
    onTerrain_ = false;
}

void WalkingLeg::UpdateStride() {
    const auto& root = *body_.root;
    auto hip = hip_->Position();
    auto outwards = root.InverseTransformVector(groundPoint_ - hip).x * Mathf::Sign(legDirection_.x);
    strideFraction_ = stride_ > 0 ? outwards / stride_ : restFraction_;
    auto isStretched = Vector3::Distance(hip, groundPoint_) >= body_.scale * legLength_ * 0.95f;
    if (isStretched) strideFraction_ = strideFraction_ > 0.5f ? 1 : 0;

    auto up = root.Up();
    swing_ = Vector3::SignedAngle(Vector3::ProjectOnPlane(footTarget_ - hip, up), root.TransformDirection(legDirection_), up) / 20;
}

Vector3 WalkingLeg::RestPoint() const { return body_.root->TransformPoint(Vector3::Lerp(nearPoint_, farPoint_, restFraction_)); }

Vector3 WalkingLeg::Anchor() const { return body_.rigidBody->Position() + body_.rigidBody->Rotation() * hipAnchor_ * body_.scale; }

}
