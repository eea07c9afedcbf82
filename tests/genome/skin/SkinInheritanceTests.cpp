#include "genome/breeding/Breed.h"
#include "genome/skin/SkinFixture.h"
#include "rendering/stock/RenderStock.h"

namespace game {
namespace {

using testing::ElementsAre;
using enum MarkingGroup;

using MarkingChannel::Primary;

/// Both parents have a ground colour and two more styles, and wear them on the body, the eye and every fin.
struct SkinInheritanceTest : SkinTest {
    SkinInheritanceTest() {
        deep->skinStyles = {{.name = "Red", .tint = {1, 0, 0}}, {.name = "Navy", .tint = {0, 0, 0.5f}}, {.name = "Ink"}};
        slim->skinStyles = {{.name = "Blue", .tint = {0, 0, 1}}, {.name = "Gold", .tint = {1, 0.8f, 0}}, {.name = "Soot"}};
        for (auto parent : {deep, slim}) {
            parent->styleSlotCount = 1;
            parent->bodyPattern.defaultStyleIds[0] = 0;
            AddSpot(parent->bodyPattern, Mixed, 1, EyeOf(*parent));
            AddSpot(parent->eye.materialSlot, None, 2);
            AddSpot(parent->eye.materialSlot, Base, 1);
            for (auto fin : parent->GetAllParts())
                AddSpot(fin->patterns.at(0), Base, 1).bandShape = PartBandShape{.spanEnd = 1, .segments = 2};
            parent->Rebuild(true);
        }
    }

