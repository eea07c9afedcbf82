/*
 * Checks the fish design against a body of straight lines, whose measures can be worked out by
 * hand. Through turns corners into cubic curves, and the fixture gives each test a fresh design to
 * which it adds fins, appendages, gills or teeth. Rebuild derives measures, patterns and atlas
 * regions and then counts as done, so a test that changes pieces afterwards forces it or resets
 * the caches. The last tests cover atlas rectangles and the blending of teeth and bulges.
 */
#include "genome/FishDesign.h"
#include "genome/anatomy/ToothMesh.h"
#include "geometry/SubtractiveRandom.h"
#include "support/SceneTest.h"

namespace game {

using engine::Color;
using engine::Rect;
using engine::Vector2;
using engine::Vector3;

namespace {

/// Curves report their extent 0.001 wider on every side.
constexpr float Margin = 0.02f;

/// Straight lines through the corners.
template <class Curve, class V> Curve Through(std::initializer_list<V> corners) {
    std::vector<V> points;
    for (auto corner : corners) {
        // Control points at the thirds keep each cubic straight and evenly paced: corners 0 and 3
        // give 0, 1, 2, 3. The list is evaluated before insert changes the vector, so back() is
        // the previous corner throughout.
        if (points.empty()) points = {corner};
        else points.insert(points.end(), {V::Lerp(points.back(), corner, 1 / 3.0f), V::Lerp(points.back(), corner, 2 / 3.0f), corner});
    }
    return Curve(points);
}
Outline2D Lines(std::initializer_list<Vector2> corners) { return Through<Outline2D>(corners); }

/// 4 wide all along.
Appendage Blade(AppendageKind kind, const Vector3& root, const Vector3& tip) {
    // One curve serves both edges and the thickness. It stays at 100 from end to end, so the
    // profile's width, from -2 to 2, doesn't change along the spine.
    auto full = Lines({{100, 0}, {100, -100}});
    return {.kind = kind,
            .spine = {Through<BezierPath3>({root, tip})},
            .profile = Lines({{-2, 0}, {2, 0}}),
            .firstEdge = full,
            .secondEdge = full,
            .thickness = full};
}

void ExpectNear(const Rect& actual, const Rect& expected, float tolerance = Margin) {
    EXPECT_NEAR(actual.x, expected.x, tolerance);
    EXPECT_NEAR(actual.y, expected.y, tolerance);
    EXPECT_NEAR(actual.width, expected.width, tolerance);
    EXPECT_NEAR(actual.height, expected.height, tolerance);
}
template <class V> void ExpectNear(const V& actual, const V& expected, float tolerance = Margin) {
    EXPECT_LT(V::Distance(actual, expected), tolerance)
        << actual.x << ", " << actual.y << " instead of " << expected.x << ", " << expected.y;
}

/// A bare body of straight lines: from y = -10 to 30 behind x = 20, with a half width of 30.
struct FishDesignTest : SceneTest {
    FishDesignTest() {
        // y grows downwards: the belly is at 30 and the back at -10. The outline runs from the
        // tail along the belly to the nose at (0, 0) and returns along the back.
        design->sideOutline = Lines({{100, 30}, {20, 30}, {0, 0}, {20, -10}, {100, -10}});
        design->topOutline = Lines({{100, 0}, {50, 30}, {0, 0}});
        design->mouth = HingedMouth{lips};
        design->eye.radius = 2;
    }

