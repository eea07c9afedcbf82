#pragma once
#include "creatures/walkers/WalkerAction.h"
#include "creatures/walkers/limbs/BlendBone.h"
#include "creatures/walkers/limbs/ClawArm.h"

namespace game {

/// What a walker does: urges grow with time and company, and one that reaches 1 queues a behaviour.
/// The action at the front of the queue poses the arms and blend bones, and says whether to walk.
class WalkerBrain {
public:
    struct Urges {
        float walk = 0;
        float gesture = 0;
        float lighter = 0;   ///< grows beside a lighter creature
        float heavier = 0;
    };
    Urges urges;

    /// Takes all bones of the skin. Starts with random urges and the arms at rest.
    WalkerBrain(std::span<const Ref<engine::Transform>> bones, const WalkerBody& body);

    /// Draws new urges and a new pace, and drops the queue.
    void ResetUrges();
    void Enqueue(WalkerBehaviour kind);
    /// Once in each fixed step: lets the urges grow and the front action run. Returns whether to walk.
    bool ProcessActions();
    /// Another body is close by. Only the first call after each `ProcessActions` counts.
    void OnContact(const engine::Collider& other);
    void UpdateArms();
    void UpdateBlendBones();

    /// The fraction of its top speed at which the walker goes.
    float PaceFactor() const { return paceFactor_; }
    std::span<const WalkerAction> Actions() const { return actions_; }
    ClawArm& Arm(WalkerSide side) { return sides_[std::size_t(side)].arm; }
    const BlendBone& GetBlendBone(WalkerSide side) const { return sides_[std::size_t(side)].blendBone; }

private:
    struct Side {
        ClawArm arm;
        BlendBone blendBone;
    };

    static Side CreateSide(std::span<const Ref<engine::Transform>> bones, const WalkerBody& body, WalkerSide side);
    static ArmChoice ChooseArms();
    WalkerBehaviour ChooseBehaviour() const;
    void EnqueueForaging();
    /// Replaces the front action by a walk in that pose, and appends a plain walk.
    void Interrupt(WalkerBehaviour kind, WalkerPose pose);
    void ApplyPose(WalkerSide side, WalkerPose pose);

    const WalkerBody& body_;
    std::array<Side, 2> sides_;
    std::vector<WalkerAction> actions_;
    float paceFactor_ = 0;
    bool contactAllowed_ = true;
};

}
