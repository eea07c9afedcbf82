/*
 * Tests the growth of a branch tree and the mesh built around it. The structure tests look at
 * segments and at the random numbers spent on them, while the model tests go through `Build` and
 * count vertices, colliders and leaves. Most expected numbers rest on `Pole`, whose settings make
 * the tree a straight chain, so that its size can be worked out by hand. The remaining tests use
 * forking trees or incomplete settings and check general rules instead.
 */
#include "models/branches/BranchModelBuilder.h"
#include "models/stock/BranchPresets.h"
#include "support/MeshCheck.h"

namespace game {
namespace {

using namespace engine;

// The seed is the same at each call, so equal settings and heights give the same tree.
BranchModel Build(const BranchSettings& settings, float height) {
    SubtractiveRandom random(4);
    return BranchModelBuilder::BuildMesh(settings, height, random);
}

/// Segments 10 long that all grow straight up, so none can fork.
BranchSettings Pole() {
    // With every angle at 0, a second child would lie on top of the first and is refused. A length
    // of 10 and a spacing of 5 give two rings per segment.
    return {.minLength = 10,
            .maxLength = 10,
            .minAngle = 0,
            .maxAngle = 0,
            .depthWobble = 0,
            .ringSpacing = 5,
            .radialSegments = 4,
            .jitter = 0};
}

TEST(BranchStructure, SegmentsStayAboveTheGroundAndClearOfEachOther) {
    BranchSettings settings{.clearance = 2, .minAngle = -100, .maxAngle = 100};
    SubtractiveRandom random(2);
    BranchStructure tree(settings, random, 8);
    // A tree that stopped growing early would pass the distance checks with hardly a pair to
    // compare.
    EXPECT_GT(tree.Segments().size(), 30u);
    EXPECT_EQ(tree.Segments().back().depth, 8);

    for (auto& segment : tree.Segments()) {
        EXPECT_GE(segment.end.y, 0);
        for (auto& other : tree.Segments()) {
            // Each pair is compared once, from the segment with the higher index. A parent is left
            // out because its child starts on it.
            if (other.index >= segment.index || &other == segment.parent) continue;
            // Siblings share their start, so only their ends count.
            for (float t = other.parent == segment.parent ? 1 : 0; t <= 1; t += 0.125f) {
                // The step of an eighth has no rounding error in binary, so `t` reaches 1 exactly
                // and the end is tested too.
                auto point = segment.line.PointAt(t);
                ASSERT_GT(Vector2::Distance(other.line.ClosestPoint(point), point), 2) << segment.ToText() << " and " << other.ToText();
            }
        }
    }
}

TEST(BranchStructure, ARefusedSecondChildStillTakesItsDraws) {
    struct Case {
        int steps;
        float chanceFactor;
        int draws;
    };
    // The root takes two draws, a child three, and the chance to fork one. The root always tries to fork.
    for (auto [steps, chanceFactor, draws] : {Case{0, 1, 2}, {2, 1, 2 + 7 + 7}, {2, 0, 2 + 7 + 4}}) {
        // With two steps, the root spends 3 + 1 + 3 = 7 draws on two children and the chance
        // between them. Its child spends 7 as well at factor 1, but only 3 + 1 = 4 at factor 0.
        auto settings = Pole();
        settings.chanceFactor = chanceFactor;
        SubtractiveRandom random(1), counted(1);
        EXPECT_EQ(int(BranchStructure(settings, random, steps).Segments().size()), steps + 1);
        for (int i = 0; i < draws; ++i) counted.Next();
        // Both generators start from one seed, so their next numbers agree when the tree has taken
        // as many draws as the loop.
        EXPECT_EQ(random.Next(), counted.Next());
    }
}

TEST(BranchModelBuilder, ASmallTreeHasFewerSegmentsAndRings) {
    struct Case {
        float height;
        int segments;
        int ringsPerSegment;
    };
    for (auto [height, segments, rings] : {Case{60, 6, 2}, {20, 5, 2}, {3, 3, 1}}) {
        auto model = Build(Pole(), height);
        // There is one collider per segment. At height 60, six segments of two rings give (12 + 2)
        // * 5 + 1 = 71 vertices.
        EXPECT_EQ(int(model.colliders.size()), segments);
        // The bottom and the cap are a ring each; the apex is one vertex.
        EXPECT_EQ(model.mesh->VertexCount(), (segments * rings + 2) * 5 + 1);
        EXPECT_TRUE(model.mesh->Triangles(1).empty());

        // The apex stands 0.8 tip radii above the last segment.
        auto baseRadius = height / (float(segments) * 10 + 0.4f);
        // Unscaled, the pole is 10 per segment plus 0.4 for the apex, with a base radius of 1. The
        // scale is therefore the base radius: 60 / 60.4 = 0.993 for the tallest.
        EXPECT_TRUE(Vector3::Approximately(model.size, {2 * baseRadius, height, 2 * baseRadius}));
        EXPECT_TRUE(Vector3::Approximately(model.mesh->Vertices().back(), {0, height / 2, 0}));
        // The collider is half as wide again as the branch at its base.
        EXPECT_TRUE(Vector3::Approximately(model.colliders[0]->Vertices()[0], {0, -height / 2, 1.5f * baseRadius}));
        EXPECT_TRUE(MeshCheck::OpenEdges(*model.mesh).empty());
        EXPECT_TRUE(MeshCheck::OpenEdges(*model.colliders.back()).empty());
    }
}

TEST(BranchModelBuilder, EachRingCarriesItsLeaves) {
    auto settings = Pole();
    settings.leavesPerRing = 3;
    settings.leafMesh = BranchPresets::SeaFan().leafMesh;
    auto mesh = Build(settings, 30).mesh;
    auto& leaves = mesh->Triangles(1);
    EXPECT_EQ(leaves.size(), 12 * 3 * settings.leafMesh->Triangles().size());
    // The leaves' vertices follow the branch's without a gap and run to the end of the list, which
    // the loop below relies on.
    EXPECT_EQ(std::ranges::min(leaves), std::ranges::max(mesh->Triangles(0)) + 1);
    EXPECT_EQ(std::ranges::max(leaves), mesh->VertexCount() - 1);

    // A leaf's mesh runs along +z, which points away from the branch.
    auto perLeaf = settings.leafMesh->VertexCount();
    // The first index must name the first vertex of the first leaf. From any other start, whole
    // steps of `perLeaf` would jump past the end.
    for (auto foot = mesh->Vertices().begin() + leaves[0]; foot != mesh->Vertices().end(); foot += perLeaf) {
        auto middle = std::accumulate(foot, foot + perLeaf, Vector3::zero) / float(perLeaf);
        // The pole stands on the y axis, so a foot's position without its height is the direction
        // away from the branch.
        EXPECT_LT(Vector3::Angle(middle - *foot, Vector3::ProjectOnPlane(*foot, Vector3::up)), 70);
    }
}

TEST(BranchModelBuilder, IncompleteSettingsStillGiveASoundMesh) {
    for (auto& settings :
         {BranchSettings{}, {.leavesPerRing = 2}, {.growthSteps = 0}, {.ringSpacing = 0}, {.minLength = 0, .maxLength = 0}}) {
        auto model = Build(settings, 20);
        EXPECT_TRUE(MeshCheck::IsSound(*model.mesh));
        // Whatever the settings lack, the mesh must still be scaled to the full height asked for.
        EXPECT_NEAR(model.mesh->bounds.Size().y, 20, 0.001f);
    }
}

}
}
