#include "audio/stock/Synthesis.h"
#include "base/Numbers.h"
#include "engine/audio/AudioSettings.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

namespace game::Synthesis {

namespace {
using engine::AudioSettings::SampleAt;
using engine::AudioSettings::SampleRate;

/// The envelope and the phase are computed once for this many samples, 2 ms.
constexpr int BlockSamples = 96;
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

    /// The amplitude moves linearly through the block.
    Block From(int firstSample, float startAmplitude, float endAmplitude) const {
        auto sine = float(std::sin(step_ * firstSample));
        auto cosine = float(std::cos(step_ * firstSample));
        auto slope = (endAmplitude - startAmplitude) / BlockSamples;
        Block block;
        for (int i = 0; i < BlockSamples; ++i) block[i] = (sine * cosines_[i] + cosine * sines_[i]) * (startAmplitude + slope * float(i));
        return block;
    }

private:
    double step_;
    Block sines_;
    Block cosines_;
};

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
}

float Envelope::At(float time) const {
    if (time <= 0 || time >= length) return 0;
    return EaseIn(time, attack) * std::exp2(-time / halfLife) * EaseIn(length - time, release);
}

void SampleBuffer::Add(const Tone& tone) {
    auto angle = (tone.pan + 1) * std::numbers::pi_v<float> / 4;
    float channelGains[] = {channels_ == 1 ? 1 : std::cos(angle), std::sin(angle)};
    auto amplitudeAt = [&](int sample) { return tone.gain * tone.envelope.At(float(sample) / SampleRate); };
    SineBlocks sine(tone.hertz);
    auto start = SampleAt(tone.start);
    auto length = SampleAt(tone.envelope.length);
    for (int sample = 0; sample < length; sample += BlockSamples) {
        auto block = sine.From(sample, amplitudeAt(sample), amplitudeAt(sample + BlockSamples));
        for (int channel = 0; channel < channels_; ++channel)
            MixInto(values_, (start + sample) * channels_ + channel, channels_, block, channelGains[channel]);
    }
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
