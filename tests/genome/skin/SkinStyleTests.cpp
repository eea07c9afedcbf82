/*
 * Checks how skin styles vary their tints, how a table folds equal styles into one entry, and how
 * two textures blend. A twin generator with the same seed replays the variation draws, so both
 * their values and their number can be compared. Blending draws from the global Random instead,
 * which is seeded before the loop.
 */
#include "engine/scene/Random.h"
#include "genome/FishDesign.h"
#include "genome/skin/SkinStyleTable.h"
#include "geometry/SubtractiveRandom.h"
#include "support/Picture.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;
using SkinStyleTest = SceneTest;

constexpr Color Red{1, 0, 0};

TEST_F(SkinStyleTest, AVariationWrapsTheHueAndClampsTheRest) {
    ColorVariation hue{.hueMinus = 0.1f, .huePlus = 0.1f};
    // Red has hue 0, so the lowest draw leads to -0.1, which wraps to 0.9; the highest leads to
    // 0.1.
    EXPECT_THAT(hue.Apply(Red, 0, 0, 0, 0), LooksLike(Color(1, 0, 0.6f)));
    EXPECT_THAT(hue.Apply(Red, 1, 0, 0, 0), LooksLike(Color(1, 0.6f, 0)));
    // The value rises from 0.8 to 1.3 and is not cut before the conversion back: the channels
    // become 1.3, 0.65 and 0, and then red is limited to 1. Cutting the value first would give a
    // green of 0.5. Alpha falls to -0.1 and stops at 0.
    EXPECT_THAT((ColorVariation{.alphaMinus = 0.3f, .valuePlus = 0.5f}.Apply({0.8f, 0.4f, 0, 0.2f}, 0, 0, 1, 0)),
                LooksLike(Color(1, 0.65f, 0, 0)));
}

TEST_F(SkinStyleTest, EachVariedTintTakesFourDrawsTheSecondTintFirst) {
    SkinStyle patterned{.hasSecondTexture = true, .tint = Red, .secondTint = Red, .variation = {.huePlus = 0.5f}};
    // Limits that add up to zero count as no variation: the tint stays red and nothing is drawn,
    // or the twin would fall out of step.
    SkinStyle cancelled{.tint = Red, .variation = {.hueMinus = 0.1f, .huePlus = -0.1f}};
    SubtractiveRandom random(3), twin(3);
    cancelled.ApplyVariation(random);
    patterned.ApplyVariation(random);
    EXPECT_EQ(cancelled.effectiveTint, Red);
    for (auto tint : {patterned.secondEffectiveTint, patterned.effectiveTint}) {
        // A draw from 0 to 1000 becomes a hue between 0 and 0.5. The other three components use up
        // a draw each even though their ranges are empty.
        EXPECT_NEAR(Color::RGBToHSV(tint).x, twin.Next(1001) * 0.0005, 1e-4);
        for (int unused = 0; unused < 3; ++unused) twin.Next();
    }
    EXPECT_EQ(random.Next(), twin.Next());
}

TEST_F(SkinStyleTest, TheTableHoldsEachLookOnceAndFollowsTheFirstRedirection) {
    auto design = New<FishDesign>();
    // Style 1 shares the entry of style 0: its name, its variation, a green of 1e-6 and a second
    // texture id without hasSecondTexture make no difference. A green of 2e-5 does.
    design->skinStyles = {{.tint = Red, .effectiveTint = Red},
                          {.name = "Twin", .tint = {1, 1e-6f, 0}, .secondTextureId = 7, .variation = {.huePlus = 1}},
                          {.tint = {1, 2e-5f, 0}},
                          {.hasSecondTexture = true, .tint = Red},
                          {.hasSecondTexture = true, .tint = Red, .secondTextureId = 7},
                          {.tint = Red, .blendMode = LayerBlendMode::Add},
                          {.tint = Color::white}};
    SkinStyleTable table;
    table.AddRemap({design.Get(), 6}, {design.Get(), 2});
    // The first redirection of style 6 stands, so it yields entry 1, that of style 2, and not
    // entry 0.
    table.AddRemap({design.Get(), 6}, {design.Get(), 0});
    std::vector<StyleId> indices;
    for (StyleId id : {0, 1, 2, 3, 4, 5, 6, 7, -1, 10014, 10013}) indices.push_back(table.IndexOf(*design, id));
    EXPECT_THAT(indices, testing::ElementsAre(0, 0, 1, 2, 3, 4, 1, -1, -1, -1, 5));
    ASSERT_EQ(table.ToArray().size(), 6u);
    EXPECT_EQ(table.ToArray()[0].effectiveTint, Color::clear);
    EXPECT_EQ(table.ToArray()[5].tint, Color(0.55f, 0.55f, 0.55f));
    EXPECT_FLOAT_EQ(SkinStyle::Similarity(design->skinStyles[0], design->skinStyles[6]), 2.0f / 3);
}

TEST_F(SkinStyleTest, BlendedTexturesMixWhatMatchesAndChooseWhatDiffers) {
    SkinTexture a{.entryId = 1, .color = Color::black, .size = {0, 0}, .enabled = false};
    SkinTexture alike{.entryId = 1, .color = Color::white, .size = {2, 4}, .enabled = false};
    SkinTexture unlike{.entryId = 2, .color = Color::white, .blendMode = LayerBlendMode::Add, .size = {2, 4}};
    Random::InitState(1);
    std::set<std::pair<MaterialEntryId, LayerBlendMode>> choices;
    for (int i = 0; i < 40; ++i) {
        auto mixed = SkinTexture::Blend(a, alike);
        EXPECT_TRUE(mixed.enabled && mixed.color.r > 0 && mixed.color.r < 1 && mixed.size.x > 0 && mixed.size.y == 2 * mixed.size.x);
        // The colour goes with the chosen blend mode and the size with the chosen entry. The two
        // choices are independent, so all four pairs turn up.
        auto chosen = SkinTexture::Blend(a, unlike);
        EXPECT_EQ(chosen.color, (chosen.blendMode == a.blendMode ? a : unlike).color);
        EXPECT_EQ(chosen.size, (chosen.entryId == a.entryId ? a : unlike).size);
        choices.insert({chosen.entryId, chosen.blendMode});
    }
    EXPECT_EQ(choices.size(), 4u);
}

}
}
