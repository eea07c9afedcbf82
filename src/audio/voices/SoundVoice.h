#pragma once
#include "audio/support/Fade.h"
#include "audio/support/IdList.h"
#include "audio/voices/SoundVoicePlayInfo.h"
#include "audio/voices/SoundVoiceSettings.h"
#include "base/Event.h"

namespace engine {
class AudioSource;
}

namespace game {

class SoundGroup;
class SoundVoiceUpdater;

enum class VoiceState : std::uint8_t { Idle, WaitingToStart, Playing, Stopping };
enum class VoiceFadeState : std::uint8_t { None, PlayFades, FadingOutToStop, FadingToVolume };

struct VoiceStopOptions {
    bool endPlayPhaseFirst = false;   ///< keeps a chained group from starting its next play
    bool skipLinkedEndGroups = false;
};

/// One variation of a sound group, beside the `AudioSource` that sounds it and the `SoundVoiceUpdater` that does its work over time.
/// It is reused for many plays, and its scene object is inactive between them.
class SoundVoice : public engine::Component, public SoundVoiceSettings {
public:
    /// A pitch lies between this and its negative.
    static constexpr float MaxPitch = 3;

    /// The voice has stopped after a play. At most once a frame.
    Event<> finished;
    /// The clip has wrapped, for this many times in this play.
    Event<int> loopCompleted;

    explicit SoundVoice(SoundVoiceSettings settings = {}) : SoundVoiceSettings(std::move(settings)) {}

    /// The caller has activated and placed the voice, and set its source's volume.
    void Play(const SoundVoicePlayInfo& info);
    /// Plays nothing, but lets the group's chain go on as if this play had ended.
    void SkipAndChainNext(const SoundVoicePlayInfo& info);
    void Stop(const VoiceStopOptions& options = {});
    void Pause();
    void Unpause();
    void FadeOutAndStop(float seconds, AudioCallback done = {});
    void AddPitch(float change, float seconds, AudioCallback done = {});

    /// Whether a play has begun and not stopped; it may be waiting or paused.
    bool IsActive() const { return playInfo_.active; }
    bool IsPaused() const { return paused_; }
    bool IsPitchGliding() const { return pitchGliding_; }
    /// Whether a request may take the voice now.
    bool IsReusable() const;
    VoiceState GetVoiceState() const { return voiceState_; }
    VoiceFadeState GetFadeState() const { return fadeState_; }
    /// The unscaled time at which the clip was scheduled.
    float GetPlayStartRealtime() const { return playStartRealtime_; }
    float GetVolumeScale() const { return playInfo_.volumeScale; }
    /// The volume of the group, the bus or the master has changed during the play.
    void SetVolumeScale(float scale) { playInfo_.volumeScale = scale; }

    const WeakRef<engine::Transform>& GetFollowTarget() const { return followTarget_; }
    void SetFollowTarget(WeakRef<engine::Transform> target) { followTarget_ = std::move(target); }
    void SetOriginTransform(WeakRef<engine::Transform> origin) { originTransform_ = std::move(origin); }
    /// Whether the voice follows the transform or was placed at it.
    bool IsAttachedTo(const engine::Transform& transform) const {
        return followTarget_.Peek() == &transform || originTransform_.Peek() == &transform;
    }

    /// Routes the source to the mixer group of the group's bus.
    void ApplyBusOutput();
    /// Makes the source flat: voices are never panned.
    void ApplySpatialBlend();
    void DisableUpdater();

    InstanceId GetInstanceId() const { return instanceId_; }
    const std::string& GetName() const;
    const std::string& GetResourcePath() const;
    /// Throws `NullReferenceError` if the scene object has none.
    engine::AudioSource& GetAudioSource() const;
    /// Both may be null.
    SoundGroup* GetGroup() const;
    SoundVoiceUpdater* GetUpdater() const;

private:
    const InstanceId instanceId_ = NewInstanceId();
    SoundVoicePlayInfo playInfo_;
    VoiceState voiceState_ = VoiceState::Idle;
    VoiceFadeState fadeState_ = VoiceFadeState::None;
    bool pitchGliding_ = false;
    bool paused_ = false;
    float playStartRealtime_ = 0;
    WeakRef<engine::Transform> followTarget_;
    WeakRef<engine::Transform> originTransform_;

    mutable Ref<engine::AudioSource> source_;
    mutable WeakRef<SoundGroup> group_;
    mutable WeakRef<SoundVoiceUpdater> updater_;
    mutable std::string resourcePath_;
};

}
