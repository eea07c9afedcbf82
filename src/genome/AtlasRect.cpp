/*
 * Insets an allotted region by a margin for each axis and formats regions for logs.
 */
#include "genome/AtlasRect.h"
#include "base/StoredText.h"

namespace game {

void AtlasRect::SetRegion(const engine::Rect& region) {
    // A width of 0.5 gives 0.0275 * 0.5 = 0.01375 on each side, leaving 0.4725 inside.
    auto margin = [](float extent) { return (0.05f - 0.045f * engine::Mathf::Clamp01(extent)) * extent; };
    auto marginX = margin(region.width);
    auto marginY = margin(region.height);
    outer = region;
    inner = {region.x + marginX, region.y + marginY, region.width - 2 * marginX, region.height - 2 * marginY};
}

std::string AtlasRect::ToText() const {
    using StoredText::FromNumber;
    return FromNumber(outer.width) + " x " + FromNumber(outer.height) + " at (" + FromNumber(outer.x) + ", " + FromNumber(outer.y) + ")";
}

}
