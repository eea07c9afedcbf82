#pragma once
#include <cstdint>

namespace game {

/// Groups of items that affect the water without being a process. `Light` and `Waste` represent the parameters of those names.
enum class SourceGroup : std::int32_t { Decoration, WallBackground, Dressing, Ground, WaterFilter, Light, Waste };
inline constexpr int SourceGroupCount = int(SourceGroup::Waste) + 1;

constexpr bool StandsForParameter(SourceGroup group) { return group == SourceGroup::Light || group == SourceGroup::Waste; }

}
