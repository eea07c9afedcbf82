#include "ui/screens/water/ParameterChartPanel.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "ui/screens/water/Influences.h"
#include "ui/screens/water/ParameterSeries.h"

namespace game {

using namespace engine;

/// As a gauge shows it: what is well stays quiet.
static Color ColourOf(double value, const ParameterSeries& series, const Color& good) {
    if (series.good.Contains(value)) return good;
    return series.tolerated.Contains(value) ? Style::Warning : Style::Danger;
}

/// One line for five days, or for six hours.
static int GridLinesOf(PeriodKind period) {
    constexpr int DaysBetween = 5, HoursBetween = 6;
    if (period == PeriodKind::OneDay) return 24 / HoursBetween - 1;
    return int(PeriodKinds::Seconds(period) / SecondsOf(TimeSpanKind::Day)) / DaysBetween - 1;
}

Ref<ParameterChartPanel> ParameterChartPanel::AddTo(const Box& at) {
    constexpr float ScaleWidth = 56;
    auto card = at.Card({.padding = Style::Medium, .extent = {.height = 1, .grow = 1}});
    auto panel = card.Add<ParameterChartPanel>();
    auto head = card.Row();
    panel->title = head.Label(TextLook::Body, {}, {.width = 1, .grow = 1});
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
    for (auto& point : points) content.points.push_back({point.seconds, point.value, ColourOf(point.value, series, Style::Accent)});
    chart->Show(std::move(content));

    constexpr double ShortScale = 0.5;   // on which one decimal says little
    const ValueStyle shown{.precision = axis.GetLength() > ShortScale ? 1 : 2, .isConverted = true};
    title->Show(ParameterName(kind, true, Context()));
    value->Show(text.FormatWithUnit(series.current, shown));
    value->SetColor(ColourOf(series.current, series, Style::Ink));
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
