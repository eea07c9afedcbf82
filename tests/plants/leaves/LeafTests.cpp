/*
 * Checks the leaf meshes that the service generates from an outline, a seed and a length. Most
 * tests start from Diamond, whose simple measures allow positions, areas and counts to be worked
 * out by hand, and change a few of its fields. Leaves come out at a length of about 1, with the
 * tip at the negative end of x and the root near 0. Further tests cover the hulls and radii of
 * segments, the curling of vertices and the places of the built-in leaves in the atlas.
 */
#include "core/values/SeededRandom.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stock/LeafAtlas.h"
#include "plants/stock/LeafShapes.h"
#include "support/MeshCheck.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;
using enum LeafShapeKind;

/// A blade of length 1 that is 0.4 wide in its middle and 0.02 at its root.
Ref<LeafShape> Diamond(LeafShapeKind kind) {
    auto shape = New<LeafShape>();
    shape->kind = kind;
    // The x of a point runs from the tip at 0 to the root at 1, and y lies across the blade. Both
    // edges begin in the same point, so the tip is sharp.
    shape->firstEdge = shape->firstUvOutline = {{0, 0}, {0.5f, -0.2f}, {1, -0.01f}};
    shape->secondEdge = shape->secondUvOutline = {{0, 0}, {0.5f, 0.2f}, {1, 0.01f}};
    shape->frontUvRect = {0, 0, 0.25f, 0.125f};
    shape->backUvRect = {0.25f, 0, 0.25f, 0.125f};
    // Far wider than the blade, so the width isn't limited unless a test lowers it.
    shape->maxEdgeSpread = 100;
    return shape;
}

Ref<Mesh> MeshOf(const LeafMeshData& leaf) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(leaf.vertices);
    mesh->SetUVs(0, leaf.uvs);
    mesh->SetTriangles(leaf.triangles);
    return mesh;
}

/// The area of the front, whose texture lies left of the back's, or of the back, as seen from above. It is negative if it faces down.
float AreaFromAbove(const LeafMeshData& leaf, bool front) {
    float area = 0;
    for (std::size_t i = 0; i < leaf.triangles.size(); i += 3) {
        Vector3 corners[3];
        float u = 0;
        for (std::size_t corner = 0; corner < 3; ++corner) {
            corners[corner] = leaf.vertices.at(std::size_t(leaf.triangles[i + corner]));
            // The mean u of the three corners tells the side, since a single corner may lie on the
            // border between both textures.
            u += leaf.uvs[std::size_t(leaf.triangles[i + corner])].x / 3;
        }
        // Half the y of the cross product is the triangle's area as projected onto the ground,
        // with a sign for the side it faces.
        if ((u <= 0.25f) == front) area += Vector3::Cross(corners[1] - corners[0], corners[2] - corners[0]).y / 2;
    }
    return area;
}

// The coordinates are variadic because their commas would otherwise split them into several macro
// arguments.
#define EXPECT_AT(actual, ...) EXPECT_LT(Vector3::Distance(actual, Vector3(__VA_ARGS__)), 1e-5f) << MeshCheck::Text(actual)

struct Leaves : SceneTest {
    // The service must exist before a test uses LeafMeshService::Instance().
    Ref<LeafMeshService> service = Add<LeafMeshService>();
};

