/*
 * Checks the cloth simulation from its parts upwards: bone matrices, anchors that follow them,
 * points that trail behind, links that restore lengths, and frames split into sub-steps. The
 * fixture's single bone has an identity bind pose, so moving it moves the anchors equally and
 * results can be worked out by hand. Changes to a bone or an anchor show only after the next
 * update or step.
 */
#include "creatures/fins/ClothSim.h"
#include "creatures/fins/FinFlutter.h"
#include "genome/body/BodyFixture.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;

struct Cloth : SceneTest {
    Ref<Transform> AddBone(const Vector3& position = {}) {
        auto object = New<GameObject>();
        object->GetTransform().SetPosition(position);
        return object->GetComponent<Transform>();
    }
    /// Adds a ray from the origin up to (0, 2, 0) on one bone, and returns its tip.
    TrailingPoint& AddRay(float firmness, bool stiffens = false) {
        auto& anchor = sim.AddAnchor({});
        return sim.AddPoint({0, 2, 0}, anchor, firmness, stiffens);
    }

    // Has to be declared before the simulation, whose initialiser uses it.
    Ref<Transform> bone = AddBone();
    ClothSim sim{RigSkeleton(std::array{bone}, std::array{Matrix4x4::identity})};
};

TEST_F(Cloth, AnAnchorBlendsUpToThreeBones) {
    RigSkeleton skeleton(std::array{AddBone({8, 0, 0}), AddBone({0, 8, 0}), AddBone({0, 0, 8})}, std::array<Matrix4x4, 3>{});
    // The fourth weight is ignored and the others are scaled up to 1. In the first case bone 0 is
    // left alone: (1, 0, 0) + (8, 0, 0). In the second, half of (9, 0, 0) and half of (1, 8, 0)
    // give (5, 4, 0).
    const std::pair<std::array<float, 4>, Vector3> cases[]{
        {{0.25f, 0, 0, 0.75f}, {9, 0, 0}},   // a single bone counts in full
        {{0.5f, 0.5f, 0, 0}, {5, 4, 0}},
        {{0.75f, 0, 0.25f, 0}, {7, 0, 2}},
    };
    for (auto& [weights, expected] : cases) {
        VectorRig anchor({.point = {1, 0, 0}, .weights = {{0, 1, 2, 2}, weights}});
        anchor.Update(skeleton);
        EXPECT_THAT(anchor.position, IsCloseTo(expected));
    }
    EXPECT_THROW(VectorRig({.weights = {.bones = {3}}}).Update(skeleton), IndexError);
    EXPECT_THROW(RigSkeleton(std::array{bone}, {}), ArgumentError);
}

TEST_F(Cloth, OnlyTheXyPartOfABindPoseCounts) {
    bone->SetRotation(Quaternion::Euler(0, 90, 0));
    // The depth of 50 and the scale of 9 are dropped. The first pose moves (1, 0, 1) to (3, 3, 1),
    // which the bone's quarter turn about y takes to (1, 3, -3).
    RigSkeleton skeleton(std::array{bone, bone}, std::array{Matrix4x4::TRS({2, 3, 50}, Quaternion::identity, {1, 1, 9}),
                                                            Matrix4x4::TRS({2, 3, 50}, Quaternion::Euler(0, 0, 90), {1, 1, 9})});
    EXPECT_THAT(skeleton.GetBoneMatrix(0).MultiplyPoint3x4({1, 0, 1}), IsCloseTo(Vector3(1, 3, -3)));
    EXPECT_THAT(skeleton.GetBoneMatrix(1).MultiplyPoint3x4({1, 0, 1}), IsCloseTo(Vector3(1, 4, -2)));
}

TEST_F(Cloth, AnAnchorTurnsAndExtendsAtItsNextUpdate) {
    auto& anchor = sim.AddAnchor({.foldedDirection = Vector3::right, .altDirection = Vector3::up, .offset = Vector3(0, 0, 1)});
    bone->SetLocalScale({2, 2, 2});
    sim.SetScale(3);
    anchor.SetExtension(0.5f);
    anchor.SetDirectionBlend(0.5f);
    EXPECT_EQ(anchor.position, Vector3::zero);

    sim.UpdateAnchors();
    // Half of the offset, times 2 for the bone and 3 for the simulation. The directions below
    // follow the bone's scale alone.
    EXPECT_THAT(anchor.position, IsCloseTo(Vector3(0, 0, 3)));
    EXPECT_THAT(anchor.WorldDirection(), IsCloseTo(Vector3(1.414f, 1.414f, 0)));
    EXPECT_THAT(anchor.WorldAltDirection(), IsCloseTo(Vector3(0, 2, 0)));
    // Blends beyond 1 are limited, which leaves just the folded direction.
    anchor.SetDirectionBlend(2);
    sim.UpdateAnchors();
    EXPECT_THAT(anchor.WorldDirection(), IsCloseTo(Vector3(2, 0, 0)));
}

