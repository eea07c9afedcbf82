#pragma once
#include "api/kinds/ParameterKind.h"
#include "ui/lists/ListAdapter.h"
#include "ui/screens/water/ParameterChartPanel.h"
#include "ui/screens/water/WaterPage.h"

namespace game {

class ParameterCell final : public ListCell {
public:
    Ref<TextLabel> value;
};

/// All values of a tank's water by name, and the last month of the chosen one.
class ParameterListPage final : public WaterPage {
public:
    /// Fills the free height of a column.
    static Ref<ParameterListPage> AddTo(const Box& at);

    Ref<ListAdapter<ParameterKind, ParameterCell>> list;
    Ref<ParameterChartPanel> chart;
    Ref<TextLabel> description;

    /// Shows another value. One that isn't listed changes nothing.
    void Select(ParameterKind kind);
    /// `None` before the first tank.
    ParameterKind Selected() const { return selected_; }

private:
    void Refresh(const Ref<ITank>& tank) override;
    void ShowSelected(const Ref<ITank>& tank);
    void Fill(ParameterCell& cell, ParameterKind kind) const;

    ParameterKind selected_ = ParameterKind::None;
};

}
