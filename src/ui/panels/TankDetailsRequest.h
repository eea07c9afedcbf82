#pragma once
#include "tank/ITank.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// The pages of the tank's details. The numbers are fixed.
enum class DetailsPage : std::uint8_t { Water, Filters, Devices, Inhabitants };
/// What the page about the water shows. The numbers are fixed.
enum class WaterView : std::uint8_t { Values, History };

struct TankDetailsRequest final : ScreenRequest {
    const Ref<ITank> tank;
    const DetailsPage page;
    const WaterView water;   ///< for the page about the water

    TankDetailsRequest(const Ref<ITank>& tank, DetailsPage page, WaterView water = WaterView::Values)
        : ScreenRequest(tank->Context(), ScreenId::TankDetails), tank(tank), page(page), water(water) {}
};

}
