#pragma once
#include "text/measures/SizeText.h"
#include "ui/lists/RecordList.h"
#include "ui/service/UiService.h"

// What the rows of fish and decorations show alike. Include it only in source files.

namespace game {

// The controllers of both
inline constexpr auto Fishes = [](const UiService& ui) -> auto& { return *ui.fish; };
inline constexpr auto Decorations = [](const UiService& ui) -> auto& { return *ui.decorations; };

inline constexpr GridLayout RecordLayout{.rowHeight = 84};
inline constexpr Extent RecordPictureSize{.width = 96, .height = 68};

}
