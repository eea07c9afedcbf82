#include "rendering/painting/Patterns.h"
#include "base/Errors.h"

namespace game::Patterns {
namespace {

using engine::Vector2;
namespace Mathf = engine::Mathf;

std::uint32_t Scramble(std::uint32_t bits) {
    bits = (bits ^ bits >> 16) * 0x7FEB352Du;
    bits = (bits ^ bits >> 15) * 0x846CA68Bu;
    return bits ^ bits >> 16;
}

std::uint32_t HashBits(std::uint32_t a, std::uint32_t b, std::uint32_t c) { return Scramble(a + Scramble(b + Scramble(c + 0x9E3779B9u))); }

/// Reads the two halves of a hash as a point of the unit square.
Vector2 PointOf(std::uint32_t bits) { return Vector2(float(bits & 0xFFFF), float(bits >> 16)) / 65535; }

/// The square of a grid in which a texture coordinate lies.
class Square {
public:
    Square(Vector2 uv, const Grid& grid) : grid_(grid) {
        if (grid.columns < 1 || grid.rows < 1) throw ArgumentRangeError("A pattern needs at least one column and one row.");
        Vector2 place(uv.x * float(grid.columns), uv.y * float(grid.rows));
        column_ = Floor(place.x);
        row_ = Floor(place.y);
        inside_ = place - Vector2(float(column_), float(row_));
    }

    /// The coordinate as seen from the lower left corner of a neighbour.
    Vector2 From(int right, int up) const { return inside_ - Vector2(float(right), float(up)); }
    /// With `IdInRow` the identity of a neighbour, which wraps around the texture's edges. A row shares most of the hash.
    std::uint32_t RowKey(int up) const { return Scramble(Wrap(row_ + up, grid_.rows) + seedKey_); }
    std::uint32_t IdInRow(int right, std::uint32_t rowKey) const { return Scramble(Wrap(column_ + right, grid_.columns) + rowKey); }
    /// Calls `visit(id, offset)` for the nine scattered centres around the coordinate.
    template <class Visit> void ForEachCenter(float jitter, Visit visit) const {
        constexpr Vector2 Middle(0.5f, 0.5f);
        for (int up = -1; up <= 1; ++up) {
            const auto rowKey = RowKey(up);
            for (int right = -1; right <= 1; ++right) {
                auto id = IdInRow(right, rowKey);
                visit(id, From(right, up) - Vector2::Lerp(Middle, PointOf(id), jitter));
            }
        }
    }

private:
    /// The library's function is called for each of millions of texels; most lie in the range of a plain conversion.
    static int Floor(float value) {
        if (!(std::abs(value) < 1e9f)) return Mathf::FloorToInt(value);
        const int whole = int(value);
        return whole - (float(whole) > value);
    }
    /// Most indices lie inside, and are spared the divisions.
    static std::uint32_t Wrap(int index, int count) {
        return std::uint32_t(index >= 0 && index < count ? index : (index % count + count) % count);
    }

    Grid grid_;
    std::uint32_t seedKey_ = Scramble(grid_.seed + 0x9E3779B9u);
    int column_;
    int row_;
    Vector2 inside_;
};

/// Eases from 0 to 1 without a kink in the slope, which would show as lines in normal textures.
float Ease(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

}

float Hash(std::uint32_t a, std::uint32_t b, std::uint32_t c) { return float(HashBits(a, b, c) >> 8) / float(1 << 24); }

float Edge(float from, float to, float value) {
    if (from == to) return value < from ? 0 : 1;
    auto t = Mathf::InverseLerp(from, to, value);
    return t * t * (3 - 2 * t);
}

float Noise(Vector2 uv, const Grid& grid) {
    Square square(uv, grid);
    const std::uint32_t rowKeys[]{square.RowKey(0), square.RowKey(1)};
    auto slope = [&](int right, int up) {
        return Vector2::Dot(PointOf(square.IdInRow(right, rowKeys[up])) * 2 - Vector2::one, square.From(right, up));
    };
    auto inside = square.From(0, 0);
    auto across = Ease(inside.x);
    auto lower = Mathf::LerpUnclamped(slope(0, 0), slope(1, 0), across);
    auto upper = Mathf::LerpUnclamped(slope(0, 1), slope(1, 1), across);
    // The theoretical extremes, -1 and 1, hardly ever occur.
    constexpr float Contrast = 0.75f;
    return Mathf::Clamp01(0.5f + Contrast * Mathf::LerpUnclamped(lower, upper, Ease(inside.y)));
}

float Clouds(Vector2 uv, const Grid& grid, int octaves, float persistence) {
    // Noise is one half at each grid point. Shifting the layers keeps those points from lining up.
    constexpr Vector2 Shift(0.137f, 0.291f);
    auto layer = grid;
    float sum = 0;
    float strength = 1;
    float squaredStrengths = 0;
    for (int octave = 0; octave < octaves; ++octave) {
        sum += strength * (Noise(uv + Shift * float(octave), layer) - 0.5f);
        squaredStrengths += strength * strength;
        strength *= persistence;
        layer = {layer.columns * 2, layer.rows * 2, Scramble(layer.seed + 1)};
    }
    return octaves > 0 ? Mathf::Clamp01(0.5f + sum / std::sqrt(squaredStrengths)) : 0.5f;
}

Vector2 Warp(Vector2 uv, const Grid& grid, float reach) {
    Vector2 noise(Clouds(uv, grid, 2), Clouds(uv, {grid.columns, grid.rows, ~grid.seed}, 2));
    return uv + (noise * 2 - Vector2::one) * reach;
}

Cell Cells(Vector2 uv, const Grid& grid, float jitter) {
    Cell cell{.toCenter = Mathf::Infinity};
    auto toSecond = Mathf::Infinity;
    Square(uv, grid).ForEachCenter(jitter, [&](std::uint32_t id, Vector2 offset) {
        auto distance = offset.Magnitude();
        toSecond = std::min(toSecond, std::max(distance, cell.toCenter));
        if (distance < cell.toCenter) cell = {.offset = offset, .toCenter = distance, .id = id};
    });
    cell.toBorder = (toSecond - cell.toCenter) / 2;
    return cell;
}

float Bands(float coordinate, int count, float width, float softness) {
    auto fromMiddle = std::abs(Mathf::Repeat(coordinate * float(count), 1) - 0.5f);
    return 1 - Edge((width - softness) / 2, (width + softness) / 2, fromMiddle);
}

float Blobs(Vector2 uv, const Grid& grid, const BlobShape& shape) {
    float cover = 0;
    Square(uv, grid).ForEachCenter(1, [&](std::uint32_t id, Vector2 offset) {
        if (Hash(id, 1) >= shape.density) return;
        auto radius = Mathf::Lerp(shape.minRadius, shape.maxRadius, Hash(id, 2));
        cover = std::max(cover, 1 - Edge(radius * (1 - shape.softness), radius, offset.Magnitude()));
    });
    return cover;
}

}
