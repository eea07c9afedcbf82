#include "rendering/filters/ImageFilters.h"

namespace game {

using engine::Vector3;
using engine::Vector4;

constexpr float ByteMax = 255;
constexpr Vector3 LuminanceWeights{0.299f, 0.587f, 0.114f};

static void SendBrightnessContrastGamma(FilterStep& step) {
    step.copiesSource = step["brightness"] == 0 && step["contrast"] == 0 && step["gamma"] == 1;
    if (step.copiesSource) return;
    step.Send("levels", {(step["brightness"] + 100) * Percent, (step["contrast"] + 100) * Percent, 1 / step["gamma"]});
    step.Send("coefficients");
}

/// The settings tell what each output channel consists of, and the shader gets what each channel of the source gives.
static void SendChannelMix(FilterStep& step) {
    auto red = step.Vector("redOutput") * Percent;
    auto green = step.Vector("greenOutput") * Percent;
    auto blue = step.Vector("blueOutput") * Percent;
    step.Send("red", {red.x, green.x, blue.x});
    step.Send("green", {red.y, green.y, blue.y});
    step.Send("blue", {red.z, green.z, blue.z});
    step.Send("constants", step.Vector("constants") * Percent);
}

/// The sources are 0 to 2; others count as the nearest of these.
static void SendChannelSources(FilterStep& step) {
    static constexpr std::array<Vector4, 3> Channels = {{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};
    auto channel = [&](const char* setting) { return Channels[std::size_t(engine::Mathf::Clamp(step[setting], 0, 2))]; };
    step.Send("red", channel("redSource"));
    step.Send("green", channel("greenSource"));
    step.Send("blue", channel("blueSource"));
}

static void SendHueRange(FilterStep& step) {
    auto hue = step["hue"] / 360;
    auto reach = step["width"] / 180;
    step.Send("range", {hue - reach, hue + reach});
    step.Send("params", {hue, step["boost"] + 1, step["strength"]});
}

static void SendHsvShifts(FilterStep& step) {
    auto send = [&](const char* setting) {
        auto shift = step.Vector(setting);
        step.Send(setting, {shift.x / 360, (shift.y + 100) * Percent, (shift.z + 100) * Percent});
    };
    send("master");
    if (step["advanced"] == 0) return;
    for (auto hue : {"reds", "yellows", "greens", "cyans", "blues", "magentas"}) send(hue);
}

static void SendLevels(FilterStep& step) {
    auto send = [&](const char* uniform, const char* luminance, const char* channels, float scale) {
        auto each = step.Vector(channels);
        auto all = step[luminance];
        auto chosen = step["mode"] == 0 ? Vector3(all, all, all) : Vector3(each.x, each.y, each.z);
        step.Send(uniform, Vector4(chosen / scale, 1));
    };
    send("inputLow", "luminanceInputLow", "channelInputLow", ByteMax);
    send("inputHigh", "luminanceInputHigh", "channelInputHigh", ByteMax);
    send("gamma", "luminanceGamma", "channelGamma", 1);
    send("outputLow", "luminanceOutputLow", "channelOutputLow", ByteMax);
    send("outputHigh", "luminanceOutputHigh", "channelOutputHigh", ByteMax);
}

static void SendToneLevels(FilterStep& step) {
    constexpr int CustomPreset = 13;
    auto count = step.Count(CustomPreset);
    step.Send("params", {count, step["edgeStart"] / count, step["edgeEnd"] / count, step["strength"]});
}

/// A wheel's alpha is how far it is turned up. The upper two keep their brightness when they are coloured.
static void SendToneWheels(FilterStep& step) {
    auto send = [&](const char* setting, bool keepsBrightness) {
        auto wheel = step.Vector(setting);
        auto gain = keepsBrightness ? 2 - Vector3::Dot(LuminanceWeights, Vector3(wheel)) : 1;
        step.Send(setting, wheel * (2 * wheel.w * gain));
    };
    send("shadows", false);
    send("midtones", true);
    send("highlights", true);
    step.Send("strength");
}

static void SendReduction(FilterStep& step) {
    auto threshold = step.Vector("threshold");
    step.Send("droppedBits", 8 - step["bits"]);
    step.Send("rounding", {1 - threshold.x, 1 - threshold.y, 1 - threshold.z});
    step.Send("strength");
}

static void SendThreshold(FilterStep& step) {
    step.Send("threshold", step["level"] / ByteMax);
    step.Send("range", step["spread"] / ByteMax);
}

static void SendBleach(FilterStep& step) {
    auto isToned = step["toned"] != 0;
    step.Send("strength", step["strength"] * (isToned ? Percent : 2 * Percent));
    if (isToned) step.Send("tone");
}

static void SendHueCycle(FilterStep& step) {
    auto shift = ImageFilterUtil::Frac(step["shift"]);
    step.copiesSource = shift == 0;
    step.Send("params", {step["bandDepth"], step["bands"], step["saturation"], shift});
}

/// Half as bright as white.
static float MiddleGrey() { return ImageFilterUtil::IsLinear() ? 0.72974f : 0.5f; }

/// These change each pixel by itself.
std::vector<ImageFilterKind> ImageFilters::ColourFilters() {
    auto grey = MiddleGrey();
    return {
        {.name = "BrightnessContrastGammaFilter",
         .settings = {{"brightness"}, {"contrast"}, {"coefficients", 0.5f, 0.5f, 0.5f}, {"gamma", 1}},
         .example = {{"brightness", 15}, {"contrast", 40}},
         .write = SendBrightnessContrastGamma},
        {.name = "FirstAmountFilter", .settings = {{"strength", 1}}, .needs = {"strength"}},                            // the negative
        {.name = "SecondAmountFilter", .settings = {{"strength", 1}}},                                                  // vibrance
        {.name = "ThirdAmountFilter", .settings = {{"strength", 1}}, .needs = {"strength"}, .hasLinearPasses = true},   // an old photograph
        {.name = "TextureBlendFilter",
         .settings = {FilterSetting::Texture("overlay"), {"strength", 1}, {"mode", 0}},
         .needs = {"overlay", "strength"},
         .pass = "mode"},
        {.name = "ChannelRangeFilter",
         .settings = {{"redRange", 0, 1}, {"greenRange", 0, 1}, {"blueRange", 0, 1}},
         .example = {{"redRange", 0.3f, 0.8f}}},
        {.name = "ChannelMixerFilter",
         .settings = {{"redOutput", 100, 0, 0}, {"greenOutput", 0, 100, 0}, {"blueOutput", 0, 0, 100}, {"constants"}},
         .example = {{"redOutput", 20, 80, 0}},
         .write = SendChannelMix},
        {.name = "ChannelSwapFilter",
         .settings = {{"redSource", 0}, {"greenSource", 1}, {"blueSource", 2}},
         .example = {{"redSource", 2}, {"blueSource", 0}},
         .write = SendChannelSources},
        {.name = "ChannelPairFilter",
         .settings = {{"red", 1, 1}, {"green", 1, 1}, {"blue", 1, 1}},
         .example = {{"red", 1.3f, 1}, {"blue", 1, 0.5f}}},
        {.name = "ColorCubeRemapFilter",
         .settings = {{"white", 1, 1, 1, 1},
                      {"black", 0, 0, 0, 1},
                      {"red", 1, 0, 0, 1},
                      {"green", 0, 1, 0, 1},
                      {"blue", 0, 0, 1, 1},
                      {"yellow", 1, 1, 0, 1},
                      {"magenta", 1, 0, 1, 1},
                      {"cyan", 0, 1, 1, 1},
                      {"strength", 1}},
         .example = {{"cyan", 1, 0.6f, 0.3f, 1}, {"green", 0.6f, 0, 0.5f, 1}},
         .hasLinearPasses = true},
        {.name = "GrayscaleFilter",
         .settings = {{"weights", 0.299f, 0.587f, 0.114f}, {"strength", 1}},
         .needs = {"strength"},
         .write = [](FilterStep& step) { step.Send("params", Vector4(Vector3(step.Vector("weights")), step["strength"])); }},
        {.name = "HueFocusFilter", .settings = {{"hue", 0}, {"width", 30}, {"boost", 0.5f}, {"strength", 1}}, .write = SendHueRange},
        {.name = "HsvAdjustFilter",
         .settings = {{"master"}, {"reds"}, {"yellows"}, {"greens"}, {"cyans"}, {"blues"}, {"magentas"}, {"advanced", 0}},
         .example = {{"greens", 60, 30, 0}, {"advanced", 1}},
         .pass = "advanced",
         .write = SendHsvShifts},
        {.name = "LevelsFilter",
         .settings = {{"mode", 0},
                      {"luminanceInputLow", 0},
                      {"luminanceInputHigh", 255},
                      {"luminanceGamma", 1},
                      {"luminanceOutputLow", 0},
                      {"luminanceOutputHigh", 255},
                      {"channelInputLow", 0, 0, 0},
                      {"channelInputHigh", 255, 255, 255},
                      {"channelGamma", 1, 1, 1},
                      {"channelOutputLow", 0, 0, 0},
                      {"channelOutputHigh", 255, 255, 255}},
         .example = {{"luminanceInputLow", 40}, {"luminanceInputHigh", 180}},
         .write = SendLevels},
        {.name = "LevelCountFilter",
         .settings = {{"preset", 8}, {"customCount", 10}, {"edgeStart", 0.2f}, {"edgeEnd", 0.6f}, {"strength", 0.8f}},
         .write = SendToneLevels},
        {.name = "TintFilter", .settings = {{"colour", 1, 0.5f, 0.2f, 1}, {"strength", 0.35f}}, .needs = {"strength"}},
        {.name = "ToneWheelsFilter",
         .settings = {{"mode", 0}, {"shadows", 1, 1, 1, 0.5f}, {"midtones", 1, 1, 1, 0.5f}, {"highlights", 1, 1, 1, 0.5f}, {"strength", 1}},
         .example = {{"shadows", 0.4f, 0.6f, 1, 0.9f}, {"highlights", 1, 0.7f, 0.3f, 0.6f}},
         .needs = {"strength"},
         .pass = "mode",
         .write = SendToneWheels},
        {.name = "ColorReduceFilter",
         .settings = {{"bits", 4}, {"threshold", 0.25f, 0.25f, 0.25f}, {"strength", 0.5f}},
         .needs = {"strength"},
         .write = SendReduction},
        {.name = "ThresholdFilter",
         .settings = {{"level", 128}, {"spread", 24}, {"perChannel", 0}},
         .pass = "perChannel",
         .write = SendThreshold},
        {.name = "PercentToneFilter",
         .settings = {{"strength", 0}, {"tone", 1, 1, 1}, {"toned", 0}},
         .example = {{"strength", 40}},
         .needs = {"strength"},
         .pass = "toned",
         .write = SendBleach},
        {.name = "CyclicShiftFilter",
         .settings = {{"bandDepth", 0.6f}, {"bands", 5}, {"saturation", 0.35f}, {"shift", 0.35f}},
         .write = SendHueCycle},
        {.name = "WhiteBalanceFilter",
         .settings = {{"white", grey, grey, grey, 1}, {"mode", 1}},
         .example = {{"white", 0.4f, 0.5f, 0.6f, 1}},
         .pass = "mode"},
    };
}

}
