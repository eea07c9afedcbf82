#pragma once
#include <cstdint>

namespace game {

/// What of a tank's water begins anew; several are combined by |.
enum class WaterReset : std::uint32_t {
    Parameters = 1,   ///< new water
    FishStress = 2,
    DecorationStress = 4,
    History = 8,    ///< the measured values of the last days
    Devices = 16,   ///< filters and the clock
};
constexpr WaterReset operator|(WaterReset a, WaterReset b) { return WaterReset(std::uint32_t(a) | std::uint32_t(b)); }
constexpr bool Includes(WaterReset all, WaterReset one) { return (std::uint32_t(all) & std::uint32_t(one)) != 0; }

}
