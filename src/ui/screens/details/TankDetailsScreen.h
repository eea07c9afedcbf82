#pragma once
#include "ui/panels/ScreenHead.h"
#include "ui/panels/TankDetailsRequest.h"
#include "ui/views/PageTabs.h"
#include "ui/views/TankTimeView.h"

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
    Ref<TankTimeView> time;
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
    void ShowWater(WaterView view, std::optional<PeriodKind> period = {}) override;

protected:
    void OnClosing() override;

private:
    /// What fills the screen below its head.
    enum class Place : std::uint8_t { Values, History, Filters, Devices, Inhabitants };

    void ShowTabs();
    void Show(Place place);
    void BuildPlace(Place place, const Box& at);

    std::array<Ref<engine::GameObject>, 5> places_;
};

}
