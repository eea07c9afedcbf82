#pragma once
#include "genome/FishDesign.h"
#include "genome/species/SkinFacts.h"

namespace game {

/// The last step of `DrawDesign`: gives a design that has all its shapes its styles, patterns, scales and textures.
/// Throws `ArgumentError` for a style that the facts don't define, a band that lies on no fin, and more than two kinds of scales.
void DrawSkin(FishDesign& design, const SkinFacts& facts);

}
