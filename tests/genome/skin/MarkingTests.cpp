#include "genome/skin/MarkingPattern.h"
#include "geometry/SubtractiveRandom.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using engine::Vector2;
using engine::Vector3;
using testing::ElementsAre;
using enum MarkingChannel;

std::vector<int> DrawIndices(const MarkingSet& set, MarkingChannel channel) {
    std::vector<int> indices;
    for (const auto& marking : set.markings) indices.push_back(marking.GetLayer(channel).drawIndex);
    return indices;
}

/// One marking, and frames in which it lies 10, 20, … further right and has the styles 1, 2, ….
MarkingPattern PatternWithFrames(int count) {
    MarkingPattern pattern;
    pattern.AddMarking(Primary, MarkingGroup::Mixed);
    for (int frame = 1; frame <= count; ++frame) {
        pattern.AddVariant();
        auto& marking = pattern.variants.back().markings[0];
        for (auto& corner : marking.quad) corner.x += 10 * float(frame);
        marking.GetLayer(Primary).styleId = frame;
    }
    return pattern;
}

MarkingFactors FactorOf(MarkingGroup group, float factor) {
    MarkingFactors factors;
    factors.Set(group, factor);
    return factors;
}

TEST(MarkingTest, ANewMarkingIsDrawnLastInItsOneChannel) {
    MarkingSet set;
    for (auto channel : {Overlay, Primary, Overlay, MarkingChannel(7)}) set.AddMarking(channel, MarkingGroup::Base);
    EXPECT_THAT(DrawIndices(set, Overlay), ElementsAre(0, -1, 1, -1));
    EXPECT_THAT(DrawIndices(set, MarkingChannel(7)), ElementsAre(-1, 0, -1, -1));
    EXPECT_THAT(set.layerCounts, ElementsAre(1, 0, 0, 2, 0, 0));
    EXPECT_EQ(set.markings[0].GetLayer(Overlay).styleId, 10000);
    EXPECT_FALSE(set.markings[0].HasSeveralLayers());
    set.markings[0].GetLayer(Offset).drawIndex = 0;
    EXPECT_TRUE(set.markings[0].HasSeveralLayers());
}

TEST(MarkingTest, EachShapeHasItsAreaAndItsInside) {
    Marking quad;
    Marking stretched;
    stretched.Scale({2, 0.5f});
    Marking collapsed;
    collapsed.SetGroupAndCollapse(MarkingGroup::None);
    Marking line{.outline = Outline2D({{0, 0}, {1, 0}, {2, 0}, {4, 0}})};
    line.Scale({2, 2});
    Marking band{.bandShape = PartBandShape{.frameSize = {3, 4}}};
    // clang-format off
    const struct { const Marking& marking; float area; Vector2 point; bool inside; } cases[]{
        {quad,      100, {-4, 4},   true},  {quad,      100, {0, 0},  true},  {quad, 100, {6, 0}, false},
        {stretched, 100, {9, 2},    true},  {stretched, 100, {0, 3},  false},
        {line,      20,  {9.9f, 1}, true},  {line,      20,  {4, 2.1f}, false},
        {collapsed, 0,   {7, 7},    false}, {band,      12,  {0, 0},  false}};
    // clang-format on
    for (const auto& [marking, area, point, inside] : cases) {
        EXPECT_NEAR(marking.GetArea(), area, 0.05f);
        EXPECT_EQ(marking.ContainsAny(std::array{Vector2(99, 99), point}), inside) << point.x << ", " << point.y;
    }
}

TEST(MarkingTest, OrientationsMirrorAndTurnTheMask) {
    const Vector2 expected[]{{0.25f, 0.125f}, {0.75f, 0.125f}, {0.25f, 0.875f}, {0.875f, 0.25f}, {0.75f, 0.875f}, {0.125f, 0.75f}};
    for (int code = 0; code < 6; ++code)
        EXPECT_EQ(Marking::OrientUvByCode({0.25f, 0.125f, 9}, TextureOrientation(code)), Vector3(expected[code].x, expected[code].y, 9));
}

