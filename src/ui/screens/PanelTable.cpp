#include "ui/screens/PanelTable.h"

namespace game {

std::span<const PanelRow> GetPanelTable() { return {}; }

}
