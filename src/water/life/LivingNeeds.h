#pragma once
#include "api/kinds/ParameterKind.h"
#include <array>

/// The values of the water on which inhabitants depend, whatever their species.
namespace game::LivingNeeds {

/// The first five are those for which a species may have ranges of its own.
inline constexpr auto OfFish = [] {
    using enum ParameterKind;
    return std::array{Ph,      Temperature, Salinity,      GeneralHardness, CarbonateHardness, Nitrate, Nitrite,
                      Ammonia, Oxygen,      CarbonDioxide, Chlorine,        Chloramine,        Calcium, Magnesium};
}();
inline constexpr std::size_t OwnRangesOfFish = 5;

inline constexpr auto OfPlants = [] {
    using enum ParameterKind;
    return std::array{Temperature, Salinity, Light, CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency};
}();

inline constexpr auto OfCorals = [] {
    using enum ParameterKind;
    return std::array{Ph, Temperature, Salinity, Light, Ammonia, Nitrate, MineralSufficiency};
}();

/// What also matters to plants and corals, but never stresses them by itself. The water guide lists it.
inline constexpr auto AlsoForPlants = [] {
    using enum ParameterKind;
    return std::array{Ph, CarbonateHardness, GeneralHardness, Calcium, Magnesium};
}();
inline constexpr auto AlsoForCorals = [] {
    using enum ParameterKind;
    return std::array{CarbonateHardness, GeneralHardness, Calcium, Magnesium};
}();

}
