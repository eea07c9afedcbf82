#pragma once
#include <cstdint>

namespace game {

/// How a colony of bacteria fared in the last step: what it did, or what stops it. The numbers are fixed.
enum class ColonyStatus : std::int32_t { Growing = 1, Feeding, Idle, Temperature, Oxygen, Ph, Food };

}
