#include "rendering/filters/ImageFilters.h"

namespace game {

constexpr float Percent = 0.01f;

static void SendLevels(FilterStep& step) {
    step.copiesSource = step["brightness"] == 0 && step["contrast"] == 0 && step["gamma"] == 1;
    if (step.copiesSource) return;
    step.Send("levels", {(step["brightness"] + 100) * Percent, (step["contrast"] + 100) * Percent, 1 / step["gamma"]});
    step.Send("coefficients");
}

/// These change each pixel by itself.
std::vector<ImageFilterKind> ImageFilters::ColourFilters() {
    return {
        {.name = "BrightnessContrastGammaFilter",
         .settings = {{"brightness"}, {"contrast"}, {"coefficients", 0.5f, 0.5f, 0.5f}, {"gamma", 1}},
         .write = SendLevels},
        {.name = "TintFilter", .settings = {{"colour", 1, 0.5f, 0.2f, 1}, {"strength", 0.35f}}, .needs = {"strength"}},
    };
}

}