TEST_F(Cloth, APointClosesAShareOfItsGapAndKeepsItsMomentum) {
    auto& firm = AddRay(1);
    auto& limp = AddRay(0);
    auto& stiffened = AddRay(0, true);
    sim.SetValue(7);
    bone->SetPosition({0.8f, 0, 0});
    sim.Step(ClothSim::SubStepSeconds);
    // The gap is 0.8: the firm point closes a quarter of it, the limp one a thousandth, and the
    // one that stiffens all of it.
    EXPECT_FLOAT_EQ(firm.position.x, 0.2f);
    EXPECT_FLOAT_EQ(limp.position.x, 0.0008f);
    EXPECT_FLOAT_EQ(stiffened.position.x, 0.8f);
    sim.Step(ClothSim::SubStepSeconds);
    // It first moves on by 0.975 of its last 0.2, to 0.395, and then closes a quarter of the gap
    // that is left.
    EXPECT_FLOAT_EQ(firm.position.x, (0.2f + 0.2f * 0.975f) * 0.75f + 0.2f);

    sim.SyncAll();
    sim.Step(0.1f);
    EXPECT_EQ(firm.position, Vector3(0.8f, 2, 0));
}

TEST_F(Cloth, APointStaysNearItsRootAndInsideTheBounds) {
    auto& limp = AddRay(0);
    bone->SetPosition({100, 0, 0});
    sim.Step(ClothSim::SubStepSeconds);
    EXPECT_NEAR(Vector3::Distance(limp.position, bone->Position()), 2 * TrailingPoint::MaxStretch, 0.001f);
    sim.SetBounds({0, 0, 0}, {200, 1, 0});
    sim.SyncAll();
    EXPECT_EQ(limp.position, Vector3(100, 1, 0));
    sim.Step(ClothSim::SubStepSeconds);
    EXPECT_EQ(limp.position.y, 1);
    bone->SetPosition({300, 0, 0});
    sim.Step(ClothSim::SubStepSeconds);
    // The first particle is the anchor, so the bounds hold for anchors too.
    EXPECT_EQ(sim.Particles()[0]->position, Vector3(200, 0, 0)) << "the root of the ray";
}

TEST_F(Cloth, ALinkMovesOnlyItsFreeEnds) {
    VectorRig anchor({});
    TrailingPoint inner({2, 0, 0}, anchor, 0, false);
    TrailingPoint outer({4, 0, 0}, anchor, 0, false);
    RigLink root(inner, anchor);
    RigLink between(outer, inner);
    root.SetScale(0.5f);
    // The length of 2 is halved, and the anchor is fixed, so the inner point goes the whole way
    // from 2 to 1. The second link is then 3 long instead of 2, and its free ends share the
    // difference.
    root.Solve();
    EXPECT_EQ(anchor.position, Vector3::zero);
    EXPECT_EQ(inner.position, Vector3(1, 0, 0));
    between.Solve();
    EXPECT_FLOAT_EQ(inner.position.x, 1.5f);
    EXPECT_FLOAT_EQ(outer.position.x, 3.5f);

    outer.position = inner.position;
    between.Solve();
    EXPECT_EQ(outer.position, inner.position);
}

TEST_F(Cloth, ShortFramesAddUpAndALongOneLeavesNoDebt) {
    // The rest of each frame is carried over: 0.05 seconds give three sub-steps in total. Time
    // beyond the maximum is dropped, or the empty step after it would still have some to do.
    EXPECT_EQ(sim.Step(0.01f), 0);
    EXPECT_EQ(sim.Step(0.01f), 1);
    EXPECT_EQ(sim.Step(0.03f), 2);
    for (float seconds : {0.34f, 3600.0f, 1e30f}) {
        EXPECT_EQ(sim.Step(seconds), ClothSim::MaxSubSteps);
        EXPECT_EQ(sim.Step(0), 0);
    }
}

TEST(FinFlutter, ItsPhaseCirclesWhileDrivenAndThenSinksBack) {
    FinFlutter flutter;
    flutter.Advance(4, 0.5f);
    EXPECT_FLOAT_EQ(flutter.speed, 0.2f);
    EXPECT_FLOAT_EQ(flutter.phase, 1);
    for (int i = 0; i < 200; ++i) flutter.Advance(4, 0.02f);
    EXPECT_LT(flutter.phase, 2 * Mathf::PI);
    for (int i = 0; i < 300; ++i) flutter.Advance(0, 0.02f);
    EXPECT_NEAR(flutter.phase, 0, 0.001f);
}

}
}
