/*
 * Builds fish from their designs and checks how bones are numbered, how vertices are weighted to
 * them and how the skeleton moves them. RiggedFish does the owner's work: the builder makes the
 * skeleton, the mesh is sampled and bound to it, and the skeleton is then scaled to the wanted
 * length. Most checks bake the skinned mesh and measure how far it departs from its rest shape,
 * which is nearly zero as long as weights, bind poses and bones agree. The last test drives a
 * BlendedAttachment without any fish.
 */
#include "creatures/rig/FishRigBuilder.h"
#include "creatures/rig/ModelRigAdapter.h"
#include "engine/physics/MeshCollider.h"
#include "genome/species/SharksAndRays.h"
#include "genome/species/SpeciesStock.h"
#include "support/CreatureFixture.h"
#include "support/FishMesh.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;

/// A fish of the older rig, as its owner would put it together.
struct RiggedFish {
    // The skeleton comes first because the mesh is built against it. Rescale comes last and uses
    // the scale and offset that the builder worked out for the given length.
    RiggedFish(Ref<FishDesign> drawn, const RenderProfile& profile, float length)
        : design(std::move(drawn)), surface(*design), builder(*design, surface, profile, length), skeleton(builder.Build(*object)) {
        MeshSampler sampler(*design, surface, FullDetail(8), length);
        renderer->sharedMesh = SweptBodyMesh(sampler, builder).Build(ModelRigAdapter(skeleton));
        renderer->bones = skeleton->BoneTransforms();
        skeleton->Rescale(builder.GetScale(), builder.GetScaledOffset());
    }
    ~RiggedFish() { Object::DestroyImmediate(object); }

    /// Returns how far the vertex that has moved most is from its place in the mesh.
    float Deformation() const {
        // Skinning moves no vertex as long as the bones stand where the bind poses expect them, so
        // the distance to the shared mesh shows any disagreement between the two.
        auto posed = New<Mesh>();
        renderer->BakeMesh(*posed);
        float worst = 0;
        for (std::size_t i = 0; i < posed->Vertices().size(); ++i)
            worst = std::max(worst, Vector3::Distance(posed->Vertices()[i], renderer->sharedMesh->Vertices()[i]));
        return worst;
    }
    const RigBones& Bones() const { return skeleton->Bones(); }
    // Gives one gap less than there are spine bones, measured in world units.
    std::vector<float> SpineGaps() const {
        std::vector<float> gaps;
        for (std::size_t i = 1; i < Bones().spine.size(); ++i)
            gaps.push_back(Vector3::Distance(Bones().spine[i - 1].transform->Position(), Bones().spine[i].transform->Position()));
        return gaps;
    }

    // Members are initialised in this order, whatever the constructor's list says: the surface
    // needs the design, the builder needs both, and the skeleton needs the builder and the object.
    Ref<FishDesign> design;
    DesignBodySurface surface;
    Ref<GameObject> object = New<GameObject>("Fish");
    Ref<SkinnedMeshRenderer> renderer = object->AddComponent<SkinnedMeshRenderer>();
    FishRigBuilder builder;
    Ref<FishSkeleton> skeleton;
};

struct RigTest : CreatureFixture {
    // The braces build the fish directly in the caller's variable. A copy would share the object,
    // and the first of the two to be destroyed would take it from the other.
    RiggedFish Rig(const SpeciesFacts& facts, float length = 10) { return {DrawDesign(facts), manager->Profile(), length}; }
    /// Its spine's bones are 14 apart in design units.
    RiggedFish RigEven() {
        auto design = DrawDesign(SolidFinned);
        // With the head ending at 30 and the body at 100, five gaps of 14 put the six spine bones
        // at 30, 44, 58, 72, 86 and 100.
        design->headEnd = 30;
        return {design, manager->Profile(), 10};
    }
};

// Adds up all four slots, because a bone's number may stand in more than one of them, for example
// in unused slots with a weight of zero.
float ShareOf(const BoneWeight& weight, int bone) {
    float share = 0;
    for (std::size_t i = 0; i < 4; ++i) share += weight.bones[i] == bone ? weight.weights[i] : 0;
    return share;
}

