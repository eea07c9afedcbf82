/*
 * Tests inverse kinematics on a chain of three bones. IkChain is run with free joints to see
 * whether the tip arrives, CcdSolver with joints that only record their calls, to see the order
 * and number of sweeps, and LimitedIkHinge alone, to see where it stops.
 */
#include "creatures/walkers/limbs/IkChain.h"
#include "creatures/walkers/limbs/LimitedIkHinge.h"
#include "support/SceneTest.h"

using namespace game;
using namespace engine;

namespace {

/// Three bones along z, each one unit long, and their tip.
struct LimbTest : SceneTest {
    static Transform& Extend(Transform& parent) {
        auto& bone = New<GameObject>("Bone", &parent)->GetTransform();
        bone.SetLocalPosition(Vector3::forward);
        return bone;
    }
    // Each bone hangs on the one declared before it, so the order of these members matters. The
    // tip starts at (0, 0, 3).
    Transform& base = New<GameObject>()->GetTransform();
    Transform& middle = Extend(base);
    Transform& last = Extend(middle);
    Transform& tip = Extend(last);
};

// Never turns its bone, so a sweep over such joints brings the tip no nearer.
struct IdleJoint : IkJoint {
    IdleJoint(Transform& bone, std::string& log, char name) : IkJoint(bone), log(log), name(name) {}
    void RotateToward(const Vector3&, const Vector3&) override { log += name; }
    std::string& log;
    char name;
};

TEST_F(LimbTest, AChainReachesItsTargetAndSolvesOnlyAfterAChange) {
    FreeIkJoint first(base), second(middle), third(last);
    IkChain chain({&first, &second, &third}, tip);
    chain.target = {1, -1, 1.5f};
    EXPECT_LE(chain.Solve(), 0.05f);
    EXPECT_LE(Vector3::Distance(tip.Position(), chain.target), 0.05f);
    EXPECT_FALSE(chain.NeedsSolve());

    chain.target = {0, 10, 0};
    // The chain reaches 3 units, so 7 of the 10 remain. A second call has nothing new to solve and
    // returns 0, which does not mean that the target was reached: LastDistance still tells 7.
    EXPECT_NEAR(chain.Solve(), 7, 0.05f);
    EXPECT_EQ(chain.Solve(), 0);
    EXPECT_NEAR(chain.LastDistance(), 7, 0.05f);
}

TEST_F(LimbTest, ASweepTurnsTheLastJointFirst) {
    std::string log;
    IdleJoint a(base, log, 'a'), b(middle, log, 'b'), c(last, log, 'c');
    std::array<IkJoint*, 3> joints{&a, &b, &c};
    // The tip is 0.04 away, less than the tolerance of 0.05.
    CcdSolver::Solve(joints, tip, {0, 0, 3.04f}, 0.05f, 0.01f);
    EXPECT_EQ(log, "") << "already within the tolerance";
    CcdSolver::Solve(joints, tip, Vector3::up, 0.05f, 0.01f);
    EXPECT_EQ(log, "cab") << "a sweep that gains nothing is the last";
    // With a least gain of 0 a sweep without progress no longer ends the work, and the limit of
    // ten sweeps does: 30 calls on top of the 3 already logged.
    CcdSolver::Solve(joints, tip, Vector3::up, 0.05f, 0);
    EXPECT_EQ(log.size(), 3u + 30);
}

TEST_F(LimbTest, AHingeStopsAtItsLimits) {
    struct Case {
        HingeSettings settings;
        float turn;
        float bend;
        bool isAtLimit;
    };
    // The default limits are -70 and 90. A turn of 190 wraps to -170 and so stops at the lower
    // one, and a gain of 0.5 makes 60 out of 120. Without limits the bend goes to 120, yet
    // IsAtLimit still answers true.
    for (auto [settings, turn, bend, isAtLimit] : {Case{{}, 30, 30, false}, Case{{}, 120, 90, true}, Case{{}, 190, -70, true},
                                                   Case{{.gain = 0.5f}, 120, 60, false}, Case{{.limited = false}, 120, 120, true}}) {
        base.SetLocalRotation({});
        LimitedIkHinge hinge(base, settings);
        hinge.RotateToward(Vector3::forward, Quaternion::Euler(turn, 0, 0) * Vector3::forward);
        EXPECT_NEAR(hinge.BendAngle(), bend, 0.01f) << turn;
        EXPECT_EQ(hinge.IsAtLimit(), isAtLimit) << turn;
        EXPECT_LT(Quaternion::Angle(base.Rotation(), Quaternion::Euler(bend, 0, 0)), 0.1f) << turn;
    }

    LimitedIkHinge hinge(middle, {.initialAngle = 45});
    // A quarter turn around the bone's own length is pure roll, which is cut to 20. The bone's own
    // axes are used because its parent is still bent from the last case.
    hinge.RotateToward(middle.Up(), -middle.Right());
    EXPECT_EQ(hinge.RollAngle(), 20);
    hinge.ResetPose();
    EXPECT_EQ(hinge.BendAngle(), 45);
    EXPECT_EQ(hinge.RollAngle(), 0);
    // Results lie above -180 and up to 180, so -180 itself becomes 180.
    for (auto [angle, wrapped] : {std::pair{190.f, -170.f}, {-190, 170}, {540, 180}, {-180, 180}})
        EXPECT_EQ(IkJoint::WrapAngle(angle), wrapped);
}

}
