#include "ui/kit/GaugeColours.h"
#include "ui/kit/Style.h"
#include <cmath>
#include <optional>

namespace game {

using engine::Color32;

namespace {

constexpr int TextureWidth = 100;

constexpr Color32 ColourOf(GaugeBackground background, const GaugePaints& paints) {
    switch (background) {
        case GaugeBackground::Red: return paints.red;
        case GaugeBackground::Green: return paints.green;
        case GaugeBackground::Yellow: return paints.yellow;
        default: return {0, 0, 0, 255};
    }
}

Color32 Mix(Color32 from, Color32 to, double share) {
    auto mix = [share](std::uint8_t a, std::uint8_t b) { return std::uint8_t(a + (b - a) * share); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

/// A gauge's row of colours, which is painted from one value to another.
class Painter {
public:
    Painter(const DoubleRange& whole, Color32 background, int steps) : whole_(whole), colours_(std::size_t(steps), background) {}

    void Paint(const std::optional<double>& from, const std::optional<double>& to, Color32 start, Color32 end) {
        if (!from || !to) return;
        const int first = StepOf(*from), last = std::min(StepOf(*to), int(colours_.size()) - 1);
        for (int i = first; i <= last; ++i)   // none where both are the end of the gauge
            colours_[std::size_t(i)] = Mix(start, end, first == last ? 0.5 : double(i - first) / (last - first));
    }
    std::vector<Color32> Take() { return std::move(colours_); }

private:
    /// The value lies in the gauge's range. Its end is the step after the last.
    int StepOf(double value) const { return int((value - whole_.minimum) / whole_.GetLength() * double(colours_.size())); }

    const DoubleRange whole_;
    std::vector<Color32> colours_;
};

/// Where the colours of a gauge begin and end. A missing one is hidden by a band further inside.
struct Stops {
    std::optional<double> redStart, yellowLow, greenLow, greenHigh, yellowHigh, redEnd;
};

bool IsUsable(const FloatRange& range) { return range.minimum <= range.maximum; }   // false for what is no number

/// Bands that would overlap meet in their middle.
void Meet(double& low, double& high, const DoubleRange& band) {
    if (low > high) low = high = band.Clamp((low + high) / 2);
}

Stops FindStops(const GaugeBands& ranges) {
    auto finite = [&](const FloatRange& range) {
        auto end = [&](float value) { return std::isinf(value) ? ranges.whole.Clamp(value) : value; };
        return DoubleRange(end(range.minimum), end(range.maximum));
    };
    auto middle = [](const DoubleRange& range) { return DoubleRange(range.GetMidpoint(), range.GetMidpoint()); };
    const bool hasAcceptable = !ranges.acceptable.IsNone(), hasGood = !ranges.good.IsNone();
    const auto outer = finite(ranges.outer);
    const auto acceptable = hasAcceptable ? finite(ranges.acceptable) : middle(outer);
    const auto good = hasGood ? finite(ranges.good) : middle(acceptable);

    double yellowLow = acceptable.minimum + (acceptable.minimum - outer.minimum) / 2;
    double yellowHigh = acceptable.maximum - (outer.maximum - acceptable.maximum) / 2;
    double greenLow = good.minimum + (good.minimum - acceptable.minimum) / 2;
    double greenHigh = good.maximum - (acceptable.maximum - good.maximum) / 2;
    Meet(yellowLow, yellowHigh, acceptable);
    Meet(greenLow, greenHigh, good);

    Stops stops{outer.minimum, yellowLow, greenLow, greenHigh, yellowHigh, outer.maximum};
    if ((hasAcceptable && outer.minimum > yellowLow) || (hasGood && outer.minimum > greenLow)) stops.redStart.reset();
    if (hasGood && yellowLow > greenLow) stops.yellowLow.reset();
    if (hasGood && yellowHigh < greenHigh) stops.yellowHigh.reset();
    if (hasGood && greenHigh > outer.maximum) stops.redEnd.reset();
    for (auto stop : {&stops.redStart, &stops.yellowLow, &stops.greenLow, &stops.greenHigh, &stops.yellowHigh, &stops.redEnd})
        if (*stop) *stop = ranges.whole.To<double>().Clamp(**stop);
    return stops;
}

}

const GaugePaints PalettePaints{.red = Color32(Style::Danger), .yellow = Color32(Style::Warning), .green = Color32(Style::Accent)};

std::vector<Color32> GaugeColours(const GaugeBands& ranges, GaugeBackground background, int steps, const GaugePaints& paints) {
    if (steps <= 0) return {};
    const auto& whole = ranges.whole;
    Painter painter(whole.To<double>(), ColourOf(background, paints), steps);
    const bool isShown = std::isfinite(whole.minimum) && std::isfinite(whole.maximum) && whole.minimum < whole.maximum;
    if (!isShown || ranges.outer.IsNone() || !IsUsable(ranges.outer) || !IsUsable(ranges.acceptable) || !IsUsable(ranges.good))
        return painter.Take();

    const auto& [red, yellow, green] = paints;
    const auto stops = FindStops(ranges);
    if (stops.yellowLow) painter.Paint(stops.redStart, stops.yellowLow, red, yellow);
    else painter.Paint(stops.redStart, stops.greenLow, red, green);
    painter.Paint(stops.yellowLow, stops.yellowHigh, yellow, yellow);
    painter.Paint(stops.yellowLow, stops.greenLow, yellow, green);
    painter.Paint(stops.greenLow, stops.greenHigh, green, green);
    if (stops.yellowHigh) painter.Paint(stops.greenHigh, stops.yellowHigh, green, yellow);
    else painter.Paint(stops.greenHigh, stops.redEnd, green, red);
    painter.Paint(stops.yellowHigh, stops.redEnd, yellow, red);
    return painter.Take();
}

Ref<engine::Texture2D> GaugeTexture(const GaugeBands& ranges, GaugeBackground background, const GaugePaints& paints) {
    auto texture = New<engine::Texture2D>(TextureWidth, 1);
    texture->wrapMode = engine::TextureWrapMode::Clamp;   // its ends don't mix
    texture->SetPixels32(GaugeColours(ranges, background, TextureWidth, paints));
    texture->Apply();
    return texture;
}

}
