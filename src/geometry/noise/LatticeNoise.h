#pragma once
#include "geometry/noise/NoiseSource.h"

// Smooth noises, each about -1 to 1 before its amplitude.

namespace game {

/// Gradient noise on a square lattice. It is 0 at every lattice point.
class PerlinNoiseSource final : public NoiseSourceBase {
public:
    PerlinNoiseSource(std::int32_t seed, float frequency, float amplitude) : NoiseSourceBase(seed, frequency, amplitude) {}
    float Evaluate(float x) const override;
    float Evaluate(float x, float y) const override;
    float Evaluate(float x, float y, float z) const override;
};

/// Gradient noise on a lattice of triangles or tetrahedra, which shows no axes. Its lattice is twice as wide as the others'.
class SimplexNoiseSource final : public NoiseSourceBase {
public:
    SimplexNoiseSource(std::int32_t seed, float frequency, float amplitude) : NoiseSourceBase(seed, frequency, amplitude) {}
    float Evaluate(float x) const override;
    float Evaluate(float x, float y) const override;
    float Evaluate(float x, float y, float z) const override;
};

/// Blends random values that stand on a square lattice.
class ValueNoiseSource final : public NoiseSourceBase {
public:
    ValueNoiseSource(std::int32_t seed, float frequency, float amplitude) : NoiseSourceBase(seed, frequency, amplitude) {}
    float Evaluate(float x) const override;
    float Evaluate(float x, float y) const override;
    float Evaluate(float x, float y, float z) const override;

private:
    float FromHashRange(float blend) const { return (blend * table_.Inverse() * 2 - 1) * amplitude; }
};

}
