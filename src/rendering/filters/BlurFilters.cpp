#include "rendering/filters/ImageFilters.h"

namespace game {

static void SendOffset(FilterStep& step) {
    auto offset = step.Vector("offset");
    step.copiesSource = offset.SqrMagnitude() < 1e-10f;
    step.Send("offset", {offset.x / step.width, offset.y / step.height});
    step.Send("strength");
}

/// These mix each pixel with others around it.
std::vector<ImageFilterKind> ImageFilters::BlurFilters() {
    return {
        {.name = "DoubleImageFilter", .settings = {{"offset", 0.7f, 0}, {"strength", 1}}, .needs = {"strength"}, .write = SendOffset},
    };
}

}
