#pragma once
#include "ui/lists/RecordList.h"

namespace game {

/// How lists show tanks.
extern const ListFacts<ITank> TankRows;
/// How lists show tanks from which one is picked: any tank, and one into which something can be put.
extern const ListFacts<ITank> PickedTankRows;
extern const ListFacts<ITank> TargetTankRows;

namespace TankTexts {

/// `Size` and `Volume` are in the player's units, and rounded as this kind of tank is.
Text Size(const TankShape& shape, const TankData& data, ServiceContainer& context);
Text Volume(const TankShape& shape, const TankData& data, ServiceContainer& context);
/// Whose tank it is.
Text Status(const ITank& tank);
/// Several lines: its kind, its size, and what lives in it; how that is doing only if the water is simulated.
Text Summary(const ITank& tank);

}

}
