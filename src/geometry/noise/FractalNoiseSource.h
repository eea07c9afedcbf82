#pragma once
#include "geometry/noise/NoiseSource.h"
#include <memory>
#include <vector>

namespace game {

/// Sums octaves of other noises, each finer and weaker than the one before.
class FractalNoiseSource {
public:
    using Source = std::shared_ptr<const INoiseSource>;

    // Changes of these four take effect with `RebuildOctaves`.
    int octaves;
    float frequency;          ///< of the first octave
    float lacunarity = 2;     ///< the next octave's frequency for each one's
    float gain = 0.5f;        ///< the next octave's weight for each one's; the first has 0.5
    float amplitude;          ///< of the sum
    engine::Vector3 offset;   ///< added to the coordinates

    /// Each octave has a source of its own; further octaves use the last. An empty source gives 0.
    FractalNoiseSource(std::vector<Source> sources, int octaves, float frequency, float amplitude);

    void RebuildOctaves() { RebuildOctaves(sources_); }
    /// Throws `IndexError` without a source.
    void RebuildOctaves(std::vector<Source> sources);

    float Evaluate(float x) const;
    float Evaluate(float x, float y) const;
    float Evaluate(float x, float y, float z) const;
    /// Returns one octave's part of the sum; 0 for an octave that isn't there.
    float EvaluateOctave(int octave, float x) const;
    float EvaluateOctave(int octave, float x, float y) const;
    float EvaluateOctave(int octave, float x, float y, float z) const;

private:
    struct Octave {
        Source source;
        float weight;
        float frequency;

        template <class... Coordinate> float Evaluate(Coordinate... coordinate) const {
            return source ? weight * source->Evaluate(coordinate * frequency...) : 0;
        }
    };
    template <class... Coordinate> float Sum(Coordinate... coordinate) const;
    template <class... Coordinate> float Single(int octave, Coordinate... coordinate) const;

    std::vector<Source> sources_;
    std::vector<Octave> built_;
};

}
