#pragma once
#include <cstdint>

namespace game {

/// The activity of a bacteria colony in the last step, or the condition that made it inactive. The numbers are fixed.
enum class ColonyStatus : std::int32_t { Growing = 1, Feeding, Idle, Temperature, Oxygen, Ph, Food };

}
