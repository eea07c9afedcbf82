#pragma once
#include <cstdint>

namespace game {

/// The amounts by which game time advances. The numbers are stored.
enum class TimeSpanKind : std::int32_t {
    None,   ///< a live tick of one minute
    Hour,
    Day,
    Week,
    Second,
    HourStep,   ///< one hour of a longer run of hours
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
