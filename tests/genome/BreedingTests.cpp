/*
 * Breeds pairs of fish designs and checks what the child inherits. A plan, made from a seed and
 * both parents, decides which parent gives each marking group and fin group and how far measures
 * lean towards the second parent; Breed then applies it and may correct it. Most tests give the
 * parents extreme values and call Blend with a chosen factor, so that blending, rounding and whole
 * choices can be told apart. Parents whose parts were edited by hand are often rebuilt before
 * breeding.
 */
#include "TestSpecies.h"
#include "genome/body/ShapeUtil.h"
#include "genome/breeding/Breed.h"
#include "rendering/stock/RenderStock.h"
#include "support/SceneTest.h"

namespace game {

using namespace engine;

namespace {

struct BreedingTest : SceneTest {
    /// Breeds with the decisions of variant 0, but with this factor.
    static Ref<FishDesign> Blend(const Ref<FishDesign>& first, const Ref<FishDesign>& second, float factor) {
        // The plan brings a factor of its own, 1/3 for this variant, which is overwritten before
        // breeding. A factor of 0 stands for the first parent and 1 for the second.
        BreedingPlan plan(0, BreedingMode::Enumerated, *first, *second);
        plan.blendFactor = factor;
        return Breed(first, second, plan);
    }
    static Ref<FishDesign> Named(std::string name, const SpeciesFacts& facts = species::RubyTetra) {
        auto design = DrawDesign(facts);
        design->name = std::move(name);
        return design;
    }

    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
    Ref<FishDesign> gold = Named("Gold");
    Ref<FishDesign> koi = Named("Koi");
};

/// One letter for each marking group, then for the caudal, dorsal and belly fins and the gills' colours: parent 1, 2 or Both.
std::string Decisions(const BreedingPlan& plan) {
    std::string letters;
    // The index is 1 for the first parent plus 2 for the second, so a group from both gives 3 and
    // the letter B. The key at position 0 is left out.
    for (auto group : std::span(SharedGroupKeys).subspan(1))
        letters += "-12B"[plan.DonorsOf(group).first + 2 * plan.DonorsOf(group).second];
    letters += ' ';
    for (auto isFirst : {plan.caudalFinsFromFirst, plan.dorsalFinsFromFirst, plan.bellyFinsFromFirst, plan.gillColoursFromFirst})
        letters += isFirst ? '1' : '2';
    return letters;
}

// Works for fins and appendages alike, as it takes the type of the kind from the pieces
// themselves.
template <class Pieces> auto KindsOf(const Pieces& pieces) {
    std::vector<decltype(pieces.front().kind)> kinds;
    for (auto& piece : pieces) kinds.push_back(piece.kind);
    return kinds;
}

}

TEST_F(BreedingTest, APlanFollowsFromItsSeed) {
    struct Case {
        std::int32_t seed;
        BreedingMode mode;
        std::int32_t usedSeed;
        float factor;
        const char* decisions;
    };
    // Random mode keeps the seed and draws a factor in steps of 1/999. Enumerated mode reduces the
    // seed to a variant, and the values fit eight of them with the sign dropped: 42 % 8 = 2, 13 %
    // 8 = 5 and 2^31 % 8 = 0. INT32_MIN is included because its magnitude does not fit into 32
    // signed bits.
    const Case cases[]{
        {42, BreedingMode::Random, 42, 668 / 999.0f, "2B221222 2112"},       {7, BreedingMode::Random, 7, 383 / 999.0f, "11122211 1221"},
        {42, BreedingMode::Enumerated, 2, 1 / 3.0f, "1B211111 1111"},        {-13, BreedingMode::Enumerated, 5, 2 / 3.0f, "1B122222 2222"},
        {INT32_MIN, BreedingMode::Enumerated, 0, 1 / 3.0f, "1B211111 1221"},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.seed);
        BreedingPlan plan(expected.seed, expected.mode, *gold, *koi);
        EXPECT_EQ(plan.Seed(), expected.usedSeed);
        EXPECT_FLOAT_EQ(plan.blendFactor, expected.factor);
        EXPECT_EQ(Decisions(plan), expected.decisions);
    }
    // The number of variants depends on the pair.
    EXPECT_EQ(BreedingPlan::GetVariantCount(*gold, *DrawDesign(BottomDweller)), 12);
}

