#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/audio/mixing/AudioDevice.h"
#include "engine/audio/mixing/Voice.h"

namespace engine {

/// The loopback device that mixes a world's voices, with its copies of the clips. It must outlive its voices.
class MixingDevice {
public:
    static constexpr int MaxVoices = 256;

    MixingDevice();
    ~MixingDevice();

    void Render(std::span<float> block) { device_->Render(block); }
    /// Deletes the copies of clip data that no longer exists.
    void FreeUnusedBuffers();

    int VoiceCount() const { return voiceCount_; }
    int BufferCount() const { return int(buffers_.size()); }

private:
    friend class Voice;
    struct Buffer {
        std::weak_ptr<const AudioClipData> data;
        PlayDirection direction;
        unsigned id;
    };
    void MakeCurrent() const { device_->MakeCurrent(); }
    /// Returns the buffer that holds the data in this direction, uploading it at first use.
    unsigned BufferOf(const std::shared_ptr<const AudioClipData>& data, PlayDirection direction);

    const std::unique_ptr<AudioDevice> device_ = AudioDevice::OpenLoopback();
    std::vector<Buffer> buffers_;
    unsigned lowPass_ = 0;   ///< serves all voices, since a source copies the parameters of its filter
    int voiceCount_ = 0;
};

}
