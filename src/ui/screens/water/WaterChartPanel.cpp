#include "ui/screens/water/WaterChartPanel.h"
#include "api/IGameState.h"
#include "state/IdentifiedRecord.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "water/parameters/ParameterKinds.h"

namespace game {

using namespace engine;

Ref<WaterChartPanel> WaterChartPanel::AddTo(const Box& at) {
    constexpr int ChartsPerRow = 3;
    constexpr float SetWidth = 300, PeriodWidth = 200;
    auto page = at.Column({.spacing = Style::Medium, .extent = {.height = 1, .grow = 1}});
    auto panel = page.Add<WaterChartPanel>();
    auto choices = page.Row();
    panel->setChoice = ChoiceView::AddTo(choices, SetWidth);
    panel->periodChoice = ChoiceView::AddTo(choices, PeriodWidth);
    for (auto& choice : {panel->setChoice, panel->periodChoice}) choice->label->GetGameObject().SetActive(false);

    std::optional<Box> row;
    for (std::size_t i = 0; i < panel->charts.size(); ++i) {
        if (i % ChartsPerRow == 0) {
            row = page.Row({.extent = {.height = 1, .grow = 1}});
            row->Object().GetComponent<Stack>()->stretchesBreadth = true;
        }
        // keeps its place while its chart is hidden
        auto place = row->Column({.extent = {.width = 1, .grow = 1}});
        panel->charts[i] = ParameterChartPanel::AddTo(place);
        panel->charts[i]->clicked = [panel = panel.Get()](ParameterKind kind) {
            if (panel->chosen) panel->chosen(kind);
        };
    }
    return panel;
}

void WaterChartPanel::Select(ParameterSetKind set, PeriodKind period) {
    set_ = set;
    period_ = period;
    auto tank = GetTank();
    if (!tank) return;
    ShowChoices();
    Refresh(tank);
}

void WaterChartPanel::ShowChoices() {
    setChoice->Show(ChoiceList<ParameterSetKind>{
        .values = ParameterSets::DisplayOrder(), .current = set_, .label = ParameterSets::NameText, .chosen = [this](ParameterSetKind set) {
            Select(set, period_);
        }});
    periodChoice->Show(ChoiceList<PeriodKind>{.values = {PeriodKinds::All.begin(), PeriodKinds::All.end()},
                                              .current = period_,
                                              .label = PeriodKinds::NameText,
                                              .chosen = [this](PeriodKind period) { Select(set_, period); }});
    hasChoices_ = true;
}

void WaterChartPanel::Refresh(const Ref<ITank>& tank) {
    if (!hasChoices_) ShowChoices();
    ShowOverviewChoices(tank);
    const auto kinds = tank->Owner()->GetIdentifiedRecord().GetLevels(set_, &tank->GetEquipment().GetWaterBody());
    for (std::size_t i = 0; i < charts.size(); ++i) {
        charts[i]->GetGameObject().SetActive(kinds[i] != ParameterKind::None);
        charts[i]->Show(tank, kinds[i], period_);
    }
}

void WaterChartPanel::ShowOverviewChoices(const Ref<ITank>& tank) {
    const bool isOverview = set_ == ParameterSetKind::Overview;
    for (auto& chart : charts) {
        chart->title->GetGameObject().SetActive(!isOverview);
        chart->choice->GetGameObject().SetActive(isOverview);
    }
    const auto overview = tank->Owner()->GetIdentifiedRecord().GetLevels(ParameterSetKind::Overview, nullptr);
    if (!isOverview || overview == shownOverview_) return;
    shownOverview_ = overview;
    const auto kinds = ParameterKinds::OrderByName(ParameterKinds::ListedWithoutNone(), Context());
    for (std::size_t i = 0; i < charts.size(); ++i) {
        charts[i]->choice->Show(ChoiceList<ParameterKind>{
            .title = LocalizedText::Create("Water.OverviewChoice", Context()),
            .values = kinds,
            .current = overview[i],
            .label = [](ParameterKind kind, ServiceContainer& context) { return ParameterName(kind, true, context); },
            .chosen =
                [this, i](ParameterKind kind) {
                    auto shown = GetTank();
                    if (!shown) return;
                    shown->Owner()->GetIdentifiedRecord().SetLevel(ParameterSetKind::Overview, i, kind);
                    Refresh(shown);
                }});
    }
}

}
