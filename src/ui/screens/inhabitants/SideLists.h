#pragma once
#include "ui/kit/Box.h"

namespace game {

class ModePanel;

/// The lists beside the tank, as `PanelTable` builds them.
namespace SideLists {

Ref<ModePanel> BuildSpecies(const Box& at);
Ref<ModePanel> BuildDecorations(const Box& at);
// What a stage has in store for its tank
Ref<ModePanel> BuildStoredFish(const Box& at);
Ref<ModePanel> BuildStoredDecorations(const Box& at);

}

}
