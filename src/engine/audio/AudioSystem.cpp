/*
 * Mixes the sound of each frame once the frame is over and hands it to the recording and the
 * speaker. The span between the audio clock and the world's clock is split into blocks, and each
 * block again at the scheduled starts and ends. Around each rendered part, the listed playbacks
 * first update their voices and then react to the time that has passed. The list may not change
 * during these passes, so finished playbacks are erased after them.
 */
#include "engine/audio/AudioSystem.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/mixing/MixingDevice.h"
#include "engine/audio/mixing/Speaker.h"

namespace engine {

using AudioSettings::Channels;

/// A longer frame is mixed in several blocks.
static constexpr std::int64_t MaxBlockSamples = AudioSettings::SampleRate / 4;

// Begins at the world's present time, so the first frame doesn't mix the time before it.
AudioSystem::AudioSystem()
    : mixedSamples_(AudioSettings::SampleAt(World::Current().clock.unscaledTime)), block_(MaxBlockSamples * Channels) {}

AudioSystem::~AudioSystem() = default;

bool AudioSystem::OpenSpeaker() {
    if (speaker_) return true;
    auto card = AudioDevice::OpenSoundCard();
    if (!card) {
        Debug::Log("No sound card was found. The game stays silent.");
        return false;
    }
    speaker_ = std::make_unique<Speaker>(std::move(card));
    return true;
}

std::vector<float> AudioSystem::StopRecording() { return std::exchange(recording_, std::nullopt).value_or(std::vector<float>()); }

int AudioSystem::VoiceCount() const { return device_ ? device_->VoiceCount() : 0; }
int AudioSystem::BufferCount() const { return device_ ? device_->BufferCount() : 0; }

void AudioSystem::Add(Playback& playback) {
    if (!device_) device_ = std::make_unique<MixingDevice>();
    // A playback that starts again moves to the end instead of being listed twice.
    Remove(playback);
    playbacks_.push_back(&playback);
}

VoiceSettings AudioSystem::SettingsOf(const AudioSource& source) const {
    VoiceSettings settings{.gain = source.mute ? 0 : source.Volume(), .pitch = std::abs(source.Pitch()), .loop = source.loop};
    if (Alive(source.outputAudioMixerGroup)) settings.gain *= source.outputAudioMixerGroup->EffectiveGain();
    for (auto filter : lowPassFilters_)
        if (&filter->GetGameObject() == &source.GetGameObject()) settings.highFrequencyGain *= filter->HighFrequencyGain();
    if (source.SpatialBlend() == 0) return settings;

    auto position = source.GetTransform().Position();
    // The listener listed last counts; without one, the world position is used as it is.
    if (!listeners_.empty()) {
        auto& listener = listeners_.back()->GetTransform();
        position = listener.InverseTransformDirection(position - listener.Position());
    }
    settings.placement = {position, source.rolloffMode, source.MinDistance(), source.MaxDistance()};
    return settings;
}

bool AudioSystem::MakeRoomForVoice(int priority) {
    if (VoiceCount() < MixingDevice::MaxVoices) return true;
    Playback* leastImportant = nullptr;
    // Only a strictly larger number loses its voice: for priority 128 among 128, 200 and 220, the
    // 220 is stopped. Among equals the earliest started goes.
    for (auto playback : playbacks_)
        if (playback->HasVoice() && playback->Priority() > (leastImportant ? leastImportant->Priority() : priority))
            leastImportant = playback;
    if (leastImportant) leastImportant->Finish();
    Debug::LogWarning("All voices are taken: the least important sound was stopped.");
    return leastImportant != nullptr;
}

void AudioSystem::OnFrameEnd() {
    auto& clock = World::Current().clock;
    AdvanceTransitions(clock);
    auto frameEnd = AudioSettings::SampleAt(clock.unscaledTime);
    // A frame of 0.6 s has 28800 samples, mixed as 12000, 12000 and 4800. Without playbacks, a
    // recording or a speaker, the clock just jumps ahead.
    while (mixedSamples_ < frameEnd && (!playbacks_.empty() || recording_ || speaker_)) {
        auto block = std::span(block_).first(std::min(frameEnd - mixedSamples_, MaxBlockSamples) * Channels);
        Mix(block);
        if (recording_) recording_->insert(recording_->end(), block.begin(), block.end());
        if (speaker_) speaker_->Queue(block);
    }
    mixedSamples_ = frameEnd;   // nothing to mix
    if (device_) device_->FreeUnusedBuffers();
}

void AudioSystem::AdvanceTransitions(const Clock& clock) {
    for (auto& mixer : mixersInTransition_) mixer->AdvanceTransition(clock);
    std::erase_if(mixersInTransition_, [](auto& mixer) { return !mixer->IsInTransition(); });
}

// OpenAL can't schedule, so rendering is cut at each scheduled start and end.
void AudioSystem::Mix(std::span<float> block) {
    while (!block.empty()) block = MixToNextEvent(block);
}

std::span<float> AudioSystem::MixToNextEvent(std::span<float> block) {
    auto until = mixedSamples_ + std::ssize(block) / Channels;
    for (auto playback : playbacks_) {
        // This finishes or starts whatever is due, so the next event lies after the present and
        // each part has at least one sample.
        playback->BeforeMix();
        until = std::min(until, playback->NextEvent());
    }
    auto samples = until - mixedSamples_;
    // From 1000, a block of 800 samples with a start at 1300 yields 300 samples, or 600 floats,
    // and leaves 500.
    auto part = block.first(samples * Channels);
    if (VoiceCount() > 0) device_->Render(part);
    else std::ranges::fill(part, 0.0f);
    // Advanced before `AfterMix`, which compares the clock with the scheduled end.
    mixedSamples_ = until;

    for (auto playback : playbacks_) playback->AfterMix(samples);
    std::erase_if(playbacks_, [](Playback* playback) { return playback->IsStopped(); });
    return block.subspan(part.size());
}

}
