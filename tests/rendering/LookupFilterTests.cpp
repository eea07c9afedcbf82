/*
 * Tests filters that replace colours through a table: strips that map a whole colour, and ramps
 * built from a gradient or a curve. Strips are painted by a function from input colour to output
 * colour and handed over as a setting. Ramps are fields of the filter.
 */
#include "rendering/ImageFilterTest.h"
#include "rendering/filters/RampFilters.h"

namespace game {
namespace {

using LookupFilterTest = ImageFilterTest;

TEST_F(LookupFilterTest, AnIdentityStripKeepsEveryColour) {
    // One and a half steps of an 8 bit channel, room for rounding in the strip and in the target.
    constexpr float Rounding = 1.5f / 255;
    // Returning the colour it is asked for makes the strip map each colour to itself.
    auto identity = FilterStock::PaintStrip([](const Vector3& colour) { return Color(colour.x, colour.y, colour.z); });
    const FilterSettings cases[] = {{"LookupFilter"}, {"LookupFilter", {{"usesStripDirectly", 1}}}, {"StripLookupFilter"}};
    for (auto& settings : cases) {
        auto filter = ImageFilters::AddTo(camera->GetGameObject(), settings.filter);
        Change(*filter, settings);
        filter->Set("strip", identity);
        auto pixels = Filtered(*filter);
        for (std::size_t i = 0; i < pixels.size(); ++i) {
            ASSERT_NEAR(pixels[i].r, original[i].r, Rounding) << settings.filter;
            ASSERT_NEAR(pixels[i].g, original[i].g, Rounding) << settings.filter;
            ASSERT_NEAR(pixels[i].b, original[i].b, Rounding) << settings.filter;
        }
    }
}

TEST_F(LookupFilterTest, AStripOfTheWrongSizeChangesNothingAndIsReportedOnce) {
    for (auto name : {"LookupFilter", "StripLookupFilter"}) {
        auto filter = ImageFilters::AddTo(camera->GetGameObject(), name);
        // One row short of the 256 by 16 that fits, so a check of the width alone would miss it.
        filter->Set("strip", New<Texture2D>(256, 15));
        for (int i = 0; i < 3; ++i) EXPECT_EQ(Difference(Filtered(*filter), original), 0);
        EXPECT_EQ(world.log.Count(LogKind::Warning, std::string(name) + " needs a strip"), 1);
    }
}

TEST_F(LookupFilterTest, ALookupFollowsItsPresetAndTheStripsPixels) {
    auto filter = ImageFilters::AddTo(camera->GetGameObject(), "PresetLookupFilter");
    auto white = FilterStock::PaintStrip([](const Vector3&) { return Color::white; });
    filter->Set("strip", white);
    EXPECT_EQ(Filtered(*filter).front().r, 1);
    // Repaints the strip that the filter has already used. A copy kept from the first run would
    // still give white.
    white->SetPixels(std::vector(256 * 16, Color::black));
    EXPECT_EQ(Filtered(*filter).front().r, 0);

    // The strip is black by now, so the bounds show that this preset mixes in only part of it;
    // preset 0 then mixes in nothing.
    filter->Set("preset", 3);
    auto faded = Filtered(*filter);
    EXPECT_GT(Difference(faded, original), 0.02f);
    EXPECT_LT(Difference(faded, original), 0.2f);
    filter->Set("preset", 0);
    EXPECT_EQ(Difference(Filtered(*filter), original), 0);
}

TEST_F(LookupFilterTest, ARampFollowsItsGradientOrCurve) {
    auto gradient = As<GradientRampFilter>(ImageFilters::AddTo(camera->GetGameObject(), "GradientRampFilter"));
    gradient->gradient.colorKeys = {{Red, 0}, {Red, 1}};
    EXPECT_LT(Filtered(*gradient).front().r, 0.9f) << "the ramp isn't built yet";
    // New keys take effect only here, as building the ramp is a step of its own.
    gradient->BuildRamp();
    EXPECT_EQ(Filtered(*gradient).front(), Red);
    // Without keys the filter copies the image at once, even though a red ramp was built before.
    gradient->gradient.colorKeys.clear();
    EXPECT_EQ(Difference(Filtered(*gradient), original), 0);

    auto curve = As<CurveRampFilter>(ImageFilters::AddTo(camera->GetGameObject(), "CurveRampFilter"));
    curve->curve.keys = {{.time = 0, .value = 2}};
    EXPECT_LT(Difference(Filtered(*curve), original), 0.002f) << "no more colour than there is";
}

}
}
