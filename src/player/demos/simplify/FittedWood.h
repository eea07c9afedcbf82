#pragma once

namespace game {

/// Draws a piece of wood inside the boxes that are fitted to its parts, in `fitted-wood.png`. Needs the demo world.
void DrawFittedWood();

}
