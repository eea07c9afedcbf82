#pragma once
#include "engine/assets/Texture2D.h"
#include <functional>

/// The textures of the image filters.
namespace game::FilterStock {

/// Registers the presets' strips and the pattern with the current world. They are painted when a filter first asks for them.
void RegisterTextures();
/// Returns a strip for `LookupFilter` that turns each colour into another.
Ref<engine::Texture2D> PaintStrip(const std::function<engine::Color(const engine::Vector3& colour)>& recolour);

}
