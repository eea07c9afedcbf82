#include "creatures/walkers/limbs/IkChain.h"

namespace game {

using namespace engine;

float CcdSolver::Solve(std::span<IkJoint* const> joints, const Transform& effector, const Vector3& target, float tolerance,
                       float minImprovement) {
    auto distance = Vector3::Distance(effector.Position(), target);
    for (int sweep = 0; sweep < MaxIterations && tolerance < distance; ++sweep) {
        for (std::size_t i = 0; i < joints.size(); ++i) TurnJoint(*joints[(i + joints.size() - 1) % joints.size()], effector, target);
        auto before = std::exchange(distance, Vector3::Distance(effector.Position(), target));
        if (std::abs(before - distance) < minImprovement) break;
    }
    return distance;
}

void CcdSolver::TurnJoint(IkJoint& joint, const Transform& effector, const Vector3& target) {
    auto pivot = joint.GetTransform().Position();
    joint.RotateToward(effector.Position() - pivot, target - pivot);
}

bool IkChain::NeedsSolve() const { return std::abs(Vector3::Distance(effector_->Position(), target) - lastDistance_) > Mathf::Epsilon; }

float IkChain::Solve() {
    if (!NeedsSolve()) return 0;
    lastDistance_ = CcdSolver::Solve(joints_, *effector_, target, tolerance, minImprovement);
    return lastDistance_;
}

void IkChain::ResetJoints() {
    for (auto* joint : joints_) joint->ResetPose();
}

}
