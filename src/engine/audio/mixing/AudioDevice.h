#pragma once
#include <memory>
#include <span>

namespace engine {

/// An open OpenAL device with its context.
class AudioDevice {
public:
    /// A device that needs no hardware and renders on request, in the format of `AudioSettings`. Throws if OpenAL lacks it.
    static std::unique_ptr<AudioDevice> OpenLoopback();
    /// Returns null without a sound card.
    static std::unique_ptr<AudioDevice> OpenSoundCard();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;
    ~AudioDevice();

    /// Directs this thread's OpenAL calls to the device. Several devices may be open, so every group of calls begins with it.
    void MakeCurrent() const;
    /// Fills the block with the next samples of a loopback device.
    void Render(std::span<float> block);

private:
    struct Handles;
    explicit AudioDevice(std::unique_ptr<Handles> handles);

    std::unique_ptr<Handles> handles_;
};

}
