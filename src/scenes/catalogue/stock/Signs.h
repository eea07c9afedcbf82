#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"

namespace game {

class SignCanvas;
enum class DiveSiteCode : std::uint8_t;
enum class WaterTypes : std::uint8_t;

/// Drawn pictures for the catalogue's entries that have neither a model nor a texture to show.
namespace Signs {

using Drawing = void (*)(SignCanvas& canvas, const engine::Color& main);

// Each returns a new texture.
Ref<engine::Texture> Paint(Drawing drawing, const engine::Color& main);
/// The colour depends on the type of water.
Ref<engine::Texture> OfCreature(Drawing drawing, WaterTypes waters);
Ref<engine::Texture> OfDiveSite(DiveSiteCode site);

void Crab(SignCanvas& canvas, const engine::Color& main);
void Swimmer(SignCanvas& canvas, const engine::Color& main);
void Tank(SignCanvas& canvas, const engine::Color& main);
void FramedPicture(SignCanvas& canvas, const engine::Color& main);

}

}
