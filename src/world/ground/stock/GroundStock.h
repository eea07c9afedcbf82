#pragma once

/// The ground materials that come with the game.
namespace game::GroundStock {

/// Puts their registry into the current world, and registers the addresses of their textures, which are painted when they are loaded.
void AddToScene();

}
