#pragma once
#include "api/IUnitChoices.h"
#include "text/measures/Unit.h"
#include "ui/lists/RecordList.h"
#include "ui/service/UiService.h"
#include <cmath>

// What the rows of fish and decorations show alike. Include it only in source files.

namespace game {

/// A length in the player's unit. Only short ones have decimals.
inline Text SizeOf(float size, ServiceContainer& context) {
    const Unit unit(context.Resolve<IUnitChoices>().Units().length);
    const double shown = unit.ToDisplay(size);
    const bool isWhole = std::abs(shown - std::round(shown)) < 0.05;
    return unit.WithNumber(shown, shown < 10 && !isWhole ? 1 : 0, context);
}

// The controllers of both
inline constexpr auto Fishes = [](const UiService& ui) -> auto& { return *ui.fish; };
inline constexpr auto Decorations = [](const UiService& ui) -> auto& { return *ui.decorations; };

inline constexpr GridLayout RecordLayout{.rowHeight = 84};
inline constexpr Extent RecordPictureSize{.width = 96, .height = 68};

}