    Ref<FishDesign> Child(std::int32_t seed, BreedingMode mode = BreedingMode::Enumerated) {
        plan.emplace(seed, mode, *deep, *slim);
        return Breed(deep, slim, *plan);
    }
    /// Returns the names of the styles that the pattern paints with, from the ground upwards.
    static std::vector<std::string> Coats(const FishDesign& design, const MarkingPattern& pattern) {
        std::vector names{design.GetSkinStyle(pattern.GetDefaultStyleId(Primary))->name};
        for (auto marking : pattern.GetMarkingsByLayer(Primary))
            names.push_back(design.GetSkinStyle(marking->GetLayer(Primary).styleId)->name);
        return names;
    }
    static std::vector<MarkingPattern> PatternsOf(FishDesign& design) {
        std::vector<MarkingPattern> patterns;
        for (auto pattern : design.GetPatterns()) patterns.push_back(*pattern);
        return patterns;
    }

    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
    std::optional<BreedingPlan> plan;
};

TEST_F(SkinInheritanceTest, AChildWearsMarkingsAndStylesOfBothParentsWhoStayUnchanged) {
    auto before = std::pair(PatternsOf(*deep), PatternsOf(*slim));
    auto even = Child(0);
    auto odd = Child(1);
    EXPECT_THAT(Coats(*even, even->bodyPattern), ElementsAre("Red", "Navy", "Gold"));
    EXPECT_THAT(Coats(*odd, odd->bodyPattern), ElementsAre("Blue", "Gold", "Navy"));
    EXPECT_THAT(Coats(*even, even->eye.materialSlot), ElementsAre("White", "Navy"));
    EXPECT_THAT(Coats(*odd, odd->eye.materialSlot), ElementsAre("White", "Gold"));
    for (const auto& marking : even->bodyPattern.markings) EXPECT_LT(engine::Vector2::Distance(CentreOf(marking), EyeOf(*even)), 0.01f);

    SubtractiveRandom random(1);
    even->ApplyToSkinStyles(random);
    EXPECT_EQ(deep->skinStyles[0].effectiveTint, engine::Color::clear);
    EXPECT_EQ(before, std::pair(PatternsOf(*deep), PatternsOf(*slim)));
}

TEST_F(SkinInheritanceTest, EachFinKeepsItsOwnParentsLookAndItsBandIsFittedAnew) {
    for (int variant = 0; variant < 12; ++variant) {
        auto child = Child(variant);
        ASSERT_TRUE(child->HasParts());
        for (auto fin : child->GetAllParts()) {
            auto fromFirst = fin->IsCaudal() ? plan->caudalFinsFromFirst : plan->dorsalFinsFromFirst;
            EXPECT_THAT(Coats(*child, fin->patterns.at(0)), ElementsAre("White", fromFirst ? "Navy" : "Gold"));
            EXPECT_EQ(fin->patterns[0].markings[0].bandShape->frameSize, fin->outline.GetSize());
        }
    }
}

TEST_F(SkinInheritanceTest, EachSideOfAnAppendageKeepsItsParentsLook) {
    auto styles = deep->skinStyles;
    deep = Bare(SolidFinned);
    deep->skinStyles = styles;
    for (auto& appendage : deep->appendages)
        for (auto& side : appendage.materialSlots) AddSpot(side, Base, 1);

    int sides = 0;
    for (int variant = 0; variant < 12; ++variant) {
        auto child = Child(variant);
        for (const auto& appendage : child->appendages)
            for (const auto& side : appendage.materialSlots) {
                EXPECT_THAT(Coats(*child, side), ElementsAre("White", "Navy"));
                ++sides;
            }
    }
    EXPECT_GT(sides, 0);
}

TEST_F(SkinInheritanceTest, GroupsAreLayeredAndAlikeStylesMerged) {
    for (auto parent : {deep, slim}) {
        AddSpot(parent->bodyPattern, Variant, 2);
        AddSpot(parent->bodyPattern, Undercoat, MidGreyStyle);
        AddSpot(parent->bodyPattern, Base, BlackStyle);
        AddSpot(parent->bodyPattern, None, WhiteStyle);
    }
    AddSpot(deep->bodyPattern, Accent, 2);
    AddSpot(slim->bodyPattern, Mixed, 0);
    auto child = Child(0);
    EXPECT_THAT(Coats(*child, child->bodyPattern), ElementsAre("Red", "Black", "Grey50", "Navy", "Gold", "Soot", "Red", "Soot"));
    EXPECT_EQ(child->skinStyles.size(), 4u);

    // With two slots, the slim parent's blue and gold become the navy and the red that they resemble. More slots than styles do no harm.
    deep->styleSlotCount = 2;
    slim->styleSlotCount = 9;
    child = Child(0);
    EXPECT_THAT(Coats(*child, child->bodyPattern), ElementsAre("Red", "Black", "Grey50", "Navy", "Red", "Soot", "Navy", "Soot"));
    EXPECT_EQ(child->styleSlotCount, 2);
}

TEST_F(SkinInheritanceTest, RandomBreedingDropsAboutAThirdOfTheMixedMarkings) {
    for (auto parent : {deep, slim})
        for (int i = 1; i < 150; ++i) AddSpot(parent->bodyPattern, Mixed, 1, {30 + float(i) / 3, 20});
    auto child = Child(4, BreedingMode::Random);
    auto donors = plan->DonorsOf(Mixed);
    EXPECT_NEAR(double(child->bodyPattern.markings.size()) / (150 * (donors.first + donors.second)), 0.66, 0.1);
    EXPECT_EQ(child->bodyPattern, Child(4, BreedingMode::Random)->bodyPattern);
}

TEST_F(SkinInheritanceTest, TexturesComeFromTheBaseOrTheNearerParentAndScalesAreBlended) {
    deep->underlayTextures.overlay = deep->eyeSpotTextures.primary = {{.entryId = 1}};
    slim->underlayTextures.overlay = slim->eyeSpotTextures.primary = {{.entryId = 2}};
    deep->firstScaleTexture.columns = 10;
    slim->firstScaleTexture.columns = 110;
    auto child = Child(1);
    EXPECT_EQ(child->underlayTextures, slim->underlayTextures);
    EXPECT_EQ(child->eyeSpotTextures, deep->eyeSpotTextures);
    EXPECT_NEAR(child->firstScaleTexture.columns, 10 + 100 * plan->blendFactor, 0.5);
}

TEST_F(SkinInheritanceTest, GillsArePaintedAsThoseOfAParentThatHasCovers) {
    AddSpot(deep->gillPattern, Base, 1);
    AddSpot(slim->gillPattern, Base, 1);
    auto child = Child(9);   // nearer to the slim parent, with the deep one as its base
    EXPECT_THAT(Coats(*child, child->gillPattern), ElementsAre("White", "Navy"));
    std::get<SideGills>(deep->gills).covers.clear();
    child = Child(9);
    EXPECT_THAT(Coats(*child, child->gillPattern), ElementsAre("White", "Gold"));
}

}
}
