#pragma once
#include "ui/kit/Box.h"

namespace game {

class ModePanel;
enum class UiMode : std::uint8_t;

/// The bars, brushes and hints over the living tank. They are rows of `ui/screens/PanelTable.cpp`.
namespace Tools {

using Builder = Ref<ModePanel>(const Box& at);

// Where the player can go from here
Builder BuildFreeGameBar;
Builder BuildStagedGameBar;
Builder BuildDiveBar;
Builder BuildStageTankBar;
Builder BuildEditorBar;
Builder BuildStageTankEditorBar;
Builder BuildCareBar;
Builder BuildIdleBar;

// What the buttons of the mouse do in the editors
Builder BuildGroundBrushBar;
Builder BuildDressingBrushBar;

Builder BuildControlHints;
bool HasControlHints(UiMode mode);
Builder BuildTankTime;
Builder BuildFoundFish;
Builder BuildDiveMap;

}

}
