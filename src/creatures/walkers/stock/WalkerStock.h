#pragma once
#include "rendering/stock/RenderStock.h"
#include <string_view>

/// The walkers that come with the game.
namespace game::WalkerStock {

// Saved tanks hold these keys, so they never change.
inline constexpr std::string_view RedClawCrab = "RedClawCrab";   ///< fresh water
inline constexpr std::string_view EmeraldCrab = "EmeraldCrab";   ///< salt water

/// Puts the `WalkerRegistry` into the current world and registers its assets. Requires the render manager.
/// Calling it again does nothing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
