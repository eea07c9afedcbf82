#pragma once

/// The devices that come with the game, and what goes into them.
namespace game::DeviceStock {

/// Puts the `ContentAssetHolder` into the current world; its pictures are drawn at first use. Does nothing when the world has one.
void AddToScene();

}