TEST_F(BreedingTest, AChildIsNamedAfterItsParentsAndItsVariant) {
    // A design bred with itself is returned as it is, not copied or renamed.
    EXPECT_EQ(BreedWithSeed({gold, gold, 1}).design, gold);
    // Koi is passed first, yet Gold leads the name, and the seed 42 appears as its variant 2. With
    // the switch off, below, the given order and the raw seed are kept.
    EXPECT_EQ(BreedWithSeed({koi, gold, 42}).design->name, "Gold&Koi&2");
    EXPECT_EQ(BreedWithSeed({koi, gold, 42}, "Pet").design->name, "Pet");
    auto random = BreedRandom(gold, koi);
    EXPECT_EQ(random.design->name, "Gold&Koi&" + std::to_string(random.usedSeed));
    manager->breedingSwitch = false;
    EXPECT_EQ(BreedWithSeed({koi, gold, 42}).design->name, "Koi&Gold&42");
}

TEST_F(BreedingTest, TraitsAreBlendedRoundedOrTakenWhole) {
    gold->bodySize = 4;
    koi->bodySize = 12;
    koi->spineBoneCount = 7;
    koi->swimsUpsideDown = true;
    koi->suitedWaters = SuitedWaters::Salt;
    koi->lowerTeeth = ToothRow{.lengthMax = 2};
    gold->habitatSettings = {.phRange = {6, 7}, .gravityRange = {1, 1.01f}};
    koi->habitatSettings = {.phRange = {8, 9}};
    struct Case {
        float factor, size;
        int bones;
        bool upsideDown;
        int waters;
        FloatRange ph;
        bool needsGravity;
    };
    // Size is 4 + 8 * factor, so 0.125 gives 5. Yes-or-no traits come whole from the nearer
    // parent, and from the first at 0.5, while the waters are joined there: 1 and 2 make 3. The pH
    // range is one parent's near either end and spans both in between, and the gravity range that
    // only gold has is gone from 0.5 on.
    const Case cases[]{{0.125f, 5, 6, false, 1, {6, 7}, true},
                       {0.25f, 6, 6, false, 1, {6, 9}, true},
                       {0.5f, 8, 6, false, 3, {6, 9}, false},
                       {0.875f, 11, 7, true, 2, {8, 9}, false}};
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.factor);
        auto child = Blend(gold, koi, expected.factor);
        EXPECT_EQ(child->bodySize, expected.size);
        EXPECT_EQ(child->spineBoneCount, expected.bones);
        EXPECT_EQ(child->swimsUpsideDown, expected.upsideDown);
        EXPECT_EQ(child->suitedWaters, expected.waters);
        EXPECT_EQ(child->habitatSettings.phRange, expected.ph);
        EXPECT_EQ(child->habitatSettings.gravityRange.hasSpan, expected.needsGravity);
        // Only koi was given this row, and its length grows with the factor from zero: 0.125
        // leaves 0.25 of 2.
        EXPECT_EQ(child->lowerTeeth.value().lengthMax, 2 * expected.factor);
    }
}

TEST_F(BreedingTest, AChildHasTheSectionsOfBothAndARoundedNumberOfGills) {
    auto gills = [](int count) {
        auto facts = species::RubyTetra;
        facts.gills = {.count = count, .x = 19, .depth = 1.5f, .from = 0.25f, .to = 0.85f};
        return facts;
    };
    auto three = Named("Aa", gills(3));
    auto four = Named("Bb", gills(4));
    // This is close enough to the other parent's section at 8 to count as the same one, whereas
    // the section at 30 is added as a new one.
    four->sectionOutlines[0].position = 8.0005f;
    four->sectionOutlines[1].position = 30;
    auto child = Blend(three, four, 0.5f);

    std::vector<float> positions;
    for (auto& section : child->sectionOutlines) positions.push_back(section.position);
    EXPECT_THAT(positions, testing::ElementsAre(8, 30, 42, 85));
    auto& covers = std::get<SideGills>(child->gills).covers;
    // Halfway between 3 and 4 gills the count is rounded up to 4. The last cover has no
    // counterpart in the first parent.
    ASSERT_EQ(covers.size(), 4u);
    auto step = covers[2].outline.FirstPoint().x - covers[1].outline.FirstPoint().x;
    EXPECT_NEAR(covers[3].outline.FirstPoint().x - covers[2].outline.FirstPoint().x, 1.5f * step, 0.001f);
}

TEST_F(BreedingTest, WhatCannotBeBlendedComesFromTheNearerParent) {
    auto dweller = Named("Aa", BottomDweller);
    // At exactly 0.5 the first parent still decides, and 0.51 already hands mouth, gills and eye
    // stalk to the second.
    auto middle = Blend(dweller, koi, 0.5f);
    EXPECT_TRUE(middle->UseSlidingMouth() && middle->UseBellyGills() && middle->HasEyeStalk());
    auto beyond = Blend(dweller, koi, 0.51f);
    EXPECT_FALSE(beyond->UseSlidingMouth() || beyond->UseBellyGills() || beyond->HasEyeStalk());
    auto front = beyond->GetMouthShape().outline.FirstPoint();
    // The body outline is a blend of both, so a mouth taken from one parent has to be moved until
    // its front lies on the child's outline.
    EXPECT_LT(Vector2::Distance(front, beyond->sideOutline.PointAt(beyond->sideOutline.ClosestParameter(front))), 0.05f);
}

