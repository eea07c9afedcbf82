#pragma once
#include "creatures/walkers/WalkerSettings.h"

/// The order of the bones in a walker's skin. A limb's index is that of its first bone.
namespace game::WalkerBones {

inline constexpr std::size_t LegPairs = 4;
inline constexpr std::size_t Root = 0;
inline constexpr std::size_t Count = 47;

/// Pairs count from the front.
constexpr std::size_t Leg(WalkerSide side, std::size_t pair) { return 1 + 8 * pair + (side == WalkerSide::First ? 4 : 0); }
constexpr std::size_t Blend(WalkerSide side) { return side == WalkerSide::First ? 33 : 34; }
constexpr std::size_t Arm(WalkerSide side) { return side == WalkerSide::First ? 35 : 41; }

}
