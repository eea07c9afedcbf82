/*
 * Compares rows of gauge colours with expected patterns written as one letter a pixel. The table
 * runs GaugeColours over 20 pixels for sound, partial, endless and unusable ranges, and Letters
 * turns the result into text that can be read next to the ranges. The texture test then asks for
 * the same colours through GaugeTexture and compares the two results pixel by pixel.
 */
#include "support/SceneTest.h"
#include "ui/kit/GaugeColours.h"

namespace game {
namespace {

/// One letter a colour: pure red, yellow, green or black, and a dot for all between.
std::string Letters(const std::vector<engine::Color32>& colours) {
    std::string letters;
    for (auto& colour : colours) {
        // The match is exact, alpha included, so a key colour that is off by one step turns into a
        // dot.
        if (colour == engine::Color32{255, 0, 0, 255}) letters += 'r';
        else if (colour == engine::Color32{255, 235, 4, 255}) letters += 'y';
        else if (colour == engine::Color32{0, 255, 0, 255}) letters += 'g';
        else if (colour == engine::Color32{0, 0, 0, 255}) letters += '-';
        else letters += '.';
    }
    return letters;
}

TEST(GaugeColours, ShowTheBandsAndNothingThatIsNoRange) {
    constexpr float Endless = std::numeric_limits<float>::infinity(), NoNumber = std::numeric_limits<float>::quiet_NaN();
    const FloatRange good{8, 12}, acceptable{4, 16}, outer{0, 20}, whole{0, 20}, none = FloatRange::None;
    struct Case {
        const char* name;
        GaugeBands ranges;
        std::string colours;
    };
    // The gauge runs from 0 to 20 over 20 letters in the first case, one unit a letter: yellow
    // stands at 6, midway between 4 and 8, and green at 10, the middle of 8 to 12. In "part of the
    // gauge" a letter covers 3 units, so the outer range starts at letter 6 (20 / 3, cut) and the
    // background fills what lies outside it.
    const Case cases[] = {
        {"all bands", {good, acceptable, outer, whole}, "r.....y...g...y....r"},
        {"only outer ends", {none, none, outer, whole}, "r.........y........r"},
        {"part of the gauge", {good, acceptable, outer, {-20, 40}}, "------r.y.gy.r------"},
        {"good up to the end", {{10, 20}, {6, 20}, {0, 20}, whole}, "r........y..gggggggg"},
        {"without end", {good, acceptable, {-Endless, Endless}, whole}, "r.....y...g...y....r"},
        {"no outer range", {good, acceptable, none, whole}, "--------------------"},
        {"no number", {good, {NoNumber, 16}, outer, whole}, "--------------------"},
        {"reversed", {good, acceptable, {20, 0}, whole}, "--------------------"},
        {"gauge without length", {good, acceptable, outer, {5, 5}}, "--------------------"},
    };
    for (auto& gauge : cases) EXPECT_EQ(Letters(GaugeColours(gauge.ranges, GaugeBackground::Black, 20)), gauge.colours) << gauge.name;
    EXPECT_TRUE(GaugeColours(cases[0].ranges, GaugeBackground::Green, 0).empty());
    // With no outer range the background takes the whole row, here three pixels of it.
    EXPECT_EQ(Letters(GaugeColours({good, acceptable, none, whole}, GaugeBackground::Yellow, 3)), "yyy");
}

using GaugeTextureTest = SceneTest;

TEST_F(GaugeTextureTest, IsOneRowOfTheSameColours) {
    const GaugeBands ranges{{8, 12}, {4, 16}, {0, 20}, {0, 20}};
    auto texture = GaugeTexture(ranges, GaugeBackground::Red);
    EXPECT_EQ(texture->GetPixels32().size(), 100u);
    EXPECT_EQ(texture->GetPixels32(), GaugeColours(ranges, GaugeBackground::Red, 100));
}

}
}
