#pragma once
#include <cstdint>

namespace game {

// clang-format off
/// What a filter medium does to the water. The numbers are stored.
enum class ItemFunction : std::uint8_t {
    WasteFiltration,        ///< holds waste back mechanically
    ChlorineRemoval,
    ChloramineRemoval,
    AmmoniaRemoval,
    NitrateRemoval,
    TanninRemoval,
    Nitrification,          ///< surface for ammonia and nitrite bacteria
    Denitrification,        ///< surface for nitrate bacteria
    CarbonDioxideRemoval,   ///< from the skimmer's air
    WasteSkimming,          ///< foams waste out, better in salt water
    Oxygenation,            ///< by the skimmer's air
    WasteRemoval,           ///< removes waste chemically
};
// clang-format on
inline constexpr int ItemFunctionCount = int(ItemFunction::WasteRemoval) + 1;

}
