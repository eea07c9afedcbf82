/*
 * Checks the packing of rectangles into a square atlas at two levels: a node that splits its free
 * area at each insertion, and a packer that searches for a small side on which all sizes fit.
 * Exact layouts are compared for small inputs, and general rules for random ones.
 */
#include "base/Errors.h"
#include "geometry/SubtractiveRandom.h"
#include "rendering/atlas/AtlasNode.h"
#include "rendering/atlas/AtlasPacker.h"
#include <gtest/gtest.h>

namespace game {

using namespace engine;
using Sizes = std::vector<Vector2>;

TEST(AtlasNode, SplitsAlongTheLargerRestUntilItIsFull) {
    AtlasNode root({0, 0, 10, 10});
    // Taking 6 by 5 out of 10 by 10 leaves 4 to the right and 5 above. The larger rest keeps the
    // full width, giving free areas of 10 by 5 and 4 by 5, so a 4 by 6 piece no longer fits.
    EXPECT_EQ(root.Insert(0, {6, 5})->Area(), (Rect{0, 0, 6, 5}));
    EXPECT_EQ(root.Insert(1, {4, 6}), nullptr);
    EXPECT_EQ(root.Insert(1, {10, 5})->Area(), (Rect{0, 5, 10, 5}));
    // A width of 3.9995 is close enough to 4 to take the whole area, so no unusable sliver is left
    // over.
    EXPECT_EQ(root.Insert(2, {3.9995f, 5})->Area(), (Rect{6, 0, 4, 5}));
    EXPECT_EQ(root.Insert(3, {0.0001f, 1}), nullptr);
}

TEST(AtlasPacker, FindsTheSideByBisection) {
    auto four = AtlasPacker::FindSmallestSize(Sizes(4, {10, 10}));
    // The four squares need a side of only 20, but the bisection may end slightly above the
    // minimum, here at 21.
    EXPECT_EQ(four.side, 21);
    EXPECT_EQ(four.placements, (std::vector<Rect>{{0, 0, 10, 10}, {10, 0, 10, 10}, {0, 10, 10, 10}, {10, 10, 10, 10}}));
    EXPECT_FALSE(AtlasPacker::TryPack(Sizes(4, {10, 10}), 19));
}

TEST(AtlasPacker, PlacesEverySizeEvenWhenThereIsNothingToSearch) {
    // Empty lists and sizes without area still get one placement for each size.
    for (auto& sizes : {Sizes{}, Sizes{{8, 8}}, Sizes{{0, 0}, {0, 0}}, Sizes{{0, 5}, {5, 0}, {1, 1}}})
        EXPECT_EQ(AtlasPacker::FindSmallestSize(sizes).placements.size(), sizes.size());
    for (auto width : {-1.0f, NAN, INFINITY, 1e9f}) EXPECT_THROW(AtlasPacker::FindSmallestSize(Sizes{{width, 1}}), ArgumentRangeError);
}

TEST(AtlasPacker, RectanglesKeepTheirSizesStayInsideAndNeverOverlap) {
    SubtractiveRandom random(7);
    for (int count = 1; count <= 40; ++count) {
        Sizes sizes;
        // Quarters are exact as floats, so the sizes can be compared for equality below. The fixed
        // seed repeats the same sizes in each run.
        for (int i = 0; i < count; ++i) sizes.push_back({float(random.Next(1, 400)) / 4, float(random.Next(1, 200)) / 4});
        auto [side, placements] = AtlasPacker::FindSmallestSize(sizes);
        ASSERT_EQ(placements.size(), sizes.size());
        for (std::size_t i = 0; i < sizes.size(); ++i) {
            auto& place = placements[i];
            EXPECT_EQ(place.Size(), sizes[i]);
            EXPECT_TRUE(place.x >= 0 && place.y >= 0 && place.XMax() <= float(side) && place.YMax() <= float(side));
            for (std::size_t j = 0; j < i; ++j) EXPECT_FALSE(place.Overlaps(placements[j])) << i << " and " << j << " of " << count;
        }
    }
}

}
