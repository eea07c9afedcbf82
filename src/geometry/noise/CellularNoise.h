#pragma once
#include "geometry/noise/NoiseSource.h"

// Noises made of the distances to scattered points: cells, cracks and scales.

namespace game {

/// The numbers are fixed.
enum class CellDistanceMetric : std::int32_t { SquaredEuclidean, Manhattan, Chebyshev };
/// What is made of the three smallest distances. The numbers are fixed.
enum class CellCombination : std::int32_t { Nearest, SecondLessNearest, ThirdLessNearest };

class CellularNoiseSource : public NoiseSourceBase {
public:
    /// An unknown metric or combination gives 0.
    CellDistanceMetric metric = CellDistanceMetric::SquaredEuclidean;
    CellCombination combination = CellCombination::SecondLessNearest;

protected:
    using NoiseSourceBase::NoiseSourceBase;
};

/// One to nine points in each cell of the lattice.
class WorleyNoiseSource final : public CellularNoiseSource {
public:
    WorleyNoiseSource(std::int32_t seed, float frequency, float amplitude) : CellularNoiseSource(seed, frequency, amplitude, INT32_MAX) {}
    float Evaluate(float x) const override;
    float Evaluate(float x, float y) const override;
    float Evaluate(float x, float y, float z) const override;

private:
    float EvaluateAt(const engine::Vector3& scaled, int axes) const;
};

/// One point in each cell of the lattice.
class NoiseField final : public CellularNoiseSource {
public:
    /// How far the points stray from the centres of their cells; 1 keeps them just inside.
    float jitter;

    NoiseField(std::int32_t seed, float frequency, float jitter, float amplitude)
        : CellularNoiseSource(seed, frequency, amplitude), jitter(jitter) {}
    float Evaluate(float x) const override;
    float Evaluate(float x, float y) const override;
    float Evaluate(float x, float y, float z) const override;

private:
    /// Returns the offset from the point of a neighbouring cell (-1, 0 or 1) to the place.
    float FromPoint(const Place& place, int neighbour, float stray) const {
        return place.fraction - (jitter * stray + (float(neighbour) + 0.5f));
    }
};

}
