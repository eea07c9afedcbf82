#pragma once
#include "tank/readings/ParameterSets.h"
#include "ui/fields/ChoiceView.h"
#include "ui/screens/water/ParameterChartPanel.h"
#include "ui/screens/water/WaterPage.h"

namespace game {

/// The history of a tank's water: six charts, whose values and period the player chooses. Those of the overview are chosen one by one,
/// for all tanks of the game.
class WaterChartPanel final : public WaterPage {
public:
    /// Fills the free height of a column.
    static Ref<WaterChartPanel> AddTo(const Box& at);

    /// Called when the player clicks a chart.
    std::function<void(ParameterKind kind)> chosen;

    Ref<ChoiceView> setChoice, periodChoice;
    std::array<Ref<ParameterChartPanel>, std::tuple_size_v<ParameterSet>> charts;

    /// Shows other values or another period.
    void Select(ParameterSetKind set, PeriodKind period);
    ParameterSetKind SelectedSet() const { return set_; }
    PeriodKind SelectedPeriod() const { return period_; }

private:
    void Refresh(const Ref<ITank>& tank) override;
    void ShowChoices();
    void ShowOverviewChoices(const Ref<ITank>& tank);

    ParameterSetKind set_ = ParameterSetKind::General;
    PeriodKind period_ = PeriodKind::ThirtyDays;
    std::optional<ParameterSet> shownOverview_;   ///< what the charts' own choices show
    bool hasChoices_ = false;
};

}
