#include "ui/views/GaugeRanges.h"
#include <cmath>

namespace game {

/// Returns the smallest range that holds all finite ends. A missing end is that of the limits.
static FloatRange JoinFinite(std::span<const FloatRange> ranges, const FloatRange& limits) {
    constexpr auto infinity = std::numeric_limits<float>::infinity();
    FloatRange joined(infinity, -infinity);
    for (auto& range : ranges) {
        if (range.IsNone()) continue;
        if (std::isfinite(range.minimum)) joined.minimum = std::min(joined.minimum, range.minimum);
        if (std::isfinite(range.maximum)) joined.maximum = std::max(joined.maximum, range.maximum);
    }
    return {std::isfinite(joined.minimum) ? joined.minimum : limits.minimum,
            std::isfinite(joined.maximum) ? joined.maximum : limits.maximum};
}

GaugeRanges GaugeRanges::Of(const IQuantitySource* source, QuantityKind kind) {
    if (!source) return {};
    GaugeRanges ranges{.good = source->GetInnerRange(kind),
                       .tolerated = source->GetOuterRange(kind),
                       .outer = source->GetDisplayRange(kind, 1),
                       .scale = source->GetLimits(kind),
                       .background = GaugeBackground(source->GetBandStyle(kind))};
    if (QuantityKindMap::UsesFixedRange(kind)) return ranges;

    constexpr float Room = 0.1f;   // of the size of each end
    auto limits = ranges.scale;
    auto shown = JoinFinite(std::array{ranges.good, ranges.tolerated, ranges.outer}, limits);
    FloatRange widened(shown.minimum - std::abs(shown.minimum) * Room, shown.maximum + std::abs(shown.maximum) * Room);
    ranges.scale = widened.Include(source->GetValue(kind)).ClampInto(limits);
    return ranges;
}

float GaugeRanges::FractionOf(float value) const {
    auto length = scale.GetLength();
    if (!(length > 0) || !std::isfinite(length) || std::isnan(value)) return 0;
    return (scale.Clamp(value) - scale.minimum) / length;
}

}
