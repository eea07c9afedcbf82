#pragma once
#include <cstdint>

namespace game {

/// Which part lights a tank: its lamps if it has any, otherwise the bar light. The numbers are stored.
enum class LightingKind : std::uint8_t { Bar = 1, Lamps };

/// A setting that the lighting only keeps: the scene decides which numbers it accepts and what they do. The numbers are stored.
enum class LightingMode : std::uint8_t { Standard };

}
