// The tick, and the phases of a play. Fades and glides are in VoiceFades.cpp, occlusion is in VoiceOcclusion.cpp.
#include "audio/voices/SoundVoiceUpdater.h"
#include "audio/AudioManager.h"
#include "audio/clips/ClipUsers.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/mixing/SoundBus.h"
#include "audio/playing/FrameUpdate.h"
#include "audio/support/AudioTiming.h"
#include "audio/support/VoicePriority.h"
#include "audio/voices/SoundGroup.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"

namespace game {

using engine::AudioSettings::DspTime;

/// What follows a scheduled end is requested this many seconds before it, so that it can start on time.
static constexpr float LookAheadSeconds = 0.1f;

SoundVoice& SoundVoiceUpdater::GetVoice() const {
    if (auto voice = voice_.Peek()) return *voice;
    voice_ = GetGameObject().GetComponent<SoundVoice>();
    return *voice_.Lock();
}

void SoundVoiceUpdater::OnEnable() {
    auto manager = AudioManager::GetInstanceSilently();
    manager_ = manager;
    CancelOcclusion();
    if (manager) manager->Frames().RegisterUpdater(*this);
}

void SoundVoiceUpdater::OnDisable() {
    hasTicked_ = false;
    if (AudioManager::IsQuitting()) return;
    CancelOcclusion();
    if (auto manager = manager_.Peek()) manager->Frames().UnregisterUpdater(*this);
}

void SoundVoiceUpdater::MaybeDisable() {
    if (play_.phase == Phase::None && !play_.following && play_.fadeState == VoiceFadeState::None && !play_.glide) SetEnabled(false);
}

void SoundVoiceUpdater::Tick() {
    using Self = SoundVoiceUpdater;
    static constexpr void (Self::*Steps[])() = {&Self::CountLoops,          &Self::HandleLostTarget, &Self::UpdateFades,
                                                &Self::FollowAndPrioritise, &Self::QueueOcclusion,   &Self::UpdateGlide,
                                                &Self::AdvancePhase};
    // A voice that was restarted during the manager's pass gets a second tick. That one only starts it, or the pass might never end.
    const auto frame = engine::Time::FrameCount();
    if (lastTickFrame_ == frame) {
        if (play_.phase == Phase::StartPending) AdvancePhase();
        return;
    }
    lastTickFrame_ = frame;
    hasTicked_ = true;
    auto& voice = GetVoice();
    auto play = voice.GetPlayNumber();
    // A step may run callbacks, which may stop or restart the voice.
    for (auto step : Steps)
        if (voice.IsStillInPlay(play)) (this->*step)();
}

void SoundVoiceUpdater::BeginPlay() {
    SetEnabled(true);
    auto& voice = GetVoice();
    auto manager = manager_.Peek();
    play_.phase = Phase::StartPending;
    play_.following = voice.PlayInfo().followOrigin;
    play_.followTarget = voice.FollowTarget();
    play_.ageAwarePriority = manager && (manager->settings.agePriorityForAllGroups || voice.GetGroup()->ageAwarePriority);
    voice.GetLowPassFilter();   // looked up here, so that no tick has to
    SetUpPlayFades();
    Follow();
    if (AudioManager::IsStartingUp()) StartScheduled();
}

void SoundVoiceUpdater::EndPlayPhase() {
    play_.phase = Phase::None;
    MaybeDisable();
}

void SoundVoiceUpdater::EndPlay() {
    play_.following = false;
    play_.glide.reset();
    StopVolumeFade();
    EndPlayPhase();
}

void SoundVoiceUpdater::AdvancePhase() {
    if (GetVoice().IsPaused()) return;
    switch (play_.phase) {
        case Phase::StartPending: return StartScheduled();
        case Phase::Playing: return WatchForEnd();
        case Phase::Ended: return HandleEnded();
        case Phase::None: return;
    }
}

void SoundVoiceUpdater::StartScheduled() {
    auto& voice = GetVoice();
    auto& source = Source();
    if (!source.Clip()) return;
    auto delay = voice.PlayInfo().delay;
    if (voice.useRandomDelay && voice.randomDelayMax > 0) delay += engine::Random::Range(voice.randomDelayMin, voice.randomDelayMax);
    play_.scheduledStart = voice.PlayInfo().scheduledStart.value_or(DspTime()) + (delay > 0 ? delay : 0);
    source.PlayScheduled(play_.scheduledStart);
    ClipUsers::TrackClipUser(source.Clip(), GetGameObject());

    if (voice.useCustomPositions) source.SetTime(GetClipStartPosition());
    if (voice.useCustomPositions && !source.loop) {
        play_.scheduledEnd = play_.scheduledStart + AudioTiming::ClipToRealTime(GetClipEndPosition() - GetClipStartPosition(), source);
        source.SetScheduledEndTime(*play_.scheduledEnd);
    }
    voice.playStartRealtime_ = engine::Time::UnscaledNow();
    play_.phase = Phase::Playing;
    DuckMusic();
}

/// Only for a voice that can be heard.
void SoundVoiceUpdater::DuckMusic() {
    auto& voice = GetVoice();
    auto& group = *voice.GetGroup();
    auto manager = manager_.Peek();
    auto bus = group.GetBus();
    if (!manager || manager->settings.masterMuted || group.muted || Source().mute || (bus && bus->isMuted)) return;
    if (Source().IsPlaying() && voice.PlayInfo().requestedVolume > 0 && group.volume > 0)
        manager->Ducking().DuckMusicFor(group.GetName(), voice);
}

/// Also true when the clip could not be loaded, or when a pitch of 0 would hold the source for ever.
bool SoundVoiceUpdater::HasSourceEnded() const {
    if (play_.phase == Phase::None || play_.phase == Phase::StartPending || GetVoice().IsPaused()) return false;
    return !Source().IsPlaying() || (Source().Pitch() == 0 && !play_.glide);
}

void SoundVoiceUpdater::WatchForEnd() {
    auto& voice = GetVoice();
    auto play = voice.GetPlayNumber();
    if (auto end = play_.scheduledEnd; end && DspTime() + LookAheadSeconds >= *end) {
        ChainNext();
        if (voice.IsStillInPlay(play)) voice.PlayLinkedEndGroups(end);
    }
    if (voice.IsStillInPlay(play) && HasSourceEnded()) play_.phase = Phase::Ended;
}

void SoundVoiceUpdater::HandleEnded() {
    auto& voice = GetVoice();
    auto play = voice.GetPlayNumber();
    voice.Stop();
    if (voice.GetPlayNumber() == play) ChainNext();
}

/// Once for each play of a chain.
void SoundVoiceUpdater::ChainNext() {
    Ref<SoundVoice> voice = &GetVoice();
    if (!voice->PlayInfo().chainNext || voice->IsDestroyed() || play_.chainIssued) return;
    play_.chainIssued = true;
    Ref<SoundGroup> group = voice->GetGroup();
    auto play = voice->GetPlayNumber();
    group->NotifyIfCycleIsComplete();
    // a copy, since the next play may take this very voice
    auto previous = voice->PlayInfo();
    if (previous.chainNext && voice->GetPlayNumber() == play) group->PlayNextInChain(previous, play_.scheduledEnd);
}

void SoundVoiceUpdater::CountLoops() {
    auto& voice = GetVoice();
    auto& source = Source();
    if (!source.loop) return;
    auto position = source.TimeSamples();
    auto last = std::exchange(play_.lastTimeSamples, position);
    // backwards, the source starts with a jump from 0 to the clip's end
    auto hasWrapped = last && source.IsPlaying() && (source.Pitch() < 0 ? position > *last && *last > 0 : position < *last);
    if (hasWrapped) ++play_.loopCount;
    // The last loop runs out by itself. Stopping after its wrap would cut into another one, with a click.
    if (voice.limitLoops && play_.loopCount + 1 >= voice.GetLoopsToPlay()) source.loop = false;
    if (hasWrapped) engine::Debug::Contain(typeid(voice), [&] { voice.loopCompleted.Raise(play_.loopCount); });
}

void SoundVoiceUpdater::Pause() {
    auto& source = Source();
    if (source.IsPlaying()) play_.pausedAt = DspTime();
    source.Pause();
    play_.glide.reset();
    StopVolumeFade();
    MusicDuckGroups::EndDuckingFor(GetVoice());
}

void SoundVoiceUpdater::Resume() {
    auto pausedAt = std::exchange(play_.pausedAt, std::nullopt);
    if (!pausedAt) return;
    auto pause = DspTime() - *pausedAt;
    // this lies in the past, and so means now, unless the pause interrupted a delay
    play_.scheduledStart += pause;
    Source().PlayScheduled(play_.scheduledStart);
    if (!play_.scheduledEnd) return;
    *play_.scheduledEnd += pause;
    Source().SetScheduledEndTime(*play_.scheduledEnd);
}

void SoundVoiceUpdater::HandleLostTarget() {
    if (!play_.following) return;
    auto& voice = GetVoice();
    auto& group = *voice.GetGroup();
    auto target = play_.followTarget.Peek();
    if (group.followLostAction == FollowLostAction::None || (engine::Alive(target) && target->GetGameObject().IsActiveInHierarchy()))
        return;
    play_.following = false;
    play_.ageAwarePriority = false;
    if (group.followLostAction == FollowLostAction::Stop) voice.Stop();
    else voice.FadeOutAndStop(group.followLostFadeTime);
}

void SoundVoiceUpdater::Follow() {
    auto target = play_.followTarget.Peek();
    if (play_.following && engine::Alive(target) && !IsDestroyed()) GetTransform().SetPosition(target->Position());
}

void SoundVoiceUpdater::FollowAndPrioritise() {
    Follow();
    auto manager = manager_.Peek();
    if (!manager || !manager->settings.manageVoicePriority || GetVoice().GetGroup()->alwaysHighPriority) return;
    auto now = engine::Time::UnscaledNow();
    if (now - lastPriorityTime_ <= manager->GetUpdaterInterval()) return;
    VoicePriority::SetAudibilityPriority(Source(), play_.ageAwarePriority ? VoicePriority::Age::Counts : VoicePriority::Age::Ignored);
    lastPriorityTime_ = now;
}

static float ClipLength(const engine::AudioSource& source) { return source.Clip() ? source.Clip()->Length() : 0; }

float SoundVoiceUpdater::GetClipStartPosition() {
    auto& voice = GetVoice();
    if (!voice.useCustomPositions || !Source().Clip()) return 0;
    if (!play_.clipStartPosition)
        play_.clipStartPosition = engine::Random::Range(voice.startPercentMin, voice.startPercentMax) * 0.01f * ClipLength(Source());
    return *play_.clipStartPosition;
}

float SoundVoiceUpdater::GetClipEndPosition() const {
    auto& voice = GetVoice();
    return voice.useCustomPositions ? voice.endPercent * 0.01f * ClipLength(Source()) : ClipLength(Source());
}

/// The position in the clip, plus the loops so far: a fade-in may be longer than a loop.
float SoundVoiceUpdater::PlayedClipSeconds() const { return Source().Time() + float(play_.loopCount) * ClipLength(Source()); }

}