TEST_F(RigTest, EverySpeciesKeepsItsShapeAtRestAndItsLengthInTheWave) {
    std::vector<SpeciesFacts> all(SpeciesStock::All().begin(), SpeciesStock::All().end());
    all.insert(all.end(), {SolidFinned, BottomDweller});
    for (auto& facts : all) {
        SCOPED_TRACE(facts.name);
        auto fish = Rig(facts);
        for (auto& weight : fish.renderer->sharedMesh->BoneWeights()) {
            float sum = 0;
            for (std::size_t i = 0; i < 4; ++i) {
                ASSERT_GE(weight.weights[i], 0);
                ASSERT_LT(weight.bones[i], fish.Bones().Count());
                sum += weight.weights[i];
            }
            ASSERT_NEAR(sum, 1, 1e-5f);
        }
        // Measured three times: as built, after frames in which followers have run, and after a
        // spine update with a wave of zero height. A fish with wings is exempt from the last.
        EXPECT_LT(fish.Deformation(), 1e-4f);
        RunFrames(2);
        EXPECT_LT(fish.Deformation(), 1e-4f) << "the fins follow the spine from where they are";
        fish.skeleton->UpdateSpine(0, {}, 0);
        if (!fish.design->hasWings) EXPECT_LT(fish.Deformation(), 1e-4f) << "a spine without a wave is straight";

        auto& measures = fish.skeleton->measures;
        for (int frame = 0; frame < 50; ++frame) {
            fish.skeleton->AdvancePhase(0.5f);
            fish.skeleton->UpdateSpine(1, {}, 0.5f);
            RunFrames();
        }
        // Proves that the wave really bends the body, without which the gaps below would keep
        // their length trivially.
        EXPECT_GT(fish.Deformation(), 0.1f);
        for (float gap : fish.SpineGaps()) EXPECT_NEAR(gap, measures.segmentLength, 1e-4f);
        // The head and the spine's segments together make up the length of 10 that was asked for,
        // so the wave turns bones but does not stretch the fish.
        EXPECT_NEAR(measures.headLength + measures.segmentLength * float(fish.SpineGaps().size()), 10, 1e-4f);
    }
}

TEST_F(RigTest, BonesAreNumberedFromHeadToFins) {
    auto finned = Rig(SolidFinned);
    EXPECT_EQ(finned.Bones().Count(), 20);
    EXPECT_THAT(finned.Bones().markedBoneIndices, ElementsAre(RigBone::LeftEye, 16, 18));
    EXPECT_EQ(finned.Bones().fins.back().appendageKind, AppendageKind::MirroredPelvic);
    // With six spine bones that is the head and four of the spine.
    EXPECT_EQ(finned.object->GetComponentsInChildren<MeshCollider>().size(), 5) << "the head and all of the spine but its last two bones";

    auto winged = Rig(species::LagoonRay);
    // The ray may have further marked bones, so only these four are required.
    EXPECT_THAT(winged.Bones().markedBoneIndices, testing::IsSupersetOf({int(RigBone::LeftEye), 14, 16, 18}));
    EXPECT_EQ(winged.Bones().leftWings.back().bindIndex, 18);
}

