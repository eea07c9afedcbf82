#pragma once
#include "tank/ITank.h"
#include "ui/panels/ScreenRequest.h"
#include "water/parameters/QuantityKey.h"

namespace game {

/// The pages of the screen about the water's parameters. The numbers are fixed.
enum class ParameterPage : std::uint8_t { List, Guide };

struct WaterParameterRequest final : ScreenRequest {
    const Ref<ITank> tank;
    const ParameterPage page;
    const QuantityKey entry;   ///< what is shown first; empty: what the player saw last

    WaterParameterRequest(const Ref<ITank>& tank, ParameterPage page, const QuantityKey& entry = {})
        : ScreenRequest(tank->Context(), ScreenId::WaterParameters), tank(tank), page(page), entry(entry) {}
};

}
