/*
 * Checks that snapping a fin's point to its section outline changes only a fin of the design, and
 * nothing when the section doesn't exist.
 */
#include "genome/FinEditing.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using FinEditingTest = SceneTest;

TEST_F(FinEditingTest, OnlyTheDesignsOwnFinSnapsToItsSection) {
    auto design = New<FishDesign>();
    design->sectionOutlines.push_back({Outline2D({{9, 0}, {9, 3}, {9, 6}, {9, 9}})});
    auto stranger = Outline2D({{0, 1}, {1, 1}, {2, 1}, {3, 1}});
    auto& fin = design->parts.emplace_back();
    fin.outline = stranger;
    // stranger equals the fin's outline in value, so only its address tells them apart.
    SnapPointToPartOutline(stranger, 3, *design);
    EXPECT_EQ(stranger, fin.outline);

    fin.guideIndex = 1;
    SnapPointToPartOutline(fin.outline, 3, *design);
    EXPECT_EQ(fin.outline, stranger);
    EXPECT_TRUE(world.log.HadError());

    fin.guideIndex = 0;
    // The point (3, 1) keeps its height and takes the section's x of 9.
    SnapPointToPartOutline(fin.outline, 3, *design);
    EXPECT_EQ(fin.outline.PointAt(1), engine::Vector2(9, 1));
}

}
}
