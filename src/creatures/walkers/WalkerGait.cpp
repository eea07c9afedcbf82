/*
 * Decides when each leg steps, while the legs themselves carry the steps out in `UpdateLegs`.
 * While the body moves, `Walk` gives the group that is further through its stride the lower
 * threshold, which keeps the two groups out of phase. Each `Walk` also marks both groups for
 * settling and restarts the timer, so `Settle` acts only after half a second without walking.
 */
#include "creatures/walkers/WalkerGait.h"
#include "engine/scene/Time.h"

namespace game {

using namespace engine;
using enum WalkerSide;

static constexpr float WalkingStepSeconds = 0.5f;
static constexpr float SettlingStepSeconds = 0.7f;

WalkerGait::WalkerGait(std::span<const Ref<Transform>> bones, const WalkerBody& body) : body_(body) {
    for (std::size_t pair = 0; pair < WalkerBones::LegPairs; ++pair)
        for (auto side : {First, Second}) {
            // Alternates along each side and across each pair. As a result the first group below
            // has only narrow legs and the second only wide ones.
            auto isWide = (pair % 2 == 0) == (side == Second);
            legs_.emplace_back(bones.subspan(WalkerBones::Leg(side, pair)).first<WalkingLeg::BoneCount>(), body, side,
                               isWide ? WalkingLeg::Stance::Wide : WalkingLeg::Stance::Narrow);
        }
    // Neighbouring and opposite legs are in different groups, so each stepping leg has standing
    // ones around it. The pointers stay valid because the deque gets no more legs after this.
    firstGroup_.legs = {&Leg(First, 0), &Leg(Second, 1), &Leg(First, 2), &Leg(Second, 3)};
    secondGroup_.legs = {&Leg(First, 1), &Leg(Second, 0), &Leg(First, 3), &Leg(Second, 2)};
}

// Relies on the order in which the constructor adds the legs: the second side of pair 3 is leg 7.
WalkingLeg& WalkerGait::Leg(WalkerSide side, std::size_t pair) { return legs_[2 * pair + std::size_t(side)]; }

float WalkerGait::LegReach() const { return std::min({legs_[0].LegLength(), legs_[4].LegLength(), legs_[6].LegLength()}); }

void WalkerGait::Walk() {
    Heading heading{.side = Vector3::Dot(body_.rigidBody->Velocity(), body_.root->Right()) < 0 ? First : Second,
                    .turnsLeft = body_.root->InverseTransformVector(body_.rigidBody->AngularVelocity()).y < 0};
    // A tie goes to the first group.
    auto secondIsReadier = GroupReadiness(secondGroup_, heading) > GroupReadiness(firstGroup_, heading);
    StepGroup(secondGroup_, heading, secondIsReadier ? 0.5f : 0.9f);
    StepGroup(firstGroup_, heading, secondIsReadier ? 0.9f : 0.5f);
    ScheduleSettling();
}

void WalkerGait::ScheduleSettling() {
    firstGroup_.pending = true;
    secondGroup_.pending = true;
    gaitTimer_ = WalkingStepSeconds;
}

void WalkerGait::Settle() {
    gaitTimer_ -= Time::DeltaTime();
    if (gaitTimer_ > 0) return;
    auto next = [this]() -> Group& { return secondGroup_.pending ? secondGroup_ : firstGroup_; };
    // A group that is already home gives up its turn, so the other one can settle in this same
    // call instead of waiting for another timer.
    if (auto& group = next(); group.pending) group.pending = !AllNearHome(group);

    auto& group = next();
    if (!group.pending) return;
    // The limit grows with the body: at scale 0.5 a foot may be off by less than 0.05.
    SettleGroup(group, body_.scale * 0.1f);
    group.pending = false;
    gaitTimer_ = SettlingStepSeconds;
}

void WalkerGait::UpdateLegs() {
    for (auto& leg : legs_) leg.Update();
}

void WalkerGait::PlaceFeetAtRest() {
    for (auto& leg : legs_) leg.PlaceFootAtRest();
    // On uneven ground some rest points hang in the water, and only a step finds the ground below them.
    ScheduleSettling();
}

float WalkerGait::GroupReadiness(const Group& group, const Heading& heading) {
    auto readiness = std::numeric_limits<float>::lowest();
    for (auto* leg : group.legs) readiness = std::max({readiness, leg->StrideFor(heading.side), leg->SwingFor(heading.turnsLeft)});
    return readiness;
}

// A strained or ungrounded leg steps whatever the threshold. Otherwise the readier group steps
// from a stride of 0.5 or a swing of 1, the other from 0.9 or 1.8.
void WalkerGait::StepGroup(const Group& group, const Heading& heading, float threshold) {
    for (auto* leg : group.legs)
        if (leg->ReachError() > 0.5f || !leg->IsGrounded() || leg->StrideFor(heading.side) >= threshold ||
            leg->SwingFor(heading.turnsLeft) >= 2 * threshold)
            leg->BeginStep(WalkingStepSeconds);
}

void WalkerGait::SettleGroup(const Group& group, float strainLimit) {
    for (auto* leg : group.legs)
        if (!leg->IsGrounded() || leg->ReachError() >= strainLimit || !leg->IsNearRest()) leg->BeginStep(SettlingStepSeconds);
}

bool WalkerGait::AllNearHome(const Group& group) { return std::ranges::all_of(group.legs, &WalkingLeg::IsNearRest); }

}
