#pragma once
#include <cstdint>

namespace game {

/// What the player is looking at. The numbers are fixed.
enum class TargetKind : std::uint8_t { None, Tank, DiveSite, ReadyMadeTank };

}
