#pragma once
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"

namespace game {

class SignCanvas;
enum class DiveSiteCode : std::uint8_t;

/// Drawn pictures for the catalogue's entries that have neither a model nor a texture to show.
namespace Signs {

using Drawing = void (*)(SignCanvas& canvas, const engine::Color& main);

// Each returns a new texture.
Ref<engine::Texture> Paint(Drawing drawing, const engine::Color& main);
Ref<engine::Texture> OfDiveSite(DiveSiteCode site);

void Tank(SignCanvas& canvas, const engine::Color& main);
void FramedPicture(SignCanvas& canvas, const engine::Color& main);

}

}
