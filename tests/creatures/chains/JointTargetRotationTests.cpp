/*
 * Sets a joint's target as a rotation of the body and lets physics turn the body there, with the
 * joint set up in its own or in world space. The function has to match that space, or it logs an
 * error.
 */
#include "creatures/chains/JointTargetRotation.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;
using JointTargetRotationTest = SceneTest;

TEST_F(JointTargetRotationTest, TheDriveTurnsTheBodyToTheTargetWhateverTheAxes) {
    auto start = Quaternion::Euler(0, 40, 0);
    auto target = Quaternion::Euler(25, 10, -30);
    for (bool inWorldSpace : {false, true}) {
        auto body = Add<Rigidbody>();
        body->SetUseGravity(false);
        body->GetTransform().SetRotation(start);
        auto joint = body->GetGameObject().AddComponent<ConfigurableJoint>();
        joint->SetConfiguredInWorldSpace(inWorldSpace);
        joint->SetAxis(Vector3::forward);
        joint->SetSecondaryAxis(Vector3::right);
        // As an acceleration the drive doesn't depend on the mass. Its damping is slightly above
        // the critical 2 * sqrt(200), about 28.3, so the body settles without swinging within the
        // three seconds.
        joint->SetSlerpDrive({.positionSpring = 200, .positionDamper = 30, .useAcceleration = true});
        (inWorldSpace ? JointTargetRotation::SetWorld : JointTargetRotation::SetLocal)(*joint, target, start);
        world.RunFrames(150, 0.02f);
        EXPECT_LT(Quaternion::Angle(body->Rotation(), target), 1) << inWorldSpace;
        EXPECT_TRUE(world.log.Entries().empty());
    }
}

TEST_F(JointTargetRotationTest, TheWrongSpaceIsLogged) {
    auto joint = Add<ConfigurableJoint>();
    JointTargetRotation::SetWorld(*joint, {}, {});
    joint->SetConfiguredInWorldSpace(true);
    JointTargetRotation::SetLocal(*joint, {}, {});
    EXPECT_EQ(world.log.Entries().size(), 2u);
}

}
}
