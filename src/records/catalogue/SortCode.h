#pragma once
#include "text/language/TextOrder.h"
#include <cstdint>

namespace game {

/// The order that the player chose in a list's header. The numbers are fixed; those that have no name here select the default order.
enum class SortCode : std::uint8_t {
    Default,
    NameAscending,
    NameDescending,
    GivenNameAscending,   ///< the name that the player gave
    GivenNameDescending,
    SizeAscending,
    SizeDescending,
    StressAscending,
    StressDescending
};

constexpr SortDirection DirectionOf(SortCode code) { return std::uint8_t(code) % 2 ? SortDirection::Ascending : SortDirection::Descending; }

/// The number under which a screen keeps the sort order of one of its lists.
using SortedListId = std::uint8_t;

/// Returns the order that a list starts with.
constexpr SortCode DefaultSortCode(SortedListId list) {
    const bool showsInhabitants = list == 6 || list == 7 || list == 10;
    const bool isAlphabetical = list == 8 || list == 9 || list == 22;
    return showsInhabitants ? SortCode::StressDescending : isAlphabetical ? SortCode::NameAscending : SortCode::Default;
}

}
