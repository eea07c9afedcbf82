#include "genome/TestSpecies.h"
#include "genome/body/BodyFixture.h"
#include "genome/body/generators/AppendageGenerator.h"
#include "genome/body/generators/AppendagePlaces.h"
#include "genome/body/generators/EyeGenerator.h"
#include "genome/body/generators/Teeth.h"
#include "genome/body/generators/Underside.h"
#include "support/FishMesh.h"
#include "support/MeshCheck.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using Generators = SceneTest;

Ref<FishDesign> Built(const SpeciesFacts& facts) {
    auto design = DrawDesign(facts);
    design->Rebuild();
    return design;
}

/// Returns the species without the pieces whose inner ends are open by design: teeth and appendages.
SpeciesFacts Bare(SpeciesFacts facts) {
    facts.mouth.upperTeeth.reset();
    facts.mouth.lowerTeeth.reset();
    facts.appendages = {};
    return facts;
}

BodyDetail WithoutEye(int rings) {
    auto detail = FullDetail(rings);
    detail.includeEye = false;
    return detail;
}

/// Positive for a closed mesh that faces outwards.
float Volume(const Mesh& mesh) {
    float volume = 0;
    auto indices = mesh.Triangles();
    auto at = [&](std::size_t i) { return mesh.Vertices()[std::size_t(indices[i])]; };
    for (std::size_t i = 0; i < indices.size(); i += 3) volume += Vector3::Dot(at(i), Vector3::Cross(at(i + 1), at(i + 2))) / 6;
    return volume;
}

/// Puts the bone code into a weight's first bone, and the amount into its first share.
struct CodeRig : StillRig {
    BoneWeight GetPartWeight(const Vector3&, BoneCode code, const Appendage*, float amount) const override {
        return {{int(code)}, {amount}};
    }
};

TEST_F(Generators, WholeFishAreSoundAndMirrored) {
    for (auto* facts : {&species::RubyTetra, &SolidFinned, &BottomDweller}) {
        for (int rings : {3, 24, 50}) {
            SCOPED_TRACE(testing::Message() << facts->name << " with " << rings << " rings");
            auto mesh = BuildFishMesh(*Built(*facts), FullDetail(rings));
            EXPECT_TRUE(MeshCheck::IsSound(*mesh));
            EXPECT_TRUE(MeshCheck::MirrorsItself(*mesh));
        }
    }
}

TEST_F(Generators, MouthsGillsAndTailCloseTheirHoles) {
    auto changed = [](const SpeciesFacts& base, std::string_view name, auto change) {
        auto facts = Bare(base);
        facts.name = name;
        change(facts);
        return facts;
    };
    auto hingedAt = [](Vector2 corner, Vector2 direction) {
        return [=](SpeciesFacts& facts) { facts.mouth = {.corner = corner, .direction = direction, .lips = 10}; };
    };
    const SpeciesFacts cases[]{
        Bare(species::RubyTetra),
        Bare(BottomDweller),
        changed(SolidFinned, "Tail", [](auto& facts) { facts.appendages = std::span(SolidFins).subspan(1, 1); }),
        changed(SolidFinned, "DeepCovers", [](auto& facts) { facts.gills.depth = 12; }),
        changed(species::RubyTetra, "CoverCurvedForwards", [](auto& facts) { facts.gills.depth = -2; }),
        changed(SolidFinned, "CoverJustBehindTheHinge",
                [](auto& facts) {
                    facts.mouth = {.corner = {9, 1}, .direction = {-1, -0.1f}};
                    facts.gills = {.x = 9.0005f, .depth = 3, .from = 0.7f, .to = 0.9f};
                }),
        changed(SolidFinned, "LipsEndAtOneX",
                [](auto& facts) {
                    facts.belly = facts.back;
                    facts.belly.peak.y *= -1;
                    facts.belly.waist.y *= -1;
                    facts.belly.end *= -1;
                    facts.mouth = {.corner = {6, 0}};
                }),
        changed(SolidFinned, "UpturnedMouth", hingedAt({6, 1}, {-0.6f, -1})),
        changed(SolidFinned, "MouthStraightUp", hingedAt({6, 1}, {0, -1})),
        changed(SolidFinned, "DownturnedMouth", hingedAt({7, 2}, {-0.7f, 1})),
        changed(SolidFinned, "MouthStraightDown", hingedAt({7, 2}, {0, 1})),
        changed(BottomDweller, "SweptBackLips",
                [](auto& facts) {
                    facts.mouth.direction = {-1, -1};
                }),
        changed(BottomDweller, "StraightLips",
                [](auto& facts) {
                    facts.mouth.direction = {0, -1};
                }),
    };
    for (auto& facts : cases) {
        for (int rings : {12, 24, 40}) {
            SCOPED_TRACE(testing::Message() << facts.name << " with " << rings << " rings");
            auto mesh = BuildFishMesh(*Built(facts), WithoutEye(rings));
            EXPECT_TRUE(MeshCheck::IsSound(*mesh));
            EXPECT_THAT(MeshCheck::OpenEdges(*mesh), IsEmpty());
        }
    }
}

