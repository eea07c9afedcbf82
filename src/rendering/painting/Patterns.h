#pragma once
#include "engine/math/Vector.h"
#include <cstdint>

/// What computed textures are made of. Each pattern is a function of the texture coordinate that repeats every unit, so that a texture
/// painted from patterns has no seam; a coordinate may be displaced by another pattern first.
namespace game::Patterns {

/// How many features lie across and up the texture, and which ones.
struct Grid {
    int columns = 4;
    int rows = columns;
    std::uint32_t seed = 0;
};

/// Returns a number in [0, 1) that depends only on the arguments.
float Hash(std::uint32_t a, std::uint32_t b = 0, std::uint32_t c = 0);
/// Rises smoothly from 0 at `from` to 1 at `to`, which may be the smaller one.
float Edge(float from, float to, float value);

/// Smooth noise in [0, 1], around one half.
float Noise(engine::Vector2 uv, const Grid& grid);
/// Layers of noise, each twice as fine as the one before and `persistence` times as strong. In [0, 1], around one half.
float Clouds(engine::Vector2 uv, const Grid& grid, int octaves = 4, float persistence = 0.5f);
/// Returns the coordinate moved by noise, by at most `reach` on each axis.
engine::Vector2 Warp(engine::Vector2 uv, const Grid& grid, float reach);

/// A place in a pattern of cells. Distances are in cell widths.
struct Cell {
    /// From the cell's centre to the place.
    engine::Vector2 offset;
    float toCenter = 0;
    /// 0 on the border to the next cell, growing inwards.
    float toBorder = 0;
    /// The cell's own number, equal all over it. `Hash(id, n)` gives it further properties.
    std::uint32_t id = 0;
};
/// Cells around scattered centres: pebbles, scales, cracks. With `jitter` 0 the centres stand in rows; 1 is the most.
Cell Cells(engine::Vector2 uv, const Grid& grid, float jitter = 1);

/// `count` stripes along a coordinate: 1 on a stripe, which covers the share `width` of its period, and 0 between. `softness` is the
/// fraction of the period over which one passes into the other.
float Bands(float coordinate, int count, float width = 0.5f, float softness = 0.1f);

/// Round spots, at most one for each place of a grid. Sizes are in cell widths, up to 1.
struct BlobShape {
    float minRadius = 0.2f;
    float maxRadius = 0.4f;
    /// The fraction of the radius over which a blob fades out.
    float softness = 0.3f;
    /// The fraction of the places that have a blob.
    float density = 1;
};
/// Returns 1 inside a blob and 0 outside.
float Blobs(engine::Vector2 uv, const Grid& grid, const BlobShape& shape = {});

}