    MouthShape lips{
        .outline = Lines({{2, 3}, {10, 3}}), .upperLipProfile = Lines({{0, 0}, {0, 1}}), .lowerLipProfile = Lines({{0, 0}, {0, 1}})};
    FishPart dorsalFin{.outline = Lines({{40, -10}, {50, -30}, {60, -10}}), .kind = FinKind::Dorsal};
    // The tests below expect this fin at 0.4 times its size: 500 becomes a reach of 200, and 75 -
    // 50 becomes a width of 10.
    FishPart pectoralFin{.outline = Lines({{0, 50}, {500, 60}, {0, 75}}), .kind = FinKind::Pectoral, .crossX = 30};
    Ref<FishDesign> design = New<FishDesign>();
};

}

TEST_F(FishDesignTest, FindsFinsAndAppendagesByKind) {
    EXPECT_FALSE(design->HasParts());
    design->parts = {{.kind = FinKind::Pelvic}, dorsalFin};
    design->pectoralParts = {pectoralFin};
    using Fins = std::vector<const FishPart*>;
    // Parts come before pectoral parts in the result.
    EXPECT_EQ(design->GetPartsWithFlags(FinKind::Pectoral | FinKind::Pelvic), (Fins{&design->parts[0], &design->pectoralParts[0]}));
    EXPECT_EQ(design->GetPartsWithFlags(FinKind::Caudal), Fins());

    design->appendages = {{.kind = AppendageKind::Fluke}, {.kind = AppendageKind::EyeStalk}, {.kind = AppendageKind::EyeStalk}};
    EXPECT_EQ(design->GetEyeStalk(), &design->appendages[1]);
    EXPECT_EQ(design->GetShapesOfKind(AppendageKind::EyeStalk).size(), 2u);
    EXPECT_TRUE(design->HasFluke());
    design->hasWings = true;
    EXPECT_FALSE(design->HasFluke());
}

TEST_F(FishDesignTest, StyleIdsNameOwnStylesThenSharedOnes) {
    design->skinStyles.resize(3);
    EXPECT_EQ(design->GetSkinStyle(2), &design->skinStyles[2]);
    // Own styles take the ids from 0, here 0 to 2, and the shared ones 10000 to 10013. Ids outside
    // both ranges give null.
    EXPECT_EQ(design->GetSkinStyle(10000)->tint, Color::white);
    EXPECT_EQ(design->GetSkinStyle(10002)->tint, Color(0.5f, 0.5f, 1));
    EXPECT_EQ(design->GetSkinStyle(10013)->secondTint, Color(0.55f, 0.55f, 0.55f));
    for (auto id : {INT32_MIN, -1, 3, 9999, 10014}) EXPECT_EQ(design->GetSkinStyle(id), nullptr) << id;
}

TEST_F(FishDesignTest, VariesOwnStylesWithFourDrawsForEachVariedTint) {
    Color red{1, 0, 0};
    ColorVariation hue{.hueMinus = 0.1f, .huePlus = 0.1f};
    // A draw of 0 picks the lowest hue: red's 0 - 0.1 wraps round to 0.9.
    EXPECT_NEAR(Color::RGBToHSV(hue.Apply(red, 0, 0, 0, 0)).x, 0.9f, 1e-4f);

    design->skinStyles = {{.tint = red}, {.hasSecondTexture = true, .tint = red, .secondTint = red, .variation = hue}};
    SubtractiveRandom random(7), twin(7);
    design->ApplyToSkinStyles(random);
    EXPECT_EQ(design->skinStyles[0].effectiveTint, red);
    // The twin generator replays the draws. The second tint takes the first four and the tint the
    // next four; the first style has no variation and takes none. Another order would give the
    // same seed other colours.
    EXPECT_EQ(design->skinStyles[1].secondEffectiveTint, hue.ApplyRandom(red, twin));
    EXPECT_NE(design->skinStyles[1].effectiveTint, red);
    for (int i = 0; i < 4; ++i) twin.Next();
    EXPECT_EQ(random.Next(), twin.Next());
}

TEST_F(FishDesignTest, MeasuresTheSkinWithItsAppendages) {
    design->Rebuild();
    EXPECT_NEAR(design->shapeMeasures.height, 79.32f, Margin);
    EXPECT_NEAR(design->shapeMeasures.length, 128.28f, Margin);
    EXPECT_EQ(design->shapeMeasures.heightWithFins, design->shapeMeasures.height);
    EXPECT_EQ(design->shapeMeasures.lengthWithTail, design->shapeMeasures.length);
    EXPECT_NEAR(design->EstimateBodyVolume(10), 79.2f, Margin);
    EXPECT_NEAR(design->GetHeightRatio(), 0.4f, 0.001f);

    design->appendages = {Blade(AppendageKind::Dorsal, {40, -10}, {40, -15}), Blade(AppendageKind::Dorsal, {60, -10}, {60, -22}),
                          Blade(AppendageKind::Anal, {60, 30}, {60, 37}), Blade(AppendageKind::Caudal, {90, 0}, {115, 0})};
    design->topOutline = Lines({{100, 0}, {50, 41}, {0, 0}});
    design->Rebuild(true);
    EXPECT_TRUE(design->IsWiderThanTall());
    // Only the longest appendage on each side counts: 12 of the dorsal 5 and 12, plus 7 below,
    // make 19.
    EXPECT_NEAR(design->shapeMeasures.heightWithFins - design->shapeMeasures.height, 19, Margin);
    EXPECT_EQ(design->shapeMeasures.length, 100);
    EXPECT_NEAR(design->shapeMeasures.lengthWithTail, 135, Margin);
    ExpectNear(design->appendages[3].GetExtent(), {25, 4});
}

TEST_F(FishDesignTest, BoundsLeaveOutPectoralFinsAndAreKept) {
    design->parts = {dorsalFin};
    design->pectoralParts = {pectoralFin};
    design->appendages = {Blade(AppendageKind::Caudal, {90, 0}, {120, 0})};
    design->Rebuild();
    ExpectNear(design->ComputeBounds(), {0, -30, 120, 60});
    EXPECT_NEAR(design->GetAspect(), 2, 0.001f);
    // Divided by 2 and moved by (-10, -5), the point is (30, -15). That is 30 / 120 = 0.25 along
    // and 15 / 60 = 0.25 from the top, which the flipped y turns into 0.75.
    ExpectNear(design->ToNormalizedScaled({80, -20}, 2, {10, 5}), {0.25f, 0.75f}, 0.001f);

    design->parts.clear();
    design->sideOutline = design->sideOutline.Transformed({0, 4}, {1, 1});
    design->ResetCaches();
    design->Rebuild();
    // The same point gives the same result though the fin is gone and the outline has moved by 4:
    // ResetCaches and Rebuild leave the first bounds in force.
    ExpectNear(design->ToNormalized({30, -15}), {0.25f, 0.75f}, 0.001f);
    ExpectNear(design->GetSideRect(), {0, -30, 120, 40});   // the band offset is -4
}

TEST_F(FishDesignTest, BoundingBoxLeavesRoomToBendAndHoldsTheFins) {
    // Only the x of the offset counts. The body's middle (50, 10) gives (50 - 40) * 0.1 = 1 and,
    // with y flipped, -1. The extent in y is 7.5 instead of half the height, 2, which is the room
    // to bend.
    auto box = design->GetBoundingBox(0.1f, {-40, 7, 7});
    ExpectNear(box.center, {1, -1, 0});
    ExpectNear(box.extents, {5, 7.5f, 7.5f});

    design->pectoralParts = {pectoralFin};   // reaches 200 from x = 30
    box = design->GetBoundingBox(0.1f, {-40, 0, 0});
    // The fin starts at (30 - 40) * 0.1 = -1 and reaches 200 * 0.1 = 20, so x runs from -21 to 19.
    ExpectNear(box.Min(), {-21, -8.5f, -22});
    ExpectNear(box.Max(), {19, 6.5f, 22});
    EXPECT_EQ(design->GetBoundingBox(0, {-40, 0, 0}), engine::Bounds());
}

TEST_F(FishDesignTest, ABodyWithoutHeightGivesFiniteCoordinates) {
    design->sideOutline = {};
    EXPECT_EQ(design->GetAspect(), 0);
    // Both the height and the scale are 0 here, and neither may end up as a divisor.
    EXPECT_EQ(design->ToNormalizedScaled({1, 1}, 0, {}), Vector2(0, 1));
}

TEST_F(FishDesignTest, RelinkPutsThePiecesRight) {
    design->wingSettings = {.waveRate = 2, .end = 80, .start = 5};
    design->hasWings = true;
    design->upperTeeth = ToothRow{.rimPull = 5};
    design->lowerTeeth = ToothRow{.rimPull = 0};
    design->mouthPattern = MarkingPattern();
    design->mouthPattern.defaultStyleIds[0] = NoStyle;
    design->appendages = {
        {.kind = AppendageKind::Dorsal, .materialSlots = std::vector<MarkingPattern>(1)},
        {.kind = AppendageKind::Flap},
        {.kind = AppendageKind::HeadPiece, .mode = AppendageMode::SingleSided, .materialSlots = std::vector<MarkingPattern>(2)}};
    design->gills = BellyGills{{}, {Lines({{30, 2}, {30, 6}}), Lines({{20, 2}, {20, 6}})}};
    design->Relink();
    EXPECT_EQ(design->wingOutline->LastPoint(), Vector2(80, 0));
    // Relink holds the pull between 0.01 and 0.9.
    EXPECT_EQ(design->upperTeeth->rimPull, 0.9f);
    EXPECT_EQ(design->lowerTeeth->rimPull, 0.01f);
    EXPECT_EQ(design->mouthPattern.surfaceCode, SurfaceCode::Mouth);
    EXPECT_EQ(design->mouthPattern.defaultStyleIds[0], BlackStyle);
    EXPECT_EQ(design->eye.sphereRadius, 2);
    // A dorsal appendage keeps no slot, a flap gets at least one, and a single-sided piece is cut
    // from two to one.
    EXPECT_EQ(design->appendages[0].materialSlots.size(), 0u);
    EXPECT_EQ(design->appendages[1].materialSlots.at(0).surfaceCode, SurfaceCode::Appendage);
    EXPECT_EQ(design->appendages[2].materialSlots.size(), 1u);
    EXPECT_EQ(std::get<BellyGills>(design->gills).covers[0].FirstPoint(), Vector2(20.5f, 2));

    design->hasWings = false;
    design->Relink();
    EXPECT_FALSE(design->wingOutline);
    // Without wings the start returns to its default and the end to headEnd, but the wave rate is
    // kept.
    EXPECT_EQ(design->wingSettings, (WingSettings{.waveRate = 2, .end = design->headEnd}));
}

TEST_F(FishDesignTest, ListsThePaintedPatternsAndFitsBandsToTheirFin) {
    design->gills = SideGills{{}, {{.outline = Lines({{20, 0}, {20, 9}})}}};
    design->parts = {dorsalFin, dorsalFin};
    // Fin patterns without markings aren't listed, while the slots of the flap are, even when
    // empty.
    design->parts[0].patterns.resize(2);
    auto& finPattern = design->parts[1].patterns.emplace_back();
    finPattern.markings = {{.bandShape = PartBandShape()}};
    design->appendages = {Blade(AppendageKind::Flap, {40, 20, -20}, {40, 20, -30})};
    auto& slots = design->appendages[0].materialSlots;
    slots.resize(2);
    design->Rebuild();
    std::vector expected{&design->bodyPattern, &design->eye.materialSlot, &design->mouthPattern, &finPattern, &slots[0], &slots[1]};
    EXPECT_EQ(design->GetPatterns(), expected);
    ExpectNear(finPattern.markings[0].quad[1], {20, -20});

    std::get<SideGills>(design->gills).covers[0].enabled = true;
    // Gills come right after the mouth, and only once a cover is enabled.
    expected.insert(expected.begin() + 3, &design->gillPattern);
    EXPECT_EQ(design->GetPatterns(), expected);
}

TEST_F(FishDesignTest, RebuildsOnceUnlessForcedAndStaysUnbuiltWithoutACurve) {
    design->Rebuild();
    // This part has no curve to build from. The plain Rebuild doesn't look at it, as the design is
    // already built; the forced one throws and leaves the design unbuilt.
    design->parts.emplace_back();
    design->Rebuild();
    EXPECT_TRUE(design->IsBuilt());
    EXPECT_THROW(design->Rebuild(true), NullReferenceError);
    EXPECT_FALSE(design->IsBuilt());
}

TEST_F(FishDesignTest, FitsTheMouthWhenItIsFirstAskedFor) {
    std::get<HingedMouth>(design->mouth).lowerLipSpread = 45;
    const auto& hinged = design->GetHingedMouth();
    ExpectNear(hinged.centreRay.crossing, {2, 3});
    // From the hinge at (10, 3) the ray goes 45 degrees down and forward to (10 - d, 3 + d). It
    // meets the body's edge, y = 1.5x, at d = 4.8.
    ExpectNear(hinged.lowerLipRay.segment.b, {5.2f, 7.8f});
    EXPECT_LT(hinged.upperLipRay.crossing.y, 3);
    EXPECT_THROW(design->GetSlidingMouth(), NullReferenceError);

    design->GetMouthShape().outline = Lines({{-20, 3}, {-10, 3}});
    // GetHingedMouth fits only the first time, so the moved mouth has to be fitted by hand. It now
    // lies in front of the body, and a ray that misses gets a length of 100: from -10 to -110.
    design->FitMouth();
    EXPECT_EQ(world.log.Count(engine::LogKind::Error, "misses the body"), 5);
    ExpectNear(hinged.centreRay.segment.b, {-110, 3});

    // Replaces what the variant holds, so hinged must not be used from here on.
    design->mouth = SlidingMouth{lips};
    design->ResetCaches();
    EXPECT_EQ(design->GetSlidingMouth().upperLipEdge.FirstPoint(), Vector2(0, 3));
    EXPECT_EQ(design->GetSlidingMouth().lowerJawEdge.FirstPoint(), Vector2(6, 3));
    EXPECT_EQ(design->GetSlidingMouth().lowerJawEdge.LastPoint(), Vector2(10, 3));
}

TEST_F(FishDesignTest, GivesEveryPieceItsOwnRegionOfTheAtlas) {
    design->Rebuild();
    EXPECT_EQ(design->slotCount, 3);

    design->gills = BellyGills{{}, {Lines({{20, 2}, {21, 6}})}};
    design->parts = {dorsalFin};
    design->pectoralParts = {pectoralFin};
    design->appendages = {Blade(AppendageKind::Anal, {60, 30}, {60, 37}), Blade(AppendageKind::Flap, {40, 20, -20}, {40, 23, -24})};
    design->appendages[1].materialSlots.resize(2);
    design->Rebuild(true);
    // A blade's region is its width by its length: the flap's spine goes 3 in y and 4 in z, which
    // makes 5.
    const std::pair<AtlasRect, Vector2> slots[]{{*design->bodySlot, {100, 100}},
                                                {design->eye.region, {8, 8}},
                                                {design->GetMouthShape().region, {20, 20}},
                                                {design->GetGillSettings().region, {15, 15}},
                                                {design->parts[0].region, {20, 20}},
                                                {design->pectoralParts[0].region, {200, 10}},
                                                {design->appendages[0].firstSideRegion, {4, 7}},
                                                {design->appendages[1].firstSideRegion, {4, 5}},
                                                {design->appendages[1].secondSideRegion, {4, 5}}};
    EXPECT_EQ(design->slotCount, std::ssize(slots));
    // The eye's 8 units give the scale. The other regions must share it, with their sizes rounded
    // up to whole units.
    auto unit = design->eye.region.outer.width / 8;
    for (const auto& [slot, size] : slots) {
        ExpectNear(slot.size, size);
        ExpectNear(slot.outer.Size() / unit, {std::ceil(slot.size.x), std::ceil(slot.size.y)});
        EXPECT_LE(std::max(slot.outer.XMax(), slot.outer.YMax()), 1.0001f);
        // Compares addresses, so both loops must bind by reference: a region overlaps itself and
        // no other.
        for (const auto& other : slots) EXPECT_EQ(slot.inner.Overlaps(other.first.inner), &slot == &other.first);
    }
}

TEST(AtlasRect, KeepsAMarginAndMapsRowsDownwards) {
    AtlasRect slot;
    slot.SetRegion({0.5f, 0, 0.1f, 1});
    // The margin is about 0.0045 at the sides and 0.005 at the top and bottom. MapUv then puts v =
    // 1 on the lowest y of inner.
    ExpectNear(slot.inner, {0.50455f, 0.005f, 0.0909f, 0.99f}, 1e-6f);
    ExpectNear(slot.MapUv(1, 1), {0.59545f, 0.005f}, 1e-6f);

    auto tooth = BuildToothMesh({.inner = {0, 0, 1, 1}});
    ExpectNear(tooth.vertices.at(2), {-0.5f, 0.866f, 0}, 0.001f);
    ExpectNear(tooth.uvs.at(2), {0.05f, 0}, 0.001f);
    ExpectNear(tooth.uvs.at(0), {0.1f, 1}, 0.001f);
}

TEST(ToothRow, BlendLeansToShorterTeethAndRoundsCountsToEven) {
    ToothRow first{.choice = 1, .lengthMin = 1, .widthMin = 1, .count = 4};
    ToothRow second{.choice = 2, .lengthMin = 3, .widthMin = 3, .count = 5};
    EXPECT_EQ(ToothRow::Blend(first, second, -1), first);
    EXPECT_EQ(ToothRow::Blend(first, second, 0.4999f).choice, 1);
    // The second row's choice takes over at 0.5. The length goes only half as far as the width, to
    // 1 + 2 * 0.25 = 1.5, and the count of 4.5 is rounded to the even 4.
    EXPECT_EQ(ToothRow::Blend(first, second, 0.5f), (ToothRow{.choice = 2, .lengthMin = 1.5f, .widthMin = 2, .count = 4}));
    EXPECT_EQ(ToothRow::Blend(first, second, 1), (ToothRow{.choice = 2, .lengthMin = 2, .widthMin = 3, .count = 5}));
}

TEST(BodyBulge, BlendsEndsAndSizeWithAClampedFactor) {
    BodyBulge first{{{0, 0}, {10, 0}}, {2, 4}};
    BodyBulge second{{{4, 2}, {20, 6}}, {4, 8}};
    EXPECT_EQ(BodyBulge::Blend(first, second, 0.5f).segment, Segment2({2, 1}, {15, 3}));
    // A factor above 1 acts as 1, so the result is the second bulge.
    EXPECT_EQ(BodyBulge::Blend(first, second, 7).size, second.size);
}

}
