#pragma once
#include "models/stock/PaintLayer.h"

/// The textures that canes and trees wear without a bake: `u` runs around a stalk or branch and `v` along it.
namespace game::BranchTextures {

/// Green bamboo in the left half, dried bamboo in the right.
TextureLayer Bamboo(int size);
/// Wood with a twisting grain, splits and a few knots. Moss covers some of it.
TextureLayer MossyWood(int size, const Palette& bark, const Palette& moss);
/// The knobbly rind of a branching coral.
TextureLayer CoralRind(int size, const Palette& palette);
/// For the leaves of a tree: moss or polyps.
TextureLayer Tuft(const Palette& palette);

}
