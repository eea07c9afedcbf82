#include "ui/screens/details/ParameterListPage.h"
#include "tank/readings/PeriodKinds.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/ValueText.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/ParameterStatus.h"
#include "water/parameters/WaterDetails.h"

namespace game {

using namespace engine;

static Ref<ParameterCell> MakeCell(const Box& row) {
    auto cell = ListCell::AddTo<ParameterCell>(row);
    cell->value = row.Label(TextLook::Body);
    return cell;
}

Ref<ParameterListPage> ParameterListPage::AddTo(const Box& at) {
    constexpr float ListWidth = 620;
    auto row = at.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
    row.Object().GetComponent<Stack>()->stretchesBreadth = true;
    auto page = row.Add<ParameterListPage>();
    auto names = row.Column({.extent = {.width = ListWidth}});
    page->list = ListAdapter<ParameterKind, ParameterCell>::AddTo(
        names, {.rowHeight = Style::ControlHeight}, MakeCell,
        [page = page.Get()](ParameterCell& cell, ParameterKind kind) { page->Fill(cell, kind); });
    page->list->chosen = [page = page.Get()](ParameterKind kind) { page->Select(kind); };

    auto details = row.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}});
    page->chart = ParameterChartPanel::AddTo(details);
    page->description = details.Paragraph(TextLook::Body);
    return page;
}

void ParameterListPage::Select(ParameterKind kind) {
    if (std::ranges::count(ParameterKinds::ListedWithoutNone(), kind) == 0) return;
    selected_ = kind;
    if (auto tank = GetTank()) ShowSelected(tank);
}

void ParameterListPage::Refresh(const Ref<ITank>& tank) {
    list->SetItems(ParameterKinds::OrderByName(ParameterKinds::ListedWithoutNone(), Context()), true);
    if (selected_ == ParameterKind::None) selected_ = list->Items().front();
    ShowSelected(tank);
}

void ParameterListPage::ShowSelected(const Ref<ITank>& tank) {
    list->Choose(selected_);
    chart->Show(tank, selected_, PeriodKind::ThirtyDays);
    description->Show(ParameterKinds::DescribeWithValue(selected_, Context(), WaterDetails(tank->GetEquipment().GetWaterBody())));
}

void ParameterListPage::Fill(ParameterCell& cell, ParameterKind kind) const {
    auto tank = GetTank();
    const auto quantity = QuantityKindMap::ToQuantity(kind);
    if (!tank || !quantity) return;
    const WaterBody& water = tank->GetEquipment().GetWaterBody();
    const auto status = Assess(water, kind, WaterPreset::Inhabitants, Context());
    cell.title->Show(ParameterName(kind, true, Context()));
    const float value = float(water.Value(kind));   // rounded as in the gauges
    cell.value->Show(ValueText(*quantity, Context()).FormatWithUnit(value, {.precision = 1}));
    cell.value->SetColor(!status.IsOutOfRange() ? Style::SoftInk : status.IsFarOut() ? Style::Danger : Style::Warning);
}

}
