/*
 * Keeps stereo copies of clips as OpenAL buffers on a loopback device. A buffer is made at the
 * first request for a clip in one direction, found again on later requests, and deleted after the
 * clip's data is gone.
 */
#include "engine/audio/mixing/MixingDevice.h"
#include "engine/audio/mixing/OpenAl.h"

namespace engine {

/// Every clip is uploaded as stereo: OpenAL pans mono buffers, which lowers their level even in the centre.
static std::vector<float> ToStereo(const AudioClipData& data, PlayDirection direction) {
    auto& format = data.format;
    std::vector<float> stereo(format.samples * 2);
    for (int i = 0; i < format.samples; ++i) {
        // Backwards, 100 samples are read from 99 down to 0. Only the order of the samples turns,
        // not left and right.
        auto sample = &data.values[(direction == PlayDirection::Forwards ? i : format.samples - 1 - i) * format.channels];
        stereo[i * 2] = sample[0];
        // For mono the last channel is also the first, so both sides get the same value.
        stereo[i * 2 + 1] = sample[format.channels - 1];
    }
    return stereo;
}

MixingDevice::MixingDevice() {
    MakeCurrent();
    alEnable(AL_SOURCE_DISTANCE_MODEL);
    alGenFilters(1, &lowPass_);
    alFilteri(lowPass_, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
}

MixingDevice::~MixingDevice() {
    MakeCurrent();
    alDeleteFilters(1, &lowPass_);
    for (auto& buffer : buffers_) alDeleteBuffers(1, &buffer.id);
}

unsigned MixingDevice::BufferOf(const std::shared_ptr<const AudioClipData>& data, PlayDirection direction) {
    // An expired entry locks to null and never matches live data.
    for (auto& buffer : buffers_)
        if (buffer.direction == direction && buffer.data.lock() == data) return buffer.id;

    auto stereo = ToStereo(*data, direction);
    auto& buffer = buffers_.emplace_back(Buffer{data, direction});
    MakeCurrent();
    alGenBuffers(1, &buffer.id);
    alBufferData(buffer.id, AL_FORMAT_STEREO_FLOAT32, stereo.data(), ALsizei(stereo.size() * sizeof(float)), data->format.frequency);
    return buffer.id;
}

void MixingDevice::FreeUnusedBuffers() {
    std::erase_if(buffers_, [this](const Buffer& buffer) {
        if (!buffer.data.expired()) return false;
        MakeCurrent();
        alDeleteBuffers(1, &buffer.id);
        return true;
    });
}

}
