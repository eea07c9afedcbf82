#pragma once
#include "tank/readings/PeriodKinds.h"
#include "ui/fields/ChoiceView.h"
#include "ui/views/LineChart.h"

namespace game {

class ITank;
enum class ParameterKind : std::int32_t;

/// A chart of one value of the water over the last days. Its hover text tells what changed the value.
class ParameterChartPanel final : public HoverView {
public:
    static Ref<ParameterChartPanel> AddTo(const Box& at);

    Ref<TextLabel> title;
    Ref<ChoiceView> choice;           ///< in place of the title where the player can choose the value; inactive
    Ref<TextLabel> value;             ///< the present one
    Ref<TextLabel> highest, lowest;   ///< the ends of the scale
    Ref<TextLabel> periodStart, periodEnd;
    Ref<LineChart> chart;
    /// Called when the player clicks the panel. May be empty.
    std::function<void(ParameterKind kind)> clicked;

    /// Does nothing for a parameter without a quantity.
    void Show(const Ref<ITank>& tank, ParameterKind kind, PeriodKind period);

    Text GetHoverText() const override;

private:
    void OnClick();

    WeakRef<ITank> tank_;
    ParameterKind kind_{};
};

}
