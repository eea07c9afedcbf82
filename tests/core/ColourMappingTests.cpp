#include "core/values/ColourMapping.h"
#include <gtest/gtest.h>

using namespace game;
using engine::Color32;

TEST(ColourMapping, TurnsColoursIntoAcceptedOnes) {
    const Color32 red{255, 0, 0, 100}, darkRed{102, 0, 0, 100}, grey{128, 128, 128, 255};
    struct Case {
        ColourMapping mapping;
        Color32 colour, mapped;
    };
    const Case cases[] = {
        {ColourMapping(), red, red},
        {ColourMapping::Identity(), red, red},
        {ColourMapping::FixedColour(grey), red, grey},
        {ColourMapping::FromBrightness(1), red, red},   // accepted, so it keeps its alpha
        {ColourMapping::FromBrightness(1), darkRed, {255, 0, 0, 255}},
        {ColourMapping::FromSaturation(0), darkRed, {102, 102, 102, 255}},
        {ColourMapping::FromHue(0.5f), red, {0, 255, 255, 255}},
    };
    for (auto& c : cases) {
        EXPECT_EQ(c.mapping.Map(c.colour), c.mapped) << int(c.mapping.GetMode());
        EXPECT_EQ(c.mapping.Accepts(c.colour), c.colour == c.mapped) << int(c.mapping.GetMode());
    }
}
