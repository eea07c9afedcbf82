#pragma once
#include "api/kinds/TimeSpanKind.h"
#include <cstdint>

namespace game {

/// How `WaterBody::Advance` runs the processes and records their changes.
enum class AdvanceMode : std::uint8_t {
    Normal,     ///< all processes run; the changes replace those of the last day
    LiveTick,   ///< only gas and heat exchange, carbonate equilibrium, gas feeds and metabolism run; nothing is recorded
    HourStep,   ///< all processes run; the changes accumulate and are published once they cover a day
};

constexpr AdvanceMode AdvanceModeOf(TimeSpanKind kind) {
    switch (kind) {
        case TimeSpanKind::None: return AdvanceMode::LiveTick;
        case TimeSpanKind::HourStep: return AdvanceMode::HourStep;
        default: return AdvanceMode::Normal;
    }
}

}
