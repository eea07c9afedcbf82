#pragma once
#include <cstdint>

namespace game {

/// The conditions that relate an item to an argument. The numbers are fixed.
enum class ItemCondition : std::uint8_t {
    Always,       ///< accepts every item
    Suits,        ///< the item suits the argument
    FitsSize,     ///< the item's size fits the argument
    IncludedIn,   ///< the item's tag is in the argument, an inclusion set
    NotExcluded   ///< the item's tag is not in the argument, an exclusion set
};

}
