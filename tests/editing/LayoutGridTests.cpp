#include "editing/EditingTools.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/DebugLines.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "support/WorldFixture.h"
#include "world/items/ModelLibrary.h"
#include <cmath>

namespace game {
namespace {

using namespace engine;
using Cell = LayoutGrid::Cell;

LayoutGrid GridWith(Cell cell, std::uint8_t flags) {
    LayoutGrid grid({.center = {}, .extents = {8, 8, 8}}, LayoutGrid::CapturedCellSize);
    grid.At(cell) = flags;
    return grid;
}

TEST(LayoutGridTest, CoversItsVolumeWithWholeCells) {
    EXPECT_EQ(LayoutGrid({.center = {}, .extents = {3, 1.25f, 2.05f}}, {2, 2, 2}).Counts(), (Cell{3, 2, 3}));
    EXPECT_EQ(LayoutGrid({.center = {}, .extents = {3.001f, 1, 1}}, {2, 2, 2}).Counts(), (Cell{3, 1, 1}));
}

TEST(LayoutGridTest, SimilarityFallsWithDistanceAndWithForeignFlags) {
    const struct {
        Cell cell;
        std::uint8_t flags;
        float similarity;
    } cases[]{{{0, 0, 0}, 2, 1},     {{1, 0, 0}, 2, 5.f / 6}, {{0, 3, 4}, 2, 1.f / 6}, {{0, 0, 0}, 6, 0.5f},
              {{0, 0, 3}, 6, 0.25f}, {{0, 0, 0}, 4, 0},       {{5, 5, 0}, 2, 0},       {{0, 0, 0}, 0, 0}};
    const auto reference = GridWith({0, 0, 0}, 2);
    for (auto& [cell, flags, similarity] : cases) EXPECT_NEAR(LayoutGrid::Similarity(reference, GridWith(cell, flags)), similarity, 1e-6);
    EXPECT_TRUE(std::isnan(LayoutGrid::Similarity(GridWith({}, 0), reference)));
    EXPECT_EQ(LayoutGrid::Similarity(reference, LayoutGrid({2, 2, 2}, {}, {1, 1, 1}, {2})), 0);
}

TEST(LayoutGridTest, IsStoredWithZInnermostAndRefusesCountsThatItsCellsDontFill) {
    ServiceContainer services;
    LayoutGrid grid({.center = {1, 0, 0}, .extents = {1, 1, 2}}, {2, 1, 2});
    grid.At({0, 0, 1}) = 7;
    grid.At({0, 1, 0}) = 9;
    DataWriter writer(services);
    grid.Write(writer);
    // clang-format off
    const Bytes stored{0, 0, 0, 0x40,     0, 0, 0x80, 0x3f,  0, 0, 0, 0x40,      // the cell's size
                       0, 0, 0x80, 0x3f,  0, 0, 0, 0,        0, 0, 0, 0,         // the centre
                       0, 0, 0, 0x40,     0, 0, 0, 0x40,     0, 0, 0x80, 0x40,   // the size
                       1, 0, 0, 0,        2, 0, 0, 0,        2, 0, 0, 0,         // the counts
                       4, 0, 0, 0,        0, 7, 9, 0};
    // clang-format on
    EXPECT_EQ(writer.Finish(), stored);

    auto readWith = [&](Cell counts) {
        auto bytes = stored;
        std::memcpy(&bytes[36], counts.data(), sizeof counts);
        DataReader reader(services, bytes);
        return LayoutGrid::Read(reader);
    };
    EXPECT_EQ(readWith({1, 2, 2}), grid);
    // The last product is 4 in 32 bits.
    for (auto counts : {Cell{1, 1, 5}, Cell{-1, -2, 2}, Cell{4, 0x40000001, 1}}) EXPECT_FALSE(readWith(counts));
}

using LayoutCaptureTest = WorldFixture;

TEST_F(LayoutCaptureTest, FindsItemsByTheirGroupsAndIgnoresTheGround) {
    EXPECT_FALSE(LayoutGrid::Capture());
    auto source = New<PlainSceneSource>();
    source->bounds = {.center = {}, .extents = {10, 10, 10}};
    auto& host = Show(source);
    EXPECT_EQ(LayoutGrid::Capture(), LayoutGrid(source->bounds, LayoutGrid::CapturedCellSize));

    auto place = [&](const Ref<ScenePart>& part) { As<PlacedItem>(part)->ApplyPlacement(); };
    ModelLibrary::GetInstance()->GenerateModel({.size = 3, .key = "Pebble", .position = {5, 5, 5}, .owner = &host, .ready = place});
    auto box = New<GameObject>("Box");
    box->SetLayer(manager->Layers().plantLayer);
    box->GetTransform().SetPosition({-5, 1, -5});
    box->AddComponent<BoxCollider>();
    RunFrames(3);

    const auto grid = *LayoutGrid::Capture();
    EXPECT_EQ(grid.At({7, 7, 7}), LayoutFlags::Stone);
    EXPECT_EQ(grid.At({3, 6, 1}), LayoutFlags::Plant) << "a neighbour of the box's cell";
    EXPECT_EQ(grid.At({4, 5, 2}), 0);

    EditingTools::AddTo(*manager);
    auto& aids = EditingTools::Of(*manager).LayoutGrids();
    aids.CaptureReferenceLayoutGrid();
    aids.CaptureComparedLayoutGrid();
    aids.LogLayoutGridComparison();
    EXPECT_THAT(world.log.Entries().back().text, testing::HasSubstr(": 1"));
    const DebugLines drawn;
    aids.DrawLayoutGridGizmos();
    EXPECT_EQ(drawn.Lines().at(0).colour, Color(0, 1, 0, 1));
}

}
}
