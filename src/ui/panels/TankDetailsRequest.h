#pragma once
#include "tank/ITank.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

/// The pages of the tank's details. The numbers are fixed.
enum class DetailsPage : std::uint8_t { Water, Filters, Devices, Inhabitants };
/// What the page about the water shows. The numbers are fixed.
enum class WaterView : std::uint8_t { Values, History };

struct TankDetailsRequest final : ScreenRequest {
    const Ref<ITank> tank;
    const DetailsPage page;
    const WaterView water;   ///< for the page about the water, if the details open there

    TankDetailsRequest(const Ref<ITank>& tank, DetailsPage page, WaterView water = WaterView::Values)
        : ScreenRequest(tank->Context(), ScreenId::TankDetails), tank(tank), page(page), water(water) {}
};

/// The open details of a tank.
class TankDetailsView : public ScreenPanel<TankDetailsRequest> {
public:
    virtual void ShowPage(DetailsPage page) = 0;
    /// Shows the page about the water.
    virtual void ShowWater(WaterView view) = 0;
};

}