TEST_F(Generators, TheEyeIsOpenOnlyInsideTheBody) {
    auto design = Built(Bare(species::RubyTetra));
    DesignBodySurface surface(*design);
    auto open = MeshCheck::OpenEdges(*BuildFishMesh(*design));
    // 14 points each for the collar's foot and the cap's edge, on both sides
    EXPECT_EQ(open.size(), 56u);
    auto& pose = *design->eye.pose;
    auto skin = surface.VertexAt(design->eye.x, design->eye.y).position;
    for (auto& edge : open) EXPECT_LT(Vector3::Dot(Vector3(edge.from.x, -edge.from.y, -std::abs(edge.from.z)) - skin, pose.axis), 0);
}

TEST_F(Generators, TheEyeIsPlacedOnceOnTheSkinOrOnItsStalk) {
    auto design = DiamondFish();
    DesignBodySurface surface(*design);
    PartContext context{*design, surface, 20, 10};
    design->eye = {.x = 50, .y = 0, .radius = 3, .sphereRadius = 5, .sink = 1};
    EyeGenerator onSkin(context);
    EXPECT_THAT(design->eye.pose->axis, IsCloseTo(Vector3::back));
    // The rim is as deep as the skin around it, and the eyeball's centre 5 below.
    float rim = 0;
    for (auto [dx, dy] : {Vector2(3, 0), Vector2(-3, 0), Vector2(0, 3), Vector2(0, -3)})
        rim += surface.VertexAt(50 + dx, dy).position.z / 4;
    EXPECT_THAT(design->eye.pose->centre, IsCloseTo(Vector3(50, 0, rim + 5)));
    EXPECT_EQ(onSkin.RimPoints(), 8);
    EXPECT_THAT(onSkin.GetRangeList(), testing::Pointwise(testing::FloatNear(0.001f), {46.9f, 50.0f, 53.1f}));

    design->appendages.push_back(
        {.kind = AppendageKind::EyeStalk, .spine = {BezierPath3({{9, 0, 0}, {9, -3, 0}, {9, -6, 0}, {9, -9, 0}})}});
    EyeGenerator::Place(*design, surface);
    EXPECT_THAT(design->eye.pose->centre, IsCloseTo(Vector3(50, 0, rim + 5)));
    design->eye.pose.reset();
    EyeGenerator onStalk(context);
    EXPECT_THAT(design->eye.pose->AttachPoint(), IsCloseTo(Vector3(9, 4, 0)));
    EXPECT_EQ(onStalk.RimPoints(), 10);
    EXPECT_FALSE(onStalk.IsActive() || onStalk.QueryInterval(50));
}

TEST_F(Generators, AppendagesFaceOutwardsAndFollowTheirBones) {
    for (auto* facts : {&SolidFinned, &BottomDweller}) {
        auto design = Built(*facts);
        DesignBodySurface surface(*design);
        for (auto& appendage : design->appendages) {
            SCOPED_TRACE(int(appendage.kind));
            // The root is the origin, so that the open end adds next to nothing to the volume.
            auto root = appendage.spine.path.FirstPoint();
            PartMeshBuilder builder(1, {-root.x, -root.y, 0});
            CodeRig rig;
            AppendageGenerator generator({*design, surface, 40, 20}, appendage);
            generator.Generate(builder, rig);
            EXPECT_GT(Volume(*builder.ToMesh(rig)), 0);

            bool bendsWithBody = appendage.kind == AppendageKind::Caudal || appendage.kind == AppendageKind::Fluke;
            bool onHead = appendage.kind == AppendageKind::HeadPiece;
            auto atRoot = onHead ? BoneCode::Head : BoneCode::Body;
            auto atTip = onHead || bendsWithBody ? atRoot : BoneCode::Appendage;
            EXPECT_EQ(builder.BoneWeightAt(0), (BoneWeight{{int(atRoot)}, {0}}));
            auto tip = builder.BoneWeightAt(generator.RingCount() * generator.RingPoints() - 1);
            EXPECT_EQ(tip.bones[0], int(atTip));
            EXPECT_FLOAT_EQ(tip.weights[0], 1);
        }
    }
}

