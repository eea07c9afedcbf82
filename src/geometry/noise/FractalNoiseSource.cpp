/*
 * Builds a list of weighted octaves once and sums it at each evaluation. `RebuildOctaves` fixes
 * the source, weight and frequency of each octave, while `amplitude` and `offset` are read during
 * evaluation and so take effect at once. `Sum` and `Single` serve one to three coordinates alike.
 */
#include "geometry/noise/FractalNoiseSource.h"
#include "base/Errors.h"

namespace game {

FractalNoiseSource::FractalNoiseSource(std::vector<Source> sources, int octaves, float frequency, float amplitude)
    : octaves(octaves), frequency(frequency), amplitude(amplitude) {
    RebuildOctaves(std::move(sources));
}

// Takes the list by value because the overload without arguments passes `sources_` itself, which
// is then assigned here.
void FractalNoiseSource::RebuildOctaves(std::vector<Source> sources) {
    // Thrown before anything changes, so the present octaves survive. The subtraction of 1 from
    // the size below relies on it too.
    if (sources.empty()) throw IndexError("A fractal noise needs a source.");
    sources_ = std::move(sources);
    built_.clear();
    Octave octave{.source = {}, .weight = 0.5f, .frequency = frequency};
    for (int i = 0; i < octaves; ++i) {
        // Two sources and four octaves give sources 0, 1, 1, 1, with weights 0.5, 0.25, 0.125 and
        // 0.0625 at the default gain.
        octave.source = sources_[std::min(std::size_t(i), sources_.size() - 1)];
        built_.push_back(octave);
        octave.weight *= gain;
        octave.frequency *= lacunarity;
    }
}

template <class... Coordinate> float FractalNoiseSource::Sum(Coordinate... coordinate) const {
    float sum = 0;
    for (auto& octave : built_) sum += octave.Evaluate(coordinate...);
    return amplitude * sum;
}

template <class... Coordinate> float FractalNoiseSource::Single(int octave, Coordinate... coordinate) const {
    if (octave < 0 || octave >= int(built_.size())) return 0;
    return amplitude * built_[std::size_t(octave)].Evaluate(coordinate...);
}

// The offset is added before an octave multiplies by its frequency, so it is in the caller's
// units: x = 1 with an offset of 2 reaches a frequency of 2 as 6.
float FractalNoiseSource::Evaluate(float x) const { return Sum(x + offset.x); }
float FractalNoiseSource::Evaluate(float x, float y) const { return Sum(x + offset.x, y + offset.y); }
float FractalNoiseSource::Evaluate(float x, float y, float z) const { return Sum(x + offset.x, y + offset.y, z + offset.z); }

float FractalNoiseSource::EvaluateOctave(int octave, float x) const { return Single(octave, x + offset.x); }
float FractalNoiseSource::EvaluateOctave(int octave, float x, float y) const { return Single(octave, x + offset.x, y + offset.y); }
float FractalNoiseSource::EvaluateOctave(int octave, float x, float y, float z) const {
    return Single(octave, x + offset.x, y + offset.y, z + offset.z);
}

}
