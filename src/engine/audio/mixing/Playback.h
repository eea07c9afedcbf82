#pragma once
#include "engine/audio/mixing/Voice.h"

namespace engine {

class AudioSource;
class AudioSystem;

/// One clip that a source plays: its schedule, its position, and a voice while it sounds. Times are sample indices of the audio clock.
/// The audio system refers to it from `Start` on, so its owner calls `Stop` before destroying it.
class Playback {
public:
    enum class Kind : std::uint8_t { Main, OneShot };
    static constexpr std::int64_t Never = INT64_MAX;

    Playback(const AudioSource& source, Kind kind) : source_(source), kind_(kind) {}

    /// Loads the clip and schedules it, from the beginning if it was already sounding. Stops if the clip is missing or can't be loaded.
    void Start(const Ref<AudioClip>& clip, std::int64_t start);
    void SetEnd(std::int64_t end) { end_ = end; }
    void Pause();
    void Resume(std::int64_t start);
    void Stop();

    bool IsStopped() const { return state_ == State::Stopped; }
    bool IsPaused() const { return state_ == State::Paused; }
    bool IsPlaying() const { return state_ == State::Scheduled || state_ == State::Running; }

    int Position() const { return voice_ ? voice_->Position() : position_; }
    void Seek(int position);

    // For the audio system, around each render call.
    /// Takes, updates or releases the voice, as the schedule and the source require.
    void BeforeMix();
    /// Returns the next time after the present at which the playback starts or ends, or `Never`.
    std::int64_t NextEvent() const;
    void AfterMix(std::int64_t samples);
    /// Stops without changing the system's list, so that the system can call it while it iterates.
    void Finish();
    bool HasVoice() const { return voice_.has_value(); }
    int Priority() const;

private:
    enum class State : std::uint8_t { Stopped, Scheduled, Running, Paused };
    bool IsHeldByListener() const;
    bool Loops() const;
    void AcquireVoice(PlayDirection direction);
    void ReleaseVoice();

    const AudioSource& source_;
    const Kind kind_;
    State state_ = State::Stopped;
    AudioSystem* system_ = nullptr;
    Ref<AudioClip> clip_;
    std::shared_ptr<const AudioClipData> data_;   ///< stays valid when the clip is unloaded
    std::optional<Voice> voice_;
    std::int64_t start_ = 0;
    std::int64_t end_ = Never;
    int position_ = 0;   ///< valid while there is no voice
    bool endedBackwards_ = false;
};

}