TEST_F(RigTest, VerticesAreWeightedByTheirPlace) {
    auto finned = RigEven();
    auto winged = Rig(species::LagoonRay);
    int spine = RigBone::FirstOfSpine;
    auto& dorsal = finned.design->appendages.front();
    int fin = finned.Bones().fins.front().bindIndex;
    auto& wing = winged.design->wingSettings;
    // Finds the point on the rim of the wing at a share of the way from its start to its end. The
    // outline is drawn from above, so its y becomes -z in the space of the body.
    auto outerEdge = [&](float share) {
        auto x = Mathf::Lerp(wing.start, wing.end, share);
        return Vector3(x, 0, -winged.design->topOutline.CrossingsAtX(x).at(0).y);
    };
    // The amount is the part of the weight that goes to the appendage's own bone, and the body's
    // bones divide the rest. At x = 51 the body gives 0.75 to the second spine bone and 0.25 to
    // the third, so with an amount of 0.4 the fin has 0.4 and the second spine bone 0.6 * 0.75 =
    // 0.45. Along a wing the bones 14, 16 and 18 sit at shares of 0.25, 0.5 and 0.75, so 0.625
    // lies halfway between the last two and gives bone 18 one half.
    struct Case {
        const RiggedFish& fish;
        Vector3 position;
        const Appendage* appendage;
        float amount;
        int bone;
        float share;
    };
    // clang-format off
    for (auto& c : {Case{finned, {28, -8, 0},     nullptr, 1,    RigBone::Head, 0.4f},
                    Case{finned, {20, -8, 0},     nullptr, 1,    RigBone::Head, 1},
                    Case{finned, {51, 0, 0},      nullptr, 1,    spine + 2,     0.25f},
                    Case{finned, {100, 0, 0},     nullptr, 1,    spine + 5,     1},
                    Case{finned, {51, 0, 0},      &dorsal, 0.4f, fin,           0.4f},
                    Case{finned, {51, 0, 0},      &dorsal, 0.4f, spine + 1,     0.45f},
                    Case{finned, {51, 0, 0},      &dorsal, 1,    fin,           1},
                    Case{winged, outerEdge(0.25f), nullptr, 1,   14,            1},
                    Case{winged, outerEdge(0.5f),  nullptr, 1,   16,            1},
                    Case{winged, outerEdge(0.625f), nullptr, 1,  18,            0.5f},
                    Case{winged, {34, 0, 0},      nullptr, 1,    16,            0}}) {
        auto code = c.appendage ? BoneCode::Appendage : BoneCode::Body;
        EXPECT_NEAR(ShareOf(c.fish.builder.GetPartWeight(c.position, code, c.appendage, c.amount), c.bone), c.share, 0.001f) << c.bone;
    }
    // clang-format on

    winged.design->wingOutline = Outline2D({{0, 40}, {33, 40}, {66, 40}, {100, 40}});
    // The new wing line runs 40 out from the middle along the whole body. A point at 20 has not
    // reached it and must get nothing from the wing's bone.
    auto inside = winged.builder.GetBodyWeight({34, 0, -20});
    EXPECT_EQ(ShareOf(inside, 16), 0) << "wings that bend outside of the body don't move it";
}

TEST_F(RigTest, AFishThatGrowsFitsAMeshOfItsNewSize) {
    auto fish = RigEven();
    fish.skeleton->Rescale(2, {});
    // The length of 10 stood for 100 design units, a scale of 0.1. At 0.2 the bones are 14 * 0.2 =
    // 2.8 apart.
    fish.skeleton->Configure(*fish.design, 0.2f);
    auto vertices = fish.renderer->sharedMesh->Vertices();
    for (auto& vertex : vertices) vertex *= 2;
    fish.renderer->sharedMesh->SetVertices(vertices);
    // The vertices are doubled before this, so that the new bind poses and the mesh describe the
    // same size. With the old poses the larger mesh would be deformed even at rest.
    fish.skeleton->ApplyBindPoses(*fish.renderer->sharedMesh, 1, {});
    fish.skeleton->UpdateSpine(0, {}, 0);
    RunFrames();
    EXPECT_LT(fish.Deformation(), 1e-4f);
    for (float gap : fish.SpineGaps()) EXPECT_NEAR(gap, 2.8f, 1e-4f);
}

TEST_F(RigTest, ASpineThatSettlesBecomesStraightAndIsLeftAlone) {
    auto fish = Rig(SolidFinned);
    // Keeps asking for a wave of the same height throughout, so the straightening below comes from
    // BeginSettle and not from a smaller wave.
    auto update = [&](int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            RunFrames();
            fish.skeleton->UpdateSpine(2, {}, 0);
        }
    };
    update(20);
    ASSERT_GT(fish.Deformation(), 0.1f);
    fish.skeleton->BeginSettle();
    update(50);
    EXPECT_LT(fish.Deformation(), 0.05f);

    // Once settled, the skeleton stops writing to its bones. A deliberately wrong place shows
    // this: it survives an update, and is overwritten after Restart.
    auto& tail = *fish.Bones().spine.back().transform;
    tail.SetLocalPosition({1, 2, 3});
    update(1);
    EXPECT_EQ(tail.LocalPosition(), Vector3(1, 2, 3));
    fish.skeleton->Restart();
    update(1);
    EXPECT_NE(tail.LocalPosition(), Vector3(1, 2, 3));
}

