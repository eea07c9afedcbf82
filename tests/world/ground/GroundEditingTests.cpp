/*
 * Checks what brushes, regeneration and scattering do to the sand of a shown tank. Rays from above
 * aim the strokes, the cell grid and the sampled heights show the result, and scatter anchors are
 * read back from the ground's dressing. Strokes within a test build on one another, so the
 * expected numbers depend on their order. Random strokes come from fixed seeds.
 */
#include "core/values/SeededRandom.h"
#include "support/ItemFixture.h"
#include "world/dressing/ScatterMeshService.h"

namespace game {
namespace {

using namespace engine;

/// Level sand, 5 high, in a tank of 60 × 40 × 40.
struct GroundEditingTest : ItemFixture {
    // The ray starts far above the tank, so x and z alone decide where it lands.
    static Ray DownAt(float x, float z) { return {{x, 500, z}, Vector3::down}; }
    // The tank is centred on the origin and its floor lies at -20, so adding 20 turns a world
    // height into the depth of the sand: -15 becomes 5.
    float HeightAt(float x, float z) const { return ground->SampleWorldHeight(x, z, host.GetVolumeBounds()) + 20; }
    // Valid only while the shells have an entry, as the result of the lookup is dereferenced
    // unchecked.
    const std::vector<DressingAnchor>& Anchors() const { return *ground->Dressing().Anchors().TryGetValue(shells); }

