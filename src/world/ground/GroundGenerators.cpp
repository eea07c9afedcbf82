/*
 * Fills grids from Perlin noise sampled at cell indices, with one field for the height and one for
 * the blend. `FillSeeded` seeds `Random`, draws a `Layers` and hands it to `FillLayered`.
 * `FillPresetNoise` seeds too, while `FillHills` and a direct call of `FillLayered` go on from the
 * state that `Random` is in. Conditional draws and the order of declarations are therefore part of
 * the result.
 */
#include "world/ground/GroundGenerators.h"
#include "core/values/SeededRandom.h"
#include "engine/scene/Random.h"

namespace game::GroundGenerators {

using namespace engine;

namespace {

/// The width of the tank for which the frequencies are chosen.
constexpr float UsualExtent = 50;

Vector2 DrawNoiseOffset() { return {Random::Range(0.0f, 100.0f), Random::Range(0.0f, 100.0f)}; }

struct Noise {
    Vector2 offset;
    float frequency;

    float At(int column, int row) const {
        return Mathf::PerlinNoise(float(column) * frequency + offset.x, float(row) * frequency + offset.y);
    }
};

/// 0 at the front, 1 at the back.
float DepthOf(int row, const GroundGrid& cells) { return Mathf::InverseLerp(0, float(cells.Rows() - 1), float(row)); }

float ReliefOf(const GroundMaterial& first, const GroundMaterial& second, float blend) {
    return Mathf::Lerp(second.reliefHeight, first.reliefHeight, blend);
}

/// Returns the mean height of a cell and the neighbours that it has.
float MeanHeightAround(const GroundGrid& cells, int column, int row) {
    float sum = 0;
    int count = 0;
    for (int x = std::max(column - 1, 0); x <= std::min(column + 1, cells.Columns() - 1); ++x) {
        for (int z = std::max(row - 1, 0); z <= std::min(row + 1, cells.Rows() - 1); ++z) {
            sum += cells.At(x, z).height;
            ++count;
        }
    }
    return sum / float(count);
}

void AddRidges(GroundGrid& cells, const GroundEntry& entry) {
    auto sine = std::sin(entry.ridgeAngle * Mathf::Deg2Rad);
    auto cosine = std::cos(entry.ridgeAngle * Mathf::Deg2Rad);
    GroundGrid ridges(cells.Columns(), cells.Rows());
    ridges.ForEach([&](GroundCell& ridge, int column, int row) {
        // At angle 0 the phase grows with the row alone, so the ridges run along x. Crests lie pi
        // / `ridgeFrequency` cells apart, about 6.3 for a frequency of 0.5.
        auto phase = (sine * float(column) + cosine * float(row)) * entry.ridgeFrequency;
        ridge.height = (1 - std::abs(std::sin(phase))) * entry.ridgeAmplitude;
    });
    // The mean rounds the sharp crests. It reads a grid of its own, so that it meets no ridge that
    // is already smoothed or added.
    cells.ForEach([&](GroundCell& cell, int column, int row) { cell.height += MeanHeightAround(ridges, column, row); });
}

}

void FillPresetNoise(GroundGrid& cells, int seed, const GroundEntry& entry, const GroundMaterial& first, const GroundMaterial& second) {
    Random::InitState(seed);
    auto offset = DrawNoiseOffset();
    Noise heights{offset, Random::Range(0.025f, 0.05f) * 8 * 0.05f};
    Noise blends{offset, Random::Range(0.005f, 0.02f) * 8 * 0.5f};
    cells.ForEach([&](GroundCell& cell, int column, int row) {
        auto blend = Mathf::Clamp01(blends.At(column, row));
        cell = {.height = heights.At(column, row) * entry.heightHigh + 2 * ReliefOf(first, second, blend), .blend = blend};
    });
    if (entry.ridged) AddRidges(cells, entry);
    // Without this, whatever draws from `Random` next would repeat itself after each fill with the
    // same seed.
    Random::InitState(SeededRandom().GetSeed());
}

void FillHills(GroundGrid& cells, const Hills& hills, const GroundMaterial& first, const GroundMaterial& second) {
    auto offset = DrawNoiseOffset();
    auto broadening = 1 / std::max(hills.extent / UsualExtent, 1.0f);
    Noise heights{offset, Random::Range(0.025f, 0.05f) / 0.8f * broadening};
    Noise blends{offset, Random::Range(0.015f, 0.08f) / 0.8f * broadening};
    cells.ForEach([&](GroundCell& cell, int column, int row) {
        auto ramp = Mathf::Lerp(1, hills.slope, DepthOf(row, cells));
        auto blend = Mathf::Clamp01(blends.At(column, row));
        auto hill = Mathf::LerpUnclamped(hills.low, hills.high, heights.At(column, row));
        cell = {.height = hill * ramp + 0.5f * ReliefOf(first, second, blend), .blend = blend};
    });
}

void FillLayered(GroundGrid& cells, const Layers& layers) {
    constexpr float FrequencyUnit = 0.00125f;
    Noise heights{DrawNoiseOffset(), layers.heightFrequency * FrequencyUnit};
    // Must stay below `heights`, whose offset is drawn first. Shared offsets draw two numbers
    // fewer.
    Noise blends{layers.sharedOffsets ? heights.offset : DrawNoiseOffset(), layers.blendFrequency * FrequencyUnit};
    cells.ForEach([&](GroundCell& cell, int column, int row) {
        auto depth = DepthOf(row, cells);
        auto dip = (heights.At(column, row) - 0.5f) * 2;
        // Noise above 0.5 carves and noise below it raises, at the front only half as much as at
        // the back. With `hillHeight` 4, noise of 0.25 raises the first row by 1 and the last by
        // 2.
        auto lowering = dip > 0 ? dip * layers.valleyDepth : dip * layers.hillHeight * (0.5f + 0.5f * depth);
        cell = {.height = layers.base * Mathf::Lerp(1, layers.slope, depth) - lowering, .blend = Mathf::Clamp01(blends.At(column, row))};
    });
}

Vector4 FillSeeded(GroundGrid& cells, int seed, float baseOffset, const Bounds& volume) {
    auto size = volume.Size();
    auto extent = std::max(size.x, size.z);
    auto smallness = UsualExtent / extent;
    Random::InitState(seed);
    auto textureOffset = DrawTextureOffset();

    Layers layers;
    layers.sharedOffsets = Random::Value() > 0.5f;
    layers.base = Random::Range(0.035f, 0.1f) * size.y + baseOffset;
    layers.hillHeight = Random::Range(0.5f, 3 * smallness) * layers.base;
    // At most half the base, so that even the deepest valley leaves about half of it.
    layers.valleyDepth = Random::Range(0.0f, 0.5f) * layers.base;
    layers.slope = Random::Range(1.1f, 2.0f);
    // `extent * smallness` comes to about 50 for each size, so the frequency per cell lies between
    // 0.0156 and 0.0469 whatever the tank.
    layers.heightFrequency = Random::Range(0.25f, 0.75f) * extent * smallness;
    // With one offset and one frequency both noises are equal: valleys, where the noise exceeds
    // 0.5, lean to the first material and hills to the second. Only separate offsets draw a number
    // here.
    layers.blendFrequency = layers.sharedOffsets ? layers.heightFrequency : Random::Range(0.15f, 0.85f) * extent * smallness;
    FillLayered(cells, layers);
    return textureOffset;
}

// Braces evaluate their elements in order.
Vector4 DrawTextureOffset() { return {Random::Value(), Random::Value(), Random::Value(), Random::Value()}; }

}
