#pragma once
#include "engine/audio/AudioSettings.h"
#include "engine/audio/mixing/AudioDevice.h"
#include <vector>

namespace engine {

/// Streams the finished mix to a device that plays at its own pace.
class Speaker {
public:
    /// The silence that precedes the mix whenever the device has run dry. It absorbs uneven frames.
    static constexpr int LeadSamples = AudioSettings::SampleRate * 60 / 1000;
    /// While more than this is still unplayed, blocks are dropped, so that a long frame or a slow card leaves no lasting delay.
    static constexpr int MaxBacklogSamples = AudioSettings::SampleRate * 150 / 1000;

    explicit Speaker(std::unique_ptr<AudioDevice> device);
    ~Speaker();

    /// Never waits for the device.
    void Queue(std::span<const float> block);

private:
    void Append(std::span<const float> block);
    void ReclaimPlayedBuffers();
    int Query(int parameter) const;

    const std::unique_ptr<AudioDevice> device_;
    const std::vector<float> lead_ = std::vector<float>(LeadSamples * AudioSettings::Channels);
    unsigned source_ = 0;
    std::vector<unsigned> freeBuffers_;
    int queuedSamples_ = 0;
};

}
