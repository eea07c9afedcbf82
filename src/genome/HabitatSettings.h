#pragma once
#include "base/Ranges.h"
#include <cstdint>

namespace game {

/// The floor under `HabitatSettings::toleranceValue`.
enum class ToleranceMode : std::int32_t {
    LowFloor,    ///< at least 0.05
    HighFloor,   ///< at least 0.1
    NoFloor
};

/// How fast a creature suffers in unsuitable water and recovers in good water. `Unset` counts as `Average`.
enum class PaceCode : std::int32_t { Unset, VeryHardy, Hardy, Average, Delicate, VeryDelicate };

enum class Habit : std::int32_t {
    Swimming,
    Clinging   ///< holds on to surfaces and takes no pellets
};

/// The water that a species needs, and how it lives. A range whose `hasSpan` is false asks for nothing.
struct HabitatSettings {
    FloatRange phRange;
    FloatRange temperatureRange;         ///< degrees Celsius
    FloatRange gravityRange;             ///< specific gravity at 25 degrees
    FloatRange generalHardnessRange;     ///< German degrees
    FloatRange carbonateHardnessRange;   ///< German degrees
    FloatRange spareRange;               ///< the spare fields are bred and otherwise unused
    std::int32_t firstSpareCount = 0;
    std::int32_t spareCode = 0;
    ToleranceMode toleranceMode = ToleranceMode::LowFloor;
    Habit habit = Habit::Swimming;
    PaceCode paceCode = PaceCode::Unset;
    float toleranceValue = 0;
    std::int32_t secondSpareCount = 0;
    bool isPredator = false;   ///< may eat other creatures

    bool operator==(const HabitatSettings&) const = default;
};

}
