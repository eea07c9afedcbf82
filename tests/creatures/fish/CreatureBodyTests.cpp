#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/SkinWeights.h"
#include "engine/physics/Physics.h"
#include "support/CreatureFixture.h"

namespace game {
namespace {

using namespace engine;

struct CreatureBodyTest : CreatureFixture {
    static std::vector<Vector3> PosedVertices(const Creature& fish) {
        auto posed = New<Mesh>();
        fish.Look().Skin().GetSkinnedRenderer().BakeMesh(*posed);
        return posed->Vertices();
    }
    /// Returns how far the vertex that has moved most is from its place in the mesh, which is first grown with the fish.
    static float Deformation(const Creature& fish) {
        auto posed = PosedVertices(fish);
        auto& rest = fish.Look().GetSkinMesh()->Vertices();
        float worst = 0;
        for (std::size_t i = 0; i < rest.size(); ++i)
            worst = std::max(worst, Vector3::Distance(posed.at(i), rest[i] * fish.Measures().Scale()));
        return worst;
    }
    void Bend(Creature& fish) {
        for (int step = 0; step < 20; ++step) {
            fish.Body().Chain().Segments().back().AddTorque({0, 300, 0});
            fish.Body().Chain().GetTailBody().AddForce({0, 0, -300}, ForceMode::Acceleration);
            RunFrames();
        }
    }
    static float ShareOf(const BoneWeight& weight, int bone) {
        float share = 0;
        for (std::size_t i = 0; i < 4; ++i) share += weight.bones[i] == bone ? weight.weights[i] : 0;
        return share;
    }
};

TEST_F(CreatureBodyTest, TheSegmentsShareLengthMassAndSwing) {
    struct Case {
        std::vector<float> swingLimits;
        std::size_t midSegment;
    };
    for (auto& [swingLimits, midSegment] : {Case{{7.826f, 21.913f, 28.174f, 34.435f, 40.696f, 46.957f}, 2}, Case{{25.714f, 154.286f}, 0}}) {
        auto design = DrawDesign(SolidFinned);
        design->headEnd = 30;
        design->swimSettings = {.segmentCount = int(swingLimits.size())};
        auto fish = CreatureFactory::BuildCreature(design, 0, 10);
        auto& chain = fish->Body().Chain();
        auto& segments = chain.Segments();
        ASSERT_EQ(segments.size(), swingLimits.size());
        float mass = chain.GetRootBody()->Mass();
        for (std::size_t i = 0; i < segments.size(); ++i) {
            EXPECT_NEAR(segments[i].swingLimit, swingLimits[i], 0.001f);
            mass += segments[i].body->Mass();
        }
        EXPECT_NEAR(mass, design->EstimateBodyVolume(10), 0.001f);
        EXPECT_NEAR(segments.front().transform->Position().x, 3, 1e-4f);
        EXPECT_NEAR(fish->Body().GetTailPosition().x, 10, 1e-4f);
        EXPECT_EQ(&chain.MidTransform(), segments[midSegment].transform.Get());
        Remove(fish);
    }
}

TEST_F(CreatureBodyTest, TheCollidersFollowTheSkinAndTheTailFin) {
    auto fish = Build(species::RubyTetra);
    auto& colliders = fish->Body().Colliders();
    ASSERT_EQ(colliders.size(), fish->Body().Chain().Segments().size() + 1);
    auto body = colliders.front()->GetBounds();
    for (std::size_t i = 1; i + 1 < colliders.size(); ++i) body.Encapsulate(colliders[i]->GetBounds());
    auto skin = fish->Look().GetSkinMesh()->bounds;
    EXPECT_LT(Vector3::Distance(body.center, skin.center), 0.3f);
    EXPECT_LT(Vector3::Distance(body.extents, skin.extents), 0.3f);

    auto tail = colliders.back()->GetBounds();
    EXPECT_GT(tail.center.x, 10.5f);
    EXPECT_LT(tail.extents.z, 0.05f);
    for (auto& collider : colliders) EXPECT_EQ(collider->GetGameObject().Layer(), manager->Profile().creatureLayer);
}

TEST_F(CreatureBodyTest, WeightsAddUpToOneAndTheRestPoseIsTheMesh) {
    for (auto& facts : {species::RubyTetra, SolidFinned, BottomDweller}) {
        SCOPED_TRACE(facts.name);
        auto fish = Build(facts, 12);
        auto& mesh = *fish->Look().GetSkinMesh();
        auto& bones = fish->Body().GetSkeleton().Bones();
        std::vector<float> sideOf(bones.size());
        ASSERT_EQ(mesh.bindposes.size(), bones.size());
        ASSERT_EQ(mesh.BoneWeights().size(), mesh.Vertices().size());
        for (std::size_t vertex = 0; vertex < mesh.Vertices().size(); ++vertex) {
            auto& weight = mesh.BoneWeights()[vertex];
            float sum = 0;
            for (std::size_t i = 0; i < 4; ++i) {
                ASSERT_GE(weight.weights[i], 0);
                sum += weight.weights[i];
                sideOf.at(std::size_t(weight.bones[i])) += weight.weights[i] * mesh.Vertices()[vertex].z;
            }
            ASSERT_NEAR(sum, 1, 1e-5f);
        }
        std::vector<std::size_t> paired{Bone::LeftEye};
        for (auto link = std::size_t(fish->Body().GetSkeleton().FirstFinBone()); link < bones.size(); link += 2) paired.push_back(link);
        for (auto bone : paired) {
            EXPECT_LT(sideOf[bone], -0.1f) << bone;
            EXPECT_NEAR(sideOf[bone + 1], -sideOf[bone], 0.01f) << "the twin carries the mirror image";
        }
        EXPECT_LT(Deformation(*fish), 1e-4f);
        fish->SetEnabled(false);   // or it would breathe and look about
        RunFrames(50);
        EXPECT_LT(Deformation(*fish), 0.05f) << "a fish that is left alone keeps its shape";
        Remove(fish);
    }
}

TEST_F(CreatureBodyTest, VerticesAreWeightedByTheirPlace) {
    auto design = DrawDesign(BottomDweller);
    design->headEnd = 30;
    design->swimSettings = {};
    auto fish = CreatureFactory::BuildCreature(design, 0, 100);
    CreatureBuildData build(*design, manager->Profile(), 100);
    SkinWeights weights(fish->Body(), build);
    auto* feeler = design->FindShapeOfKind(AppendageKind::FinChain);
    int firstLink = Bone::FirstSegment + 6;
    ASSERT_EQ(fish->Body().GetSkeleton().Bones().size(), std::size_t(firstLink + 2 * 3));
    auto& mouth = design->GetSlidingMouth();
    float lips = mouth.outline.CrossingsAtY(1).at(0).x;

    struct Case {
        Vector3 position;
        const Appendage* appendage;
        float amount;
        int bone;
        float share;
    };
    // clang-format off
    for (auto& c : {Case{{29, -1, 0},          nullptr, 1,        Bone::Head,             1},
                    Case{{44, -1, 0},          nullptr, 1,        Bone::FirstSegment + 1, 1},
                    Case{{51, -1, 0},          nullptr, 1,        Bone::FirstSegment + 2, 0.25f},
                    Case{{120, -1, 0},         nullptr, 1,        Bone::FirstSegment + 5, 0.5f},
                    Case{{},                   feeler,  0,        firstLink,              1},
                    Case{{},                   feeler,  0.5f / 3, firstLink + 2,          0.0625f},
                    Case{{},                   feeler,  1,        firstLink + 4,          1},
                    Case{{lips - 0.1f, 5, -1}, nullptr, 1,        Bone::UpperJaw,         0.992f},
                    Case{{lips + 0.1f, 5, -1}, nullptr, 1,        Bone::LowerJaw,         0.992f},
                    Case{{lips, -5, -1},       nullptr, 1,        Bone::Head,             1}})
        EXPECT_NEAR(ShareOf(weights.GetPartWeight(c.position, BoneCode::Body, c.appendage, c.amount), c.bone), c.share, 0.001f) << c.bone;
    // clang-format on
}

TEST_F(CreatureBodyTest, HingedJawsMoveTheSkinBetweenTheirRays) {
    auto fish = Build(SolidFinned);
    auto& design = *fish->GetDesign();
    CreatureBuildData build(design, manager->Profile(), 10);
    SkinWeights weights(fish->Body(), build);
    auto& mouth = design.GetHingedMouth();
    auto between = [&](const MouthRay& a, const MouthRay& b) {
        return weights.GetPartWeight(Vector3(Vector2::Lerp(mouth.Tip(), (a.far + b.far) / 2, 0.03f)), BoneCode::Body, nullptr, 1);
    };
    EXPECT_NEAR(ShareOf(between(mouth.centreRay, mouth.upperLipRay), Bone::UpperJaw), 1, 0.001f);
    EXPECT_NEAR(ShareOf(between(mouth.upperLipRay, mouth.upperJawRay), Bone::UpperJaw), 0.5f, 0.001f);
    auto chin = between(mouth.lowerLipRay, mouth.lowerJawRay);
    EXPECT_NEAR(ShareOf(chin, Bone::LowerJaw), 0.25f, 0.001f);
    EXPECT_NEAR(ShareOf(chin, Bone::Throat), 0.25f, 0.001f);

    auto& skeleton = fish->Body().GetSkeleton();
    auto lip = skeleton.GetBone(Bone::LowerJaw).InverseTransformPoint(fish->Body().GetMouthPosition());
    RunFrames();
    for (int frame = 0; frame < 25; ++frame) fish->Body().Face().UpdateMouth(3);
    EXPECT_NEAR(fish->Body().Face().GetMouthOpen(), 1, 1e-5f);
    EXPECT_LT(skeleton.GetBone(Bone::LowerJaw).TransformPoint(lip).y, fish->Body().GetMouthPosition().y - 0.05f);
}

TEST_F(CreatureBodyTest, AFishThatGrowsWhileBentStillStraightensWhenLocked) {
    auto fish = Build(BottomDweller);
    float mass = fish->Body().Chain().GetRootBody()->Mass();
    Bend(*fish);
    ASSERT_GT(Deformation(*fish), 1);
    fish->SetScale(1.005f);
    EXPECT_EQ(fish->Measures().CurrentSize(), 10);
    fish->SetScale(2);
    EXPECT_NEAR(fish->Body().Chain().GetRootBody()->Mass(), 8 * mass, 0.01f * mass);
    EXPECT_FLOAT_EQ(fish->Body().SizeSpeedFactor(), 1.2f);

    fish->Body().SetActive(false);
    RunFrames(100);
    EXPECT_LT(Deformation(*fish), 0.2f);
    EXPECT_THROW(fish->SetScale(0), ArgumentRangeError);
}

TEST_F(CreatureBodyTest, ATeleportTakesTheWholeFishAlong) {
    auto fish = Build(BottomDweller);
    RunFrames();
    fish->SetPosition({40, 5, 0});
    fish->SetRotation(Quaternion::Euler(0, 90, 0));
    RunFrames(10);
    EXPECT_LT(Vector3::Distance(fish->GetForward(), Vector3::forward), 0.01f);
    EXPECT_LT(Vector3::Distance(fish->Body().GetTailPosition(), {40, 5, -10}), 0.1f);
}

TEST_F(CreatureBodyTest, AFishMovesOnlyWhenNeitherFrozenNorHeld) {
    auto fish = Build(BottomDweller);
    auto& body = fish->Body();
    auto& link = body.GetSkeleton().FinChains().at(0).Bones().back();
    auto moves = [&] {
        auto before = body.GetTailPosition();
        body.Chain().PushAlongDown(500);
        RunFrames(2);
        bool moved = Vector3::Distance(before, body.GetTailPosition()) > 0.01f;
        EXPECT_EQ(link.body->IsKinematic(), !moved);
        return moved;
    };
    fish->SetHeld(true);
    fish->SetFrozen(false);
    EXPECT_FALSE(moves());
    fish->SetFrozen(true);
    fish->SetHeld(false);
    EXPECT_FALSE(moves());
    fish->SetFrozen(false);
    EXPECT_TRUE(moves());
}

TEST_F(CreatureBodyTest, OverlappingFishPushEachOtherApartUnlessToldNotTo) {
    auto first = Build(SolidFinned);
    auto second = Build(SolidFinned);
    second->SetPosition({0, 0, 0.3f});
    auto gap = [&] {
        RunFrames(20);
        return Vector3::Distance(first->Body().GetMidPosition(), second->Body().GetMidPosition());
    };
    first->Body().IgnoreCollisionsWith(second->Body());
    EXPECT_NEAR(gap(), 0.3f, 0.01f);

    first->SetHidden(true);
    first->Body().RestoreCollisionsWith(second->Body());
    first->Body().SetActive(true);
    EXPECT_NEAR(gap(), 0.3f, 0.01f);

    first->SetHidden(false);
    second->Body().Chain().PushAlongDown(1);
    EXPECT_GT(gap(), 0.5f);
}

}
}
