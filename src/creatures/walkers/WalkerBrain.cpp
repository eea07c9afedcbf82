/*
 * Turns slowly growing urges into a queue of timed actions and applies the front one to the arms,
 * blend bones and pace. `ProcessActions` drives it: it raises the urges, refills or interrupts the
 * queue, starts the front action and reports whether the body should walk. `OnContact` only feeds
 * the two company urges, so an encounter takes effect at the next `ProcessActions`, which also
 * reopens the gate for one more contact. What a pose means for the limbs is held in one table,
 * while the update methods advance the limbs separately.
 */
#include "creatures/walkers/WalkerBrain.h"
#include "base/Ranges.h"
#include "creatures/walkers/limbs/WalkerBones.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;

namespace {

enum class Grip : std::uint8_t { Close, Open, Snap };

// `ApplyPose` uses the enum value as an index, so the rows of `Poses` must stay in the order of
// `WalkerPose`.
struct PoseFacts {
    ArmPose arm;
    // Queued behind `arm` with the same ground rule and jitter, which makes a stroke out of two
    // poses.
    std::optional<ArmPose> then = std::nullopt;
    TipGround ground = TipGround::Ignore;
    Vector3 jitter = Vector3::zero;
    Grip grip = Grip::Close;
    float blendTarget = 1;
    FloatRange pace = {};   ///< without a span, the pace stays
};

constexpr FloatRange Stroll{0.4f, 0.6f};
constexpr FloatRange Hurry{0.7f, 1};

// clang-format off
/// By `WalkerPose`.
constexpr PoseFacts Poses[] = {
    {.arm = ArmPose::Rest,         .ground = TipGround::StayAbove, .jitter = {0.1f, 0.1f, 0.1f}, .pace = Stroll},
    {.arm = ArmPose::Feed,         .jitter = {0.1f, 0.03f, 0.1f}},
    {.arm = ArmPose::Pick,         .ground = TipGround::Touch, .jitter = {0.25f, 0, 0.25f}, .grip = Grip::Snap},
    {.arm = ArmPose::GestureStart, .then = ArmPose::GestureEnd, .blendTarget = 0},
    {.arm = ArmPose::Threat,       .jitter = {0.2f, 0.1f, 0.2f}, .grip = Grip::Open, .pace = Hurry},
    {.arm = ArmPose::Guard,        .blendTarget = 0, .pace = Hurry},
};
// clang-format on

/// More than the longest behaviour with all that interruptions add to it, so that a step doesn't allocate.
constexpr std::size_t QueueCapacity = 32;

float Draw(const FloatRange& range) { return Random::Range(range.minimum, range.maximum); }
WalkerAction PlainWalk() { return {WalkerBehaviour::Walk, WalkerPose::Rest, ArmChoice::Both, Draw({2, 10})}; }

}

WalkerBrain::WalkerBrain(std::span<const Ref<Transform>> bones, const WalkerBody& body)
    : body_(body), sides_{CreateSide(bones, body, WalkerSide::First), CreateSide(bones, body, WalkerSide::Second)} {
    actions_.reserve(QueueCapacity);
    ResetUrges();
    const auto& rest = Poses[std::size_t(WalkerPose::Rest)];
    for (auto side : {WalkerSide::First, WalkerSide::Second})
        Arm(side).StartPose({body.settings.SelectPose(rest.arm, side), 0.1f, rest.ground, rest.jitter});
}

WalkerBrain::Side WalkerBrain::CreateSide(std::span<const Ref<Transform>> bones, const WalkerBody& body, WalkerSide side) {
    return {.arm = {bones.subspan(WalkerBones::Arm(side)).first<ClawArm::BoneCount>(), body, side},
            .blendBone = {*bones[WalkerBones::Blend(side)], body.settings.Of(side)}};
}

// The company urges also start at random, so a walker whose `heavier` starts at 0.7 retreats after
// three seconds beside a heavier creature instead of ten.
void WalkerBrain::ResetUrges() {
    urges = {Random::Value(), Random::Value(), Random::Value(), Random::Value()};
    paceFactor_ = Draw(Stroll);
    actions_.clear();
}

bool WalkerBrain::ProcessActions() {
    using enum WalkerBehaviour;
    contactAllowed_ = true;
    // From 0, the walk urge fills in 25 seconds and the gesture urge in 40.
    urges.walk += 0.04f * Time::DeltaTime();
    urges.gesture += 0.025f * Time::DeltaTime();
    // These cut into a running action, unlike the other behaviours, which wait for an empty queue.
    // If both urges are full, the threat wins and `Interrupt` clears the other as well.
    if (urges.lighter >= 1) Enqueue(Threaten);
    else if (urges.heavier >= 1) Enqueue(Retreat);
    if (actions_.empty()) Enqueue(ChooseBehaviour());

    auto& action = actions_.front();
    // The pose is applied once per action. An interruption puts an unstarted action at the front,
    // so its pose takes hold in the same call.
    if (!action.started) {
        action.started = true;
        if (action.arms != ArmChoice::Second) ApplyPose(WalkerSide::First, action.pose);
        if (action.arms != ArmChoice::First) ApplyPose(WalkerSide::Second, action.pose);
    }
    // Must be worked out before the erase below, after which `action` no longer refers to this
    // action. An action that ends now still decides this step.
    auto walks = action.kind == Walk || action.kind == Retreat || action.kind == Threaten;
    action.timer -= Time::DeltaTime();
    if (action.timer <= 0) actions_.erase(actions_.begin());
    return walks;
}

