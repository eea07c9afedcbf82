// The course of one play of a voice: start, changes on the way, stop.
#include "audio/AudioManager.h"
#include "audio/clips/ClipUsers.h"
#include "audio/clips/ResourceClips.h"
#include "audio/clips/VoiceClipLoadRoutine.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/support/AudioLog.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "base/StoredText.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

// Takes a voice from a request through loading and playback to its stop. `Play` stores the
// request, prepares the source and goes on to `StartPlayback`, at once or when the resource clip
// has loaded. The updater then schedules the clip and calls `Stop` when the source has ended.
// `FinishStop` makes the voice idle again; for a clip that is still loading, a plain `Stop` leaves
// that step to the end of the load. Callbacks may restart the voice on the way, so `Stop` compares
// `playNumber_` with the number it began with.
void SoundVoice::Play(const SoundVoicePlayInfo& info) {
    Ref<SoundGroup> group = GetGroup();
    playInfo_ = info;
    playInfo_.chainNext = info.chainNext || group->playMode == GroupPlayMode::Chained;
    playInfo_.active = true;
    ++playNumber_;
    voiceState_ = VoiceState::WaitingToStart;
    playStartRealtime_ = engine::Time::UnscaledNow();
    stopRequested_ = false;
    isGivingWay_ = false;
    linkedEndPlayed_ = false;
    paused_ = false;
    ResetEventsIfConfigured();

    // The state must have left `Idle` by now, because a `Start` that follows the activation
    // switches an idle voice off.
    GetGameObject().SetActive(true);
    // Loops and fades go by the source's position, which must not be that of the previous play.
    if (GetAudioSource().IsPlaying()) GetAudioSource().Stop();
    SetUpSourceOnce();
    ApplyGroupSettings();
    GetAudioSource().SetPitch(DrawPitch());
    // The integer range leaves out its upper bound, hence the + 1: for 2 to 4 loops it draws from
    // 2 up to but not including 5.
    loopsToPlay_ = minLoops == maxLoops ? minLoops : engine::Random::Range(minLoops, maxLoops + 1);
    if (auto updater = GetUpdater()) updater->ResetForPlay();
    // before the clip is there, so that a loading voice counts towards the limits of its group and its bus
    group->AddActiveVoice(instanceId_);

    if (clipSource == VoiceClipSource::Resource) LoadClip();
    else StartPlayback();
}

// An override wins over the random pitch. With a base of 1 and a range of -0.2 to 0.2, `Add` gives
// 0.8 to 1.2, while `Replace` takes the drawn number alone.
float SoundVoice::DrawPitch() {
    auto base = GetBasePitch();
    if (playInfo_.pitchOverride || !useRandomPitch) return playInfo_.pitchOverride.value_or(base);
    auto drawn = engine::Random::Range(randomPitchMin, randomPitchMax);
    return randomPitchMode == RandomValueMode::Add ? base + drawn : drawn;
}

void SoundVoice::LoadClip() {
    // A load left over from an earlier play would otherwise call `StartPlayback` or `StopNow` on
    // this one.
    if (loadCoroutine_) loadCoroutine_->Stop();
    loadCoroutine_ = StartCoroutine(VoiceClipLoadRoutine(
        *this, [this] { StartPlayback(); }, [this] { StopNow(); }));
}

void SoundVoice::StartPlayback() {
    // a stop during the load has waited for this
    if (!IsActive()) return FinishStop();
    voiceState_ = VoiceState::Playing;
    auto endsEarly = useCustomPositions && endPercent != 100;
    // A looping source doesn't end by itself, so a chain would never go on, and the updater
    // schedules a custom end only for a source that doesn't loop.
    GetAudioSource().loop = GetBaseLoop() && !playInfo_.chainNext && !playInfo_.forceNoLoop && !endsEarly;
    if (auto updater = GetUpdater()) updater->BeginPlay();
}

// Works on the group alone: the voice isn't activated and its play number stays. No end time is
// passed, as no clip sounds whose end the next play could join.
void SoundVoice::SkipAndChainNext(const SoundVoicePlayInfo& info) {
    Ref<SoundGroup> group = GetGroup();
    auto skipped = info;
    skipped.delay = 0;
    group->NotifyIfCycleIsComplete();
    group->PlayNextInChain(skipped, std::nullopt);
}

