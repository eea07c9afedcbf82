#pragma once
#include "audio/support/Fade.h"
#include "audio/support/IdList.h"
#include "audio/voices/SoundVoicePlayInfo.h"
#include "audio/voices/SoundVoiceSettings.h"
#include "base/Event.h"
#include <span>

namespace engine {
class AudioLowPassFilter;
class AudioSource;
}

namespace game {

class SoundGroup;
class SoundVoiceUpdater;

/// `WaitingToStart` lasts while the clip is loaded from its resource.
enum class VoiceState : std::uint8_t { Idle, WaitingToStart, Playing, Stopping };
enum class VoiceFadeState : std::uint8_t { None, PlayFades, FadingOutToStop, FadingToVolume };

struct VoiceStopOptions {
    bool endPlayPhaseFirst = false;   ///< keeps a chained group from starting its next play
    bool skipLinkedEndGroups = false;
};

/// One variation of a sound group, beside the `AudioSource` that sounds it and the `SoundVoiceUpdater` that does its work over time.
/// It is reused for many plays, and its scene object is inactive between them.
/// Listeners and callbacks may stop, restart or destroy the voice. Their exceptions are logged.
class SoundVoice : public engine::Component, public SoundVoiceSettings {
public:
    /// A pitch lies between this and its negative.
    static constexpr float MaxPitch = 3;

    /// The voice has stopped after a play. At most once a frame.
    Event<> finished;
    /// The clip has wrapped, for this many times in this play.
    Event<int> loopCompleted;

    explicit SoundVoice(SoundVoiceSettings settings = {}) : SoundVoiceSettings(std::move(settings)) {}

    /// The caller has placed the voice and set its source's volume. The clip starts with the updater's next tick.
    void Play(const SoundVoicePlayInfo& info);
    /// Plays nothing, but lets the group's chain go on as if this play had ended.
    void SkipAndChainNext(const SoundVoicePlayInfo& info);
    /// A voice whose clip is still loading becomes inactive at once, and idle when the load has ended.
    void Stop(const VoiceStopOptions& options = {});
    /// Stops even a voice that waits for its clip.
    void StopNow();
    /// Ends fades and glides without their callbacks. Stops a voice whose clip isn't preloaded, unless `keepResourceClipsOnPause` is set.
    void Pause();
    void Unpause();
    /// Moves the play to this position of the clip, in seconds.
    void SetTime(float seconds);

    /// Replaces the requested volume of the play.
    void ApplyVolume(float requestedVolume);
    /// Sets or fades the source's own volume, from 0 to 1. An instant change doesn't run the callback, and stops the voice at 0.
    void SetVolumeChecked(float volume, float seconds, AudioCallback done = {});
    /// Takes `fadeOutTime`. Does nothing without `useFades`.
    void FadeOut(AudioCallback done = {});
    void FadeOutAndStop(float seconds, AudioCallback done = {});
    /// Gives up the voice's place on its bus: at once for a time of 0, otherwise by a fade-out. A pause during that fade stops the voice.
    void GiveWay(float seconds);
    /// A voice whose pitch comes to rest at 0 stops.
    void AddPitch(float change, float seconds, AudioCallback done = {});
    /// Once for each play, and only after the updater has had a tick.
    void PlayLinkedEndGroups(std::optional<double> scheduledStart = {});

    void ClearEvents();
    void ResetEventsIfConfigured();

