#include "engine/assets/loading/Resources.h"
#include "rendering/filters/ImageFilters.h"
#include "rendering/filters/LookupFilter.h"
#include "rendering/filters/LookupPresets.h"
#include "rendering/filters/RampFilters.h"

namespace game {

constexpr int StripPass = 2;
constexpr int PalettePass = 4;

static void RequireStrip(FilterStep& step) {
    auto strip = step.settings.GetTexture("strip");
    step.copiesSource = !engine::Alive(strip);
    if (step.copiesSource) return;
    if (!LookupFilter::IsValidStrip(*strip)) step.problem = "needs a strip whose width is the square of its height";
    step.Send("strip");
    step.Send("strength");
}

/// Replaces the strip whenever another preset was chosen.
template <class Preset> static void LoadPreset(FilterStep& step) {
    auto preset = step["preset"];
    if (preset != step["loadedPreset"]) {
        step.settings.SetFloat("loadedPreset", preset);
        step.settings.SetTexture("strip", engine::Resources::Load<engine::Texture2D>(LookupResource(Preset(int(preset)))));
    }
    RequireStrip(step);
}

static void SendPalette(FilterStep& step) {
    LoadPreset<PalettePreset>(step);
    step.pass = PalettePass;
    step.Send("columns", step["pixelated"] != 0 ? step["columns"] : 0);
}

/// These find each pixel's new colour in a texture.
std::vector<ImageFilterKind> ImageFilters::LookupFilters() {
    auto strip = FilterSetting::Texture("strip");
    auto lagoon = FilterSetting("preset", float(LookupPreset::Lagoon));
    static const auto DawnStrip = LookupResource(LookupPreset::Dawn);
    static const auto FadedStrip = LookupResource(LookupPreset::Faded);
    return {
        {.name = "LookupFilter",
         .settings = {strip, {"strength", 1}, {"usesStripDirectly", 0}},
         .example = {FilterSetting::Texture("strip", DawnStrip)},
         .shader = "filters/Lookup",
         .needs = {"strip", "strength"},
         .hasLinearPasses = true,
         .write = RequireStrip,
         .add = AddFilter<LookupFilter>},
        {.name = "PresetLookupFilter",
         .settings = {strip, {"strength", 1}, {"usesStripDirectly", 0}, {"preset", 0}, {"loadedPreset", 0}},
         .example = {lagoon},
         .shader = "filters/Lookup",
         .needs = {"strength"},
         .hasLinearPasses = true,
         .write = LoadPreset<LookupPreset>,
         .add = AddFilter<LookupFilter>},
        {.name = "PaletteLookupFilter",
         .settings =
             {strip, {"strength", 1}, {"usesStripDirectly", 0}, {"preset", 0}, {"pixelated", 1}, {"columns", 128}, {"loadedPreset", 0}},
         .example = {{"preset", float(PalettePreset::Arcade)}},
         .shader = "filters/Lookup",
         .needs = {"strength"},
         .hasLinearPasses = true,
         .write = SendPalette,
         .add = AddFilter<LookupFilter>},
        {.name = "StripLookupFilter",
         .settings = {strip, {"strength", 1}},
         .example = {FilterSetting::Texture("strip", FadedStrip)},
         .shader = "filters/Lookup",
         .needs = {"strip", "strength"},
         .hasLinearPasses = true,
         .write =
             [](FilterStep& step) {
                 RequireStrip(step);
                 step.pass = StripPass;
             }},
        {.name = "PresetStripLookupFilter",
         .settings = {strip, {"strength", 1}, {"preset", 0}, {"loadedPreset", 0}},
         .example = {{"preset", float(LookupPreset::Moonlight)}},
         .shader = "filters/Lookup",
         .needs = {"strength"},
         .hasLinearPasses = true,
         .write =
             [](FilterStep& step) {
                 LoadPreset<LookupPreset>(step);
                 step.pass = StripPass;
             }},
        {.name = "TextureRampFilter", .settings = {FilterSetting::Texture("ramp"), {"strength", 1}}, .needs = {"ramp", "strength"}},
        {.name = "GradientRampFilter",
         .settings = {{"strength", 1}},
         .shader = "filters/TextureRamp",
         .needs = {"strength"},
         .add = AddFilter<GradientRampFilter>},
        {.name = "CurveRampFilter", .settings = {{"strength", 1}}, .add = AddFilter<CurveRampFilter>},
    };
}

}
