#pragma once
#include "creatures/walkers/limbs/IkJoint.h"

namespace game {

/// Inverse kinematics by cyclic coordinate descent.
namespace CcdSolver {

inline constexpr int MaxIterations = 10;

/// Turns the joints in sweeps, the last one first and then the others in order, until the effector is within the tolerance of the
/// target or a sweep gains less than `minImprovement`. Returns the distance that is left.
float Solve(std::span<IkJoint* const> joints, const engine::Transform& effector, const engine::Vector3& target, float tolerance,
            float minImprovement);
void TurnJoint(IkJoint& joint, const engine::Transform& effector, const engine::Vector3& target);

}

/// Brings the end of a limb to a point in the world.
class IkChain {
public:
    float tolerance = 0.05f;
    float minImprovement = 0.01f;
    engine::Vector3 target;

    /// The joints must outlive the chain.
    IkChain(std::vector<IkJoint*> joints, engine::Transform& effector) : joints_(std::move(joints)), effector_(&effector) {}

    /// How far the effector was from the target after the last solve.
    float LastDistance() const { return lastDistance_; }
    /// Whether that distance has changed since.
    bool NeedsSolve() const;
    /// Returns the distance that is left, or 0 if no solve was needed.
    float Solve();
    void ResetJoints();

private:
    const std::vector<IkJoint*> joints_;
    const Ref<engine::Transform> effector_;
    float lastDistance_ = 0;
};

}
