#pragma once
#include <cstdint>

namespace game {

/// How far game time moves at once. The numbers are stored.
enum class TimeSpanKind : std::int32_t {
    None,   ///< the water settles for a minute
    Hour,
    Day,
    Week,
    Second,
    HourStep,   ///< one of many hours in a row
};

constexpr std::uint32_t SecondsOf(TimeSpanKind kind) {
    switch (kind) {
        case TimeSpanKind::Hour:
        case TimeSpanKind::HourStep: return 3600;
        case TimeSpanKind::Day: return 86400;
        case TimeSpanKind::Week: return 604800;
        case TimeSpanKind::Second: return 1;
        default: return 60;
    }
}

}
