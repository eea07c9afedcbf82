/*
 * Drives bodies held by joints through fixed steps and compares where they end up with values
 * worked out by hand. A joint joined to nullptr ties its body to the world; the other tests link
 * bodies into pairs or chains. Most tests follow one path: create crates that float, join them,
 * set the joint up, push with a torque or force that is renewed per step, then read the pose.
 * Expected values follow from torque, inertia and time, with 50 steps to the second.
 */
#include "engine/physics/PhysicsFixture.h"

using namespace engine;

namespace {

using enum ConfigurableJointMotion;

struct Joints : PhysicsFixture {
    static Ref<ConfigurableJoint> Join(const Ref<Rigidbody>& own, const Ref<Rigidbody>& connected) {
        auto joint = own->GetGameObject().AddComponent<ConfigurableJoint>();
        joint->SetConnectedBody(connected);
        return joint;
    }
    // Renews the torque before each single step because AddTorque acts for one step; one call
    // followed by RunSteps(steps) would push just once.
    void Twist(Rigidbody& body, const Vector3& torque, int steps) {
        for (int i = 0; i < steps; ++i) {
            body.AddTorque(torque);
            RunSteps(1);
        }
    }
    static float DegreesOff(const Rigidbody& body, const Quaternion& expected) { return Quaternion::Angle(body.Rotation(), expected); }
};

// At rest the spring's torque equals the applied 10, so the angle is 10 / 50 = 0.2 rad. With
// useAcceleration the spring is multiplied by the inertia of 2, which gives 10 / 100 = 0.1. The
// huge spring shows that a very stiff drive stays stable and yields practically no angle.
TEST_F(Joints, ATorqueRestsAgainstTheDrivesSpring) {
    struct Case {
        JointDrive drive;
        float radians;
    };
    // the cube's inertia is 2
    const Case cases[] = {{{.positionSpring = 50, .positionDamper = 20}, 0.2f},
                          {{.positionSpring = 50, .positionDamper = 10, .useAcceleration = true}, 0.1f},
                          {{.positionSpring = 1e9f, .positionDamper = 1}, 0}};
    for (auto& [drive, radians] : cases) {
        // Bodies of earlier cases stay in the world, so each case gets its own place: x = 20, 10
        // and 0.
        auto body = FloatingCrate({radians * 100, 0, 0});
        // A cube of side 1 has inertia mass / 6, hence 12 / 6 = 2.
        body->SetMass(12);
        Join(body, nullptr)->SetSlerpDrive(drive);
        Twist(*body, {0, 10, 0}, 150);
        EXPECT_NEAR(Mathf::DeltaAngle(0, body->Rotation().EulerAngles().y) * Mathf::Deg2Rad, radians, 0.002);
    }
}

// The drive can take up 8 of the torque of 10. The remaining 2 on an inertia of 2 accelerate by 1
// rad/s², which makes 1 rad/s after 50 steps of 0.02 s.
TEST_F(Joints, ADriveIsNoStrongerThanItsMaximumForce) {
    auto body = FloatingCrate({});
    body->SetMass(12);
    Join(body, nullptr)->SetSlerpDrive({.positionSpring = 1e6f, .maximumForce = 8});
    Twist(*body, {0, 10, 0}, 50);
    EXPECT_THAT(body->AngularVelocity(), IsNear({0, 1, 0}, 0.01f));
}

TEST_F(Joints, ADriveReachesAFarTargetInEitherSpace) {
    auto start = Quaternion::Euler(20, 40, 0);
    auto wanted = start * Quaternion::AngleAxis(120, {1, 2, 0});
    auto frame = Quaternion::LookRotation(Vector3::back, Vector3::right);   // x along up, y along right
    for (auto inWorldSpace : {false, true}) {
        auto body = FloatingCrate({inWorldSpace ? 9.0f : 0, 0, 0});
        // The rotation must be set before joining, since the joint takes the pose at that moment
        // as its rest pose.
        body->SetRotation(start);
        auto joint = Join(body, nullptr);
        joint->SetAxis(Vector3::up);
        joint->SetSecondaryAxis(Vector3::right);
        joint->SetConfiguredInWorldSpace(inWorldSpace);
        joint->SetSlerpDrive({.positionSpring = 500, .positionDamper = 5});
        RunSteps(30);   // asleep by now
        // The target rotation is the inverse of the turn the body should make, so delta leads from
        // wanted back to start. It is expressed in world axes in one case and in the body's own
        // axes in the other.
        auto delta = inWorldSpace ? start * Quaternion::Inverse(wanted) : Quaternion::Inverse(wanted) * start;
        // Changes delta from those axes into the joint's frame, which SetAxis and SetSecondaryAxis
        // have turned. Setting the target must also wake the sleeping body, or it would stay at
        // start.
        joint->SetTargetRotation(Quaternion::Inverse(frame) * delta * frame);
        RunSteps(50);
        EXPECT_LT(DegreesOff(*body, wanted), 0.5);
    }
}

// The x axis has a separate limit for each direction, so a twist to the right ends at 30 degrees
// and one to the left at 10. The y limit of 45 holds both ways. The z axis is Locked, so its limit
// of 60 has no effect and the body stays at 0.
TEST_F(Joints, EachAxisStopsAtItsLimit) {
    struct Case {
        Vector3 axis;
        float degrees;
    };
    const Case cases[] = {{Vector3::right, 30}, {Vector3::left, 10}, {Vector3::up, 45}, {Vector3::down, 45}, {Vector3::forward, 0}};
    for (auto& [axis, degrees] : cases) {
        auto body = FloatingCrate(axis * 10);
        auto joint = Join(body, nullptr);
        joint->SetAngularMotion(Limited, Limited, Locked);
        joint->SetAngularXLimits(-10, 30);
        joint->SetAngularYLimit(45);
        joint->SetAngularZLimit(60);
        Twist(*body, axis, 50);
        EXPECT_LT(DegreesOff(*body, Quaternion::AngleAxis(degrees, axis)), 0.5) << degrees;
        EXPECT_THAT(body->Position(), IsNear(axis * 10));
    }
}

TEST_F(Joints, ABentPlantStandsUpAgain) {
    auto root = ObjectAt({})->AddComponent<Rigidbody>();
    root->SetKinematic(true);
    std::vector<Ref<Rigidbody>> stem{root};
    for (int i = 0; i < 5; ++i) {
        auto object = ObjectAt({0, 4.0f * float(i), 0}, &root->GetTransform());
        auto capsule = object->AddComponent<CapsuleCollider>();
        capsule->SetHeight(4);
        capsule->SetCenter({0, 2, 0});
        auto segment = object->AddComponent<Rigidbody>();
        segment->SetUseGravity(false);
        segment->SetDrag(1);
        segment->SetAngularDrag(1);
        segment->SetMaxAngularVelocity(2);
        // Falls evenly from 2000 at the lowest segment to 200 at the top one (i = 4: 1 - 0.9 =
        // 0.1), so the stem gets softer upwards.
        auto strength = (1 - 0.9f * float(i) / 4) * 2000;
        Join(segment, stem.back())->SetSlerpDrive({.positionSpring = 10 * strength, .positionDamper = strength});
        stem.push_back(segment);
    }
    for (int i = 0; i < 100; ++i) {
        // The kinematic root is in the list too, but forces don't move it.
        for (auto& segment : stem) segment->AddForce({100, 0, 0}, ForceMode::Acceleration);
        RunSteps(1);
    }
    EXPECT_GT(stem.back()->Position().x, 4);
    RunSteps(400);
    // The top segment's origin is at its lower end, 4 * 4 = 16 above the root.
    EXPECT_THAT(stem.back()->Position(), IsNear({0, 16, 0}, 0.3f));
}

TEST_F(Joints, SettingTheConnectedBodyRetakesTheRestPose) {
    auto base = FloatingCrate({});
    base->SetKinematic(true);
    auto body = FloatingCrate({0.5f, 0, 0});   // they overlap, but joined bodies don't collide
    auto joint = body->GetGameObject().AddComponent<FixedJoint>();
    joint->SetConnectedBody(base);
    auto turned = Quaternion::Euler(0, 50, 0);
    body->SetRotation(turned);
    RunSteps(50);
    // The rest pose dates from before the turn, so the joint pulls the body back to it.
    EXPECT_LT(DegreesOff(*body, Quaternion::identity), 0.5);

    body->SetRotation(turned);
    // Connecting the same body again is enough to make the current, turned pose the new rest pose.
    joint->SetConnectedBody(base);
    RunSteps(50);
    EXPECT_LT(DegreesOff(*body, turned), 0.5);
    EXPECT_THAT(body->Position(), IsNear({0.5f, 0, 0}, 0.01f));
}

TEST_F(Joints, AnchorsGrowWithTheirBodiesAndProjectionCarriesASleepingChain) {
    auto head = FloatingCrate({});
    head->SetKinematic(true);
    auto last = head;
    for (float x : {2, 4, 6}) {
        // Being children of the head, the crates move outwards when it is scaled: the last goes
        // from x = 6 to 12. The anchors have to grow as well, or the joints would pull the chain
        // together again.
        auto next = FloatingCrate({x, 0, 0}, &head->GetTransform());
        auto joint = Join(next, last);
        joint->SetAngularMotion(Locked, Locked, Locked);
        joint->SetProjectionMode(JointProjectionMode::PositionAndRotation);
        last = next;
    }
    RunSteps(1);
    head->GetTransform().SetLocalScale({2, 2, 2});
    RunSteps(40);
    EXPECT_THAT(last->Position(), IsNear({12, 0, 0}));
    ASSERT_TRUE(last->IsSleeping());

    head->SetPosition({0, 0, 100});
    RunSteps(1);
    EXPECT_THAT(last->Position(), IsNear({12, 0, 100}, 0.35f));
    // The jump must not turn into speed: 100 units within one step of 0.02 s would be 5000 per
    // second.
    EXPECT_LT(last->Velocity().Magnitude(), 10);
}

TEST_F(Joints, AJointLetsGoWhileItsOtherBodyIsMissing) {
    auto hook = Crate({50, 20, 0});
    hook->SetKinematic(true);
    auto load = Crate({50, 18, 0});
    Join(load, hook);
    RunSteps(40);
    EXPECT_NEAR(load->Position().y, 18, 0.01);

    hook->GetGameObject().SetActive(false);
    RunSteps(10);
    // Ten steps of free fall cover about 0.2, which is enough to tell falling from hanging.
    EXPECT_LT(load->Position().y, 17.9);
    hook->GetGameObject().SetActive(true);
    RunSteps(60);
    EXPECT_NEAR(load->Position().y, 18, 0.01);

    Object::Destroy(&hook->GetGameObject());
    hook = nullptr;
    RunSteps(51);
    // In 51 steps, or 1.02 s, a free fall covers 9.81 * 1.02² / 2, about 5.1, which takes the load
    // from 18 to about 13.
    EXPECT_THAT(load->Position(), IsNear({50, 13, 0}, 0.2f));
}

}
