#include "creatures/walkers/limbs/ClawArm.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

static float Smooth(float progress) { return Mathf::SmoothStep(0, 1, progress); }

ClawArm::ClawArm(Bones bones, const WalkerBody& body, WalkerSide side)
    : body_(body),
      side_(side),
      bones_(bones.begin(), bones.end()),
      joint_(Shoulder()),
      chain_({&joint_}, Tip()),
      baseRotation_(Shoulder().LocalRotation()) {
    poseQueue_.reserve(4);
    startPose_[0] = baseRotation_;
    MeasureProbes();
}

void ClawArm::MeasureProbes() {
    for (std::size_t i = 0; i < startPose_.size(); ++i)
        chainLength_ += Vector3::Distance(body_.LocalPositionOf(*bones_[i]), body_.LocalPositionOf(*bones_[i + 1]));

    constexpr float Splay = 0.15f;
    auto tip = body_.LocalPositionOf(Tip());
    probeOrigin_ = body_.ClosestInsideHull(tip + Vector3::up * 0.5f);
    auto aim = (tip + Vector3::down * body_.settings.bodyHeight - probeOrigin_).Normalized();
    auto outwards = side_ == WalkerSide::First ? -0.2f : 0.2f;
    probeDirections_ = {aim + Vector3(0, 0, -Splay), aim + Vector3(0, 0, Splay), aim + Vector3(outwards, 0, -Splay),
                        aim + Vector3(outwards, 0, Splay)};
}

void ClawArm::StartPose(const ClawPose& pose) {
    pose_ = pose;
    active_ = true;
    elapsed_ = 0;
    blendIn_ = 0;
    for (std::size_t i = 0; i < startPose_.size(); ++i) startPose_[i] = bones_[i]->LocalRotation();
    baseRotation_ = startPose_[0];
    // The drift ends where it is, so that the next update draws a target with the new amplitude.
    offsetTarget_ = offset_;
    offsetProgress_ = 0.99999f;
    offsetRate_ = 1;
}

void ClawArm::QueuePose(const ClawPose& pose) {
    if (active_) poseQueue_.push_back(pose);
    else StartPose(pose);
}

void ClawArm::OpenPincer(float speed) {
    SnapPincer(speed, 0);
    pincerTarget_ = 1;
}

void ClawArm::ClosePincer(float speed) {
    SnapPincer(speed, 0);
    pincerTarget_ = 0;
}

void ClawArm::SnapPincer(float speed, int cycles) {
    pincerSpeed_ = speed;
    pincerCycles_ = cycles;
}

void ClawArm::Update() {
    PoseStep();
    PincerStep();
    Shoulder().SetLocalRotation(baseRotation_);
    tipLift_ = Mathf::MoveTowards(tipLift_, ProbeLift(), Time::DeltaTime());
    DriftStep();

    chain_.target = TipPosition() + body_.root->Rotation() * (offset_ + Vector3::up * tipLift_) * body_.scale;
    chain_.Solve();
    blendIn_ = std::min(1.f, blendIn_ + 2 * Time::DeltaTime());
    Shoulder().SetLocalRotation(Quaternion::Lerp(startPose_[0], Shoulder().LocalRotation(), blendIn_));
}

void ClawArm::PoseStep() {
    if (!active_) return;
    if (elapsed_ < pose_.duration) {
        elapsed_ += Time::DeltaTime();
        auto share = Smooth(elapsed_ / pose_.duration);
        for (std::size_t i = 0; i < startPose_.size(); ++i)
            bones_[i]->SetLocalRotation(Quaternion::Lerp(startPose_[i], pose_.pose[i], share));
        baseRotation_ = Shoulder().LocalRotation();
    } else if (poseQueue_.empty()) {
        active_ = false;
    } else {
        StartPose(poseQueue_.front());
        poseQueue_.erase(poseQueue_.begin());
    }
}

void ClawArm::PincerStep() {
    if (pincerCycles_ < 0) return;
    auto change = Time::DeltaTime() * pincerSpeed_;
    pincerProgress_ = Mathf::Clamp01(pincerProgress_ + (pincerTarget_ < pincerProgress_ ? -change : change));
    if (pincerProgress_ == 0 || pincerProgress_ == 1) {
        pincerTarget_ = 1 - pincerProgress_;
        --pincerCycles_;
    }
    const auto& settings = body_.settings.Of(side_);
    Pincer().SetLocalRotation(Quaternion::Lerp(settings.clawClosed, settings.clawOpen, Smooth(pincerProgress_)));
}

float ClawArm::ProbeLift() const {
    if (pose_.ground == TipGround::Ignore) return 0;
    const auto& root = *body_.root;
    auto origin = root.TransformPoint(probeOrigin_);
    auto tipHeight = body_.LocalPositionOf(Tip()).y;
    auto lift = pose_.ground == TipGround::Touch ? -0.5f : 0.f;
    for (const auto& direction : probeDirections_) {
        Ray probe(origin, root.TransformDirection(direction));
        if (auto hit = Physics::Raycast(probe, chainLength_ * body_.scale, {body_.clawProbeMask, QueryTriggerInteraction::Ignore}))
            lift = std::max(lift, root.InverseTransformPoint(hit->point).y - tipHeight);
    }
    return lift;
}

void ClawArm::DriftStep() {
    offsetProgress_ = std::min(1.f, offsetProgress_ + Time::DeltaTime() * offsetRate_);
    offset_ = Vector3::Lerp(offsetStart_, offsetTarget_, Smooth(offsetProgress_));
    if (offsetProgress_ < 1) return;
    offsetStart_ = offset_;
    offsetTarget_ = Vector3::Scale(pose_.offsetAmplitude, {Random::Value(), Random::Value(), Random::Value()});
    offsetProgress_ = 0;
    offsetRate_ = Random::Range(0.5f, 2.f);
}

}
