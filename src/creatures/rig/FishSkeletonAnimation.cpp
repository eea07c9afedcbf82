#include "creatures/rig/FishSkeleton.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

namespace {

constexpr float IdlePhaseRate = 10;   ///< percent of the body's length a second

/// How eagerly a bone follows the one before it about an axis, as a fraction of the way in each frame: `least` while the two agree, and
/// all of it when they disagree by `full` degrees.
struct Following {
    float least;
    float full;
    float power;

    float At(float disagreement) const { return Mathf::Lerp(least, 1, std::pow(Mathf::Clamp01(disagreement / full), power)); }
};

struct AxisFollowing {
    float Vector3::*axis;
    Following firm;
    Following loose;
};

// clang-format off
constexpr AxisFollowing SpineFollowing[]{
    {.axis = &Vector3::x, .firm = {.least = 0.03f, .full = 10, .power = 4}, .loose = {.least = 0.01f, .full = 90,  .power = 4}},
    {.axis = &Vector3::y, .firm = {.least = 0.05f, .full = 45, .power = 4}, .loose = {.least = 0.01f, .full = 180, .power = 8}},
    {.axis = &Vector3::z, .firm = {.least = 0.05f, .full = 10, .power = 4}, .loose = {.least = 0.01f, .full = 180, .power = 8}}};

/// How a solid fin beats about its axes. The two of a pair mirror each other.
struct FinBeat {
    AppendageKind kind;
    Vector3 turn;
};
constexpr FinBeat FinBeats[]{
    {.kind = AppendageKind::Dorsal,           .turn = { 1,  0,  0}},
    {.kind = AppendageKind::Anal,             .turn = {-1,  0,  0}},
    {.kind = AppendageKind::Pectoral,         .turn = { 1,  1,  0}},
    {.kind = AppendageKind::MirroredPectoral, .turn = {-1, -1,  0}},
    {.kind = AppendageKind::Pelvic,           .turn = { 1,  1,  0}},
    {.kind = AppendageKind::MirroredPelvic,   .turn = {-1, -1,  0}},
    {.kind = AppendageKind::Flap,             .turn = { 0,  0,  1}},
    {.kind = AppendageKind::MirroredFlap,     .turn = { 0,  0, -1}}};
// clang-format on

Vector3 LerpAngles(const Vector3& from, const Vector3& to, const Vector3& shares) {
    return Vector3::Each(Mathf::LerpAngle, from, to, shares);
}

/// Maps -1 to 1 onto the range from `min` to `max`, with 0 in the middle.
float BetweenLimits(float share, float min, float max) { return share >= 0 ? share * max : -share * min; }

}

void FishSkeleton::AdvancePhaseByMove(const Vector3& position, float scale) {
    auto length = scale * measures.scaledLength;
    if (lastPosition_) AdvancePhase(length > 0 ? Vector3::Distance(*lastPosition_, position) * 100 / length : 0);
    lastPosition_ = position;
}

void FishSkeleton::AdvancePhase(float amount) { phase += std::max(amount, Time::DeltaTime() * IdlePhaseRate); }

void FishSkeleton::Restart() {
    lastPosition_.reset();
    for (auto& bone : bones_.spine) {
        bone.smoothedEuler = bones_.bodyRoot->EulerAngles();
        bone.swing = 0;
    }
    active_ = true;
}

void FishSkeleton::BeginSettle() {
    active_ = false;
    settleTime_ = 0;
}

void FishSkeleton::UpdateSpine(float swingScale, const Vector3& motion, float looseness) {
    if (!active_ && settleTime_ > 1) return;
    for (std::size_t index = 0; index < bones_.spine.size(); ++index) {
        PlaceSpineBone(index);
        if (active_) TurnSpineBone(index, swingScale, looseness);
        else SettleSpineBone(index);
    }
    UpdateHead();
    UpdateWings(motion.y);
}

Transform& FishSkeleton::GetSpineParent(std::size_t index) const {
    return index == 0 ? *bones_.bodyRoot : *bones_.spine[index - 1].transform;
}

Vector3 FishSkeleton::GetSpineParentAngles(std::size_t index) const {
    return index == 0 ? bones_.bodyRoot->EulerAngles() : bones_.spine[index - 1].smoothedEuler;
}

void FishSkeleton::PlaceSpineBone(std::size_t index) {
    auto& bone = bones_.spine[index];
    Vector3 step(measures.segmentLength, 0, 0);
    if (index == 0) step = {measures.headLength, bone.restPosition.y - bones_.bodyRoot->LocalPosition().y, 0};
    bone.transform->SetPosition(GetSpineParent(index).TransformPoint(step));
}

