#pragma once
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/views/TabBar.h"
#include "ui/views/TankTimeView.h"

namespace game {

class ParameterListPage;
class WaterGuidePanel;

/// The values of a tank's water, and a guide to what changes them. When the player changes the page, the new one shows the same value.
class WaterParameterScreen final : public ScreenPanel<WaterParameterRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<TabBar> tabs;
    Ref<TankTimeView> time;
    Ref<ParameterListPage> list;
    Ref<WaterGuidePanel> guide;

    static void Build(engine::GameObject& object);
    void Refresh() override;

protected:
    void OnClosing() override;

private:
    /// Shows on the page what the other one has selected.
    void SwitchTo(ParameterPage page);
    void ShowPage(ParameterPage page);

    std::array<Ref<engine::GameObject>, 2> places_;
};

}