    /// Whether a play has begun and not stopped; it may be waiting or paused.
    bool IsActive() const { return playInfo_.active; }
    bool IsInPlayingState() const { return voiceState_ == VoiceState::Playing; }
    /// Whether the clip is playing or about to: not loading, paused or over.
    bool IsSounding() const;
    bool IsPaused() const { return paused_; }
    /// Whether the last play was stopped.
    bool IsStopRequested() const { return stopRequested_; }
    bool IsPitchGliding() const;
    /// Whether a request may take the voice now.
    bool IsReusable() const;
    VoiceState GetVoiceState() const { return voiceState_; }
    VoiceFadeState GetFadeState() const;
    const SoundVoicePlayInfo& PlayInfo() const { return playInfo_; }
    /// Counts the plays. With `IsStillInPlay` it shows whether a callback has stopped or restarted the voice.
    std::uint32_t GetPlayNumber() const { return playNumber_; }
    bool IsStillInPlay(std::uint32_t playNumber) const { return playNumber_ == playNumber && voiceState_ != VoiceState::Idle; }
    int GetLoopsToPlay() const { return loopsToPlay_; }
    /// The unscaled time at which the clip was scheduled; until then, that of the request.
    float GetPlayStartRealtime() const { return playStartRealtime_; }
    float GetVolumeScale() const { return playInfo_.volumeScale; }
    /// The volume of the group, the bus or the master has changed during the play. A running fade follows it.
    void SetVolumeScale(float scale);

    // The source's values as it was set up.
    float GetBasePitch();
    float GetBaseVolume();
    bool GetBaseLoop();

    const WeakRef<engine::Transform>& FollowTarget() const { return followTarget_; }
    void SetFollowTarget(WeakRef<engine::Transform> target) { followTarget_ = std::move(target); }
    const WeakRef<engine::Transform>& GetOriginTransform() const { return originTransform_; }
    void SetOriginTransform(WeakRef<engine::Transform> origin) { originTransform_ = std::move(origin); }
    /// Whether the voice follows the transform or was placed at it.
    bool IsAttachedTo(const engine::Transform& transform) const {
        return followTarget_.Peek() == &transform || originTransform_.Peek() == &transform;
    }
    bool IsAttachedToAny(std::span<const Ref<engine::Transform>> transforms) const;

    bool IsTwoDimensional() const;
    bool UsesOcclusion() const;
    bool HasActiveFilter() const;
    /// Routes the source to the mixer group of the group's bus.
    void ApplyBusOutput();
    /// Makes the source flat: voices are never panned.
    void ApplySpatialBlend();
    void DisableUpdater();

    InstanceId GetInstanceId() const { return instanceId_; }
    const std::string& GetName() const;
    const std::string& GetResourcePath() const;
    /// `GetGroupName` and `GetAudioSource` throw `NullReferenceError` if the voice has none.
    const std::string& GetGroupName() const;
    engine::AudioSource& GetAudioSource() const;
    /// All three may be null.
    SoundGroup* GetGroup() const;
    SoundVoiceUpdater* GetUpdater() const;
    engine::AudioLowPassFilter* GetLowPassFilter() const;
    engine::AudioLowPassFilter& GetOrAddLowPassFilter();

    void Awake() override;
    void Start() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    friend class SoundVoiceUpdater;

    void SetUpSourceOnce();
    void ApplyGroupSettings();
    float DrawPitch();
    void LoadClip();
    void StartPlayback();
    void RaiseFinished();
    /// Silences the source, releases its clip and returns the voice to the pool.
    void FinishStop();
    /// Returns whether the clip's volume and pitch can be changed. If not, warns while the group is logged.
    bool CheckClipIsAdjustable() const;

    const InstanceId instanceId_ = NewInstanceId();
    SoundVoicePlayInfo playInfo_;
    std::uint32_t playNumber_ = 0;
    VoiceState voiceState_ = VoiceState::Idle;
    bool isSourceSetUp_ = false;
    bool paused_ = false;
    bool stopRequested_ = false;
    bool isGivingWay_ = false;
    bool linkedEndPlayed_ = false;
    std::optional<bool> baseLoop_;
    int loopsToPlay_ = 0;
    int lastFinishedFrame_ = -1;
    float playStartRealtime_ = 0;
    WeakRef<engine::Transform> followTarget_;
    WeakRef<engine::Transform> originTransform_;
    Ref<engine::Coroutine> loadCoroutine_;

    mutable Ref<engine::AudioSource> source_;
    mutable WeakRef<SoundGroup> group_;
    mutable WeakRef<SoundVoiceUpdater> updater_;
    mutable WeakRef<engine::AudioLowPassFilter> lowPassFilter_;
    mutable std::string resourcePath_;
};

}
