/*
 * Joins a new link to a given body and bends it through the spring of the joint's slerp drive. The
 * local rotation read right after joining is the straight pose from which targets are measured.
 * Pending angles add up during a step; applying them aims the drive once and clears them for the
 * next step.
 */
#include "creatures/chains/DrivenSegment.h"
#include "creatures/chains/JointTargetRotation.h"
#include "creatures/fish/body/BodyObjects.h"

namespace game {

using namespace engine;

constexpr LinkFacts DrivenSegment::Facts{.drag = 5, .angularDrag = 5, .axis = Vector3::up, .secondaryAxis = Vector3::right};

DrivenSegment::DrivenSegment(const Ref<Rigidbody>& connected, const Vector3& localPosition) {
    auto segment = BodyObjects::AddChild("Segment", *connected->GetTransform().Parent(), localPosition);
    link_ = ChainBuilder::MakeLink(segment->GetGameObject(), 1, Facts, connected);
    SetDriveStrength(0);
    startLocalRotation_ = segment->LocalRotation();
}

void DrivenSegment::SetDriveStrength(float strength) {
    constexpr float SpringPerStrength = 10000;
    auto drive = link_.joint->SlerpDrive();
    // A strength of 1 gives a spring of 10000, and 0 leaves only the damper.
    drive.positionSpring = strength * SpringPerStrength;
    drive.positionDamper = 1;
    link_.joint->SetSlerpDrive(drive);
}

void DrivenSegment::ApplyTargetRotation(const Quaternion& localTarget) {
    JointTargetRotation::SetLocal(*link_.joint, localTarget, startLocalRotation_);
}

void DrivenSegment::ApplyPendingAngles() {
    ApplyTargetRotation(Quaternion::Euler(pendingAngles));
    pendingAngles = {};
}

}
