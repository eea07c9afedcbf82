#pragma once
#include <cstdint>

namespace game {

/// The parts of a tank's water that a reset affects. The flags are combined with |.
enum class WaterReset : std::uint32_t {
    Parameters = 1,   ///< all values return to those of new water
    FishStress = 2,
    DecorationStress = 4,
    History = 8,    ///< the sample log and the changes of the last day
    Devices = 16,   ///< filters and the clock
};
constexpr WaterReset operator|(WaterReset a, WaterReset b) { return WaterReset(std::uint32_t(a) | std::uint32_t(b)); }
constexpr bool Includes(WaterReset all, WaterReset one) { return (std::uint32_t(all) & std::uint32_t(one)) != 0; }

}
