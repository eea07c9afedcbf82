#pragma once
#include "audio/voices/FrameFade.h"
#include "audio/voices/SoundVoice.h"

namespace game {

class AudioManager;

/// Updates the fades and positions of the voice on the same object. Enabled only while there are any; the manager ticks it then.
class SoundVoiceUpdater : public engine::Component {
public:
    /// The cutoff of a filter that lets everything pass, in hertz.
    static constexpr float OpenCutoff = 22000;

    void Tick();
    /// Whether it was ticked since it was last enabled.
    bool HasTicked() const { return hasTicked_; }
    /// Throws `NullReferenceError` if the scene object has none.
    SoundVoice& GetVoice() const;

    VoiceFadeState GetFadeState() const { return play_.fadeState; }
    /// Whether the clip starts with the next tick.
    bool IsStartPending() const { return play_.phase == Phase::StartPending; }
    bool IsGliding() const { return play_.glide.has_value(); }
    /// Ends a pitch glide where it is, and runs its callback.
    void StopGlide();

    /// The part of the clip that this play sounds, in seconds. The start is drawn at the first call.
    float GetClipStartPosition();
    float GetClipEndPosition() const;

    /// Returns whether the voice is within its range of the listener. Either way its low-pass filter is opened.
    bool CheckOcclusionRange();
    void CancelOcclusion();
    /// Whether the voice waits for its check, or its filter glides.
    bool IsOcclusionBusy() const;
    /// The group's own values if it has any and the voice uses occlusion, otherwise the manager's.
    float GetOcclusionAmount() const;
    float GetOccludedCutoff() const;
    float GetRayDistance() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class SoundVoice;
    enum class Phase : std::uint8_t { None, StartPending, Playing, Ended };

    /// Everything that lasts for one play. Moments are on the audio clock.
    struct PlayState {
        Phase phase = Phase::None;
        double scheduledStart = 0;
        std::optional<double> scheduledEnd;   ///< only when a part of the clip is played
        std::optional<double> pausedAt;       ///< only when the pause interrupted the source
        std::optional<float> clipStartPosition;
        std::optional<int> lastTimeSamples;
        int loopCount = 0;
        bool chainIssued = false;

        bool following = false;
        WeakRef<engine::Transform> followTarget;
        bool ageAwarePriority = false;

        VoiceFadeState fadeState = VoiceFadeState::None;
        bool fadeOutPending = false;
        FrameFade volumeFade;
        float playVolumeAtFadeStart = 0;
        std::optional<FrameFade> glide;
    };

    // For the voice.
    void ResetForPlay() { play_ = {}; }
    void BeginPlay();
    void EndPlayPhase();
    /// Also ends following and fading.
    void EndPlay();
    void Pause();
    void Resume();
    /// Keeps a jump of the position from counting as a loop.
    void NoteSeek() { play_.lastTimeSamples.reset(); }
    void FadeOutAndStop(float seconds, AudioCallback done);
    void FadeToVolume(float target, float seconds, AudioCallback done);
    void GlidePitch(float target, float seconds, AudioCallback done);
    /// Sets the source to the volume at which the running fade is, if there is one.
    void ApplyFadedVolume();

    // The steps of a tick, in their order.
    void CountLoops();
    void HandleLostTarget();
    void UpdateFades();
    void FollowAndPrioritise();
    void QueueOcclusion();
    void UpdateGlide();
    void AdvancePhase();

    void StartScheduled();
    void DuckMusic();
    void WatchForEnd();
    void HandleEnded();
    void ChainNext();
    void Follow();
    void MaybeDisable();
    void ResetLowPassCutoff();

    void SetUpPlayFades();
    void UpdatePlayFades();
    void StartVolumeFade(VoiceFadeState state, float target, float seconds, float frameSeconds, AudioCallback done);
    void StopVolumeFade();
    float PlayedClipSeconds() const;
    bool IsInEndFade() const;
    bool HasSourceEnded() const;
    engine::AudioSource& Source() const { return GetVoice().GetAudioSource(); }

    PlayState play_;
    bool hasTicked_ = false;
    int lastTickFrame_ = -1;
    bool queuedForOcclusion_ = false;
    float lastPriorityTime_ = -10;
    WeakRef<AudioManager> manager_;   ///< with which it is registered
    mutable WeakRef<SoundVoice> voice_;
};

}
