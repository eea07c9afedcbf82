#pragma once
#include "rendering/stock/RenderStock.h"

namespace game::RoomStock {

/// Adds the `RoomRegistry` with the game's rooms, and gives the render manager the materials of rooms. Calling it again does nothing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
