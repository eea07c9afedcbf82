#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include <array>

namespace game {

/// How far back a chart of the water's history reaches. The numbers are fixed.
enum class PeriodKind : std::uint8_t { ThirtyDays, TwentyDays, TenDays, OneDay };

namespace PeriodKinds {

inline constexpr std::array All{PeriodKind::ThirtyDays, PeriodKind::TwentyDays, PeriodKind::TenDays, PeriodKind::OneDay};

/// An unknown period lasts one day.
constexpr std::uint32_t Seconds(PeriodKind period) {
    constexpr auto Day = SecondsOf(TimeSpanKind::Day);
    switch (period) {
        case PeriodKind::ThirtyDays: return 30 * Day;
        case PeriodKind::TwentyDays: return 20 * Day;
        case PeriodKind::TenDays: return 10 * Day;
        default: return Day;
    }
}

constexpr std::string_view NameKey(PeriodKind period) {
    switch (period) {
        case PeriodKind::ThirtyDays: return "Water.ThirtyDays";
        case PeriodKind::TwentyDays: return "Water.TwentyDays";
        case PeriodKind::TenDays: return "Water.TenDays";
        case PeriodKind::OneDay: return "Water.OneDay";
    }
    return CommonKeys::Unknown;
}

inline Text NameText(PeriodKind period, ServiceContainer& context) { return LocalizedText::Create(NameKey(period), context); }

}

}
