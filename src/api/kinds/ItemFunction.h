#pragma once
#include <cstdint>

namespace game {

/// What a filter's medium does to the water. The numbers are stored.
enum class ItemFunction : std::uint8_t {
    WasteFiltration,   ///< holds waste back mechanically
    ChlorineRemoval,
    ChloramineRemoval,
    AmmoniaRemoval,
    NitrateRemoval,
    TanninRemoval,
    Nitrification,          ///< surface for ammonia and nitrite bacteria
    Denitrification,        ///< surface for nitrate bacteria
    CarbonDioxideRemoval,   ///< in the skimmer's air
    WasteSkimming,          ///< foams waste out, better in salt water
    Oxygenation,            ///< the skimmer's air
    WasteRemoval,           ///< takes waste out chemically
};
inline constexpr int ItemFunctionCount = 12;

}
