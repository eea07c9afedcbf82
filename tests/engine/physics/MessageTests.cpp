/*
 * Checks which collision and trigger calls reach the components on both sides of a contact, in
 * what order and with what data. A ContactRecorder sits beside a collider or body and notes its
 * calls, while the tests step the world and compare the notes. Its `act` hook lets a test change
 * the world from inside a call, which is how the last test freezes and destroys bodies while
 * messages are being sent.
 */
#include "engine/physics/Collision.h"
#include "engine/physics/PhysicsFixture.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// Records its calls, each run of equal ones once, and runs `act` in every call.
struct ContactRecorder : Component {
    std::vector<std::string> calls;
    int callCount = 0;
    Ref<Collider> other;
    Vector3 impactVelocity;
    ContactPoint impact;
    std::function<void()> act;

    void Record(const char* call, Collider& collider) {
        // Repeats are dropped here but still counted below, so `calls` shows the order of phases
        // and `callCount` the number of steps with contact.
        if (calls.empty() || calls.back() != call) calls.push_back(call);
        ++callCount;
        other = &collider;
        // Runs last so that `act` can already read `other`, as the floor's hook in the last test
        // does.
        if (act) act();
    }
    void OnCollisionEnter(const Collision& collision) override {
        impactVelocity = collision.relativeVelocity;
        impact = collision.contacts[0];
        Record("hit", *collision.collider);
    }
    void OnCollisionStay(const Collision& collision) override { Record("touch", *collision.collider); }
    void OnTriggerEnter(Collider& collider) override { Record("enter", collider); }
    void OnTriggerStay(Collider& collider) override { Record("stay", collider); }
    void OnTriggerExit(Collider& collider) override { Record("exit", collider); }
};

struct ContactCalls : PhysicsFixture {
    static Ref<ContactRecorder> Listen(const Ref<Component>& beside) { return beside->GetGameObject().AddComponent<ContactRecorder>(); }
    static Ref<BoxCollider> Sensor(const Vector3& position) {
        auto box = AddBox(*ObjectAt(position), {4, 1, 4});
        box->SetTrigger(true);
        return box;
    }
};

TEST_F(ContactCalls, BothSidesHearOfACollisionUntilTheBodySleeps) {
    auto terrain = Terrain([](float, float) { return 2.0f; });
    auto body = Crate({1, 9, 1});
    // The foot is a child 5 below the body, so its contacts belong to the body and reach the
    // recorder there.
    auto foot = ObjectAt({1, 4, 1}, &body->GetTransform())->AddComponent<SphereCollider>();
    body->SetVelocity({0, -5, 0});
    // Puts the centre of mass into the foot, so that the body stays balanced on it and can fall
    // asleep.
    body->SetCenterOfMass({0, -5, 0});
    auto ground = Listen(terrain);
    auto top = Listen(body);
    RunSteps(120);

    EXPECT_THAT(ground->calls, ElementsAre("hit", "touch"));
    EXPECT_EQ(ground->other, foot);
    // The foot's underside starts at 3.5, 1.5 above the terrain. From a speed of 5 the fall ends
    // at √(25 + 2 * 9.81 * 1.5), about 7.4.
    EXPECT_THAT(ground->impactVelocity, IsNear({0, -7.4f, 0}, 0.3f));
    EXPECT_THAT(ground->impact.normal, IsNear(Vector3::down));
    EXPECT_THAT(top->calls, ElementsAre("hit", "touch"));
    // Each side gets the velocity of the other relative to itself, so the two are opposite, as are
    // the normals.
    EXPECT_EQ(top->impactVelocity, -ground->impactVelocity);
    EXPECT_EQ(top->impact.otherCollider, terrain);
    EXPECT_THAT(top->impact.normal, IsNear(Vector3::up));
    EXPECT_THAT(top->impact.point, IsNear({1, 2, 1}, 0.2f));
    EXPECT_THAT(top->impact.separation, testing::AllOf(testing::Gt(-0.2f), testing::Le(0.01f)));

    ASSERT_TRUE(body->IsSleeping());
    auto count = top->callCount;
    RunSteps(10);
    EXPECT_EQ(top->callCount, count);
    // The force wakes the body. The contact had lasted through its sleep, so the next call is
    // another "touch" and not a new "hit".
    body->AddForce(Vector3::down);
    RunSteps(1);
    EXPECT_EQ(top->callCount, count + 1);
    EXPECT_EQ(top->calls.back(), "touch");
}