TEST_F(Leaves, StalkedLeavesCoverTheirOutlineOnBothSides) {
    struct Case {
        const char* name;
        bool paired;
        bool extraPoint;   ///< on the second edge
        int rows, subdivisions;
        std::size_t vertices, indices, stations;
        int bladeEnd;
    };
    const Case cases[] = {
        {"paired", true, false, 2, 1, 12 * 3 + 6 * 10 - 4, 24 * (2 + 6 + 10) - 12, 10, 4},
        {"paired with a single row", true, false, 1, 0, 4 * 2 + 6 * 6 - 4, 24 * (1 + 6) - 12, 6, 2},
        {"radial", false, false, 0, 0, 2 * 2 + 12 + 14, 48 + 6 * 4 + 36, 5, 2},
        {"radial, since the edges differ", true, true, 1, 1, 4 * 8 + 12 + 24 + 14, 48 + 96 + 18 * 10 + 36, 9, 4},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.name);
        auto shape = Diamond(Stalked);
        shape->pairedEdges = row.paired;
        shape->rowCount = row.rows;
        shape->subdivisions = row.subdivisions;
        shape->stalkLength = 1;
        // Leaves a gap between the two textures, so that AreaFromAbove can't confuse the sides.
        shape->backUvRect.x = 0.5f;
        // The extra point lies on the straight line from the tip to the middle. The outline and
        // its area stay the same, but the edges no longer have matching points and can't be
        // paired.
        if (row.extraPoint) shape->secondEdge = shape->secondUvOutline = {{0, 0}, {0.25f, 0.1f}, {0.5f, 0.2f}, {1, 0.01f}};
        auto leaf = service->GenerateLeaf(shape, 1, 10, true);

        EXPECT_EQ(leaf.vertices.size(), row.vertices);
        EXPECT_EQ(leaf.triangles.size(), row.indices);
        ASSERT_EQ(leaf.stations.size(), row.stations);
        EXPECT_EQ(leaf.bladeEndStation, row.bladeEnd);
        // The stalk is as long as the blade, so the two share the length of 1 and the blade ends
        // halfway.
        EXPECT_FLOAT_EQ(leaf.stations[std::size_t(row.bladeEnd)], -0.5f);
        EXPECT_FLOAT_EQ(leaf.stalkHalfWidth, 0.01f);
        EXPECT_EQ(std::size_t(std::ranges::count(leaf.spineFlags, true)), 6 * row.stations - 4);
        // The blade is 0.5 by 0.2, and the stalk 0.5 by 0.02. Only the end of the stalk is open.
        EXPECT_NEAR(AreaFromAbove(leaf, true), 0.062f, 0.001f);
        // The back covers the same area but faces down, which makes it negative.
        EXPECT_NEAR(AreaFromAbove(leaf, false), -0.062f, 0.001f);
        EXPECT_EQ(MeshCheck::OpenEdges(*MeshOf(leaf), 1e-5f).size(), 4u);
        EXPECT_EQ(leaf.stations.back(), 0);
        // The last argument decides where the root ends: at 0, or 0.1 further on.
        EXPECT_FLOAT_EQ(service->GenerateLeaf(shape, 1, 10, false).stations.back(), 0.1f);
    }
}

TEST_F(Leaves, TheRippleFadesTowardsTheMidribAndPullsTheEdgeIn) {
    auto shape = Diamond(Stalked);
    shape->pairedEdges = true;
    shape->rowCount = 2;
    shape->noiseAmplitude = 0.2f;
    shape->noiseFrequency = 3;
    auto leaf = service->GenerateLeaf(shape, 5, 10, false);
    EXPECT_EQ(leaf.stations.back(), 0) << "without a stalk the root is not extended";

    auto row = &leaf.vertices.at(14);
    // The ratios below would also hold for a leaf without any ripple, so there has to be one here.
    ASSERT_GT(std::abs(row[0].y), 0.001f);
    // An edge that is raised by 0.1 is pulled in from 0.2 to 0.14.
    EXPECT_FLOAT_EQ(row[0].z, 0.2f * (1 - 3 * std::abs(row[0].y)));
    // The vertices lie at 1, 2/3 and 1/3 of the way from the midrib to the edge. The ripple falls
    // with the square of that, to 4/9 and 1/9.
    EXPECT_NEAR(row[1].y, row[0].y * 4 / 9, 1e-6f);
    EXPECT_NEAR(row[2].y, row[0].y / 9, 1e-6f);
}

