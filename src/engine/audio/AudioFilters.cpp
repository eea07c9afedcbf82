#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSystem.h"

namespace engine {

void AudioLowPassFilter::SetCutoffFrequency(float hertz) {
    if (Debug::CheckFinite(hertz, "A low-pass filter")) cutoff_ = std::clamp(hertz, 10.0f, 22000.0f);
}

float AudioLowPassFilter::HighFrequencyGain() const {
    // OpenAL's low-pass is a shelf at a fixed frequency. This depth makes it lose about 3 dB at the cutoff.
    constexpr float ShelfFrequency = 5000;
    auto ratio = std::min(cutoff_ / ShelfFrequency, 1.0f);
    return ratio * ratio;
}

void AudioLowPassFilter::OnEnable() { AudioSystem::Current().lowPassFilters_.push_back(this); }
void AudioLowPassFilter::OnDisable() { std::erase(AudioSystem::Current().lowPassFilters_, this); }

}