TEST(MarkingPatternTest, LayersAreListedInDrawingOrderOnceTheirGapsAreClosed) {
    MarkingSet set;
    for (int index : {4, -1, 1, 4})
        set.AddMarking(Offset, index == 4 ? MarkingGroup::Accent : MarkingGroup::Base).GetLayer(Offset).drawIndex = index;
    EXPECT_THROW(set.GetMarkingsByLayer(Offset), IndexError);
    set.CompactLayerOrder();
    EXPECT_THAT(DrawIndices(set, Offset), ElementsAre(1, -1, 0, 2));
    auto first = set.markings.data();
    EXPECT_THAT(set.GetMarkingsByLayer(Offset), ElementsAre(first + 2, first, first + 3, nullptr));
    set.RecountLayers();
    EXPECT_EQ(set.GetLayerCount(Offset), 3);
    EXPECT_THAT(set.GroupByKind().Get(MarkingGroup::Accent), ElementsAre(first, first + 3));
}

TEST(MarkingPatternTest, VariantsStayAlignedWithThePatternAndAreNotCloned) {
    auto pattern = PatternWithFrames(4);
    pattern.AddMarking(Offset, MarkingGroup::Base);
    pattern.RemoveVariantAt(-3);
    pattern.RemoveVariantAt(9);
    pattern.RemoveLastVariant();
    ASSERT_EQ(pattern.variants.size(), 1u);
    EXPECT_EQ(pattern.variants[0].markings[0].GetLayer(Primary).styleId, 2);
    EXPECT_EQ(pattern.variants[0].markings.at(1), pattern.markings.at(1));
    EXPECT_FALSE(pattern.Clone().HasVariants());

    pattern.Clear();
    pattern.RemoveVariantAt(0);
    pattern.RemoveLastVariant();
    EXPECT_EQ(pattern, MarkingPattern());
}

TEST(MarkingPatternTest, TheGroupsFactorChoosesAFrameAndHowFarToBlend) {
    auto pattern = PatternWithFrames(4);
    const struct {
        float factor, shift;
        StyleId style;
    } cases[]{{0, 0, WhiteStyle}, {0.125f, 5, WhiteStyle}, {0.25f, 10, 1}, {0.4375f, 15, 2}, {1, 40, 4}, {3, 40, 4}};
    for (auto [factor, shift, style] : cases) {
        auto marking = pattern.BuildInstance(FactorOf(MarkingGroup::Mixed, factor), 1).markings.at(0);
        EXPECT_FLOAT_EQ(marking.quad[0].x, shift - 5) << factor;
        EXPECT_EQ(marking.GetLayer(Primary).styleId, style) << factor;
    }
    EXPECT_THROW(pattern.BuildInstance(FactorOf(MarkingGroup::Base, 1), 1), KeyNotFoundError);
    pattern.variants[3].Clear();
    EXPECT_THROW(pattern.BuildInstance(FactorOf(MarkingGroup::Mixed, 1), 1), IndexError);
}

TEST(MarkingPatternTest, TheSeedDecidesWhichMarkingsAFishLacks) {
    MarkingPattern pattern;
    for (int i = 0; i < 200; ++i) {
        auto& marking = pattern.AddMarking(Primary, MarkingGroup::Mixed);
        marking.dropChance = 0.25f;
        marking.bandShape = PartBandShape{.frameSize = {1, 1}};
    }
    auto instance = pattern.BuildInstance({}, 5);
    EXPECT_NEAR(double(std::ranges::count(instance.markings, 0.0f, &Marking::GetArea)), 50, 18);
    EXPECT_EQ(instance, pattern.BuildInstance({}, 5));
    EXPECT_NE(instance, pattern.BuildInstance({}, 6));
}

}
}