// Walking comes before gesturing. `Enqueue` resets only the urge it serves, so if both are full,
// the gesture follows once the walk has ended.
WalkerBehaviour WalkerBrain::ChooseBehaviour() const {
    if (urges.walk >= 1) return WalkerBehaviour::Walk;
    if (urges.gesture >= 1) return WalkerBehaviour::Gesture;
    return Random::Value() > 0 ? WalkerBehaviour::Forage : WalkerBehaviour::Idle;
}

// Both arms come up in about 70 percent of the draws, each single arm in about 15.
ArmChoice WalkerBrain::ChooseArms() {
    if (Random::Value() > 0.3f) return ArmChoice::Both;
    return Random::Value() > 0.5f ? ArmChoice::First : ArmChoice::Second;
}

void WalkerBrain::Enqueue(WalkerBehaviour kind) {
    switch (kind) {
        case WalkerBehaviour::Idle: return actions_.push_back({kind, WalkerPose::Rest, ArmChoice::Both, Draw({4, 10})});
        case WalkerBehaviour::Walk: urges.walk = 0; return actions_.push_back(PlainWalk());
        case WalkerBehaviour::Forage: return EnqueueForaging();
        case WalkerBehaviour::Gesture: {
            urges.gesture = 0;
            // Drawn once for both actions, so that exactly the arms that made the stroke return to
            // rest.
            auto arms = ChooseArms();
            actions_.push_back({kind, WalkerPose::Gesture, arms, 2});
            return actions_.push_back({kind, WalkerPose::Rest, arms, Draw({1, 2})});
        }
        case WalkerBehaviour::Retreat: return Interrupt(kind, WalkerPose::Guard);
        case WalkerBehaviour::Threaten: return Interrupt(kind, WalkerPose::Threat);
    }
}

// Each bite picks, feeds and rests with the same arms and takes 5.5 to 9 seconds.
void WalkerBrain::EnqueueForaging() {
    for (auto bites = Random::Range(1, 4); bites > 0; --bites) {
        auto arms = ChooseArms();
        actions_.push_back({WalkerBehaviour::Forage, WalkerPose::Pick, arms, Draw({3, 5})});
        actions_.push_back({WalkerBehaviour::Forage, WalkerPose::Feed, arms, Draw({1.5f, 2.5f})});
        actions_.push_back({WalkerBehaviour::Forage, WalkerPose::Rest, arms, Draw({1, 1.5f})});
    }
}

// Only the front action is lost; the rest of the queue resumes afterwards. Pick, Feed, Rest
// becomes Retreat, Feed, Rest, Walk.
void WalkerBrain::Interrupt(WalkerBehaviour kind, WalkerPose pose) {
    // Gives `front` an element to overwrite.
    if (actions_.empty()) actions_.emplace_back();
    actions_.front() = {kind, pose, ArmChoice::Both, Draw({3, 5})};
    actions_.push_back(PlainWalk());
    // An urge left at 1 would interrupt again in the next step.
    urges.lighter = 0;
    urges.heavier = 0;
}

void WalkerBrain::ApplyPose(WalkerSide side, WalkerPose pose) {
    const auto& facts = Poses[std::size_t(pose)];
    auto& [arm, blendBone] = sides_[std::size_t(side)];
    arm.StartPose({body_.settings.SelectPose(facts.arm, side), 1, facts.ground, facts.jitter});
    if (facts.then) arm.QueuePose({body_.settings.SelectPose(*facts.then, side), 1, facts.ground, facts.jitter});
    blendBone.target = facts.blendTarget;
    switch (facts.grip) {
        case Grip::Close: arm.ClosePincer(1); break;
        case Grip::Open: arm.OpenPincer(1); break;
        case Grip::Snap: arm.SnapPincer(1, std::numeric_limits<int>::max()); break;
    }
    // For an action of both arms this runs twice, and the second draw stays. Resting after a
    // threat brings the pace back from a hurry to a stroll.
    if (facts.pace.hasSpan) paceFactor_ = Draw(facts.pace);
}

void WalkerBrain::OnContact(const Collider& other) {
    if (!contactAllowed_) return;
    contactAllowed_ = false;
    auto otherBody = other.AttachedRigidbody();
    if (!otherBody) return;
    auto ownMass = body_.rigidBody->Mass();
    // Between equal masses each counted contact is a coin toss, so both urges grow.
    auto isHeavier = otherBody->Mass() == ownMass ? Random::Value() > 0.5f : otherBody->Mass() > ownMass;
    // Fills in ten seconds of contact from 0, against 40 for the lighter one: a walker is quicker
    // to retreat than to threaten.
    if (isHeavier) urges.heavier += 0.1f * Time::DeltaTime();
    else urges.lighter += 0.025f * Time::DeltaTime();
}

void WalkerBrain::UpdateArms() {
    for (auto& side : sides_) side.arm.Update();
}

void WalkerBrain::UpdateBlendBones() {
    for (auto& side : sides_) side.blendBone.Update();
}

}