    SceneHost& host = ShowSandyTank();
    Ref<GroundBuilder> ground = host.GetGround();
    Ref<SurfaceScatterSettings> shells = ScatterMeshService::Instance()->TryGet("Seashells");
    std::array<Ref<SurfaceScatterSettings>, 1> candidates{shells};
};

TEST_F(GroundEditingTest, EachBrushDoesItsWorkUnderThePointerOnly) {
    // A copy, so that it keeps the old state. The raise misses, as x = 100 lies beyond the glass
    // at 30, and level sand has nothing to exaggerate.
    auto level = ground->Cells();
    ground->RaiseAt(DownAt(100, 0), 1);
    ground->ExaggerateAt(DownAt(0, 0));
    EXPECT_EQ(ground->Cells(), level);

    ground->RaiseAt(DownAt(0, 0), 1);
    EXPECT_FLOAT_EQ(HeightAt(0, 0), 6);
    EXPECT_NEAR(HeightAt(9.75f, 0), 5.5f, 0.02f);   // half-way through the falloff of a radius of 13
    EXPECT_EQ(HeightAt(14.5f, 0), 5);
    // The peak stands 1 above the surrounding 5 and is driven to 1.5 above it. Smoothing then
    // takes back a part of that, but not all.
    ground->ExaggerateAt(DownAt(0, 0));
    EXPECT_NEAR(HeightAt(0, 0), 6.5f, 0.01f);
    ground->SmoothAt(DownAt(0, 0));
    EXPECT_THAT(HeightAt(0, 0), testing::AllOf(testing::Gt(6.2f), testing::Lt(6.45f)));

    // Each stroke moves the blend at the centre by 0.5. FineSand raises it to 1, where a further
    // stroke changes nothing, and Soil brings it back to 0.5. The key "Nothing" lowers it just as
    // Soil does.
    for (auto [key, blend] : {std::pair("FineSand", 0.5f), {"FineSand", 1}, {"FineSand", 1}, {"Soil", 0.5f}, {"Nothing", 0}}) {
        ground->PaintBlendAt(DownAt(0, 0), key);
        EXPECT_FLOAT_EQ(ground->SampleBlend(0, 0), blend);
    }
    // Sample takes fractions of the grid, so this reads the coating 6.5 to the right of the centre
    // of the 60 wide tank.
    auto coating = [&] { return ground->Cells().Sample(&GroundCell::firstCoating, 0.5f + 6.5f / 60, 0.5f); };
    ground->PaintDetailAt(DownAt(0, 0), 1);
    EXPECT_NEAR(coating(), 0.25f, 0.01f);
    // One opposite stroke would already use up the 0.25, so the second one shows that the coating
    // stops at 0.
    for (int stroke = 0; stroke < 2; ++stroke) ground->PaintDetailAt(DownAt(0, 0), -1);
    EXPECT_EQ(coating(), 0);
}

TEST_F(GroundEditingTest, ABrushAtTheRimStaysOnTheGrid) {
    auto& cells = ground->Cells();
    auto right = cells.Columns() - 1;
    auto back = cells.Rows() - 1;
    // The pointer is 0.1 inside the corner at 30, 20, so much of the brush hangs over the rim.
    // Column 0 must keep its 5, which an index running past the right edge could spoil.
    ground->RaiseAt(DownAt(29.9f, 19.9f), 1);
    EXPECT_EQ(cells.At(right, back).height, 6);
    for (int row = 0; row <= back; ++row) EXPECT_EQ(cells.At(0, row).height, 5);
    ground->RaiseAt(DownAt(-29.9f, -19.9f), -1);
    EXPECT_EQ(cells.At(0, 0).height, 4);
    EXPECT_EQ(cells.At(right, 0).height, 5);
}

TEST_F(GroundEditingTest, RaisingNeverMakesACliff) {
    ground->SetBrushSize(2);
    // Without a limit, twelve strokes of 1 would lift the centre from 5 to 17. Neighbouring cells
    // may differ by 1.25, and the 0.0001 on top is for rounding.
    for (int stroke = 0; stroke < 12; ++stroke) ground->RaiseAt(DownAt(0, 0), 1);
    EXPECT_GT(HeightAt(0, 0), 7);
    auto& cells = ground->Cells();
    for (int column = 1; column < cells.Columns(); ++column)
        EXPECT_LE(std::abs(cells.At(column, 16).height - cells.At(column - 1, 16).height), 1.2501f);
}

TEST_F(GroundEditingTest, AnyStrokesKeepTheHeightsWithinTheirLimitsAndTheColliderOnTheMesh) {
    SeededRandom random(1);
    // Stays 1 inside the glass, with x from -29 to 29 and z from -19 to 19, so that the probes
    // below have sand under them.
    auto somewhere = [&] { return DownAt(random.NextFloat01() * 58 - 29, random.NextFloat01() * 38 - 19); };
    for (auto start : {GroundBuilder::MinHeight, ground->MaxHeight()}) {
        ground->SetAllHeights(start);
        for (int stroke = 0; stroke < 40; ++stroke) {
            ground->SetBrushSize(2 + 18 * random.NextFloat01());
            auto kind = random.Range(0, 4);
            if (kind == 0) ground->SmoothAt(somewhere());
            else if (kind == 1) ground->ExaggerateAt(somewhere());
            else ground->RaiseAt(somewhere(), kind == 2 ? 1 : -1);

            auto [lowest, highest] = std::ranges::minmax(ground->Cells().Cells(), {}, &GroundCell::height);
            ASSERT_GE(lowest.height, GroundBuilder::MinHeight);
            ASSERT_LE(highest.height, 20.5f);
            auto probe = somewhere();
            ASSERT_NEAR(ground->RaycastGround(probe).value().point.y, ground->RaycastSurface(probe).value().point.y, 0.3f);
        }
    }
}

TEST_F(GroundEditingTest, RegeneratingReplacesTheGrid) {
    ground->RegenerateSeeded(4);
    auto seeded = ground->Cells();
    EXPECT_EQ(ground->TextureOffset(), Vector4());
    ground->RegenerateRandom(1, 5);
    EXPECT_NE(ground->Cells(), seeded);
    EXPECT_NE(ground->TextureOffset(), Vector4());
    ground->RegenerateSeeded(4);
    EXPECT_EQ(ground->Cells(), seeded);

    // The profile asks for heights far beyond both limits, and each cell must still end between
    // 0.5 and 20.5.
    ground->RegenerateFromProfile({.heightLow = -50, .heightHigh = 500, .heightSlope = 1});
    for (auto& cell : ground->Cells().Cells()) ASSERT_THAT(cell.height, testing::AllOf(testing::Ge(0.5f), testing::Le(20.5f)));
}

TEST_F(GroundEditingTest, PaintedAnchorsAreRepaintedFollowTheSurfaceAndCanBeRemoved) {
    ground->AddScatter(DownAt(0, 0), {.spread = 10, .densityCap = 1}, shells);
    auto count = Anchors().size();
    EXPECT_GT(count, 8u);
    // Painting the same place again gives the anchors there the new cap instead of adding more.
    ground->AddScatter(DownAt(0, 0), {.spread = 10, .densityCap = 0.5f}, shells);
    ASSERT_EQ(Anchors().size(), count);

    for (int stroke = 0; stroke < 3; ++stroke) ground->RaiseAt(DownAt(0, 0), 1);
    for (auto& anchor : Anchors()) {
        auto place = anchor.WorldPosition();
        EXPECT_EQ(anchor.densityCap, 0.5f);
        EXPECT_NEAR(place.y + 20, HeightAt(place.x, place.z), 0.1f);
    }
    ground->RebuildScatterMeshes();
    EXPECT_EQ(host.Contents().Dressing().size(), 1u);

    // The height of -12 is the raised centre: the floor at -20, 5 of sand and three strokes of 1.
    ground->RemoveScatterNear({0, -12, 0}, 7, shells);
    ground->RebuildScatterMeshes();
    EXPECT_TRUE(ground->Dressing().Anchors().IsEmpty());
    EXPECT_THAT(host.Contents().Dressing(), testing::IsEmpty());
}

TEST_F(GroundEditingTest, StrewingStaysAroundItsPlaceAndDrawsAsOftenAsTheAreaAsks) {
    SeededRandom random(2);
    // Nothing is strewn without candidates, nor, in the next call, when the last value of the
    // brush is 0.
    ground->ScatterInArea({{}, 0.5f, 1}, {.radiusX = 1, .radiusY = 1}, random, false);
    ground->ScatterInCircle({candidates, 0.5f, 0}, random, {}, 20);
    EXPECT_TRUE(ground->Dressing().Anchors().IsEmpty());

    ground->ScatterInArea({candidates, 0.5f, 1}, {.x = 0.1f, .radiusX = 0.05f, .radiusY = 0.05f}, random, true);
    EXPECT_GT(Anchors().size(), 10u);
    for (auto& anchor : Anchors()) EXPECT_GT(anchor.WorldPosition().x, 2);

    for (auto [radius, strokes] : {std::pair(19.0f, 1), {30.0f, 3}, {200.0f, 50}}) {
        // Two generators with the same seed show how much was drawn. The second replays one Range
        // and two floats for each expected stroke, 9 draws for a radius of 30, and both must then
        // give the same next value.
        SeededRandom used(9);
        SeededRandom counted(9);
        ground->ScatterInCircle({candidates, 0.5f, 0.5f}, used, {}, radius);
        for (int stroke = 0; stroke < strokes; ++stroke) {
            counted.Range(0, 1);
            counted.NextFloat01();
            counted.NextFloat01();
        }
        EXPECT_EQ(used.NextFloat01(), counted.NextFloat01()) << radius;
    }
}

}
}
