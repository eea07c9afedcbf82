/*
 * Sweeps rings along a body, cuts holes into them and checks that the mesh is closed once each
 * hole is patched. Cutting turns plain hole descriptions into generators for the sampler; their
 * cuts say which levels of a ring disappear, and their fill receives the builder and the loop of
 * vertices around the hole. Early tests look at single rings and strips, later ones at whole
 * meshes, repeated builds and a drawn species.
 */
#include "BodyFixture.h"
#include "genome/body/PartMeshBuilder.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/Tetras.h"
#include "support/FishMesh.h"
#include "support/MeshCheck.h"
#include "support/PictureTest.h"

namespace game {
namespace {

namespace MeshCheck = engine::MeshCheck;
using testing::IsEmpty;

// The limits are positions along the body, and the cut gives the interval of levels to remove at
// such a position. Without a cut, the limits still ask for rings.
struct Hole {
    float lower;
    float upper;
    HoleGenerator::Cut cut;
    bool open = false;
    bool appendage = false;
};

HoleGenerator::Cut Band(float start, float end) {
    return [=](float) { return LevelInterval{start, end}; };
}

/// Closes a hole with a fan from a point on the mid plane, which also closes a loop that runs across that plane.
void Patch(PartMeshBuilder& builder, const VertexLoop& loop) {
    // The hub lies on the mid plane at z 0, slightly beside the first point. Points().at(0) throws
    // for an empty loop, so callers check for that first.
    int hub = builder.AddVertex({.position = {loop.Points().at(0).x + 0.3f, 0.1f, 0}, .normal = {}, .uv = {}, .uv2 = {}}, {});
    auto& ids = loop.Ids();
    // The triangles walk the rim against the order of the loop, and the modulo joins the last
    // point to the first.
    for (std::size_t i = 0; i < ids.size(); ++i) builder.AddTriangle(ids[(i + 1) % ids.size()], ids[i], hub);
}

MeshSampler::GeneratorMaker Cutting(const std::vector<Hole>& holes, const decltype(HoleGenerator::fill)& fill = {}) {
    // The holes and the fill are captured by value, so the maker stays usable after the caller's
    // vector is gone and creates new generators on every call.
    return [=](const PartContext& context) {
        PartGenerators all;
        for (auto& hole : holes) {
            auto generator = std::make_unique<HoleGenerator>(context, hole.lower, hole.upper, hole.cut);
            generator->open = hole.open;
            generator->appendage = hole.appendage;
            generator->fill = fill;
            // Appendages are gathered whatever the detail includes, so the holes do not depend on
            // its flags.
            all.appendages.push_back(std::move(generator));
        }
        return all;
    };
}

/// Returns the levels in percent: "[" starts a cut, "]" ends it, "|" is a single point and "*" a marked one.
std::string Describe(const BodyRing& ring) {
    std::string text;
    for (auto& point : ring.points) {
        // Indexed by the number of the role, so the signs have to follow the order of that enum.
        // Points without an owner get no sign.
        constexpr const char* Signs[]{"*", "[", "]", "|"};
        text += std::to_string(std::lround(point.level * 100)) + (point.owner ? Signs[int(point.role)] : "") + " ";
    }
    return text;
}

struct SweptBodyMeshTest : testing::Test {
    Ref<FishDesign> design = DiamondFish();
    DesignBodySurface surface{*design};
    StillRig rig;
};

TEST_F(SweptBodyMeshTest, ACutRemovesOrMarksThePointsBetweenItsEnds) {
    struct Case {
        LevelInterval interval;
        HoleEdge edge;
        std::string ring;
    };
    // A ring of 5 has levels 0, 25, 50, 75 and 100. The cut from 20 to 60 drops 25 and 50, or
    // keeps them marked on the first or last ring of a hole. Ends that meet an existing point, or
    // miss it by 0.05 percent, replace it instead of doubling it. A start of -1 takes the point at
    // 0 with it, whereas an end of 2 leaves 100. An interval wholly before the back changes
    // nothing.
    const Case cases[]{
        {{0.2f, 0.6f}, HoleEdge::None, "0 20[ 60] 75 100 "},
        {{0.2f, 0.6f}, HoleEdge::FirstRing, "0 20[ 25* 50* 60] 75 100 "},
        {{0.25f, 0.75f}, HoleEdge::LastRing, "0 25[ 50* 75] 100 "},
        {{0.0005f, 0.9995f}, HoleEdge::None, "0[ 100] "},
        {{0.3f, 0.4f}, HoleEdge::None, "0 25 30[ 40] 50 75 100 "},
        {{0.5f, 0.5f}, HoleEdge::None, "0 25 50| 75 100 "},
        {{-1, 0.6f}, HoleEdge::FirstRing, "60] 75 100 "},
        {{0.4f, 2}, HoleEdge::None, "0 25 40[ 100 "},
        {{-0.5f, 1.5f}, HoleEdge::None, ""},
        {{-1, -1}, HoleEdge::None, "0 25 50 75 100 "},
    };
    HoleGenerator owner({*design, surface, 3, 3}, 0, 0);
    for (auto& [interval, edge, expected] : cases) {
        BodyRing ring(5);
        ring.AddInterval(interval, owner, edge);
        EXPECT_EQ(Describe(ring), expected);
    }
}

TEST_F(SweptBodyMeshTest, AnUncutBodyIsZippedRingByRing) {
    MeshSampler sampler(*design, surface, BodyDetail{.baseRings = 3}, 100, Cutting({}));
    PartMeshBuilder builder(1, {});
    SweptBodyMesh(sampler, rig).BuildRings(builder);
    // Three rings of three points give 9 vertices. The two strips between them hold two quads
    // each, so 2 * 2 * 6 = 24 indices.
    EXPECT_EQ(builder.VertexCount(), 9);
    ASSERT_EQ(builder.IndexCount(), 24);
    EXPECT_THAT(std::span(builder.Indices()).first(12), testing::ElementsAre(0, 3, 1, 1, 3, 4, 1, 4, 2, 2, 4, 5));
}

TEST_F(SweptBodyMeshTest, EveryBoundaryLoopIsExactlyTheRimOfItsHole) {
    constexpr float PastBack = LevelInterval::PastBack;
    constexpr float PastBelly = LevelInterval::PastBelly;
    // Ahead of 2 the whole ring goes, and from 2 to 5 everything below a line that descends from
    // the back. From 5 on the cut narrows from 0.45 to 1 down to a single point at 0.5 where x is
    // 12.
    auto jaws = [](float x) -> LevelInterval {
        if (x < 2) return {PastBack, PastBelly};
        if (x == 2) return {0, PastBelly};
        if (x < 5) return {x / 12, PastBelly};
        return {0.45f + (x - 5) / 140, x == 12 ? 0.5f : 1 - (x - 5) / 14};
    };
    // The first and last ring of the hole end exactly at the belly, and those between run past it,
    // so the opening crosses the mid plane.
    auto sucker = [](float x) { return LevelInterval{0.7f, x == 30 || x == 50 ? 1 : PastBelly}; };
    auto tail = [](float x) { return x == 70 ? LevelInterval{0, 1} : LevelInterval{PastBack, PastBelly}; };
    // The extra hole at 5 in the jaws case has no cut. It asks for a ring at the place where the
    // jaws change from one formula to the other.
    const std::pair<const char*, std::vector<Hole>> cases[]{
        {"none", {}},
        {"a socket", {{30, 50, Band(0.3f, 0.6f)}}},
        {"a socket between two points", {{30, 50, Band(0.3f, 0.32f)}}},
        {"two sockets that overlap along the body", {{30, 50, Band(0.6f, 0.8f)}, {40, 60, Band(0.2f, 0.4f)}}},
        {"two sockets on the same rings", {{30, 50, Band(0.2f, 0.4f)}, {30, 50, Band(0.6f, 0.8f)}}},
        {"a hole in the belly", {{30, 50, sucker}}},
        {"a hole in the belly without inner rings", {{30, 31, Band(0.7f, 1)}}},
        {"jaws that take the snout", {{.lower = 2, .upper = 12, .cut = jaws, .open = true}, {5, 5, nullptr}}},
        {"a tail that ends the body", {{.lower = 70, .upper = 1000, .cut = tail, .appendage = true}}},
        {"a socket behind the end", {{.lower = 70, .upper = 1000, .cut = tail, .appendage = true}, {80, 90, Band(0.3f, 0.6f)}}},
    };
    for (auto& [name, holes] : cases) {
        SCOPED_TRACE(name);
        // Unpatched holes must leave open edges, which shows that the later check for none can
        // fail at all.
        EXPECT_EQ(MeshCheck::OpenEdges(*BuildFishMesh(*design, FullDetail(), Cutting(holes))).empty(), holes.empty());
        auto patched = BuildFishMesh(*design, FullDetail(), Cutting(holes, [](auto& builder, auto& loop) {
            if (!loop.Ids().empty()) Patch(builder, loop);
        }));
        EXPECT_TRUE(MeshCheck::IsSound(*patched));
        EXPECT_TRUE(MeshCheck::MirrorsItself(*patched));
        EXPECT_THAT(MeshCheck::OpenEdges(*patched), IsEmpty());
    }
}

TEST_F(SweptBodyMeshTest, ABuildOverTheCapsLeavesNothingForTheNext) {
    // The bulge gives the mesh a blend shape, so that deltas too are compared between builds.
    design->bulge = {.segment = {{10, 0}, {60, 0}}, .size = {30, 20}};
    bool overflows = false;
    // The fill holds a reference to the flag, so the same sampler can be switched between builds.
    // When it is set, the loop ends only through the exception the builder throws at its index
    // limit.
    MeshSampler sampler(*design, surface, FullDetail(), 5, Cutting({{30, 50, Band(0.3f, 0.6f)}}, [&](auto& builder, auto& loop) {
        Patch(builder, loop);
        while (overflows) builder.AddTriangle(0, 0, 0);
    }));
    SweptBodyMesh body(sampler, rig);
    auto before = body.Build(rig);
    overflows = true;
    EXPECT_THROW(body.Build(rig), MeshTooLargeError);
    overflows = false;
    auto after = body.Build(rig);
    EXPECT_EQ(after->Vertices(), before->Vertices());
    EXPECT_EQ(after->Triangles(), before->Triangles());
    EXPECT_EQ(after->BlendShapes(), before->BlendShapes());
    ASSERT_EQ(after->BlendShapes().size(), 1u);
    // At least one delta must differ from zero, or the comparison of the shapes above would show
    // little.
    EXPECT_THAT(after->BlendShapes()[0].frames[0].vertices, testing::Contains(testing::Ne(engine::Vector3::zero)));
}

TEST_F(SweptBodyMeshTest, ABodyWithoutHeightOrWidthHasFiniteNumbers) {
    // Both outlines run along the body at zero height and width, and the section is a single
    // point, so any division by a measured extent would meet zero.
    design->sideOutline = Polyline({{100, 0}, {0, 0}, {100, 0}});
    design->topOutline = Polyline({{100, 0}, {0, 0}});
    design->sectionOutlines[0].outline = Polyline({{0, 0}, {0, 0}});
    design->shapeMeasures = {};
    design->bodySlot.emplace();
    EXPECT_TRUE(MeshCheck::IsSound(*BuildFishMesh(*design, FullDetail(), Cutting({}))));
}

struct SpeciesBodyTest : engine::PictureTest {
    // The design member is drawn before the constructor body runs, so it can be rebuilt here.
    SpeciesBodyTest() { design->Rebuild(); }