TEST_F(Leaves, ARibbonTwistsSoThatItsRootLiesFlat) {
    auto shape = Diamond(Ribbon);
    // For a length of 10 this is half a ring, so the ribbon gets the fewest stations possible, its
    // tip and its root.
    shape->ringsPerLength = 0.05f;
    auto shortest = service->GenerateLeaf(shape, 1, 10, false);
    // Even vertices belong to the front and odd ones to the back, so this is one triangle on each
    // side.
    EXPECT_EQ(shortest.triangles, (std::vector{2, 0, 4, 3, 5, 1}));
    EXPECT_EQ(shortest.stations, (std::vector{0.0f, 1.0f}));
    EXPECT_AT(shortest.vertices.at(2), 0.1f, 0, 0.01f);

    // Four spans of 90 degrees. The first ring is an eighth from the tip, at -450 degrees.
    shape->ringsPerLength = 0.4f;
    // 36 degrees per unit of length make a full turn over the length of 10, or 90 degrees for each
    // of the four spans.
    shape->twistMin = shape->twistMax = 36;
    shape->maxEdgeSpread = 0.1f;
    auto twisted = service->GenerateLeaf(shape, 1, 10, true);
    ASSERT_EQ(twisted.vertices.size(), 18u);
    EXPECT_EQ(twisted.triangles.size(), 42u);
    // The blade reaches 0.2 to each side but may reach only 0.1, so it is halved.
    EXPECT_FLOAT_EQ(twisted.widthScale, 0.5f);
    // An eighth from the tip the outline is 0.05 to the side, or 0.025 after halving. The ribbon
    // stands on edge there, so the width shows in y. At the root, vertex 16, it has turned flat
    // and the width of 0.005 shows in z.
    EXPECT_AT(twisted.vertices[2], -0.875f, -0.025f, 0);
    EXPECT_AT(twisted.vertices[16], 0, 0, -0.005f);
    EXPECT_TRUE(MeshCheck::OpenEdges(*MeshOf(twisted), 1e-5f).empty());
}

TEST_F(Leaves, TheSeedDecidesInAFixedOrder) {
    struct Case {
        LeafShapeKind kind;
        float variation;
        int drawsBeforeAtlas;
    };
    // The number of draws depends on the kind and on the variation. A variation of 0.0005 counts
    // as none, so the additional draws are skipped.
    for (auto [kind, variation, drawsBeforeAtlas] : {Case{Ribbon, 0.0005f, 7}, {Ribbon, 1, 11}, {Stalked, 0, 6}, {Stalked, 1, 11}}) {
        for (int seed = 1; seed < 9; ++seed) {
            SCOPED_TRACE(testing::Message() << int(kind) << " " << variation << " " << seed);
            auto shape = Diamond(kind);
            shape->variation = variation;
            shape->atlasCells = {9.9f, 7};
            shape->atlasStep = {1, 1};
            // This generator repeats the draws that the service makes from the same seed. One draw
            // more, less or in another place would shift the atlas cell and the numbers compared
            // below.
            SeededRandom random(seed);
            std::vector<float> draws;
            for (int draw = 0; draw < drawsBeforeAtlas; ++draw) draws.push_back(random.NextFloat01());
            // The 9.9 columns are cut to 9, so a part of a cell is not used.
            auto column = float(random.Range(0, 9));
            auto row = float(random.Range(0, 7));

            auto leaf = service->GenerateLeaf(shape, seed, 10, true);
            EXPECT_EQ(leaf, service->GenerateLeaf(shape, seed, 10, true));
            // The tip lies in the middle of the texture's height, at 0.0625 of 0.125. The front
            // carries draws 2 and 3 in z and w, while the back carries draws 0 and 1.
            EXPECT_LT(Vector4::Distance(leaf.uvs[0], {column, row + 0.0625f, draws[2] - 2, draws[3]}), 1e-5f);
            EXPECT_LT(Vector4::Distance(leaf.uvs[1], {column + 0.25f, row + 0.0625f, draws[0] - 2, draws[1]}), 1e-5f);
            EXPECT_FLOAT_EQ(leaf.widthScale, variation == 1 ? 0.5f + 1.5f * draws[4] : 1);
            // The last vertex lies on the second edge: at -z, unless the leaf is mirrored.
            auto isMirrored = variation == 1 && draws[kind == Ribbon ? 7 : 8] < 0.5f;
            EXPECT_EQ(leaf.vertices.back().z > 0, isMirrored);
            // Mirroring turns the triangle 2, 0, 4 into 2, 4, 0, as the faces would otherwise
            // point the other way.
            if (kind == Ribbon) EXPECT_EQ(leaf.triangles[1], isMirrored ? 4 : 0);
        }
    }
}

