/*
 * Streams finished blocks of the mix to the sound card through one OpenAL source with a queue of
 * buffers. Each call takes back the buffers already played and appends the block in a free one,
 * unless too much is still waiting. When the source has run dry, it is started again.
 */
#include "engine/audio/mixing/Speaker.h"
#include "engine/audio/mixing/OpenAl.h"

namespace engine {

using AudioSettings::Channels;

Speaker::Speaker(std::unique_ptr<AudioDevice> device) : device_(std::move(device)) {
    device_->MakeCurrent();
    alGenSources(1, &source_);
    alSourcei(source_, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
}

Speaker::~Speaker() {
    device_->MakeCurrent();
    // A stopped source counts all its buffers as played, so they can be taken back before they are
    // deleted.
    alSourceStop(source_);
    ReclaimPlayedBuffers();
    alDeleteSources(1, &source_);
    alDeleteBuffers(ALsizei(freeBuffers_.size()), freeBuffers_.data());
}

void Speaker::Queue(std::span<const float> block) {
    device_->MakeCurrent();
    // asked first: a source that has stopped counts all its buffers as played, so none of them is heard twice
    auto playing = Query(AL_SOURCE_STATE) == AL_PLAYING;
    ReclaimPlayedBuffers();
    if (playing) {
        // With 4800 samples queued and 1800 of them played, 3000 are waiting; beyond the limit the
        // block is dropped, so the delay can't keep growing.
        if (queuedSamples_ - Query(AL_SAMPLE_OFFSET) <= MaxBacklogSamples) Append(block);
        return;
    }
    Append(lead_);
    Append(block);
    alSourcePlay(source_);
}

void Speaker::Append(std::span<const float> block) {
    if (freeBuffers_.empty()) alGenBuffers(1, &freeBuffers_.emplace_back());
    auto buffer = freeBuffers_.back();
    freeBuffers_.pop_back();
    alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, block.data(), ALsizei(block.size_bytes()), AudioSettings::SampleRate);
    alSourceQueueBuffers(source_, 1, &buffer);
    queuedSamples_ += int(block.size() / Channels);
}

void Speaker::ReclaimPlayedBuffers() {
    for (auto played = Query(AL_BUFFERS_PROCESSED); played > 0; --played) {
        auto& buffer = freeBuffers_.emplace_back();
        alSourceUnqueueBuffers(source_, 1, &buffer);
        ALint bytes = 0;
        alGetBufferi(buffer, AL_SIZE, &bytes);
        // Two floats take 8 bytes: 6400 bytes are 800 samples.
        queuedSamples_ -= bytes / int(Channels * sizeof(float));
    }
}

int Speaker::Query(int parameter) const {
    ALint value = 0;
    alGetSourcei(source_, parameter, &value);
    return value;
}

}
