#pragma once
#include "ui/views/TankPanels.h"

namespace game {

/// All panels over the living tank. A new panel is one row. Those of one place stand in the order of their rows.
std::span<const PanelRow> GetPanelTable();

}
