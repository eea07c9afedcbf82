#pragma once
#include <cstdint>

namespace game {

/// Whether the screens can offer an action on a decoration or its coating. The numbers are fixed.
enum class DecorationCheck : std::uint8_t {
    Possible,
    WrongWaterMode,   ///< the action needs the tank's water to be simulated, or not to be
    NotApplicable,
    Locked
};

constexpr DecorationCheck PossibleIf(bool applies) { return applies ? DecorationCheck::Possible : DecorationCheck::NotApplicable; }

}
