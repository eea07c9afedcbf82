#pragma once
#include "engine/assets/Mesh.h"

/// Puts together how far each bone moves a vertex. The shares add up to 1.
namespace game::BoneShares {

inline engine::BoneWeight Only(int bone) { return {.bones = {bone}, .weights = {1}}; }
/// `bone` gets the share, and `rest` what remains.
inline engine::BoneWeight Split(int bone, float share, int rest) { return {.bones = {bone, rest}, .weights = {share, 1 - share}}; }
/// Interpolates between two weights: `from` at a share of 0, `to` at 1. Of more than four bones, those with the least weight are dropped.
engine::BoneWeight Blend(const engine::BoneWeight& from, const engine::BoneWeight& to, float share);

}