TEST_F(BreedingTest, AGroupOfFinsComesFromTheOtherParentWhenTheChosenOneHasNone) {
    auto dweller = Named("Aa", BottomDweller);
    BreedingPlan plan(2, BreedingMode::Enumerated, *dweller, *koi);
    // Eight marking letters and a space come before the fins, hence the 9.
    ASSERT_EQ(Decisions(plan).substr(9), "1111");
    auto child = Breed(dweller, koi, plan);
    // Breed writes its corrections back into the plan: the dorsal and belly fins now come from
    // koi, while the fluke and the gills' colours stay with the dweller.
    EXPECT_EQ(Decisions(plan).substr(9), "1221");
    EXPECT_THAT(KindsOf(child->parts), testing::ElementsAre(FinKind::Dorsal, FinKind::Anal, FinKind::Pelvic));
    EXPECT_THAT(KindsOf(child->appendages), testing::ElementsAre(AppendageKind::Fluke, AppendageKind::EyeStalk));
    EXPECT_FLOAT_EQ(child->sideOutline.FirstPoint().y - child->sideOutline.LastPoint().y, 1);
}

TEST_F(BreedingTest, AnEyeShrinksToFitAndShutsTheGillsThatItReaches) {
    // Both parents get the same eye, so a smaller one in the child can only come from fitting it
    // to the body.
    for (auto& parent : {gold, koi}) parent->eye.radius = parent->eye.sphereRadius = 9;
    auto child = Blend(gold, koi, 0.5f);
    EXPECT_LT(child->eye.radius, 7);
    EXPECT_TRUE(Blend(Named("Aa"), Named("Bb"), 0.5f)->HasGillCovers());
    for (auto& parent : {gold, koi}) {
        // The eye is now small enough to fit but sits further back, where it reaches the gills.
        parent->eye.x = 18;
        parent->eye.radius = 4;
    }
    EXPECT_FALSE(Blend(gold, koi, 0.5f)->HasGillCovers());
}

TEST_F(BreedingTest, MouthSpreadsAreRoundedButLeaveRoomForAnEyeStalk) {
    auto& narrow = std::get<HingedMouth>(gold->mouth);
    auto& wide = std::get<HingedMouth>(koi->mouth);
    narrow.upperLipSpread = 10;
    narrow.upperJawSpread = 14;
    wide.upperLipSpread = 11;
    wide.upperJawSpread = 25;
    auto plain = Blend(gold, koi, 0.25f);
    // Spreads are rounded to tenths with ties to the even digit: 10 + 0.25 * 1 = 10.25 becomes
    // 10.2, and 14 + 0.25 * 11 = 16.75 becomes 16.8.
    EXPECT_EQ(plain->GetHingedMouth().upperLipSpread, 10.2f);
    EXPECT_EQ(plain->GetHingedMouth().upperJawSpread, 16.8f);

    koi->appendages.push_back(*DrawDesign(BottomDweller)->GetEyeStalk());
    koi->Rebuild(true);
    // Apart from koi's eye stalk the parents are unchanged, so the stalk alone cuts the jaw's
    // spread from 16.8 to 14.2.
    EXPECT_FLOAT_EQ(Blend(gold, koi, 0.25f)->GetHingedMouth().upperJawSpread, 14.2f);
}

TEST_F(BreedingTest, AnEyeStalkThatCrossesTheMouthIsDropped) {
    auto stalk = *DrawDesign(BottomDweller)->GetEyeStalk();
    // This shift puts the root of the stalk exactly on the tip of the mouth, so the two are sure
    // to meet.
    auto toCorner = gold->GetMouthShape().Tip() - Vector2(stalk.spine.path.FirstPoint());
    stalk.spine.Transform(Vector3(toCorner), 1, PathPivot::FirstPoint);
    gold->appendages.push_back(stalk);
    gold->Rebuild(true);
    EXPECT_FALSE(Blend(gold, koi, 0.25f)->HasEyeStalk());
    EXPECT_EQ(world.log.Count(LogKind::Warning, "is dropped"), 1);
}

