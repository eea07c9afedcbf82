#pragma once
#include "creatures/walkers/limbs/WalkerBones.h"
#include "creatures/walkers/limbs/WalkingLeg.h"
#include <deque>

namespace game {

/// A walker's eight legs, and when each steps. They form two groups of four that take turns.
class WalkerGait {
public:
    /// Takes all bones of the skin.
    WalkerGait(std::span<const Ref<engine::Transform>> bones, const WalkerBody& body);

    /// Pair by pair from the front, the first side first.
    const std::deque<WalkingLeg>& Legs() const { return legs_; }
    /// The length of the first side's shortest leg, leaving out its second one.
    float LegReach() const;

    /// Once in each fixed step in which the body moves or turns: starts the steps that are due.
    void Walk();
    /// Once in each other fixed step: brings the feet back to their rest points, one group after the other.
    void Settle();
    /// Once a frame.
    void UpdateLegs();
    /// After the body has jumped or changed its size.
    void PlaceFeetAtRest();

private:
    struct Group {
        std::array<WalkingLeg*, 4> legs{};
        bool pending = false;   ///< has still to settle
    };
    struct Heading {
        WalkerSide side;
        bool turnsLeft;
    };

    WalkingLeg& Leg(WalkerSide side, std::size_t pair);
    void ScheduleSettling();
    static float GroupReadiness(const Group& group, const Heading& heading);
    static void StepGroup(const Group& group, const Heading& heading, float threshold);
    static void SettleGroup(const Group& group, float strainLimit);
    static bool AllNearHome(const Group& group);

    const WalkerBody& body_;
    std::deque<WalkingLeg> legs_;   ///< a leg can't be moved
    Group firstGroup_;
    Group secondGroup_;
    float gaitTimer_ = 0;   ///< seconds until a group may settle
};

}
