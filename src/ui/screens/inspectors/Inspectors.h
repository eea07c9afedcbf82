#pragma once
#include "ui/kit/Box.h"

namespace game {

class ModePanel;

/// The inspectors: what the player has selected, or else what the tank has of that kind. They are rows of `ui/screens/PanelTable.cpp`.
/// A topic's file holds their facts.
namespace Inspectors {

using Builder = Ref<ModePanel>(const Box& at);

// Fish, decorations and lamps: the selected one, or all of the tank
Builder BuildFish;
Builder BuildFishTank;
Builder BuildDecoration;
Builder BuildStageDecoration;   ///< of a stage's own tank, where less can be changed
Builder BuildDecorationTank;
Builder BuildStageDecorationTank;
Builder BuildLamp;
Builder BuildLamps;
Builder BuildBarLight;

// What a tank has one of
Builder BuildGround;
Builder BuildDressing;
Builder BuildWallBackground;
Builder BuildRoom;

// The game
Builder BuildStage;
Builder BuildWatching;
Builder BuildDiveWatching;   ///< under water there is no room to walk through

}

}