TEST_F(RigTest, FinsBeatWithinTheirLimitsAndFollowTheSwellingBelly) {
    auto design = DrawDesign(SolidFinned);
    design->bulge = {.segment = Segment2({30, 2}, {70, 2}), .size = {25, 25}};
    RiggedFish fish(design, manager->Profile(), 10);
    // Large steps, repeated often, would carry the fins far past 45 degrees if nothing held them.
    for (int frame = 0; frame < 100; ++frame) fish.skeleton->AnimateFins(400);
    // Euler angles may be read back as 315 instead of -45, so the angle is taken as the signed
    // difference from zero.
    auto angleOf = [&](std::size_t fin) { return Mathf::DeltaAngle(0, fish.Bones().fins.at(fin).LocalAngles().x); };
    for (auto [fin, angle] : {std::pair(0, 45), {1, -45}, {2, 45}, {3, -45}}) EXPECT_NEAR(angleOf(std::size_t(fin)), angle, 0.1f) << fin;

    // Lets the fin take its place at rest first, so that the later difference comes from the
    // follower weight alone.
    RunFrames();
    auto& pelvic = *fish.Bones().fins.at(4).transform;
    auto before = pelvic.Position();
    fish.skeleton->SetFollowerWeight(1);
    RunFrames();
    EXPECT_LT(pelvic.Position().y, before.y - 0.1f);
    EXPECT_LT(pelvic.Position().z, before.z - 0.01f);
}

TEST_F(RigTest, SizesLengthsAndTimesOfZeroGiveFiniteNumbers) {
    // Length, wavelength, scale and frame time are all zero here, and each of them could end up as
    // a divisor. A move in no time must leave the phase at 0 too.
    auto fish = Rig(SolidFinned, 0);
    fish.design->wavelength = 0;
    fish.skeleton->Configure(*fish.design, 0);
    world.RunFrame(0);
    fish.skeleton->AdvancePhaseByMove({}, 0);
    fish.skeleton->AdvancePhaseByMove({1, 0, 0}, 0);
    fish.skeleton->UpdateSpine(1, {0, 1, 0}, 1);
    fish.skeleton->AnimateFins(1);
    EXPECT_EQ(fish.skeleton->phase, 0);
    // One NaN or infinity among the components spoils the sum, so a single check covers position
    // and angles.
    for (auto& bone : fish.skeleton->BoneTransforms()) EXPECT_TRUE(std::isfinite(bone->Position().Sum() + bone->EulerAngles().Sum()));
    EXPECT_TRUE(std::isfinite(SkeletonMeasures::Of(*fish.design, 0, 0).flexStart));
}

TEST_F(RigTest, AnAttachmentKeepsItsPlaceBetweenTwoBonesAndOutlivesThem) {
    auto parent = New<GameObject>();
    // Far from the origin, so that mixing up local and world positions would show in the results.
    parent->GetTransform().SetPosition({0, 0, 100});
    auto child = [&](const Vector3& position, float yaw) {
        auto& transform = New<GameObject>("Bone", &parent->GetTransform())->GetTransform();
        transform.SetLocalPositionAndRotation(position, Quaternion::Euler(0, yaw, 0));
        return Ref(&transform);
    };
    auto first = child({}, 0);
    auto second = child({10, 0, 0}, 90);
    auto fin = child({}, 0);
    auto attachment = fin->GetGameObject().AddComponent<BlendedAttachment>();
    attachment->offset = {0, 0, 1};
    attachment->active = true;
    // At 0.5 the place is (5, 0, 0) and the turn 45 degrees, which carries the offset (0, 0, 1) to
    // (0.7071, 0, 0.7071). A blend of 1.5 counts as 1: (10, 0, 0) plus the offset turned by 90
    // degrees is (11, 0, 0).
    for (auto [blend, expected] : {std::pair(0.0f, Vector3(0, 0, 1)), {0.5f, {5.7071f, 0, 0.7071f}}, {1.5f, {11, 0, 0}}}) {
        attachment->references = {first, second, blend};
        RunFrames();
        EXPECT_LT(Vector3::Distance(fin->LocalPosition(), expected), 1e-3f) << blend;
    }
    // With one of its bones gone the attachment must stop rather than follow the other, so the fin
    // stays where it was although the second bone moves to the origin.
    Object::DestroyImmediate(&first->GetGameObject());
    second->SetLocalPosition({});
    RunFrames();
    EXPECT_LT(Vector3::Distance(fin->LocalPosition(), {11, 0, 0}), 1e-3f);
}

}
}
