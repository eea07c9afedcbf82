#pragma once
#include "engine/audio/mixing/Voice.h"
#include "engine/scene/World.h"
#include <span>

namespace engine {

class AudioListener;
class AudioLowPassFilter;
class AudioMixer;
class AudioSource;
class Playback;
class Speaker;

/// A world's voices and their mix. The mixing device is opened by the first sound that plays.
class AudioSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Audio;
    static AudioSystem& Current() { return World::Current().GetSystem<AudioSystem>(); }

    AudioSystem();
    ~AudioSystem() override;

    /// Sends the mix to the sound card from now on; for frames that run in real time. Without a card it logs that and returns false.
    bool OpenSpeaker();
    /// Keeps the mix of the following frames, silence included.
    void StartRecording() { recording_.emplace(); }
    /// Returns the mix since `StartRecording`, in the format of `AudioSettings`.
    std::vector<float> StopRecording();

    /// The audio clock, in samples.
    std::int64_t MixedSamples() const { return mixedSamples_; }
    /// The voices that are sounding, and the copies of clips on the mixing device.
    int VoiceCount() const;
    int BufferCount() const;

    /// Mixes up to the clock's unscaled time.
    void OnFrameEnd() override;

private:
    friend class AudioListener;
    friend class AudioLowPassFilter;
    friend class AudioMixer;
    friend class Playback;

    void Add(Playback& playback);
    void Remove(Playback& playback) { std::erase(playbacks_, &playback); }
    VoiceSettings SettingsOf(const AudioSource& source) const;
    /// Returns whether a voice is free for the priority, after stopping a less important playback if necessary.
    bool MakeRoomForVoice(int priority);

    void AdvanceTransitions(const Clock& clock);
    void Mix(std::span<float> block);
    /// Mixes the beginning of the block, up to the next scheduled start or end. Returns the rest of the block.
    std::span<float> MixToNextEvent(std::span<float> block);

    std::int64_t mixedSamples_;
    bool listenerPaused_ = false;
    std::vector<Playback*> playbacks_;   ///< playing or paused, in start order
    std::vector<AudioListener*> listeners_;
    std::vector<AudioLowPassFilter*> lowPassFilters_;
    std::vector<Ref<AudioMixer>> mixersInTransition_;

    std::unique_ptr<MixingDevice> device_;
    std::unique_ptr<Speaker> speaker_;
    std::optional<std::vector<float>> recording_;
    std::vector<float> block_;
};

}
