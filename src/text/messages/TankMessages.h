#pragma once
#include "text/messages/Message.h"

namespace game {

// The lines of a tank's card.

inline constexpr Message<Text> VolumeLine{"Tank.Volume"};
inline constexpr Message<Text> SizeLine{"Tank.Size"};

inline constexpr Message<std::int32_t> FishLine{"Tank.Fish"};
inline constexpr Message<std::int32_t> DecorationLine{"Tank.Decorations"};
/// Decorations other than plants and corals.
inline constexpr Message<std::int32_t> LifelessLine{"Tank.Lifeless"};
// The number of filters; the second line is for tanks in which none is running.
inline constexpr Message<std::int32_t> FilterLine{"Tank.Filters"};
inline constexpr Message<std::int32_t> IdleFilterLine{"Tank.Filters.Idle"};

// How many there are, and their stress in per cent.
inline constexpr Message<std::int32_t, Text> FishStressLine{"Tank.Fish.Stress"};
inline constexpr Message<std::int32_t, Text> PlantStressLine{"Tank.Plants.Stress"};
inline constexpr Message<std::int32_t, Text> CoralStressLine{"Tank.Corals.Stress"};

}
