#include "audio/stock/Synthesis.h"
#include "base/Numbers.h"
#include "core/values/SeededRandom.h"
#include "engine/audio/AudioSettings.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>
#include <vector>

namespace game::Synthesis {

namespace {
using engine::AudioSettings::SampleAt;
using engine::AudioSettings::SampleRate;

/// The envelope and the pitch are computed once for this many samples, half a millisecond: the smallest bubbles ring for little more.
constexpr int BlockSamples = 24;
using Block = std::array<float, BlockSamples>;

float EaseIn(float time, float duration) {
    auto share = duration > 0 ? Clamp01(time / duration) : 1;
    return share * share * (3 - 2 * share);
}

/// Computes a sine by the addition theorem, which needs no call of `sin` for each sample.
class SineBlocks {
public:
    explicit SineBlocks(float hertz) : step_(2 * std::numbers::pi * hertz / SampleRate) {
        for (int i = 0; i < BlockSamples; ++i) {
            sines_[i] = float(std::sin(step_ * i));
            cosines_[i] = float(std::cos(step_ * i));
        }
    }

    Block From(int firstSample) const {
        auto sine = float(std::sin(step_ * firstSample));
        auto cosine = float(std::cos(step_ * firstSample));
        Block block;
        for (int i = 0; i < BlockSamples; ++i) block[i] = sine * cosines_[i] + cosine * sines_[i];
        return block;
    }

private:
    double step_;
    Block sines_;
    Block cosines_;
};

/// A state-variable filter, which stays stable while it is retuned. It leaves its own frequency unchanged.
class BandPass {
public:
    void Tune(float hertz, float sharpness) {
        step_ = std::tan(std::numbers::pi_v<float> * hertz / SampleRate);
        damping_ = 1 / sharpness;
    }

    float Pass(float value) {
        auto band = (band_ + step_ * (value - low_)) / (1 + step_ * (step_ + damping_));
        band_ = 2 * band - band_;
        low_ += 2 * step_ * band;
        return band * damping_;
    }

private:
    float step_ = 0;
    float damping_ = 1;
    float band_ = 0;
    float low_ = 0;
};

template <class Layer> float HertzAt(const Layer& layer, int sample) {
    return layer.hertz * std::pow(layer.glide, float(sample) / SampleRate / layer.envelope.length);
}

/// Adds the block to one channel, from this index of the interleaved values on.
void MixInto(std::span<float> values, std::size_t index, int channels, const Block& block, float gain) {
    index %= values.size();
    if (index + BlockSamples * channels <= values.size()) {
        for (int i = 0; i < BlockSamples; ++i) values[index + i * channels] += block[i] * gain;
        return;
    }
    for (auto value : block) {
        values[index] += value * gain;
        index += channels;
        if (index >= values.size()) index -= values.size();
    }
}

/// Adds a tone, chirp or noise. `blockAt` is called for its blocks in their order, with the first sample of each.
template <class Layer, class BlockAt> void MixLayer(std::span<float> values, int channels, const Layer& layer, BlockAt blockAt) {
    auto angle = (layer.pan + 1) * std::numbers::pi_v<float> / 4;
    float channelGains[] = {channels == 1 ? 1 : std::cos(angle), std::sin(angle)};
    auto amplitudeAt = [&](int sample) { return layer.gain * layer.envelope.At(float(sample) / SampleRate); };
    auto start = SampleAt(layer.start);
    auto length = SampleAt(layer.envelope.length);
    for (int sample = 0; sample < length; sample += BlockSamples) {
        Block block = blockAt(sample);
        auto amplitude = amplitudeAt(sample);
        auto slope = (amplitudeAt(sample + BlockSamples) - amplitude) / BlockSamples;
        for (int i = 0; i < BlockSamples; ++i) block[i] *= amplitude + slope * float(i);
        for (int channel = 0; channel < channels; ++channel)
            MixInto(values, (start + sample) * channels + channel, channels, block, channelGains[channel]);
    }
}
}

float Envelope::At(float time) const {
    if (time <= 0 || time >= length) return 0;
    return EaseIn(time, attack) * std::exp2(-time / halfLife) * EaseIn(length - time, release);
}

void SampleBuffer::Add(const Tone& tone) {
    SineBlocks sine(tone.hertz);
    MixLayer(values_, channels_, tone, [&](int sample) { return sine.From(sample); });
}

void SampleBuffer::Add(const Chirp& chirp) {
    auto phase = 0.0;
    MixLayer(values_, channels_, chirp, [&](int sample) {
        auto step = 2 * std::numbers::pi * HertzAt(chirp, sample) / SampleRate;
        Block block;
        for (auto& value : block) value = float(std::sin(std::exchange(phase, phase + step)));
        return block;
    });
}

void SampleBuffer::Add(const Noise& noise, SeededRandom& random) {
    BandPass first, second;
    MixLayer(values_, channels_, noise, [&](int sample) {
        auto hertz = HertzAt(noise, sample);
        first.Tune(hertz, noise.sharpness);
        second.Tune(hertz, noise.sharpness);
        // Even noise has a power of 1/3 and a sine of 1/2; the two filters pass this fraction of the former.
        auto passed = std::numbers::pi_v<float> / 2 * hertz / noise.sharpness / SampleRate;
        auto gain = std::sqrt(1.5f / passed);
        Block block;
        for (auto& value : block) value = gain * second.Pass(first.Pass(2 * random.NextFloat01() - 1));
        return block;
    });
}

void SampleBuffer::AddEcho(float delay, float gain) {
    auto shift = SampleAt(delay) * channels_ % std::ssize(values_);
    std::vector<float> delayed(values_.size());
    std::ranges::rotate_copy(values_, values_.end() - shift, delayed.begin());
    auto otherSide = std::size_t(channels_ - 1);
    for (std::size_t i = 0; i < values_.size(); ++i) values_[i] += gain * delayed[i ^ otherSide];
}

void SampleBuffer::Normalize(float peak) {
    auto largest = 0.0f;
    for (auto value : values_) largest = std::max(largest, std::abs(value));
    if (largest == 0) return;
    for (auto scale = peak / largest; auto& value : values_) value *= scale;
}

}