TEST_F(ContactCalls, ATriggerReportsABodyThatFallsThroughButNothingStaticOrExcluded) {
    auto sensor = Sensor({});
    sensor->SetExcludeLayers(LayerMask::Of({5}));
    // Lies inside the sensor, but neither of the two has a Rigidbody, so no call is made.
    AddBox(*ObjectAt({-1.5f, 0, 0}));
    Crate({1.5f, 4, 0})->GetGameObject().SetLayer(5);
    auto body = Crate({0, 2, 0});
    auto atSensor = Listen(sensor);
    auto atBody = Listen(body);
    RunSteps(75);
    EXPECT_THAT(atSensor->calls, ElementsAre("enter", "stay", "exit"));
    EXPECT_EQ(atSensor->other, ColliderOf(body));
    EXPECT_EQ(atBody->calls, atSensor->calls);
    EXPECT_EQ(atBody->other, sensor);
    // 75 steps are 1.5 s of undisturbed fall, so the trigger has not slowed the body.
    EXPECT_NEAR(body->Velocity().y, -9.81 * 1.5, 1e-3);
}

TEST_F(ContactCalls, TwoTriggersHearOfEachOtherOnceAStep) {
    auto listener = Listen(Sensor({}));
    auto other = Sensor({1, 0, 0});
    // A pair of triggers is reported when at least one has a Rigidbody; a kinematic one will do
    // and keeps it in place.
    other->GetGameObject().AddComponent<Rigidbody>()->SetKinematic(true);
    RunSteps(3);
    EXPECT_EQ(listener->callCount, 3);
    other->SetEnabled(false);
    RunSteps(3);
    EXPECT_THAT(listener->calls, ElementsAre("enter", "stay", "exit"));
}

TEST_F(ContactCalls, AListenerMayFreezeAndDestroyButNotStep) {
    auto floor = Floor();
    // The underside is at -0.1, so the crate touches the floor in the first step.
    auto frozen = Crate({0, 0.4f, 0});
    Listen(frozen)->act = [&] {
        frozen->SetKinematic(true);
        EXPECT_THROW(Physics::Simulate(StepSeconds), game::InvalidOperationError);
    };
    auto victim = Crate({5, 0.4f, 0});
    auto atVictim = Listen(victim);
    auto sensor = Listen(Sensor({5, 1, 0}));
    auto atFloor = Listen(floor);
    atFloor->act = [&] {
        if (atFloor->other->AttachedRigidbody() == victim) Object::DestroyImmediate(&victim->GetGameObject());
    };
    RunSteps(5);
    EXPECT_TRUE(frozen->IsKinematic());
    EXPECT_FALSE(Alive(victim));
    // One hit from each crate. After that the frozen one is kinematic against a static floor and
    // the other is gone, so no touch follows.
    EXPECT_EQ(atFloor->callCount, 2);
    // The victim reached up to 0.9 into the sensor, which begins at 0.5. Its destruction in a
    // collision call comes before the trigger calls, so the sensor hears nothing.
    EXPECT_EQ(sensor->callCount, 0);
    // The sphere spans heights 0.15 to 0.35, between floor and sensor, where just the victim could
    // be found.
    EXPECT_FALSE(Physics::CheckSphere({{5, 0.25f, 0}, 0.1f}));
}

}
