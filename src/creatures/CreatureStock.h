#pragma once

/// This folder's content.
namespace game::CreatureStock {

/// Gives the render manager its templates for skin and fins, and puts the catalogue of stamps into the current world.
/// Requires the render manager. Calling it again does nothing.
void AddToScene();

}
