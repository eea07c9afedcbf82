#pragma once
#include <limits>
#include <span>

namespace game {
class SeededRandom;
}

/// The means by which the stock sounds and songs are computed, at the rate of the mix. Times are in seconds.
namespace game::Synthesis {

/// The loudness of a sound over its life: it swells, dies away, and is brought to exactly 0 at its end.
struct Envelope {
    static constexpr float NoDecay = std::numeric_limits<float>::infinity();

    float length = 1;
    float attack = 0.005f;
    float halfLife = NoDecay;
    float release = 0.05f;   ///< the last part of the length

    /// From 0 to 1; 0 outside the length.
    float At(float time) const;
};

/// A sine under an envelope.
struct Tone {
    float start = 0;
    float hertz = 440;
    float gain = 1;
    float pan = 0;   ///< from -1, left, to 1, right; ignored in a mono buffer
    Envelope envelope;
};

/// A tone whose pitch glides.
struct Chirp {
    float start = 0;
    float hertz = 440;
    float glide = 1;   ///< the frequency at the end, as a multiple of that at the start
    float gain = 1;
    float pan = 0;
    Envelope envelope;
};

/// A band of noise around a frequency, as loud as a tone of the same gain.
struct Noise {
    float start = 0;
    float hertz = 1000;
    float glide = 1;
    float sharpness = 1;   ///< the frequency over the width of the band
    float gain = 1;
    float pan = 0;
    Envelope envelope;
};

/// The samples of a clip while its recipe runs. What passes the end goes on at the start, so the clip loops without a click.
class SampleBuffer {
public:
    SampleBuffer(std::span<float> values, int channels) : values_(values), channels_(channels) {}

    void Add(const Tone& tone);
    void Add(const Chirp& chirp);
    void Add(const Noise& noise, SeededRandom& random);
    /// Adds one delayed copy of everything so far. In a stereo buffer it comes from the other side.
    void AddEcho(float delay, float gain);
    /// Scales the samples so that the largest has this size. Silence stays as it is.
    void Normalize(float peak);

private:
    std::span<float> values_;
    int channels_;
};

}
