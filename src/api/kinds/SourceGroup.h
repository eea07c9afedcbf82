#pragma once
#include <cstdint>

namespace game {

/// What stands in a tank and acts on its water without being a process. The last two stand for the parameter itself.
enum class SourceGroup : std::int32_t { Decoration, WallBackground, Dressing, Ground, WaterFilter, Light, Waste };
inline constexpr int SourceGroupCount = 7;

constexpr bool StandsForParameter(SourceGroup group) { return group == SourceGroup::Light || group == SourceGroup::Waste; }

}
