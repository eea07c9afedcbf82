#pragma once
#include "ui/panels/ScreenHead.h"
#include "ui/panels/TankDetailsRequest.h"
#include "ui/views/PageTabs.h"

namespace game {

class FiltersPage;
class RegulationPage;
class TankWaterReadout;
class WaterChartPanel;

/// A tank's water, filters, devices and inhabitants. Each page is built when it is first shown, and follows the tank by itself.
class TankDetailsScreen final : public TankDetailsView {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<TabBar> tabs;
    Ref<engine::GameObject> alert;   ///< active while a filter needs care
    Ref<TextLabel> alertLabel;
    Ref<TabBar> waterViews;   ///< active on the page about the water

    // The pages, which are null until they are first shown
    Ref<TankWaterReadout> values;
    Ref<WaterChartPanel> history;
    Ref<FiltersPage> filters;
    Ref<RegulationPage> devices;
    Ref<PageTabs> inhabitants;

    static void Build(engine::GameObject& object);
    void Refresh() override;
    void ShowPage(DetailsPage page) override;
    void ShowWater(WaterView view) override;

    void OnEnable() override { Follow(true); }
    void OnDisable() override;
    void LateUpdate() override;

protected:
    void OnClosing() override;

private:
    /// What fills the screen below its head.
    enum class Place : std::uint8_t { Values, History, Filters, Devices, Inhabitants };

    void ShowTabs();
    void Show(Place place);
    void BuildPlace(Place place, const Box& at);
    void Follow(bool subscribes);
    void OnFiltersChanged() { hasNewAlert_ = true; }
    void OnTimePassed(std::optional<TimeSpanKind>) { hasNewAlert_ = true; }

    std::array<Ref<engine::GameObject>, 5> places_;
    bool hasNewAlert_ = false;
};

}
