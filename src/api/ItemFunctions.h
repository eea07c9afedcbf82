/*
 * Packs filter media functions into a 32-bit mask, one bit for each enum number, so that
 * membership tests and unions are single bit operations. The named constants below are such sets,
 * built at compile time. ValueOf stands apart from them and looks a function up in two parallel
 * lists.
 */
#pragma once
#include "api/kinds/ItemFunction.h"
#include <algorithm>
#include <initializer_list>
#include <optional>
#include <span>

namespace game {

/// A set of filter media functions. Unknown values are never members.
class ItemFunctionSet {
public:
    constexpr ItemFunctionSet(std::initializer_list<ItemFunction> functions) {
        for (auto function : functions) bits_ |= BitOf(function);
    }
    constexpr ItemFunctionSet operator|(const ItemFunctionSet& other) const {
        auto both = *this;
        both.bits_ |= other.bits_;
        return both;
    }
    constexpr bool Has(ItemFunction function) const { return (bits_ & BitOf(function)) != 0; }
    // False for an empty span, since no function in it can match.
    constexpr bool HasAny(std::span<const ItemFunction> functions) const {
        return std::any_of(functions.begin(), functions.end(), [this](auto function) { return Has(function); });
    }

private:
    // The range check keeps the shift within the mask and gives unknown values no bit, so adding
    // them changes nothing and Has returns false. WasteRemoval, number 11, gives 2048.
    static constexpr std::uint32_t BitOf(ItemFunction function) { return int(function) < ItemFunctionCount ? 1u << int(function) : 0; }
    std::uint32_t bits_ = 0;
};

/// The functions grouped by their effect.
namespace ItemFunctions {
using enum ItemFunction;
// AmmoniaRemoval is 3 and Nitrification 6, so the mask is 8 + 64 = 72.
inline constexpr ItemFunctionSet LowersAmmonia{AmmoniaRemoval, Nitrification};
inline constexpr ItemFunctionSet LowersNitrite{Nitrification};
inline constexpr ItemFunctionSet LowersNitrate{NitrateRemoval, Denitrification};
inline constexpr ItemFunctionSet LowersWaste{WasteFiltration, WasteSkimming, WasteRemoval};
inline constexpr ItemFunctionSet LowersChlorine{ChlorineRemoval};
inline constexpr ItemFunctionSet LowersChloramine{ChloramineRemoval};
inline constexpr ItemFunctionSet LowersTannin{TanninRemoval};
inline constexpr ItemFunctionSet LowersCarbonDioxide{CarbonDioxideRemoval};
inline constexpr ItemFunctionSet RaisesOxygen{Oxygenation};
inline constexpr ItemFunctionSet FiltersWaste{WasteFiltration, WasteRemoval};
inline constexpr ItemFunctionSet SkimsWaste{WasteSkimming};
// Grouped by method
inline constexpr ItemFunctionSet FiltersMechanically{WasteFiltration, WasteSkimming, Oxygenation};
inline constexpr ItemFunctionSet FiltersChemically{ChlorineRemoval, ChloramineRemoval, AmmoniaRemoval,
                                                   NitrateRemoval,  TanninRemoval,     WasteRemoval};
// The three groups by method don't overlap, and CarbonDioxideRemoval is in none of them.
inline constexpr ItemFunctionSet HousesBacteria{Nitrification, Denitrification};

/// Returns the element of `values` at the index that `function` has in `functions`, or nothing.
template <class T> std::optional<T> ValueOf(ItemFunction function, std::span<const ItemFunction> functions, std::span<const T> values) {
    // Stops at the shorter list, so a function without a matching value yields nothing; of
    // duplicates, the first one counts.
    for (std::size_t i = 0; i < std::min(functions.size(), values.size()); ++i)
        if (functions[i] == function) return values[i];
    return std::nullopt;
}
}

}
