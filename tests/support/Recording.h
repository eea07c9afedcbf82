#pragma once
#include "engine/audio/AudioSettings.h"
#include "engine/audio/AudioSystem.h"
#include <algorithm>
#include <cmath>

namespace game {

/// One channel of recorded sound, with the measurements that tests need.
struct Track : std::vector<float> {
    using vector::vector;

    /// The index of the first or last sample that isn't 0; -1 for silence.
    int FirstSounding() const { return IsSilent() ? -1 : int(std::find_if(begin(), end(), Sounds) - begin()); }
    int LastSounding() const { return int(rend() - std::find_if(rbegin(), rend(), Sounds)) - 1; }
    bool IsSilent() const { return std::none_of(begin(), end(), Sounds); }

    /// The amplitude of a sine that is as loud as the track.
    double Level() const {
        double sum = 0;
        for (double value : *this) sum += value * value;
        return std::sqrt(2 * sum / double(size()));
    }
    /// The frequency of a single tone, in hertz, from its zero crossings.
    double Frequency() const {
        int crossings = 0;
        for (std::size_t i = 1; i < size(); ++i) crossings += ((*this)[i - 1] < 0) != ((*this)[i] < 0);
        return crossings / 2.0 * engine::AudioSettings::SampleRate / double(size());
    }

private:
    static bool Sounds(float value) { return value != 0; }
};

struct Recording {
    explicit Recording(std::span<const float> mix) {
        for (std::size_t i = 0; i < mix.size(); i += engine::AudioSettings::Channels) {
            left.push_back(mix[i]);
            right.push_back(mix[i + 1]);
        }
    }
    bool operator==(const Recording&) const = default;

    Track left;
    Track right;
};

/// Runs frames of the current world and returns their mix.
inline Recording RecordFrames(int count, float seconds) {
    auto& audio = engine::AudioSystem::Current();
    audio.StartRecording();
    engine::World::Current().RunFrames(count, seconds);
    return Recording(audio.StopRecording());
}

}
