#pragma once
#include "ui/panels/UiManager.h"

namespace game {

/// All screens of the game, by number. A new screen is one row.
std::span<const ScreenRow> GetScreenTable();

}
