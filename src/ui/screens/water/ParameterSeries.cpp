#include "ui/screens/water/ParameterSeries.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

/// Converts the ends, of which those without limit stay.
static DoubleRange ToDisplay(const DoubleRange& range, const ValueText& text) {
    if (range.IsNone()) return range;
    auto convert = [&](double end) { return ranges::Wide.Contains(end) ? text.ToDisplay(end) : end; };
    return {convert(range.minimum), convert(range.maximum)};
}

ParameterSeries ParameterSeries::Of(const WaterBody& water, ParameterKind kind, const ValueText& text) {
    const auto needs = RangesOf(water, kind, WaterPreset::Inhabitants);
    const auto scale = DisplayInfoOf(water, kind);
    ParameterSeries series{
        .current = text.ToDisplay(water.Value(kind)),
        .good = ToDisplay(needs.preferred, text),
        .tolerated = ToDisplay(needs.tolerated, text),
        .minimumSpan = std::abs(text.ToDisplay(scale.span, {.isChange = true})),
        .lowest = text.ToDisplay(water.Parameter(kind).Limits().minimum),
    };
    if (scale.zone) series.zone = ToDisplay(*scale.zone, text);

    // The newest samples of both belong together. Each gap is the time since the sample before.
    const auto values = water.Parameter(kind).History().ToArray();
    const auto gaps = water.SampleLog().ToArray();
    const auto count = std::min(values.size(), gaps.size());
    std::int64_t age = water.SecondsSinceSample();
    for (std::size_t i = 1; i <= count; ++i) {
        series.samples.push_back({age, text.ToDisplay(values[values.size() - i])});
        age += gaps[gaps.size() - i];
    }
    std::ranges::reverse(series.samples);
    return series;
}

std::vector<ParameterSeries::Point> ParameterSeries::PointsOf(PeriodKind period) const {
    const std::int64_t length = PeriodKinds::Seconds(period);
    std::vector<Point> points;
    auto add = [&](std::int64_t age, double value) {
        if (std::isfinite(value) && age <= length) points.push_back({double(length - age), value});
    };
    for (auto& sample : samples) add(sample.age, sample.value);
    if (points.empty() || points.back().seconds < double(length)) add(0, current);
    if (!points.empty() && points.front().seconds > 0) points.insert(points.begin(), {0, points.front().value});
    return points;
}

DoubleRange ParameterSeries::AxisOf(std::span<const Point> points) const {
    if (points.empty()) return zone.value_or(ranges::ZeroToOne);
    const auto [least, most] = std::ranges::minmax(points, {}, &Point::value);
    DoubleRange axis(least.value, most.value);
    if (zone) axis = axis.Union(*zone);

    const double missing = std::max(minimumSpan - axis.GetLength(), 0.0);
    const double below = std::min(missing / 2, std::max(axis.minimum - lowest, 0.0));
    return {axis.minimum - below, axis.maximum + missing - below};
}

}