    Ref<FishDesign> design = DrawDesign(species::RubyTetra);
};

TEST_F(SpeciesBodyTest, TheBareBodyIsClosedAndLitFromOutside) {
    auto mesh = BuildFishMesh(*design, FullDetail(), Cutting({}));
    EXPECT_TRUE(MeshCheck::IsSound(*mesh));
    EXPECT_TRUE(MeshCheck::MirrorsItself(*mesh));
    EXPECT_THAT(MeshCheck::OpenEdges(*mesh), IsEmpty());
    EXPECT_EQ(mesh->BlendShapes().front().name, GillShapeName);

    auto picture = DrawFish(mesh);
    EXPECT_THAT(picture.At(32, 60), engine::LooksLike(FishPictureBackground));
    // Rows count upwards in the picture, so 36 is on the back and 24 on the belly.
    EXPECT_GT(picture.At(28, 36).r, picture.At(28, 24).r + 0.2f) << "the back is brighter than the belly";
    EXPECT_GT(picture.At(28, 24).r, 0.2f);
}

TEST_F(SpeciesBodyTest, TheProfilesRowsWrapAroundAndMayBeMissing) {
    DesignBodySurface surface(*design);
    auto profile = New<RenderProfile>();
    // A profile without presets still yields a detail, and that one includes the mouth.
    EXPECT_TRUE(MeshSampler(*design, surface, *profile, 5).Detail().includeMouth);
    profile->meshDetailPresets = {FullDetail(10), FullDetail(20)};
    // Row 3 of two presets wraps round to row 1, the one with 20 rings.
    EXPECT_EQ(MeshSampler(*design, surface, *profile, 5, 3).RingCount(), 20);
}

}
}
