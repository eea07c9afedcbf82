#pragma once
#include "creatures/chains/ChainLink.h"

namespace game {

/// A link that bends by its joint's drive: the steering collects the angles of a step, and then applies them at once.
class DrivenSegment {
public:
    engine::Vector3 pendingAngles;   ///< degrees about its own axes
    float previousLevelError = 0;

    /// Adds a segment beside the body to which it is joined.
    DrivenSegment(const Ref<engine::Rigidbody>& connected, const engine::Vector3& localPosition);

    const ChainLink& Link() const { return link_; }
    /// 0 lets it swing freely.
    void SetDriveStrength(float strength);
    /// Aims at a rotation from the straight pose.
    void ApplyTargetRotation(const engine::Quaternion& localTarget);
    void ApplyPendingAngles();

    static const LinkFacts Facts;

private:
    ChainLink link_;
    engine::Quaternion startLocalRotation_;
};

}
