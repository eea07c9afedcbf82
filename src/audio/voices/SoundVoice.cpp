// A voice's components and settings. Its plays are in SoundVoicePlay.cpp.
#include "audio/voices/SoundVoice.h"
#include "audio/AudioManager.h"
#include "audio/clips/LocalizedClips.h"
#include "audio/mixing/SoundBus.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioObjects.h"
#include "audio/support/AudioTiming.h"
#include "audio/support/AudioUtility.h"
#include "audio/support/ObjectNameCache.h"
#include "audio/support/VoicePriority.h"
#include "audio/voices/SoundGroup.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game {

// Reads the audio source's own pitch, volume and loop flag, sets the source up for its group and
// bus, and answers questions about the voice's state. The base values are taken here before a play
// changes the source, and later plays start from them again. The set-up runs once, from `Start` or
// from the first play, and needs the group, which is found on the parent object. The component
// getters look a component up on first use and keep it in mutable fields, so const queries can
// call them too.
void SoundVoice::Awake() {
    auto& source = GetAudioSource();
    basePitch = source.Pitch();
    baseVolume = source.Volume();
    baseLoop_ = source.loop;
    // `Play` activates the object before it prepares the source, so such a source would begin to
    // sound by itself at that point.
    if (source.playOnAwake) engine::Debug::LogWarning("The voice " + AudioLog::Quoted(GetName()) + " plays whenever it is activated.");
}

void SoundVoice::Start() {
    if (!GetGroup()) return engine::Debug::LogError("The voice " + AudioLog::Quoted(GetName()) + " is not the child of a sound group.");
    SetUpSourceOnce();
    // A voice played before its `Start` is no longer idle and must stay active: deactivating it
    // would run `OnDisable` and stop the play.
    if (voiceState_ == VoiceState::Idle) GetGameObject().SetActive(false);
}

void SoundVoice::OnDisable() {
    // `FinishStop` sets the state to idle before it deactivates the object, so an ordinary stop
    // doesn't stop the voice again from here.
    if (voiceState_ != VoiceState::Idle && !AudioManager::IsQuitting()) StopNow();
}

void SoundVoice::OnDestroy() {
    // A later `Stop` then finds the voice idle and, as it is destroyed, returns without touching
    // its components.
    playInfo_.active = false;
    voiceState_ = VoiceState::Idle;
}

/// A voice may be played before its `Start`; whichever comes first sets the source up.
void SoundVoice::SetUpSourceOnce() {
    if (isSourceSetUp_) return;
    isSourceSetUp_ = true;
    if (auto manager = AudioManager::GetInstanceSilently()) GetGameObject().SetLayer(manager->GetGameObject().Layer());
    ApplyBusOutput();
    ApplyGroupSettings();
    if (UsesOcclusion()) GetOrAddLowPassFilter().SetCutoffFrequency(GetUpdater()->GetOccludedCutoff());
}

// Runs before every play as well as in the set-up, so a changed group setting takes effect with
// the next play. The group must exist.
void SoundVoice::ApplyGroupSettings() {
    auto& source = GetAudioSource();
    auto& group = *GetGroup();
    auto manager = AudioManager::GetInstanceSilently();
    if (manager && manager->settings.manageVoicePriority)
        source.priority = group.alwaysHighPriority ? VoicePriority::High : VoicePriority::Low;
    source.ignoreListenerPause = group.ignoreListenerPause;
    ApplySpatialBlend();
    AudioUtility::ApplySpatializer(source);
}

void SoundVoice::ApplyBusOutput() {
    auto bus = GetGroup() ? GetGroup()->GetBus() : nullptr;
    GetAudioSource().outputAudioMixerGroup = bus ? bus->outputMixerGroup : nullptr;
}

void SoundVoice::ApplySpatialBlend() { GetAudioSource().SetSpatialBlend(0); }

void SoundVoice::DisableUpdater() {
    if (auto updater = GetUpdater()) updater->SetEnabled(false);
}

void SoundVoice::ClearEvents() {
    finished = {};
    loopCompleted = {};
}

void SoundVoice::ResetEventsIfConfigured() {
    if (GetGroup() && GetGroup()->resetVoiceEvents) ClearEvents();
}

bool SoundVoice::IsSounding() const {
    // Between `StartPlayback` and the updater's tick the source isn't playing yet, but the pending
    // start already counts.
    return IsInPlayingState() && !paused_ && (GetAudioSource().IsPlaying() || (GetUpdater() && GetUpdater()->IsStartPending()));
}

