/*
 * Checks the functions that fill a ground grid from noise. Heights are recomputed from each cell's
 * own blend, so the formulas are tested without knowing the noise. Where random offsets matter,
 * the shared generator is reset first.
 */
#include "engine/scene/Random.h"
#include "support/SceneTest.h"
#include "world/ground/GroundGenerators.h"

namespace game {
namespace {

using namespace engine;
using namespace GroundGenerators;

struct GroundGeneratorTest : SceneTest {
    GroundGeneratorTest() {
        first->reliefHeight = 1;
        second->reliefHeight = 0.2f;
    }
    /// Returns the number of values that `fill` draws.
    static int DrawsOf(const std::function<void()>& fill) {
        // The value after the fill marks where it stopped. Replaying from the same state and
        // counting the values before that one gives the draws, so four draws make the fifth value
        // the match. The count ends at 100 if none matches.
        Random::InitState(3);
        fill();
        auto next = Random::Value();
        Random::InitState(3);
        auto draws = 0;
        while (draws < 100 && Random::Value() != next) ++draws;
        return draws;
    }

    Ref<GroundMaterial> first = New<GroundMaterial>();
    Ref<GroundMaterial> second = New<GroundMaterial>();
    GroundGrid cells{9, 5};
};

TEST_F(GroundGeneratorTest, HillsRiseTowardsTheBackAndCarryHalfTheRelief) {
    // Set beforehand to show that filling clears old coatings.
    cells.At(1, 1).firstCoating = 1;
    EXPECT_EQ(DrawsOf([&] { FillHills(cells, {.low = 2, .high = 2, .slope = 3}, *first, *second); }), 4);
    // The last two terms are half the relief mixed by the blend: (0.2 + 0.8 * blend) / 2. In row 4
    // a blend of 1 gives 2 + 4 + 0.5 = 6.5.
    cells.ForEach([](GroundCell& cell, int, int row) {
        EXPECT_NEAR(cell.height, 2 + float(row) + 0.1f + 0.4f * cell.blend, 1e-5f);
        EXPECT_EQ(cell.firstCoating, 0);
    });
}

TEST_F(GroundGeneratorTest, HillsGetBroaderOnlyInALargeTank) {
    auto hillsOf = [&](float extent) {
        Random::InitState(1);
        FillHills(cells, {.low = 1, .high = 3, .extent = extent}, *first, *second);
        return cells;
    };
    auto usual = hillsOf(50);
    EXPECT_EQ(hillsOf(30), usual);
    // Twice the extent of 50 halves the noise coordinates, so cell 8, 4 shows what 4, 2 showed
    // before.
    EXPECT_EQ(hillsOf(100).At(8, 4), usual.At(4, 2));
}

TEST_F(GroundGeneratorTest, LayersCarveWhereTheNoiseIsHighAndRaiseWhereItIsLow) {
    Layers layers{.base = 4, .hillHeight = 6, .valleyDepth = 2, .slope = 2, .heightFrequency = 300, .blendFrequency = 300};
    EXPECT_EQ(DrawsOf([&] { FillLayered(cells, layers); }), 4);
    layers.sharedOffsets = true;   // the blend then shows the noise of the heights
    EXPECT_EQ(DrawsOf([&] { FillLayered(cells, layers); }), 2);
    for (int column = 0; column < cells.Columns(); ++column) {
        // A blend of 0.25 gives 4 + 0.25 * 6 = 5.5 in front and 8 + 0.25 * 12 = 11 at the back. A
        // blend of 0.75 carves 1 from either.
        auto& front = cells.At(column, 0);
        auto& back = cells.At(column, 4);
        EXPECT_NEAR(front.height, 4 + (0.5f - front.blend) * (front.blend > 0.5f ? 4 : 6), 1e-4f);
        EXPECT_NEAR(back.height, 8 + (0.5f - back.blend) * (back.blend > 0.5f ? 4 : 12), 1e-4f);
    }

    // One row has no distance from front to back, so dividing by it would give values that are not
    // finite.
    GroundGrid oneRow(3, 1);
    FillLayered(oneRow, layers);
    EXPECT_TRUE(oneRow.IsFinite());
}

TEST_F(GroundGeneratorTest, RidgesAreAveragedOverTheNeighboursThatACellHas) {
    // The rise is the mean over a cell and its existing neighbours, diagonals included. Cell 0, 0
    // has two sixes among four cells, so 3; cell 1, 0 has four among six, so 4; cell 2, 2 has
    // three among nine, so 2.
    GroundEntry entry{.heightHigh = 5, .ridgeAngle = 90, .ridgeAmplitude = 6, .ridgeFrequency = Mathf::PI / 2};
    FillPresetNoise(cells, 7, entry, *first, *second);
    auto afterFirst = Random::Value();
    auto ridged = cells;
    entry.ridged = true;
    FillPresetNoise(ridged, 7, entry, *first, *second);
    // A fill that left the shared generator reseeded with 7 would give the same value after both
    // calls.
    EXPECT_NE(Random::Value(), afterFirst);

    // The even columns have a ridge of 6, the odd ones none.
    for (auto [column, row, rise] : {std::tuple(0, 0, 3), {1, 0, 4}, {1, 2, 4}, {2, 2, 2}, {8, 2, 3}})
        EXPECT_NEAR(ridged.At(column, row).height - cells.At(column, row).height, rise, 1e-4f) << column << ", " << row;
}

}
}
