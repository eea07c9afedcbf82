/*
 * Converts between the count of mixed samples and seconds at a fixed rate; times before 0 count as
 * 0, and 0.5 s is sample 24000.
 */
#include "engine/audio/AudioSettings.h"
#include "base/Numbers.h"
#include "engine/audio/AudioSystem.h"

namespace engine::AudioSettings {

double DspTime() { return double(AudioSystem::Current().MixedSamples()) / SampleRate; }

std::int64_t SampleAt(double dspTime) {
    constexpr double Never = 1e12;   // leaves room to postpone a sample index without overflow
    return game::ToInteger<std::int64_t>(game::RoundHalfEven(std::clamp(dspTime, 0.0, Never) * SampleRate));
}

std::string GetSpatializerPluginName() { return {}; }

}