bool SoundVoice::IsPitchGliding() const { return GetUpdater() && GetUpdater()->IsGliding(); }

VoiceFadeState SoundVoice::GetFadeState() const { return GetUpdater() ? GetUpdater()->GetFadeState() : VoiceFadeState::None; }

bool SoundVoice::IsReusable() const {
    if (weight == 0 || voiceState_ == VoiceState::WaitingToStart) return false;
    auto& source = GetAudioSource();
    if (!IsActive() && source.Time() == 0) return true;
    // With a `retriggerPercent` of 50, a voice that has played 60 percent may be taken, one at 40
    // may not.
    return AudioTiming::PercentPlayed(source) >= float(GetGroup()->retriggerPercent);
}

bool SoundVoice::IsAttachedToAny(std::span<const Ref<engine::Transform>> transforms) const {
    return std::ranges::any_of(transforms, [this](auto& transform) { return transform && IsAttachedTo(*transform); });
}

bool SoundVoice::IsTwoDimensional() const { return GetAudioSource().SpatialBlend() <= 0; }

bool SoundVoice::UsesOcclusion() const {
    if (IsTwoDimensional() || !GetUpdater()) return false;
    auto manager = AudioManager::GetInstanceSilently();
    if (!manager || !manager->settings.occlusionEnabled || manager->settings.occlusionCastMode != OcclusionCastMode::Rays) return false;
    if (manager->settings.occlusionSelection == OcclusionSelection::AllVoices || GetGroup()->occlusionEnabled) return true;
    auto bus = GetGroup()->GetBus();
    return bus && bus->useOcclusion;
}

bool SoundVoice::HasActiveFilter() const { return AudioObjects::HasEnabledFilter(GetGameObject()); }

// A 0 stands for not yet read, which lets callers ask before `Awake` has run.
float SoundVoice::GetBasePitch() {
    if (basePitch == 0) basePitch = GetAudioSource().Pitch();
    return basePitch;
}

float SoundVoice::GetBaseVolume() {
    if (baseVolume == 0) baseVolume = GetAudioSource().Volume();
    return baseVolume;
}

// An optional, since false is a real answer here and can't stand for not yet read.
bool SoundVoice::GetBaseLoop() {
    if (!baseLoop_) baseLoop_ = GetAudioSource().loop;
    return *baseLoop_;
}

const std::string& SoundVoice::GetName() const { return ObjectNameCache::Get(GetGameObject()); }

// The `Ref` makes a missing group throw, which a raw pointer would not do.
const std::string& SoundVoice::GetGroupName() const { return Ref<SoundGroup>(GetGroup())->GetName(); }

const std::string& SoundVoice::GetResourcePath() const {
    if (resourcePath_.empty()) resourcePath_ = LocalizedClips::ResourcePath(localizedResource, resourceName);
    return resourcePath_;
}

engine::AudioSource& SoundVoice::GetAudioSource() const {
    if (!source_) source_ = GetGameObject().GetComponent<engine::AudioSource>();
    return *source_;
}

// Looks only at the direct parent. A destroyed voice returns what was found earlier and leaves its
// transform alone.
SoundGroup* SoundVoice::GetGroup() const {
    if (group_.Peek() || IsDestroyed()) return group_.Peek();
    if (auto parent = GetTransform().Parent()) group_ = parent->GetGameObject().GetComponent<SoundGroup>();
    return group_.Peek();
}

SoundVoiceUpdater* SoundVoice::GetUpdater() const {
    if (!updater_.Peek() && !IsDestroyed()) updater_ = GetGameObject().GetComponent<SoundVoiceUpdater>();
    return updater_.Peek();
}

engine::AudioLowPassFilter* SoundVoice::GetLowPassFilter() const {
    // A filter can be destroyed while its voice lives on, so a kept pointer must also be alive, or
    // the look-up runs again.
    if (!engine::Alive(lowPassFilter_.Peek())) lowPassFilter_ = GetGameObject().GetComponent<engine::AudioLowPassFilter>();
    return lowPassFilter_.Peek();
}

engine::AudioLowPassFilter& SoundVoice::GetOrAddLowPassFilter() {
    if (!GetLowPassFilter()) lowPassFilter_ = GetGameObject().AddComponent<engine::AudioLowPassFilter>();
    return *lowPassFilter_.Peek();
}

}
