#pragma once
#include "world/rooms/stock/RoomPlan.h"

/// The game's rooms. Saved tanks hold the index of their stand, so the order of the stands never changes.
namespace game::RoomPlans {

/// Sage walls and oak: a sideboard, and space along the right wall for the largest tank.
RoomPlan Lounge();
/// Brick and walnut: a cabinet between bookcases, and space along the right wall.
RoomPlan Library();

}