void SoundVoice::Stop(const VoiceStopOptions& options) {
    if (options.endPlayPhaseFirst) playInfo_.chainNext = false;
    if (voiceState_ == VoiceState::Idle) {
        if (!IsDestroyed()) FinishStop();
        return;
    }
    // A callback below may drop the last other reference to the voice while this method still uses
    // its members.
    Ref<SoundVoice> keptAlive = this;
    Ref<SoundVoiceUpdater> updater = GetUpdater();
    auto play = playNumber_;
    stopRequested_ = true;
    paused_ = false;

    // Three of these steps run foreign code, which may finish this stop itself, or even begin the next play.
    if (updater && options.endPlayPhaseFirst) updater->EndPlayPhase();
    // Comes before `EndPlay`, which can disable the updater and so clear the tick flag that the
    // linked groups depend on.
    if (!options.skipLinkedEndGroups) PlayLinkedEndGroups();
    if (!IsStillInPlay(play)) return;

    followTarget_ = {};
    originTransform_ = {};
    GetAudioSource().SetPitch(GetBasePitch());
    // Done before `finished` is raised, so that a listener that plays another sound doesn't find
    // this voice still counted.
    if (auto group = GetGroup()) group->RemoveActiveVoice(instanceId_);
    if (updater) updater->StopGlide();
    if (!IsStillInPlay(play)) return;

    if (updater) updater->EndPlay();
    if (playInfo_.active) {
        // Cleared first, so that a further stop, by a listener or by `StopNow` during a load,
        // doesn't raise the event again.
        playInfo_.active = false;
        RaiseFinished();
    }
    // While the clip loads, `StartPlayback` does this later, when it finds the voice no longer
    // active.
    if (IsStillInPlay(play) && voiceState_ != VoiceState::WaitingToStart) FinishStop();
}

void SoundVoice::StopNow() {
    if (loadCoroutine_) loadCoroutine_->Stop();
    // Leaving `WaitingToStart` lets the last check in `Stop` reach `FinishStop`. The load is
    // halted, so its callback can't do it later.
    if (voiceState_ != VoiceState::Idle) voiceState_ = VoiceState::Stopping;
    Stop();
}

void SoundVoice::RaiseFinished() {
    if (!finished.HasHandlers()) return;
    // The events are reset first, so that a listener that starts the next play can subscribe to that one.
    auto listeners = finished;
    ResetEventsIfConfigured();
    auto frame = engine::Time::FrameCount();
    // Without this, a listener that replays a voice which ends at once could go round for ever
    // within one frame.
    if (lastFinishedFrame_ == frame) return;
    lastFinishedFrame_ = frame;
    listeners.ForEach([this](auto& listener) { engine::Debug::Contain(typeid(*this), listener); });
}

void SoundVoice::FinishStop() {
    auto& source = GetAudioSource();
    source.Stop();
    MusicDuckGroups::EndDuckingFor(*this);
    if (clipSource == VoiceClipSource::Resource) ResourceClips::ReleaseResourceClip(GetResourcePath());
    else ClipUsers::ReleaseClipUser(source.Clip(), GetGameObject());

    voiceState_ = VoiceState::Idle;
    followTarget_ = {};
    originTransform_ = {};
    if (IsDestroyed()) return;
    GetTransform().SetLocalPosition({});
    // otherwise `Start` is still to come, and does it
    if (HasStarted()) GetGameObject().SetActive(false);
}

void SoundVoice::PlayLinkedEndGroups(std::optional<double> scheduledStart) {
    auto group = GetGroup();
    if (!group || group->linkedEndGroups.empty() || AudioManager::IsQuitting() || AudioManager::IsStartingUp()) return;
    if (linkedEndPlayed_) return;
    // Set before the groups play, since a linked play may stop this voice and lead back here.
    // `WatchForEnd` may also have come here ahead of a scheduled end, and the later `Stop` then
    // adds nothing.
    linkedEndPlayed_ = true;
    if (!GetUpdater() || !GetUpdater()->HasTicked()) return;
    // a copy, since a linked play may take this very voice
    auto ended = playInfo_;
    group->PlayLinkedEndGroups(ended, GetTransform().Position(), scheduledStart);
}