TEST_F(Leaves, TheTextureCanBeFlippedAndTurned) {
    struct Case {
        bool flipU, flipV, rotate;
        Vector2 uv;
    };
    for (auto [flipU, flipV, rotate, uv] : {Case{false, false, false, {0.25f, 0.49f * 0.125f}},
                                            {true, false, false, {0, 0.49f * 0.125f}},
                                            {false, true, false, {0.25f, 0.51f * 0.125f}},
                                            {false, false, true, {0.49f * 0.25f, 0}}}) {
        auto shape = Diamond(Ribbon);
        shape->flipU = flipU;
        shape->flipV = flipV;
        shape->rotateUv = rotate;
        // Vertex 2 lies at the root, 0.01 off the middle. That gives the full u of 0.25 and 0.49
        // of the height, 0.51 if v is flipped. A quarter turn moves the 0.49 to u.
        EXPECT_TRUE(Vector2::Approximately(Vector2(service->GenerateLeaf(shape, 1, 1, true).uvs.at(2)), uv)) << flipU << flipV << rotate;
    }
}

TEST_F(Leaves, AMissingShapeGivesNothingAndABrokenOneThrows) {
    auto shape = Diamond(Stalked);
    // Each point of an edge needs its point in the texture, so an outline that is one short must
    // be rejected.
    shape->secondUvOutline.pop_back();
    EXPECT_THROW(service->GenerateLeaf(shape, 1, 1, true), ArgumentError);
    EXPECT_THROW(service->GenerateLeaf(New<LeafShape>(), 1, 1, true), ArgumentError);
    Object::DestroyImmediate(shape);
    // The reference isn't null, but its object is destroyed. The service treats it like the
    // missing shape in the next line.
    EXPECT_EQ(service->GenerateLeaf(shape, 1, 1, true), LeafMeshData::Empty);
    EXPECT_EQ(service->BuildRibbonLeaf({}, 1, 1, true), LeafMeshData::Empty);

    EXPECT_EQ(LeafMeshService::Instance(), service);
    Object::DestroyImmediate(service);
    EXPECT_FALSE(LeafMeshService::Instance());
    EXPECT_EQ(world.log.Entries().size(), 1u);
}

TEST_F(Leaves, ASegmentsHullIsAThinPrismOfTheBlade) {
    auto shape = Diamond(Stalked);
    shape->noiseAmplitude = 0.5f;
    auto middle = LeafMeshService::BuildSegmentHull(*shape, 10, 3, 1, 0.25f, 0.75f);
    EXPECT_EQ(middle->VertexCount(), 12);
    // A closed surface with 12 vertices has 2 * 12 - 4 = 20 triangles, which makes 60 indices.
    EXPECT_EQ(middle->Triangles().size(), 12u * 6 - 12);
    EXPECT_TRUE(MeshCheck::OpenEdges(*middle).empty());
    // The segment from 0.25 to 0.75 covers half the length of 10, so it reaches from -5 to its own
    // end at 0.
    EXPECT_AT(middle->bounds.Min(), -5, -0.125f, -3);
    EXPECT_AT(middle->bounds.Max(), 0, 0.125f, 3);

    // The range reaches beyond both ends of the blade, so the hull covers the whole of it.
    auto whole = LeafMeshService::BuildSegmentHull(*shape, 10, 1, 0.01f, -1, 2);
    EXPECT_EQ(whole->VertexCount(), 10);
    EXPECT_EQ(whole->Triangles().size(), 12u * 6 - 30);
    EXPECT_FALSE(LeafMeshService::BuildSegmentHull(*shape, 10, 1, 1, 0.3f, 0.3f));
    EXPECT_FALSE(LeafMeshService::BuildSegmentHull(*shape, 10, 1, 1, 0.6f, 0.3f));
    // An empty or reversed range gives no hull but isn't an error. Asking for the hull of a ribbon
    // is one, and it is logged.
    EXPECT_TRUE(world.log.Entries().empty());
    EXPECT_FALSE(LeafMeshService::BuildSegmentHull(*Diamond(Ribbon), 10, 1, 1, 0, 1));
    EXPECT_EQ(world.log.Entries().size(), 1u);
}

