#include "rendering/filters/AnimatedFilter.h"
#include "rendering/filters/GlitchFilter.h"
#include "rendering/filters/ImageFilters.h"

namespace game {

using engine::ShaderValues;

/// The phase rises slowly, and begins again long before its numbers get coarse.
static void AdvancePhase(ShaderValues& settings, float seconds, float restart) {
    constexpr float Highest = 10;
    constexpr float Speed = 0.25f;
    if (settings.GetFloat("animated") == 0) return;
    auto phase = settings.GetFloat("phase");
    settings.SetFloat("phase", (phase > Highest ? restart : phase) + seconds * Speed);
}

static void AdvanceTimer(ShaderValues& settings, float seconds) {
    constexpr float Highest = 100;
    if (settings.GetFloat("animated") == 0) return;
    auto timer = settings.GetFloat("timer");
    settings.SetFloat("timer", (timer > Highest ? timer - Highest : timer) + seconds * settings.GetFloat("speed"));
}

static void SendScreen(FilterStep& step) {
    step.Send("screen", {step["noise"], step["curvature"], step["lineCount"], step["flicker"]});
    step.Send("params", {step["phase"], step["lineDepth"], step["vignette"], step["saturation"]});
    step.pass = (step["isGreen"] != 0 ? 1 : 0) + (step["isCurved"] != 0 ? 2 : 0);
}

static void SendNoise(FilterStep& step) {
    step.Send("params", {step["phase"], step["strength"], step["scratches"]});
    step.pass = (step["mode"] != 0 ? 1 : 0) + (step["scratches"] > 0 ? 2 : 0);
}

static void SendWaves(FilterStep& step) {
    constexpr float SlowMode = 1;
    step.copiesSource = engine::Mathf::Approximately(step["amplitude"], 0);
    step.Send("params", {step["frequency"], step["amplitude"], step["timer"] * (step["mode"] == SlowMode ? 0.1f : 1)});
}

/// These move by themselves.
std::vector<ImageFilterKind> ImageFilters::MotionFilters() {
    return {
        {.name = "AnalogScreenFilter",
         .settings = {{"animated", 1},
                      {"phase", 0.5f},
                      {"isGreen", 0},
                      {"noise", 0.5f},
                      {"curvature", 2},
                      {"lineCount", 768},
                      {"flicker", 0},
                      {"isCurved", 0},
                      {"lineDepth", 0.2f},
                      {"vignette", 0.6f},
                      {"saturation", 0.8f}},
         .write = SendScreen,
         .animate = [](ShaderValues& settings, float seconds) { AdvancePhase(settings, seconds, 1); },
         .add = AddFilter<AnimatedFilter>},
        {.name = "AnimatedNoiseFilter",
         .settings = {{"mode", 0}, {"animated", 1}, {"phase", 0.5f}, {"strength", 0.12f}, {"scratches", 0}},
         .write = SendNoise,
         .animate = [](ShaderValues& settings, float seconds) { AdvancePhase(settings, seconds, 0.5f); },
         .add = AddFilter<AnimatedFilter>},
        {.name = "WaveFilter",
         .settings = {{"mode", 1}, {"timer", 0}, {"speed", 1}, {"frequency", 12}, {"amplitude", 0.01f}, {"animated", 1}},
         .pass = "mode",
         .write = SendWaves,
         .animate = AdvanceTimer,
         .add = AddFilter<AnimatedFilter>},
        {.name = "GlitchFilter",
         .settings = {{"isRandom", 0},
                      {"inactiveDuration", 1, 2},
                      {"activeDuration", 1, 2},
                      {"mode", 0},
                      {"torn", 10, 8, 2},
                      {"scrambled", 1, 0.25f, 0.05f, 0.5f},
                      {"scramblesBlocks", 0},
                      {"splitsColours", 1},
                      {"isActive", 1}},
         .add = AddFilter<GlitchFilter>},
    };
}

}
