/*
 * Runs simulated fish in a physics world and holds their motion against fixed bounds. A test
 * places a Swimmer, sets its heading and speed, lets RunSteps advance the simulation and then
 * reads positions, rotations or velocities of the bodies. Fifty steps make one second, so the loop
 * limits are times as well. The last test does the same run twice, in a new world each time, and
 * compares the results.
 */
#include "engine/physics/Swimmer.h"

using namespace engine;

namespace {

struct Swimming : PhysicsFixture {
    static Ref<Swimmer> FishAt(const Vector3& position) { return ObjectAt(position)->AddComponent<Swimmer>(); }
};

TEST_F(Swimming, AFishCruisesWithASteadyBeat) {
    constexpr int Seconds = 21;
    auto fish = FishAt({});
    // Five seconds let the fish get up to speed, so that its start from rest stays out of the
    // averages.
    RunSteps(250);
    auto start = fish->head->Position();
    float swing = 0;
    float previousYaw = 0;
    int beats = 0;
    for (int i = 0; i < Seconds * 50; ++i) {
        RunSteps(1);
        auto yaw = Mathf::DeltaAngle(0, fish->head->Rotation().EulerAngles().y);
        swing = std::max(swing, std::abs(yaw));
        // A beat counts when the yaw rises through zero, so once per full swing to both sides.
        // DeltaAngle turns an angle such as 350 into -10, which gives the two sides different
        // signs. Nine beats in 21 seconds make 0.429; eight or ten still pass.
        beats += previousYaw < 0 && yaw >= 0;
        previousYaw = yaw;
    }
    EXPECT_THAT((fish->head->Position() - start) / Seconds, IsNear({-5.5f, 0, 0}, 0.3f));
    EXPECT_NEAR(double(beats) / Seconds, 0.43, 0.05);
    EXPECT_NEAR(swing, 17, 2);
}

TEST_F(Swimming, AFishReachesItsTargets) {
    Terrain();
    auto fish = FishAt({0, 30, 0});
    for (Vector3 target : {Vector3(-30, 40, 15), Vector3(10, 12, 20), Vector3(15, 35, -20)}) {
        auto way = [&] { return target - fish->head->Position(); };
        for (int i = 0; i < 1000 && way().Magnitude() > 5; ++i) {
            fish->heading = way().Normalized();
            RunSteps(1);
        }
        EXPECT_LE(way().Magnitude(), 5);
    }
}

TEST_F(Swimming, ATurnedTeleportDoesNotFlingTheBody) {
    auto fish = FishAt({});
    fish->speed = 0.05f;
    RunSteps(100);
    Vector3 place(40, 30, 80);
    fish->head->SetPosition(place);
    fish->head->SetRotation(Quaternion::AngleAxis(178, Vector3::up));
    fish->ResetTrail();
    float fastest = 0;
    for (int i = 0; i < 50; ++i) {
        fish->SetEnabled(i > 0);   // in the first step only the joints fetch the segments
        RunSteps(1);
        for (auto& segment : fish->segments) fastest = std::max(fastest, segment->Velocity().Magnitude());
    }
    EXPECT_LT(fastest, 10);
    EXPECT_THAT(fish->segments.back()->Position(), IsNear(place, 1.5f * Swimmer::Length));
}

TEST_F(Swimming, AFishDivingAtFullSpeedStaysAboveGround) {
    auto terrain = Terrain();
    for (Vector3 heading : {Vector3(-0.2f, -1, 0.1f), Vector3(0.1f, -1, -0.2f), Vector3(0.05f, -1, 0.02f)}) {
        auto fish = FishAt({heading.z * 50, 25, 0});
        fish->speed = 1;
        fish->heading = heading.Normalized();
        // This stays 99 if no ray hits the ground, and then fails the bound of 2. That bound also
        // proves that the fish got down to the ground at all.
        float lowest = 99;
        for (int i = 0; i < 75; ++i) {
            RunSteps(1);
            auto center = fish->head->WorldCenterOfMass();
            auto ground = terrain->Raycast({{center.x, 50, center.z}, Vector3::down}, 99);
            if (ground) lowest = std::min(lowest, center.y - ground->point.y);
        }
        EXPECT_THAT(lowest, testing::AllOf(testing::Ge(0), testing::Lt(2)));
        // The next fish must not collide with this one.
        Object::DestroyImmediate(&fish->GetGameObject());
    }
}

TEST_F(Swimming, TwoRunsGiveTheSameBits) {
    auto run = [this] {
        World own{Application::Below(folder.path)};
        Terrain();
        auto fish = FishAt({0, 8, 0});
        fish->speed = 0.3f;
        fish->heading = Vector3(-1, -0.2f, 0).Normalized();
        // A copy, so that the crates don't end up in the fish's own list.
        auto bodies = fish->segments;
        for (float x : {-6, -7, -9}) bodies.push_back(Crate({x, 8 - x / 9, 0.2f}));
        own.RunFrames(120, 1 / 60.0f);
        std::vector<Vector3> positions;
        for (auto& body : bodies) positions.push_back(body->Position());
        return positions;
    };
    EXPECT_EQ(run(), run());
}

}