TEST_F(Leaves, ARibbonSegmentIsAsWideAsItsWiderEnd) {
    auto radius = [](float start, float end) { return LeafMeshService::GetRibbonSegmentRadius(*Diamond(Ribbon), 10, 2, start, end); };
    EXPECT_FLOAT_EQ(radius(0, 0.25f), 2);
    // At 0.75 the edge is 0.105 from the middle, which times 10 and 2 gives 2.1. The other end
    // gives 1, so the first one counts, although the ends are in reverse order.
    EXPECT_FLOAT_EQ(radius(0.75f, 0.125f), 2.1f);
    // The two ends alone are compared. The middle, where the radius would be 4, is not looked at.
    EXPECT_FLOAT_EQ(radius(0, 1), 0.2f);
    EXPECT_FLOAT_EQ(radius(1, 2), 0.2f);
    EXPECT_EQ(LeafMeshService::GetRibbonSegmentRadius(*Diamond(Stalked), 10, 1, 0, 1), 0);
    EXPECT_EQ(world.log.Entries().size(), 1u);
}

TEST_F(Leaves, ACurlLeavesTheRootAndTurnsTheTip) {
    Vector3 vertices[] = {{1e-7f, 0, 1}, {-0.25f, 0, 0}, {-1, 0, 0}};
    // The turn grows up to a distance of 0.5 from the root. The vertex at 0.25 gets half of the
    // 180 degrees and ends up below the root, and the tip gets the whole. The first vertex lies
    // slightly beyond the root and must stay.
    LeafMeshService::CurlVertices(vertices, 180, 0.5f);
    EXPECT_AT(vertices[0], 0, 0, 1);
    EXPECT_AT(vertices[1], 0, -0.25f, 0);
    EXPECT_AT(vertices[2], 1, 0, 0);
}

TEST_F(Leaves, EveryBuiltInLeafIsSoundAndHasItsOwnPlaceInTheAtlas) {
    auto atlas = LeafAtlas::Paint(64);
    std::vector<Color> colours;
    float takenUpTo = 0;
    for (int index = 0; index < StockLeafCount; ++index) {
        SCOPED_TRACE(index);
        auto shape = LeafShapes::Create(StockLeaf(index));
        // The leaves are stacked in the atlas in the order of their numbers, each in a strip as
        // high as its cells together.
        auto top = shape->frontUvRect.y + shape->atlasStep.y * shape->atlasCells.y;
        for (int seed = 1; seed < 5; ++seed) {
            auto leaf = service->GenerateLeaf(shape, seed, 20, true);
            EXPECT_TRUE(MeshCheck::IsSound(*MeshOf(leaf)));
            // The coordinates must lie strictly inside the strip and left of the stems, so that no
            // leaf shows a neighbour's texture.
            for (auto& uv : leaf.uvs) ASSERT_TRUE(uv.x > 0 && uv.x < LeafAtlas::StemRect.x && uv.y > takenUpTo && uv.y < top);
        }
        takenUpTo = top;
        // The atlas was painted with 64 pixels a side, so this is the pixel in the middle of the
        // first front cell.
        auto middle = shape->frontUvRect.Center() * 64;
        colours.push_back(atlas.colors->GetPixel(int(middle.x), int(middle.y)));
    }
    // The last strip ends at the top of the atlas, so the strips fill its full height.
    EXPECT_NEAR(takenUpTo, 1, 1e-5f);
    EXPECT_GT(colours[int(StockLeaf::Sword)].g, colours[int(StockLeaf::Sword)].r * 1.3f);
    EXPECT_GT(colours[int(StockLeaf::Lotus)].r, colours[int(StockLeaf::Lotus)].g * 1.3f);
}

}
}
