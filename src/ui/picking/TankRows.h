#pragma once
#include "ui/lists/RecordList.h"

namespace game {

/// How lists show tanks.
extern const ListFacts<ITank> TankRows;

namespace TankTexts {
/// Length, width and height in the player's unit.
Text Size(const TankShape& shape, ServiceContainer& context);
Text Volume(const TankShape& shape, ServiceContainer& context);
/// What is in the tank, and how it is doing if its water is simulated: several lines.
Text Summary(const ITank& tank);
/// Whose tank it is.
Text Status(const ITank& tank);
}

/// Returns the picture that lists show of the tank.
Ref<GraphicStyle> TankPicture(const ITank& tank);

}
