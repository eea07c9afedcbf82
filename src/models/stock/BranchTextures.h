#pragma once
#include "models/stock/PaintLayer.h"

/// The textures that canes and trees wear without a bake: `u` runs around a stalk or branch and `v` along it.
namespace game::BranchTextures {

/// Green bamboo in the left half, dried bamboo in the right.
TextureLayer Bamboo(int size);
/// Bare wood with a twisting grain, splits and a few knots.
TextureLayer WeatheredWood(int size, const Palette& palette);
/// The knobbly rind of a branching coral.
TextureLayer CoralRind(int size, const Palette& palette);
/// For the leaves of a tree: moss or polyps.
TextureLayer Tuft(const Palette& palette);

}
