#include "BodyFixture.h"
#include "genome/body/BodySurfaceMapping.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {
namespace {

using engine::Vector2;
using engine::Vector3;

struct BodySurfaceTest : testing::Test {
    Ref<FishDesign> design = DiamondFish();
    DesignBodySurface surface{*design};
};

TEST_F(BodySurfaceTest, VerticesLieOnTheOutlinesAndFaceOutwards) {
    struct Case {
        float x;
        float level;
        Vector3 position;
        Vector3 normal;
    };
    const Case cases[]{
        {.x = 50, .level = 0, .position = {50, -20, 0}, .normal = {0, 1, 0}},
        {.x = 50, .level = 0.25f, .position = {50, -10, -5}, .normal = {0, 1, -1}},
        {.x = 50, .level = 1.5f, .position = {50, 20, 0}, .normal = {0, -1, 0}},
        {.x = 10, .level = 0, .position = {10, -10, 0}, .normal = {-0.7071f, 1, 0}},
        {.x = 90, .level = 1, .position = {90, 15, 0}, .normal = {0.4472f, -1, 0}},
        {.x = 0, .level = 0.3f, .position = {0, 0, 0}, .normal = {-1, 0, 0}},
        {.x = 100, .level = 0.25f, .position = {100, -5, 0}, .normal = {0, 0, -1}},
    };
    for (auto direction : {"belly first", "back first"}) {
        for (auto& [x, level, position, normal] : cases) {
            SCOPED_TRACE(testing::Message() << direction << " at " << x << ", " << level);
            auto vertex = surface.VertexAtLevel(x, level);
            EXPECT_THAT(vertex.position, IsCloseTo(position));
            EXPECT_THAT(vertex.normal, IsCloseTo(normal.Normalized()));
            EXPECT_EQ(vertex.uv2, Vector2::zero) << "the design has no atlas";
        }
        std::ranges::reverse(design->sideOutline.points);
        design->sideOutline.Rebuild();
    }
}

TEST_F(BodySurfaceTest, ASnoutOfOneSegmentFacesForwards) {
    for (float belly : {20.0f, -20.0f}) {
        design->sideOutline = Outline2D({{100, belly}, {-15, belly}, {-50, -belly}, {100, -belly}});
        for (float level : {0.0f, 1.0f}) EXPECT_LT(surface.VertexAtLevel(10, level).normal.x, 0) << belly << ", " << level;
    }
}

TEST_F(BodySurfaceTest, TextureCoordinatesGoThroughTheBodysRegion) {
    design->bodySlot.emplace().inner = {0.5f, 0, 0.5f, 0.5f};
    auto vertex = surface.VertexAtLevel(50, 0.25f);
    EXPECT_THAT(vertex.uv, IsCloseTo(Vector2(0.5f + 0.5f * 0.4934f, 1 - 0.5f * 0.25f)));
    EXPECT_THAT(vertex.uv2, IsCloseTo(Vector2(0.5f, 0.75f)));
    EXPECT_EQ(surface.VerticesAtLevels(50, std::array{0.0f, 0.25f}).at(1), vertex);
}

TEST_F(BodySurfaceTest, FindsLevelsFromTheSideAndFromAbove) {
    const std::pair<Vector2, float> fromSide[]{{{-1, 0}, 0.5f},   {{50, -30}, 0},    {{50, 30}, 1}, {{50, 19.9995f}, 1},
                                               {{50, 10}, 0.75f}, {{10, -5}, 0.25f}, {{10, 15}, 1}, {{0, 5}, 1}};
    for (auto& [point, level] : fromSide) EXPECT_NEAR(surface.LevelAtPoint(point), level, 0.002f) << point.x << ", " << point.y;

    EXPECT_NEAR(surface.LevelAt(50, -5, LevelChoice::Lowest), 0.25f, 0.002f);
    EXPECT_NEAR(surface.LevelAt(50, -5, LevelChoice::Highest), 0.75f, 0.002f);
    for (Vector2 beside : {Vector2(50, 0.2f), {101, -1}, {50, -11}, {10, -8}, {0, -1}})
        EXPECT_EQ(surface.LevelAt(beside.x, beside.y, LevelChoice::Highest), BodySurface::NoLevel) << beside.x << ", " << beside.y;

    EXPECT_THAT(surface.VertexAt(50, 25).position, IsCloseTo(Vector3(50, 25, 0)));
    EXPECT_NEAR(surface.HalfWidthScaled(10, 0.5f, {2, 9}), -10, 0.01f);
    EXPECT_EQ(surface.HalfWidthScaled(10, 1, {2, 9}), 0);
}

TEST_F(BodySurfaceTest, TheBulgePushesWhatIsBelowItsAxisToItsWall) {
    design->bulge = {.segment = {{10, 0}, {30, 0}}, .size = {10, 5}};
    EXPECT_THAT(surface.BlendDeltaAt({20, 4, -3}).value(), IsCloseTo(Vector3(0, -4, 0)));
    EXPECT_THAT(surface.BlendDeltaAt({20, 0, -1}).value(), IsCloseTo(Vector3(0, 0, -4)));
    for (Vector3 outside : {Vector3(9, 1, 0), {20, -1, 0}, {20, 11, 0}, {20, 1, -6}, {10.2f, 2, 0}, {30, 1, 0}, {20, 0, 0}})
        EXPECT_FALSE(surface.BlendDeltaAt(outside)) << outside.x << ", " << outside.y << ", " << outside.z;

    PartMeshBuilder builder(1, {});
    surface.RecordBlendDeltaScaled(builder, {20, 4, -3}, 0, 0.0005f);
    surface.RecordBlendDeltaScaled(builder, {20, 4, -3}, 3, 0.5f, DeltaFor::VertexAndBack);
    auto half = IsCloseTo(Vector3(0, -2, 0));
    EXPECT_THAT(builder.bulgeDeltas, testing::ElementsAre(testing::Pair(3, half), testing::Pair(4, half)));
    EXPECT_THROW(surface.RecordBlendDeltaScaled(builder, {20, 4, -3}, 4, 1), DuplicateKeyError);
}

TEST_F(BodySurfaceTest, SectionsAreBlendedBetweenTheirPlaces) {
    design->sectionOutlines[0].position = 10;
    design->sectionOutlines.push_back({Polyline({{0, 0}, {50, 90}, {0, 100}}), 20});
    EXPECT_EQ(BodySurfaceMapping::FindSectionBracket(*design, 10), (SectionBracket{0, 0, 0}));
    EXPECT_EQ(BodySurfaceMapping::FindSectionBracket(*design, 12.5f), (SectionBracket{0, 1, 0.25f}));
    EXPECT_EQ(BodySurfaceMapping::FindSectionBracket(*design, 20), (SectionBracket{1, 1, 0}));
    EXPECT_THAT(BodySurfaceMapping::CrossSectionAt(*design, 12.5f).BlendedAnchor(), IsCloseTo(Vector2(50, 60)));

    design->sectionOutlines.clear();
    EXPECT_FALSE(BodySurfaceMapping::FindSectionBracket(*design, 10));
    EXPECT_THROW(surface.VertexAtLevel(50, 0.5f), NullReferenceError);
}

TEST_F(BodySurfaceTest, ATallBodyIsCentredOnItsSkinAndAFlatOneSplitsAtItsRim) {
    // At x = 10 the flank is half as long as at its fullest.
    auto v = [&](float x, float y) { return BodySurfaceMapping::MapPoint(*design, Vector2(x, y)).y; };
    EXPECT_NEAR(v(10, -10.0005f), 0.25f, 0.002f);
    EXPECT_NEAR(v(10, 5), 0.625f, 0.002f);
    EXPECT_NEAR(v(10, -14), -0.1f, 0.002f);
    EXPECT_NEAR(v(10, 14), 1.1f, 0.002f);
    EXPECT_NEAR(BodySurfaceMapping::MapPoint(*design, Vector3(10, 5, 0)).y, 0.6425f, 0.002f);
    auto measures = design->shapeMeasures;
    EXPECT_NEAR(ShapeUtil::ScaleToPart(*design, {100, 0}).x, measures.length, 0.05f);
    EXPECT_NEAR(ShapeUtil::ScaleToPart(*design, {50, 0}).y, measures.height / 2, 0.05f);

    design->topOutline = Polyline({{100, 0}, {80, 60}, {20, 60}, {0, 0}});
    design->ComputeShapeMeasures();
    EXPECT_THAT(BodySurfaceMapping::MapPoint(*design, Vector2(10, -5)), IsCloseTo(Vector2(0.1f, 0.125f)));
    EXPECT_THAT(BodySurfaceMapping::MapPoint(*design, Vector2(10, 5)), IsCloseTo(Vector2(0.1f, 0.875f)));
}

TEST_F(BodySurfaceTest, MeasuresHeightsWithinAnOutline) {
    auto& side = design->sideOutline;
    EXPECT_NEAR(ShapeUtil::GetRelativeHeight(side, {10, 5}), 0.75f, 0.002f);
    EXPECT_NEAR(ShapeUtil::GetRelativeHeight(side, {10, -20}), -0.5f, 0.002f);
    EXPECT_NEAR(ShapeUtil::GetRelativeHeight(side, {150, 10}), 0.75f, 0.002f);
    EXPECT_EQ(ShapeUtil::GetRelativeHeight(design->topOutline, {10, 0}), 0.5f);
    EXPECT_NEAR(BodySurfaceMapping::OutlineU(Polyline({{50, 0}, {0, 0}}), 10), 0.2f, 0.002f);
    EXPECT_NEAR(BodySurfaceMapping::OutlineU(Polyline({{50, 0}, {0, 0}}), 70), 0.7f, 0.002f);
}

}
}
