#pragma once
#include "engine/math/Shapes.h"
#include "world/ground/GroundEntry.h"
#include "world/ground/GroundGrid.h"

/// Each generator overwrites every cell of a grid, and leaves no coating. They draw from `engine::Random`.
/// Saves store only the seed. Changing a formula or the order of random numbers changes players' grounds.
namespace game::GroundGenerators {

struct Hills {
    float low = 0;
    float high = 0;
    float slope = 1;    ///< the factor of the height at the last row
    float extent = 0;   ///< the longer side of the ground; hills get broader above 50
};

struct Layers {
    float base = 0;
    float hillHeight = 0;
    float valleyDepth = 0;
    float slope = 1;   ///< the factor of `base` at the last row
    float heightFrequency = 0;
    float blendFrequency = 0;
    bool sharedOffsets = false;   ///< heights and blend come from the same place of the noise
};

/// The ground of a dive site. Seeds the generator, and afterwards seeds it again from the clock.
void FillPresetNoise(GroundGrid& cells, int seed, const GroundEntry& entry, const GroundMaterial& first, const GroundMaterial& second);
void FillHills(GroundGrid& cells, const Hills& hills, const GroundMaterial& first, const GroundMaterial& second);
/// Raised hills and carved valleys on a ramp.
void FillLayered(GroundGrid& cells, const Layers& layers);
/// Seeds the generator, and draws layers that suit a tank's volume. Returns an offset for the ground's textures.
engine::Vector4 FillSeeded(GroundGrid& cells, int seed, float baseOffset, const engine::Bounds& volume);
engine::Vector4 DrawTextureOffset();

}
