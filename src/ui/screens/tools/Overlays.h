#pragma once
#include "ui/kit/Box.h"

namespace game {

class ModePanel;

/// What lies over the scene itself. They are rows of `ui/screens/PanelTable.cpp`; the pointer's surface comes first, since it lies lowest.
namespace Overlays {

using Builder = Ref<ModePanel>(const Box& at);

Builder BuildScenePointer;
/// Corners around the selected fish.
Builder BuildFishOverlay;
/// Moving or turning: what the gizmo does with the selected decoration.
Builder BuildDecorationOverlay;
/// A ring in the middle of the diver's view, which fills up while a fish is observed.
Builder BuildDiverSight;
/// A handle with which the player moves the selected lamp.
Builder BuildLampOverlay;

}

}
