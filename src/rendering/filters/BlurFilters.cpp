/*
 * Supplies the table of filter kinds that blur, smear or sharpen, each with its name, default
 * settings and often a function that turns settings into shader values. Those functions are the
 * `write` entries: through the step they send values, pick a pass or mark the step as a plain
 * copy. They look settings up by the strings in the table, so a renamed setting has to change in
 * both places.
 */
#include "rendering/filters/ImageFilters.h"
#include "rendering/filters/SeparableBlurFilter.h"

namespace game {

static void SendKernel(FilterStep& step) {
    // Dividing here lets the rows hold whole numbers: nine ones with a divisor of 9 make an
    // average.
    for (auto row : {"top", "middle", "bottom"}) step.Send(row, step.Vector(row) / step["divisor"]);
    step.Send("strength");
}

/// The angle counts from straight up to the right.
static void SendBlurDirection(FilterStep& step) {
    constexpr int CustomPreset = 7;
    constexpr float Length = 0.05f;   // of the image, at full strength
    auto count = step.Count(CustomPreset);
    // The length is shared among the samples, so at strength 1 with 10 of them each step is 0.005
    // of the image.
    auto distance = step["strength"] * Length / count;
    step.Send("params", {std::sin(step["angle"]) * distance, std::cos(step["angle"]) * distance, count});
}

static void SendSmear(FilterStep& step) {
    // The direction goes separately from the length, as the sine and cosine of an angle in
    // radians. The example's strength of 5 is sent as 0.005.
    step.Send("params", {step["strength"] * 0.001f, std::sin(step["angle"]), std::cos(step["angle"])});
}

static void SendRadialSamples(FilterStep& step) {
    constexpr int CustomPreset = 13;
    step.Send("centre");
    // Softness is doubled before it is scaled, so the default 35 counts as 70.
    step.Send("params", {step["strength"], step.Count(CustomPreset), step["clearRadius"] * Percent, step["softness"] * 2 * Percent});
}

/// Each radius has its pass. One without is corrected in the settings.
static void ChooseRadius(FilterStep& step) {
    // Passes count from 0: the default radius of 3 draws with pass 2. A radius of 9 is stored back
    // as 6 and draws with pass 5.
    auto radius = engine::Mathf::Clamp(step["radius"], 1, 6);
    step.settings.SetFloat("radius", radius);
    step.pass = int(radius) - 1;
}

static void SendSharpening(FilterStep& step) {
    constexpr float LimitedMode = 0;
    // In mode 0 a limit of 0 leaves no room for any change, so the source can simply be copied.
    // The other modes don't look at the limit here.
    step.copiesSource = step["mode"] == LimitedMode && step["limit"] <= 0;
    step.Send("params", {step["strength"], step["limit"]});
}

static void SendOffset(FilterStep& step) {
    auto offset = step.Vector("offset");
    // An offset shorter than 0.00001 pixels counts as none.
    step.copiesSource = offset.SqrMagnitude() < 1e-10f;
    // Turns pixels into a fraction of the image: 0.7 pixels on a width of 1920 is about 0.00036.
    step.Send("offset", {offset.x / step.width, offset.y / step.height});
    step.Send("strength");
}

/// These mix each pixel with others around it.
std::vector<ImageFilterKind> ImageFilters::BlurFilters() {
    // RadiusFilter has no `pass` entry because ChooseRadius sets the pass itself. The two kinds
    // added as SeparableBlurFilter share their iterations and strength settings, and the depth
    // aware one also sends its threshold divided by 10000, so 0.05 arrives as 0.000005. The
    // example kernel of Convolution3x3Filter sums to 1, which keeps flat areas at their brightness
    // with the divisor of 1.
    return {
        {.name = "DepthAwareBlurFilter",
         .settings = {{"iterations", 1}, {"threshold", 0.05f}, {"strength", 1}},
         .needs = {"iterations", "strength"},
         .write = [](FilterStep& step) { step.Send("threshold", step["threshold"] / 10000); },
         .add = AddFilter<SeparableBlurFilter>},
        {.name = "DownscaledBlurFilter",
         .settings = {{"iterations", 1}, {"downscale", 1}, {"strength", 1}},
         .needs = {"iterations", "strength"},
         .add = AddFilter<SeparableBlurFilter>},
        {.name = "Convolution3x3Filter",
         .settings = {{"top", 0, 0, 0}, {"middle", 0, 1, 0}, {"bottom", 0, 0, 0}, {"divisor", 1}, {"strength", 1}},
         .example = {{"top", -2, -1, 0}, {"middle", -1, 1, 1}, {"bottom", 0, 1, 2}},
         .needs = {"strength"},
         .write = SendKernel},
        {.name = "DirectionalBlurFilter",
         .settings = {{"preset", 4}, {"customCount", 5}, {"strength", 1}, {"angle", 0}},
         .write = SendBlurDirection},
        {.name = "DirectionalSmearFilter",
         .settings = {{"strength", 0}, {"angle", 0}},
         .example = {{"strength", 5}, {"angle", 0.8f}},
         .needs = {"strength"},
         .write = SendSmear},
        {.name = "RadialSampleFilter",
         .settings = {{"strength", 0.1f},
                      {"customCount", 10},
                      {"centre", 0.5f, 0.5f},
                      {"preset", 8},
                      {"clearRadius", 40},
                      {"softness", 35},
                      {"sparesCentre", 1}},
         .needs = {"strength"},
         .pass = "sparesCentre",
         .write = SendRadialSamples},
        {.name = "RadiusFilter", .settings = {{"radius", 3}}, .write = ChooseRadius},
        {.name = "TexelStrengthFilter",
         .settings = {{"mode", 1}, {"strength", 0.6f}, {"limit", 0.05f}},
         .needs = {"strength"},
         .pass = "mode",
         .write = SendSharpening},
        {.name = "DoubleImageFilter", .settings = {{"offset", 0.7f, 0}, {"strength", 1}}, .needs = {"strength"}, .write = SendOffset},
    };
}

}
