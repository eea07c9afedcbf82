#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Base of the filter components that stand beside an `AudioSource`.
class AudioFilter : public Component {
protected:
    AudioFilter() = default;
};

/// Muffles the sources of its scene object while it is enabled.
class AudioLowPassFilter : public AudioFilter {
public:
    float CutoffFrequency() const { return cutoff_; }
    /// In hertz, clamped to 10 to 22000. From 5000 Hz up the filter has no effect. NaN and infinity are logged and ignored.
    void SetCutoffFrequency(float hertz);
    /// The factor that the filter applies to high frequencies.
    float HighFrequencyGain() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    float cutoff_ = 5000;
};

// The game's code only asks whether these are enabled. They don't change the sound.
class AudioHighPassFilter : public AudioFilter {};
class AudioChorusFilter : public AudioFilter {};
class AudioDistortionFilter : public AudioFilter {};
class AudioEchoFilter : public AudioFilter {};
class AudioReverbFilter : public AudioFilter {};

}
