#pragma once
#include "text/language/TextOrder.h"
#include <cstdint>

namespace game {

/// The order that the player chose in a list's header. The numbers are fixed; those that have no name here select the default order.
enum class SortCode : std::uint8_t {
    Default,
    NameAscending,
    NameDescending,
    SizeAscending = 5,
    SizeDescending,
    StressAscending,
    StressDescending
};

constexpr SortDirection DirectionOf(SortCode code) { return std::uint8_t(code) % 2 ? SortDirection::Ascending : SortDirection::Descending; }

}