TEST_F(BreedingTest, AnAppendageKeepsItsRelativeHeightEvenOutsideTheBody) {
    // Koi's taller body makes the child's flank differ from the parent's, so keeping the absolute
    // height would fail.
    koi->sideOutline = koi->sideOutline.Transformed({}, {1, 1.2f});
    for (auto height : {0.3f, 1.25f}) {
        auto parent = Named("Aa", SolidFinned);
        parent->Rebuild();
        auto& spine = std::ranges::find(parent->appendages, AppendageKind::Caudal, &Appendage::kind)->spine;
        auto root = spine.path.MinXPoint();
        auto flank = ShapeUtil::GetCrossingRange(parent->sideOutline, root.x);
        // Height 0 is the lower edge of the flank and 1 the upper. On a flank from -10 to 10, 1.25
        // would put the root at -10 + 1.25 * 20 = 15, above the body.
        spine.Transform({0, flank.low + height * flank.Length() - root.y, 0}, 1, PathPivot::MinXPoint);
        parent->Rebuild(true);

        auto child = Blend(parent, koi, 0.25f);
        auto placed = child->FindShapeOfKind(AppendageKind::Caudal)->spine.path.MinXPoint();
        EXPECT_NEAR(ShapeUtil::GetRelativeHeight(child->sideOutline, Vector2(placed)), height, 0.001f);
    }
}

TEST_F(BreedingTest, PectoralFinsKeepTheirDistanceFromTheGillsUnlessHiddenOrStiff) {
    auto gillEnd = [](const FishDesign& design) { return std::get<SideGills>(design.gills).covers.back().outline.Max().x; };
    // The gills of the parents end at different places, so a fin that kept its absolute position
    // would change its distance.
    for (auto& cover : std::get<SideGills>(gold->gills).covers) cover.outline = cover.outline.Transformed({2, 0}, Vector2::one);
    koi->Rebuild();
    auto fin = koi->pectoralParts.at(0);
    koi->pectoralParts.assign(4, fin);
    // Four copies of one fin differ only in what is tested: 5 behind the gills, 5 in front of
    // their end, hidden, and stiff, with equal fold and spread angles.
    koi->pectoralParts[0].crossX = gillEnd(*koi) + 5;
    koi->pectoralParts[1].crossX = gillEnd(*koi) - 5;
    koi->pectoralParts[2].hidden = true;
    koi->pectoralParts[3].foldAngle = koi->pectoralParts[3].spreadAngle = 0.4f;

    auto child = Blend(gold, koi, 0.5f);
    ASSERT_EQ(child->pectoralParts.size(), 2u);
    EXPECT_NEAR(child->pectoralParts[0].crossX - gillEnd(*child), 5, 0.001f);
    // The fin that began in front of the gills' end is moved to 1 behind it; the hidden and the
    // stiff fin are gone.
    EXPECT_NEAR(child->pectoralParts[1].crossX - gillEnd(*child), 1, 0.001f);
}

TEST_F(BreedingTest, PelvicFinsKeepTheirTilt) {
    auto tilts = [](const FishDesign& design) {
        std::vector<float> angles;
        for (auto fin : design.GetPartsWithFlags(FinKind::Pelvic)) angles.push_back(fin->angle);
        return angles;
    };
    // Without a pelvic fin the comparison below would hold for two empty lists and prove nothing.
    ASSERT_FALSE(tilts(*koi).empty());
    for (auto& fin : koi->parts) fin.angle = fin.kind == FinKind::Pelvic ? 25 : 0;
    EXPECT_EQ(tilts(*Blend(gold, koi, 1)), tilts(*koi));
}

TEST_F(BreedingTest, OnlyAFlatChildHasWingsAndThenNoBellyFins) {
    auto ray = Named("Aa", BottomDweller);
    // The ray is made 2.5 times as wide from above, so a child near it counts as flat and one near
    // koi does not.
    ray->topOutline = ray->topOutline.Transformed({}, {1, 2.5f});
    ray->hasWings = true;
    ray->wingSettings = {.waveRate = 3, .end = 70, .start = 10};
    auto flat = Blend(ray, koi, 0.125f);
    EXPECT_TRUE(flat->hasWings);
    // The settings are taken whole from the ray, not blended with koi's.
    EXPECT_EQ(flat->wingSettings, ray->wingSettings);
    EXPECT_THAT(KindsOf(flat->parts), testing::ElementsAre(FinKind::Caudal, FinKind::Dorsal));
    EXPECT_FALSE(Blend(ray, koi, 0.875f)->hasWings);
}

TEST_F(BreedingTest, AChildWithAFlukeSwingsLikeTheParentThatHasOne) {
    auto dweller = Named("Aa", BottomDweller);
    dweller->headEnd = 20;
    dweller->swingGain = 3;
    dweller->wavelength = 16;
    koi->headEnd = 40;
    auto child = Blend(dweller, koi, 0.25f);
    EXPECT_EQ(child->swingGain, 3);
    // The swing gain is taken unchanged, but the wavelength is adapted to the child's head: 15
    // fits 16 * (100 - 25) / (100 - 20), with the head's end blended to 25.
    EXPECT_EQ(child->wavelength, 15);
}

}
