#include "ui/screens/water/ParameterChartPanel.h"
#include "tank/ITank.h"
#include "tank/readings/TankQuantitySource.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "ui/screens/water/Influences.h"
#include "ui/screens/water/ParameterSeries.h"
#include "ui/views/GaugeRanges.h"

namespace game {

using namespace engine;

namespace {

/// The colours of the value's gauge, by values in the player's unit.
class GaugeRamp {
public:
    GaugeRamp(const GaugeRanges& ranges, const ValueText& text)
        : scale_(text.ToDisplay(ranges.scale.minimum), text.ToDisplay(ranges.scale.maximum)),
          colours_(GaugeColours(ranges.Bands(), ranges.background, Steps, PalettePaints)) {}

    Color At(double value) const {
        const auto length = scale_.GetLength();
        if (!(length > 0) || !std::isfinite(length)) return Style::Accent;
        return colours_[std::size_t(std::min((scale_.Clamp(value) - scale_.minimum) / length * Steps, Steps - 1.0))];
    }

private:
    static constexpr int Steps = 100;
    DoubleRange scale_;
    std::vector<Color32> colours_;
};

/// What is well stays quiet.
Color ColourOfNumber(double value, const ParameterSeries& series) {
    if (series.good.Contains(value)) return Style::Ink;
    return series.tolerated.Contains(value) ? Style::Warning : Style::Danger;
}

}

/// One line for five days, or for six hours.
static int GridLinesOf(PeriodKind period) {
    constexpr int DaysBetween = 5, HoursBetween = 6;
    if (period == PeriodKind::OneDay) return 24 / HoursBetween - 1;
    return int(PeriodKinds::Seconds(period) / SecondsOf(TimeSpanKind::Day)) / DaysBetween - 1;
}

Ref<ParameterChartPanel> ParameterChartPanel::AddTo(const Box& at) {
    constexpr float ScaleWidth = 72, ChoiceWidth = 280;
    auto card = at.Card({.padding = Style::Medium, .extent = {.height = 1, .grow = 1}});
    auto panel = card.Add<ParameterChartPanel>();
    auto head = card.Row();
    panel->title = head.Label(TextLook::Body, {}, {.width = 1, .grow = 1});
    panel->choice = ChoiceView::AddTo(head, ChoiceWidth);
    panel->choice->label->GetGameObject().SetActive(false);
    panel->choice->GetGameObject().GetComponent<LayoutElement>()->grow = 1;
    panel->choice->GetGameObject().SetActive(false);
    panel->value = head.Label(TextLook::Heading);

    auto middle = card.Row({.spacing = Style::Tight, .extent = {.height = 1, .grow = 1}});
    middle.Object().GetComponent<Stack>()->stretchesBreadth = true;
    auto scale = middle.Column({.spacing = 0, .extent = {.width = ScaleWidth}});
    panel->highest = scale.Label(TextLook::Caption);
    scale.Space();
    panel->lowest = scale.Label(TextLook::Caption);
    panel->chart = LineChart::AddTo(middle, {.width = 1, .grow = 1});

    auto foot = card.Row({.spacing = Style::Tight});
    foot.Part("Below the scale", {.width = ScaleWidth});
    panel->periodStart = foot.Label(TextLook::Caption, {}, {.width = 1, .grow = 1});
    panel->periodEnd = foot.Label(TextLook::Caption);

    auto button = card.Add<Button>();
    button->SetTargetGraphic(card.Object().GetComponent<Image>());
    button->onClick.Add(Bind<&ParameterChartPanel::OnClick>(panel.Get()));
    return panel;
}

void ParameterChartPanel::OnClick() {
    if (clicked) clicked(kind_);
}

void ParameterChartPanel::Show(const Ref<ITank>& tank, ParameterKind kind, PeriodKind period) {
    const auto quantity = QuantityKindMap::ToQuantity(kind);
    if (!quantity) return;
    tank_ = tank;
    kind_ = kind;
    const ValueText text(*quantity, Context());
    const auto series = ParameterSeries::Of(tank->GetEquipment().GetWaterBody(), kind, text);
    const auto points = series.PointsOf(period);
    const auto axis = series.AxisOf(points);

    LineChart::Content content{.axis = axis, .band = series.good, .verticalLines = GridLinesOf(period), .horizontalLines = 1};
    const TankQuantitySource source(tank);
    const GaugeRamp ramp(GaugeRanges::Of(&source, *quantity), text);
    for (auto& point : points) content.points.push_back({point.seconds, point.value, ramp.At(point.value)});
    chart->Show(std::move(content));

    const ValueStyle shown{.precision = 1, .isConverted = true};
    title->Show(ParameterName(kind, true, Context()));
    value->Show(text.FormatWithUnit(float(series.current), shown));   // rounded as in the gauges
    value->SetColor(ColourOfNumber(series.current, series));
    highest->Show(text.FormatNumber(axis.maximum, shown));
    lowest->Show(text.FormatNumber(axis.minimum, shown));
    periodStart->Show(PeriodKinds::NameText(period, Context()));
    periodEnd->Show(LocalizedText::Create(CommonKeys::Now, Context()));
}

Text ParameterChartPanel::GetHoverText() const {
    auto tank = tank_.Lock();
    return tank ? Influences::Explain(kind_, tank) : nullptr;
}

}