void FishSkeleton::TurnSpineBone(std::size_t index, float swingScale, float looseness) {
    auto& bone = bones_.spine[index];
    bool isLast = index + 1 == bones_.spine.size();
    if (isLast && (measures.verticalUndulation || measures.rigidTail)) {
        bone.transform->SetRotation(GetSpineParent(index).Rotation());
        return;
    }
    auto parentAngles = GetSpineParentAngles(index);
    auto gaps = Vector3::Each(Mathf::DeltaAngle, bone.smoothedEuler, parentAngles);
    auto disagreement = std::abs(gaps.x) + std::abs(gaps.y) + std::abs(gaps.z);
    Vector3 shares;
    for (auto& following : SpineFollowing)
        shares.*following.axis = Mathf::Lerp(following.firm.At(disagreement), following.loose.At(disagreement), looseness);

    float along = float(index + 1) / float(bones_.spine.size());
    float wave = std::sin((along * 100 - phase) * measures.waveNumber);
    float target = std::atan(wave * along * measures.swingGain * swingScale) * Mathf::Rad2Deg;
    bone.swing += (target - bone.swing) / 2;
    PoseSpineBone(bone, LerpAngles(bone.smoothedEuler, parentAngles, shares));

    if (!measures.hasWings || Mathf::Approximately(measures.flexStart, 0)) return;
    auto angles = bone.transform->LocalEulerAngles();
    angles.y = Mathf::DeltaAngle(0, angles.y) * std::pow(Mathf::Clamp01(along / measures.flexStart), 8.0f);
    bone.transform->SetLocalEulerAngles(angles);
}

void FishSkeleton::SettleSpineBone(std::size_t index) {
    auto& bone = bones_.spine[index];
    auto share = settleTime_ * settleTime_;
    bone.swing *= 1 - std::min(share, 1.0f);
    PoseSpineBone(bone, LerpAngles(bone.smoothedEuler, GetSpineParentAngles(index), Vector3::one * share));
    settleTime_ += Time::DeltaTime();
}

void FishSkeleton::PoseSpineBone(SkeletonBone& bone, const Vector3& angles) const {
    bone.smoothedEuler = angles;
    bone.transform->SetEulerAngles(angles);
    bone.transform->Rotate(measures.verticalUndulation ? Vector3(0, 0, bone.swing) : Vector3(0, bone.swing, 0));
}

void FishSkeleton::UpdateHead() {
    if (bones_.spine.empty()) return;
    auto& first = *bones_.spine.front().transform;
    auto& head = *bones_.fixed[RigBone::Head].transform;
    head.SetPosition(first.Position());
    head.SetLocalRotation(Quaternion::Lerp(Quaternion::identity, first.LocalRotation(), measures.verticalUndulation ? 0.5f : 1));
}

void FishSkeleton::UpdateWings(float climb) {
    auto time = phase * 0.1f;
    auto waveRate = (std::sin(time * 0.25f) * 0.5f + 1) * measures.wingWaveRate;
    auto amplitude = std::cos(time * 0.33f) * 10 + 20;
    auto swing = [&](SkeletonBone& bone, float beat) {
        auto target = Mathf::Clamp(climb * 10 + beat, -amplitude, amplitude);
        bone.swing += (target - bone.swing) / 8;
        bone.SetLocalAngles({bone.swing, 0, 0});
    };
    for (std::size_t wing = 0; wing < bones_.leftWings.size(); ++wing) {
        auto beat = std::sin(float(wing) * waveRate + time) * amplitude;
        swing(bones_.leftWings[wing], beat);
        swing(bones_.rightWings[wing], -beat);
    }
}

void FishSkeleton::AnimateFins(float drive) {
    auto stroke = Mathf::Clamp(std::sin(phase * 0.05f) * 0.25f + drive * 0.005f, -1, 1);
    Vector3 shares(stroke, std::cos(phase * 0.01f), stroke);
    for (auto& fin : bones_.fins) {
        auto beat = std::ranges::find(FinBeats, fin.appendageKind, &FinBeat::kind);
        if (beat == std::end(FinBeats)) continue;
        auto offsets = Vector3::Scale(beat->turn, Vector3::Each(BetweenLimits, shares, fin.minAngles, fin.maxAngles));
        fin.SetLocalAngles(LerpAngles(fin.LocalAngles(), fin.restEuler + offsets, {0.1f, 0.2f, 0.1f}));
    }
}

void FishSkeleton::SetFollowerWeight(float weight) {
    for (auto& fin : bones_.fins)
        if (Alive(fin.follower)) fin.follower->moveAmount = weight;
}

}