void SoundVoice::Pause() {
    if (!IsActive() || paused_) return;
    // Pausing ends the fade that was to stop the voice, so it would keep its place on the bus.
    if (isGivingWay_) return Stop();
    auto& source = GetAudioSource();
    auto manager = AudioManager::GetInstanceSilently();
    auto isPreloaded = clipSource == VoiceClipSource::Clip && ClipUsers::ClipPreloads(source.Clip());
    if (!isPreloaded && !(manager && manager->settings.keepResourceClipsOnPause)) return Stop();
    paused_ = true;
    if (auto updater = GetUpdater()) updater->Pause();
}

void SoundVoice::Unpause() {
    if (!paused_ || !IsActive()) return;
    paused_ = false;
    if (auto updater = GetUpdater()) updater->Resume();
}

void SoundVoice::SetTime(float seconds) {
    if (!IsActive()) return;
    GetAudioSource().SetTime(seconds);
    // `CountLoops` takes a backward move for a wrap, so a seek from 8 s to 2 s has to be made
    // known.
    if (auto updater = GetUpdater()) updater->NoteSeek();
}

void SoundVoice::SetVolumeScale(float scale) {
    playInfo_.volumeScale = scale;
    if (auto updater = GetUpdater()) updater->ApplyFadedVolume();
}

void SoundVoice::ApplyVolume(float requestedVolume) {
    if (!IsActive()) return;
    playInfo_.requestedVolume = requestedVolume;
    // A request of 0.5 at a `volumeScale` of 0.8 sets the source to 0.4.
    GetAudioSource().SetVolume(playInfo_.Volume());
    if (auto updater = GetUpdater()) updater->ApplyFadedVolume();

    auto manager = AudioManager::GetInstanceSilently();
    auto group = manager ? manager->Groups().GetGroupEntry(GetGroupName()) : nullptr;
    if (!group) return;
    for (auto& entry : group->voices)
        if (entry.voice.Get() == this) entry.requestedVolume = requestedVolume;
}

bool SoundVoice::CheckClipIsAdjustable() const {
    if (ClipUsers::IsNotStreaming(GetAudioSource().Clip())) return true;
    if (!IsDestroyed() && GetGroup() && GetGroup()->IsLoggingEnabled())
        AudioLog::LogWarning("The voice " + AudioLog::Quoted(GetName()) + " can't be adjusted: its clip is missing or streamed.");
    return false;
}

void SoundVoice::SetVolumeChecked(float volume, float seconds, AudioCallback done) {
    // Written as a negation so that NaN, which fails both comparisons, is rejected too.
    if (!(volume >= 0 && volume <= 1))
        return engine::Debug::LogError("The volume " + StoredText::FromNumber(volume) + " is not between 0 and 1.");
    if (!CheckClipIsAdjustable()) return;
    if (Fade::IsInstant(seconds)) {
        GetAudioSource().SetVolume(volume);
        if (volume == 0) Stop();
    } else if (IsActive() && GetUpdater()) {
        GetUpdater()->FadeToVolume(volume, seconds, std::move(done));
    }
}

void SoundVoice::FadeOut(AudioCallback done) {
    if (useFades) FadeOutAndStop(fadeOutTime, std::move(done));
}

void SoundVoice::FadeOutAndStop(float seconds, AudioCallback done) {
    if (IsActive() && !AudioManager::IsQuitting() && GetUpdater()) GetUpdater()->FadeOutAndStop(seconds, std::move(done));
}

void SoundVoice::GiveWay(float seconds) {
    // A paused voice is silent and has nothing to fade, so it stops at once.
    if (!(seconds > 0) || paused_) return Stop();
    isGivingWay_ = true;
    FadeOutAndStop(seconds);
}

void SoundVoice::AddPitch(float change, float seconds, AudioCallback done) {
    if (change == 0) return RunCallback(done);
    if (!CheckClipIsAdjustable()) return;
    auto& source = GetAudioSource();
    // A pitch of 2.5 raised by 1 ends at 3, not 3.5.
    auto target = std::clamp(source.Pitch() + change, -MaxPitch, MaxPitch);
    if (!Fade::IsInstant(seconds) && IsActive() && GetUpdater()) return GetUpdater()->GlidePitch(target, seconds, std::move(done));
    // Without a play or an updater nothing can glide, so the pitch jumps to the target whatever
    // the time.
    source.SetPitch(target);
    RunCallback(done);
}

}
