/*
 * Runs the image filters on the painted source and compares pixels, shader values and log entries
 * with what the settings call for. The first test walks through the registered kinds, with the
 * table of neutral settings for those that have a row; the later ones pick filters by name. Many
 * call Apply directly through Filtered, while those about depth or chains of filters draw whole
 * frames.
 */
#include "rendering/ImageFilterTest.h"

namespace game {
namespace {

/// Where filters change nothing, besides at 0 for what they need, and those with an example by default.
const FilterSettings Neutral[] = {
    {"SecondAmountFilter", {{"strength", 0}}},
    {"HueFocusFilter", {{"strength", 0}}},
    {"LevelCountFilter", {{"strength", 0}}},
    {"ColorReduceFilter", {{"bits", 8}}},
    {"CyclicShiftFilter", {{"shift", 2}}},
    {"DirectionalBlurFilter", {{"strength", 0}}},
    {"TexelStrengthFilter", {{"mode", 0}, {"limit", 0}}},
    {"DoubleImageFilter", {{"offset", 0}}},
    {"CurveRampFilter", {{"strength", 0}}},
    {"LetterboxFilter", {{"aspect", 1}}},
    {"ChannelScaleFilter", {{"scales", 1, 1, 1}}},
    {"CenterContrastFilter", {{"contrast", 0}}},
    {"ScaleCountFilter", {{"shift", 0}}},
    {"ThirdsSplitFilter", {{"reach", 0}}},
    {"FractionLimitFilter", {{"darkest", 1}}},
    {"AnimatedNoiseFilter", {{"strength", 0}}},
    {"WaveFilter", {{"amplitude", 0}}},
    {"GlitchFilter", {{"isActive", 0}}},
};

TEST_F(ImageFilterTest, EveryKindChangesTheImageExceptAtNeutralSettings) {
    constexpr float LeastChange = 0.001f;
    constexpr float Rounding = 0.0005f;
    for (auto& kind : ImageFilters::All()) {
        SCOPED_TRACE(kind.name);
        auto filter = Add(kind);
        ASSERT_TRUE(filter->GetShader()) << filter->ShaderName();
        // Needed textures get the pattern before the first run, since a kind lacking something it
        // needs only copies the image, as the loop over the needs checks below.
        for (auto& setting : kind.settings)
            if (setting.isTexture && std::ranges::count(kind.needs, setting.id) != 0) filter->Set(setting.id, pattern);
        // A kind with an example does nothing by default, so this has to be measured before the
        // example is set.
        if (!kind.example.empty()) EXPECT_LT(Difference(Filtered(*filter), original), Rounding) << "by default";
        for (auto& setting : kind.example) filter->Set(setting);
        auto changed = Filtered(*filter);
        EXPECT_GT(Difference(changed, original), LeastChange);

        // A weak reference, so that the test itself doesn't keep the material alive.
        WeakRef<Material> material = filter->GetMaterial();
        filter->SetEnabled(false);
        EXPECT_FALSE(material.Lock()) << "a disabled filter keeps no material";
        filter->SetEnabled(true);
        // The material has to be rebuilt from the settings that outlived the disabling. No frame
        // has run in between, so animated filters show the same moment and the pixels can match
        // exactly.
        EXPECT_EQ(Filtered(*filter), changed);

        // Starting from the defaults each time, a single need at 0 must be enough to give an exact
        // copy, hence 0 and not Rounding.
        for (auto need : kind.needs) {
            filter->Reset();
            filter->Set(need, 0);
            EXPECT_EQ(Difference(Filtered(*filter), original), 0) << need.Name();
        }
        if (auto settings = std::ranges::find(Neutral, kind.name, &FilterSettings::filter); settings != std::end(Neutral)) {
            filter->Reset();
            Change(*filter, *settings);
            EXPECT_LT(Difference(Filtered(*filter), original), Rounding) << "at neutral settings";
        }

        // Filters are never removed in this loop, so each frame runs the new one behind those
        // added before it.
        world.RunFrame(0.02f);
    }
}

TEST_F(ImageFilterTest, SettingsBecomeTheValuesOfTheShader) {
    // The values follow from the settings and the 24 pixel image. Levels divide by 255, so 51
    // gives 0.2. The mixer takes percentages and stores them by input, so the 20 of the red output
    // lands in the vector for green. An offset of 12 pixels is 0.5 of the width, and 6 cells are 4
    // pixels each. A shift of -0.75 wraps to 0.25. Aspects 2 and 0.5 both halve one side of a
    // square and leave 0.25 to 0.75. A source of -3 counts as 0, which is red.
    const struct {
        FilterSettings settings;
        const char* uniform;
        Vector4 value;
    } cases[] = {
        {{"BrightnessContrastGammaFilter", {{"contrast", -50}, {"gamma", 2}}}, "levels", {1, 0.5f, 0.5f}},
        {{"ChannelMixerFilter", {{"redOutput", 10, 20, 30}}}, "green", {0.2f, 1, 0}},
        {{"ChannelSwapFilter", {{"redSource", 2}}}, "red", {0, 0, 1}},
        {{"ChannelSwapFilter", {{"redSource", 7}, {"greenSource", -3}}}, "green", {1, 0, 0}},
        {{"LevelsFilter", {{"luminanceInputHigh", 51}}}, "inputHigh", {0.2f, 0.2f, 0.2f, 1}},
        {{"LevelsFilter", {{"mode", 1}, {"channelInputHigh", 51, 102, 255}}}, "inputHigh", {0.2f, 0.4f, 1, 1}},
        {{"LevelCountFilter", {{"preset", 13}}}, "params", {10, 0.02f, 0.06f, 0.8f}},
        {{"ToneWheelsFilter", {{"shadows", 1, 0, 0, 0.25f}}}, "shadows", {0.5f, 0, 0, 0.125f}},
        {{"ToneWheelsFilter", {{"highlights", 1, 0, 0, 0.25f}}}, "highlights", {0.8505f, 0, 0, 0.212625f}},
        {{"CyclicShiftFilter", {{"shift", -0.75f}}}, "params", {0.6f, 5, 0.35f, 0.25f}},
        {{"DirectionalBlurFilter", {{"preset", 7}, {"angle", Mathf::PI / 2}}}, "params", {0.01f, 0, 5}},
        {{"DoubleImageFilter", {{"offset", 12, -6}}}, "offset", {0.5f, -0.25f}},
        {{"LetterboxFilter", {{"aspect", 2}}}, "edges", {0.25f, 0.75f}},
        {{"LetterboxFilter", {{"aspect", 0.5f}}}, "edges", {0.25f, 0.75f}},
        {{"HatchToneFilter", {{"outlined", 1}}}, "outlineWidth", {0.002f, 0}},
        {{"PixelateFilter", {{"mode", 1}, {"cells", 6}}}, "params", {4, 1}},
        {{"ThirdsSplitFilter", {{"count", 10}}}, "params", {10, 3, 7, 1.4f}},
        {{"WaveFilter", {{"timer", 50}}}, "params", {12, 0.01f, 5}},
        {{"WaveFilter", {{"timer", 50}, {"mode", 0}}}, "params", {12, 0.01f, 50}},
    };
    for (auto& [settings, uniform, value] : cases) {
        auto filter = ImageFilters::AddTo(camera->GetGameObject(), settings.filter);
        Change(*filter, settings);
        // Run for its effect on the material, whose values are read next; the pixels are dropped.
        Filtered(*filter);
        EXPECT_LT((filter->GetMaterial()->GetVector(uniform) - value).Magnitude(), 1e-5f) << settings.filter << " " << uniform;
    }
}

TEST_F(ImageFilterTest, AdjustingOneHueSparesTheOthersAndGreys) {
    auto filter = ImageFilters::AddTo(camera->GetGameObject(), "HsvAdjustFilter");
    Change(*filter, {"", {{"reds", 0, 0, -50}, {"advanced", 1}}});
    auto changed = Filtered(*filter);
    // Pixels lie row by row, x fastest. Dividing the red channel is possible even at the green
    // column, because the painted saturation of 0.7 leaves about 0.27 of red there.
    auto change = [&](int x, int y) { return changed[std::size_t(y * Size + x)].r / original[std::size_t(y * Size + x)].r; };
    EXPECT_NEAR(change(0, Size - 1), 0.5f, 0.1f) << "red";
    EXPECT_NEAR(change(Size / 3, Size - 1), 1, 0.01f) << "green";
    // The middle column belongs to the grey cross, which has no hue to select.
    EXPECT_NEAR(change(Size / 2, Size - 1), 1, 0.01f) << "grey";
}

// A blur whose weights don't add up to one, or that loses light at the border, would shift the
// mean. Cases without values test the defaults, and a downscale of 0 tests the lowest end.
TEST_F(ImageFilterTest, BlursKeepTheMeanBrightness) {
    auto mean = [](const std::vector<Color>& pixels) {
        Color sum;
        for (auto& pixel : pixels) sum += pixel / float(pixels.size());
        return sum;
    };
    const FilterSettings cases[] = {
        {
            "DepthAwareBlurFilter",
        },
        {"DepthAwareBlurFilter", {{"iterations", 4}, {"strength", 0.5f}}},
        {"DownscaledBlurFilter", {{"iterations", 3}, {"downscale", 2}}},
        {"DownscaledBlurFilter", {{"downscale", 0}}},
        {"DirectionalBlurFilter", {{"angle", 1}}},
        {
            "RadialSampleFilter",
        },
    };
    for (auto& settings : cases) {
        auto filter = ImageFilters::AddTo(camera->GetGameObject(), settings.filter);
        Change(*filter, settings);
        EXPECT_THAT(mean(Filtered(*filter)), LooksLike(mean(original))) << settings.filter;
    }
}

TEST_F(ImageFilterTest, SettingsOutOfRangeCountAsTheNearestInIt) {
    auto brush = ImageFilters::AddTo(camera->GetGameObject(), "RadiusFilter");
    brush->Set("radius", 9);
    Filtered(*brush);
    // The setting itself reads 6 after the run, so the limit is written back and not just applied
    // in the shader.
    EXPECT_EQ(brush->Settings().GetFloat("radius"), 6);

    auto blur = ImageFilters::AddTo(camera->GetGameObject(), "DownscaledBlurFilter");
    // Ten times the image size would leave less than a pixel, so the size has to stop at one. The
    // check of green then rules out a pixel that is merely black.
    blur->Set("downscale", 10 * Size);
    auto single = Filtered(*blur);
    EXPECT_EQ(single.front(), single.back()) << "one pixel is left";
    EXPECT_GT(single.front().g, 0.3f);

    auto overlay = ImageFilters::AddTo(camera->GetGameObject(), "TextureBlendFilter");
    overlay->Set("overlay", pattern);
    overlay->Set("mode", 99);
    EXPECT_EQ(Difference(Filtered(*overlay), original), 0);
    // The second run with the unknown mode must not add a second warning.
    Filtered(*overlay);
    EXPECT_EQ(world.log.Count(LogKind::Warning, "no mode 99"), 1);
}

TEST_F(ImageFilterTest, ADepthAwareBlurSparesTheEdgesBetweenSurfaces) {
    AddMesh(Flat(Blue), {0, 0, 30});
    AddMesh(Flat(Red), {}, Quad(-1, -1, 0, 1));
    // The pixel read is the last column of the red surface, so blue in it can only have come
    // across the edge, from the surface 30 units away in depth.
    auto blueLeftOfTheEdge = [&](const char* name) {
        auto filter = ImageFilters::AddTo(camera->GetGameObject(), name);
        auto pixel = DrawFrame().At(Side / 2 - 1, Side / 2);
        // Removed at once, or the first blur would still run in front of the second.
        Object::DestroyImmediate(filter);
        return pixel.b;
    };
    EXPECT_GT(blueLeftOfTheEdge("DownscaledBlurFilter"), 0.2f);
    EXPECT_LT(blueLeftOfTheEdge("DepthAwareBlurFilter"), 0.02f);
}

TEST_F(ImageFilterTest, AFilterWithoutItsShaderCopiesTheImageAndSaysSoOnce) {
    const ImageFilterKind missing{.name = "MissingFilter"};
    AddMesh(Flat(Blue));
    // The kind names no shader that exists. Apply still has to copy the source, and the first
    // frame leaves the filter disabled.
    auto filter = camera->GetGameObject().AddComponent<ImageFilter>(missing);
    EXPECT_EQ(Difference(Filtered(*filter), original), 0);
    auto tint = ImageFilters::AddTo(camera->GetGameObject(), "TintFilter");
    tint->Set("strength", 1);
    tint->Set("colour", Red);
    DrawFrame();
    EXPECT_FALSE(filter->IsEnabled());
    auto pixel = DrawFrame().Center();
    EXPECT_GT(pixel.r, 0.3f);
    EXPECT_LT(pixel.b, 0.1f) << "the filter behind it works";
    // One warning in total, over the direct call and both frames.
    EXPECT_EQ(world.log.Count(LogKind::Warning), 1);
    // A name the filter doesn't have throws instead of being ignored.
    EXPECT_THROW(tint->Set("strenght", 1), ArgumentError);
}

TEST_F(ImageFilterTest, APlainTextureIsFilteredThroughACopyThatGoesBackToThePool) {
    auto filter = ImageFilters::AddTo(camera->GetGameObject(), "TintFilter");
    // Puts a texture of the right size into the pool for the filter's copy to take. Getting the
    // same one again after Apply shows that the copy was returned; one still held would force a
    // different texture.
    auto pooled = RenderTexture::GetTemporary(Size, Size);
    RenderTexture::ReleaseTemporary(pooled);
    filter->Apply(TexturePainter::Paint(Size, Paint), result);
    EXPECT_EQ(RenderTexture::GetTemporary(Size, Size), pooled);
    EXPECT_LT(Difference(PixelsOf(result), Filtered(*filter)), 0.002f);
}

}
}
