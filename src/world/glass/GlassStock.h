#pragma once

/// The content of a tank's glass: the surroundings that it reflects, and the wall backgrounds.
namespace game::GlassStock {

/// Gives the render manager its glass textures and its caustics material, adds the `WallBackgroundRegistry`, and registers the addresses of the pictures.
void AddToScene();

}
