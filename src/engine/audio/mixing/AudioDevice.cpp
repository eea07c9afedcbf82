/*
 * Opens OpenAL devices with their contexts, either a loopback device that renders into memory or
 * the sound card, and closes them again. Both kinds share one owner for the two handles, so a
 * half-finished opening is cleaned up the same way as a working device. The context is made
 * current per thread, not per process.
 */
#include "engine/audio/mixing/AudioDevice.h"
#include "base/Errors.h"
#include "engine/audio/AudioSettings.h"
#include "engine/audio/mixing/OpenAl.h"

namespace engine {

struct AudioDevice::Handles {
    Handles(ALCdevice* device, const ALCint* attributes)
        : device(device), context(device ? alcCreateContext(device, attributes) : nullptr) {}
    Handles(const Handles&) = delete;
    Handles& operator=(const Handles&) = delete;
    ~Handles() {
        // A context must not be current while it is destroyed, and it goes before its device.
        if (alcGetThreadContext() == context) alcSetThreadContext(nullptr);
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }

    ALCdevice* const device;
    ALCcontext* const context;
};

AudioDevice::AudioDevice(std::unique_ptr<Handles> handles) : handles_(std::move(handles)) {}
AudioDevice::~AudioDevice() = default;

std::unique_ptr<AudioDevice> AudioDevice::OpenLoopback() {
    // clang-format off
    constexpr ALCint Attributes[] = {
        ALC_FREQUENCY,            AudioSettings::SampleRate,
        ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
        ALC_FORMAT_TYPE_SOFT,     ALC_FLOAT_SOFT,
        ALC_OUTPUT_LIMITER_SOFT,  ALC_FALSE,   // it would delay everything by 48 samples
        ALC_HRTF_SOFT,            ALC_FALSE,
        0};
    // clang-format on
    auto handles = std::make_unique<Handles>(alcLoopbackOpenDeviceSOFT(nullptr), Attributes);
    // A device that failed to open has a null context too, so one test covers both failures.
    if (!handles->context) throw game::Error("OpenAL's loopback device can't be opened.");
    return std::unique_ptr<AudioDevice>(new AudioDevice(std::move(handles)));
}

std::unique_ptr<AudioDevice> AudioDevice::OpenSoundCard() {
    constexpr ALCint Attributes[] = {ALC_FREQUENCY, AudioSettings::SampleRate, 0};
    auto handles = std::make_unique<Handles>(alcOpenDevice(nullptr), Attributes);
    if (!handles->context) return nullptr;
    return std::unique_ptr<AudioDevice>(new AudioDevice(std::move(handles)));
}

void AudioDevice::MakeCurrent() const {
    if (alcGetThreadContext() != handles_->context) alcSetThreadContext(handles_->context);
}

void AudioDevice::Render(std::span<float> block) {
    // OpenAL counts a left and right pair as one: 24000 floats are 12000 samples.
    alcRenderSamplesSOFT(handles_->device, block.data(), ALCsizei(block.size() / AudioSettings::Channels));
}

}