TEST_F(Generators, AppendagesKnowTheirPlaces) {
    auto design = DiamondFish();
    design->shapeMeasures = {.height = 50, .length = 110};
    DesignBodySurface surface(*design);
    auto straight = [](AppendageKind kind, Vector3 root, Vector3 step) {
        Appendage appendage{.kind = kind,
                            .spine = {BezierPath3({root, root + step, root + step * 2, root + step * 3})},
                            .profile = Polyline({{-4, 0}, {0, -1}, {4, 0}, {0, 1}, {-4, 0}}),
                            .firstEdge = Polyline({{100, 0}, {100, -100}}),
                            .secondEdge = Polyline({{50, 0}, {50, -100}}),
                            .thickness = Polyline({{100, 0}, {0, -100}})};
        appendage.UpdateEdgePaths();
        return appendage;
    };
    auto dorsal = straight(AppendageKind::Dorsal, {50, -20, 0}, {0, -3, 0});
    auto anal = straight(AppendageKind::Anal, {60, 20, 0}, {0, 3, 0});
    auto caudal = straight(AppendageKind::Caudal, {84, 30, 0}, {0, -20, 0});
    auto pelvic = straight(AppendageKind::Pelvic, {40, 10, -1}, {1, 1, -1});
    auto flap = straight(AppendageKind::Flap, {40, 0, -2.5f}, {1, 1, -1});

    EXPECT_THAT(GetAttachmentPoints(dorsal, surface), ElementsAre(IsCloseTo(Vector3(50, 20, 0))));
    EXPECT_THAT(GetAttachmentPoints(pelvic, surface), ElementsAre(IsCloseTo(Vector3(40, -10, -5)), IsCloseTo(Vector3(40, -10, 5))));
    EXPECT_THAT(GetAttachmentPoints(flap, surface), ElementsAre(IsCloseTo(Vector3(40, -15, -2.5f)), IsCloseTo(Vector3(40, -15, 2.5f))));
    EXPECT_THAT(GetAttachmentPoints(caudal, surface), IsEmpty());
    EXPECT_THAT(GetThumbnailOffset(dorsal, *design), IsCloseTo(Vector2(5, 20)));
    EXPECT_THAT(GetThumbnailOffset(anal, *design), IsCloseTo(Vector2(6, 30)));
    EXPECT_THAT(GetThumbnailOffset(caudal, *design), IsCloseTo(Vector2(36, -5)));
    auto base = GetBaseRect(dorsal);
    EXPECT_THAT(Vector4(base.x, base.y, base.width, base.height), IsCloseTo(Vector4(46, -21, 6, 2)));

    AppendageGenerator tail({*design, surface, 20, 10}, caudal);
    EXPECT_THAT(tail.GetRangeList(), ElementsAre(testing::FloatNear(79.5f, 0.005f)));
    EXPECT_EQ(tail.QueryInterval(tail.CutPosition()), (LevelInterval{0, 1}));
    EXPECT_EQ(tail.QueryInterval(80), (LevelInterval{-1, 2}));
}

TEST_F(Generators, GillCoversOpenAwayFromTheBody) {
    for (auto* facts : {&SolidFinned, &BottomDweller}) {
        SCOPED_TRACE(facts->name);
        auto design = Built(*facts);
        auto mesh = BuildFishMesh(*design);
        auto& deltas = mesh->BlendShapes().front().frames.front().vertices;
        float widest = 0;
        for (std::size_t i = 0; i < deltas.size(); ++i) {
            float outwards = design->UseBellyGills() ? -deltas[i].y : deltas[i].z * Mathf::Sign(mesh->Vertices()[i].z);
            EXPECT_GE(outwards, 0);
            widest = std::max(widest, outwards);
        }
        EXPECT_NEAR(widest, facts->gills.depth * std::sin(10 * Mathf::Deg2Rad), 0.05f);
    }
}

TEST_F(Generators, APointBesideTheBodyStaysOffTheBack) {
    auto design = DiamondFish();
    EXPECT_THAT(UndersideVertex(DesignBodySurface(*design), {50, 11}).position, IsCloseTo(Vector3(50, 0, -10)));
}

TEST_F(Generators, TeethAreSpacedAlongTheJaw) {
    const Vector3 jaw[]{{0, 0, 0}, {0, 0, 0}, {4, 0, 0}, {4, 0, -6}};
    ToothRow row{.startFraction = 0, .endFraction = 1.5f, .lengthMin = 2, .lengthMax = 2, .count = 4};
    PartMeshBuilder builder(1, {});
    PlaceTeethAlong(row, jaw, BuildToothMesh({}), {}, builder);
    std::vector<Vector3> tips;
    for (int i = 0; i < builder.VertexCount(); i += 4) tips.push_back(builder.PositionAt(i));
    EXPECT_THAT(tips, ElementsAre(IsCloseTo(Vector3(0, 1.5f, 0)), IsCloseTo(Vector3(4, 1.5f, -1)), IsCloseTo(Vector3(4, 1.5f, -6)),
                                  IsCloseTo(Vector3(4, 1.5f, -6))));
}

TEST_F(Generators, PiecesWithoutSizeGiveFiniteNumbers) {
    const AppendageFacts points[]{{.kind = AppendageKind::Dorsal, .x = 50},
                                  {.kind = AppendageKind::Pectoral, .x = 30, .level = 0.5f},
                                  {.kind = AppendageKind::Caudal, .x = 90, .level = 0.5f}};
    for (auto facts : {SolidFinned, BottomDweller}) {
        facts.appendages = points;
        facts.eye.radius = 0;
        facts.mouth.lips = 0;
        facts.gills.depth = 0;
        facts.gills.to = facts.gills.from;
        EXPECT_TRUE(MeshCheck::IsSound(*BuildFishMesh(*Built(facts)))) << facts.name;
    }
}

}
}
