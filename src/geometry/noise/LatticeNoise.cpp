/*
 * Computes smooth noises from the hashes of lattice points. Perlin and value noise split each
 * scaled coordinate into a cell and a fraction, take a number at every corner of the cell and
 * blend them with `Across`. Simplex noise instead skews the place to find its triangle or
 * tetrahedron, then adds up the corners' gradients, each weighted by `Falloff`. The `Gradient`
 * overloads read a slope from the low bits of a hash.
 */
#include "geometry/noise/LatticeNoise.h"

namespace game {
namespace {

float NegatedIf(std::int32_t bit, float value) { return bit ? -value : value; }

// The slope that a hash chooses, times the offset from its lattice point.

float Gradient(std::int32_t hash, float x) { return NegatedIf(hash & 8, float(1 + (hash & 7))) * x; }

// Bit 2 picks the axis with slope 1, the other gets 2, and bits 0 and 1 set the signs. Hash 5
// gives 2x - y.
float Gradient(std::int32_t hash, float x, float y) {
    auto isAlongX = (hash & 7) < 4;
    return NegatedIf(hash & 1, isAlongX ? x : y) + NegatedIf(hash & 2, 2 * (isAlongX ? y : x));
}

float Gradient(std::int32_t hash, float x, float y, float z) {
    // Sixteen values share twelve diagonals, so a mask is enough to choose one. The values 12 to
    // 15 repeat 0, 9, 1 and 11: both 0 and 12 give x + y.
    auto direction = hash & 15;
    auto first = direction < 8 ? x : y;
    auto second = direction < 4 ? y : direction == 12 || direction == 14 ? x : z;
    return NegatedIf(hash & 1, first) + NegatedIf(hash & 2, second);
}

/// Blends `corner(0)` and `corner(1)` without a kink at either end.
template <class Corner> float Across(float fraction, Corner corner) {
    // The first and second derivatives of this curve are 0 at 0 and 1, so neighbouring cells join
    // smoothly. A fraction of 0.25 fades to about 0.104, and 0.5 stays 0.5.
    auto fade = fraction * fraction * fraction * (fraction * (fraction * 6 - 15) + 10);
    auto first = corner(0);
    return first + fade * (corner(1) - first);
}
template <class Corner> float Across(float x, float y, Corner corner) {
    return Across(x, [&](int a) { return Across(y, [&](int b) { return corner(a, b); }); });
}
template <class Corner> float Across(float x, float y, float z, Corner corner) {
    return Across(x, y, [&](int a, int b) { return Across(z, [&](int c) { return corner(a, b, c); }); });
}

/// How much a corner of a simplex counts, from what is left of its reach.
float Falloff(float rest) { return rest < 0 ? 0 : (rest * rest) * (rest * rest); }

}

float PerlinNoiseSource::Evaluate(float x) const {
    Place u(ScaledX(x));
    // Halfway between slopes of 8 and -8 both corners give 4, which 0.25 brings to 1.
    return 0.25f * Across(u.fraction, [&](int a) { return Gradient(table_.Hash(u.cell + a), u.fraction - float(a)); }) * amplitude;
}

float PerlinNoiseSource::Evaluate(float x, float y) const {
    Place u(ScaledX(x)), v(ScaledY(y));
    // In the middle of a square a corner gives at most 0.5 + 2 * 0.5 = 1.5, hence the factor of
    // 0.66666.
    auto corner = [&](int a, int b) { return Gradient(table_.Hash(u.cell + a, v.cell + b), u.fraction - float(a), v.fraction - float(b)); };
    return 0.66666f * Across(u.fraction, v.fraction, corner) * amplitude;
}

float PerlinNoiseSource::Evaluate(float x, float y, float z) const {
    Place u(ScaledX(x)), v(ScaledY(y)), w(ScaledZ(z));
    auto corner = [&](int a, int b, int c) {
        return Gradient(table_.Hash(u.cell + a, v.cell + b, w.cell + c), u.fraction - float(a), v.fraction - float(b),
                        w.fraction - float(c));
    };
    return 1.1111f * Across(u.fraction, v.fraction, w.fraction, corner) * amplitude;
}

float SimplexNoiseSource::Evaluate(float x) const {
    Place u(ScaledX(x) * 0.5f);
    auto corner = [&](int a) {
        auto away = u.fraction - float(a);
        // The weight reaches 0 at a distance of 1, where the next lattice point stands, so two
        // corners are enough and no blend is needed.
        return Falloff(1 - away * away) * Gradient(table_.Hash(u.cell + a), away);
    };
    return 0.395f * (corner(0) + corner(1)) * amplitude;
}

float SimplexNoiseSource::Evaluate(float x, float y) const {
    constexpr float Skew = 0.3660254f, Unskew = 0.21132487f, TwiceUnskew = 0.42264974f;
    x = ScaledX(x) * 0.5f;
    y = ScaledY(y) * 0.5f;
    // Skewing turns the triangles into halves of squares, so that `Floor` finds the cell;
    // unskewing brings its corner back. Halved coordinates of 1 and 0.5 give a skew of 0.549, cell
    // (1, 1) and an offset of about (0.423, -0.077).
    auto skew = (x + y) * Skew;
    auto i = Floor(x + skew), j = Floor(y + skew);
    auto unskew = float(i + j) * Unskew;
    auto x0 = x - (float(i) - unskew), y0 = y - (float(j) - unskew);

    // A step along either skewed axis also moves the corner back by `Unskew` on both axes, which
    // `shift` makes up for: once for the middle corner, twice for the last.
    auto corner = [&](int a, int b, float shift) {
        auto dx = x0 - float(a) + shift, dy = y0 - float(b) + shift;
        // The reach of 0.5 is the squared height of a triangle, so a corner fades out just at the
        // opposite edge and nothing jumps when the triangle changes.
        return Falloff(0.5f - dx * dx - dy * dy) * Gradient(table_.Hash(i + a, j + b), dx, dy);
    };
    auto isBelowDiagonal = x0 > y0;
    return 40 * (corner(0, 0, 0) + corner(isBelowDiagonal, !isBelowDiagonal, Unskew) + corner(1, 1, TwiceUnskew)) * amplitude;
}

float SimplexNoiseSource::Evaluate(float x, float y, float z) const {
    constexpr float Third = 1 / 3.0f, Sixth = 1 / 6.0f;
    x = ScaledX(x) * 0.5f;
    y = ScaledY(y) * 0.5f;
    z = ScaledZ(z) * 0.5f;
    auto skew = (x + y + z) * Third;
    auto i = Floor(x + skew), j = Floor(y + skew), k = Floor(z + skew);
    auto unskew = float(i + j + k) * Sixth;
    auto x0 = x - (float(i) - unskew), y0 = y - (float(j) - unskew), z0 = z - (float(k) - unskew);

    // The way through the tetrahedron steps along the axes in the order of the coordinates, the largest first.
    int xRank = (x0 >= y0) + (x0 >= z0), yRank = (x0 < y0) + (y0 >= z0), zRank = 3 - xRank - yRank;
    auto corner = [&](int steps, float shift) {
        // The largest coordinate has rank 2 and steps first. An offset of (0.1, 0.5, 0.3) has
        // ranks 0, 2, 1 and visits (0, 0, 0), (0, 1, 0), (0, 1, 1) and (1, 1, 1). Ties still get
        // distinct ranks.
        int a = xRank + steps > 2, b = yRank + steps > 2, c = zRank + steps > 2;
        auto dx = x0 - float(a) + shift, dy = y0 - float(b) + shift, dz = z0 - float(c) + shift;
        return Falloff(0.6f - dx * dx - dy * dy - dz * dz) * Gradient(table_.Hash(i + a, j + b, k + c), dx, dy, dz);
    };
    return 32 * (corner(0, 0) + corner(1, Sixth) + corner(2, Third) + corner(3, 0.5f)) * amplitude;
}

float ValueNoiseSource::Evaluate(float x) const {
    Place u(ScaledX(x));
    // Blends raw hashes and converts once at the end: a blend of 0 becomes minus the amplitude,
    // and one of the largest hash plus the amplitude.
    return FromHashRange(Across(u.fraction, [&](int a) { return float(table_.Hash(u.cell + a)); }));
}

float ValueNoiseSource::Evaluate(float x, float y) const {
    Place u(ScaledX(x)), v(ScaledY(y));
    return FromHashRange(Across(u.fraction, v.fraction, [&](int a, int b) { return float(table_.Hash(u.cell + a, v.cell + b)); }));
}

float ValueNoiseSource::Evaluate(float x, float y, float z) const {
    Place u(ScaledX(x)), v(ScaledY(y)), w(ScaledZ(z));
    auto corner = [&](int a, int b, int c) { return float(table_.Hash(u.cell + a, v.cell + b, w.cell + c)); };
    return FromHashRange(Across(u.fraction, v.fraction, w.fraction, corner));
}

}
