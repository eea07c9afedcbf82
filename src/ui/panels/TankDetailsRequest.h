#pragma once
#include "tank/ITank.h"
#include "tank/readings/PeriodKinds.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

/// The pages of the tank's details. The numbers are fixed.
enum class DetailsPage : std::uint8_t { Water, Filters, Devices, Inhabitants };
/// What the page about the water shows. The numbers are fixed.
enum class WaterView : std::uint8_t { Values, History };

struct TankDetailsRequest final : ScreenRequest {
    const Ref<ITank> tank;
    const DetailsPage page;
    // Of the page about the water; empty: as the player saw it last
    const std::optional<WaterView> water;
    std::optional<PeriodKind> period;   ///< of the charts

    TankDetailsRequest(const Ref<ITank>& tank, DetailsPage page, std::optional<WaterView> water = {})
        : ScreenRequest(tank->Context(), ScreenId::TankDetails), tank(tank), page(page), water(water) {}
};

/// The open details of a tank.
class TankDetailsView : public ScreenPanel<TankDetailsRequest> {
public:
    virtual void ShowPage(DetailsPage page) = 0;
    /// Shows the page about the water, its charts perhaps over another period.
    virtual void ShowWater(WaterView view, std::optional<PeriodKind> period = {}) = 0;
};

}
