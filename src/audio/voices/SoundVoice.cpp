#include "audio/voices/SoundVoice.h"
#include "audio/clips/LocalizedClips.h"
#include "audio/mixing/SoundBus.h"
#include "audio/support/ObjectNameCache.h"
#include "audio/voices/SoundGroup.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"

namespace game {

engine::AudioSource& SoundVoice::GetAudioSource() const {
    if (!source_) source_ = GetGameObject().GetComponent<engine::AudioSource>();
    return *source_;
}

SoundVoiceUpdater* SoundVoice::GetUpdater() const {
    if (!engine::Alive(updater_.Peek())) updater_ = GetGameObject().GetComponent<SoundVoiceUpdater>();
    return updater_.Peek();
}

SoundGroup* SoundVoice::GetGroup() const {
    if (group_.Peek()) return group_.Peek();
    if (auto parent = GetTransform().Parent()) group_ = parent->GetGameObject().GetComponent<SoundGroup>();
    return group_.Peek();
}

const std::string& SoundVoice::GetName() const { return ObjectNameCache::Get(GetGameObject()); }

const std::string& SoundVoice::GetResourcePath() const {
    if (resourcePath_.empty()) resourcePath_ = LocalizedClips::ResourcePath(localizedResource, resourceName);
    return resourcePath_;
}

void SoundVoice::DisableUpdater() {
    if (auto updater = GetUpdater()) updater->SetEnabled(false);
}

void SoundVoice::ApplyBusOutput() {
    auto bus = GetGroup() ? GetGroup()->GetBus() : nullptr;
    GetAudioSource().outputAudioMixerGroup = bus ? bus->outputMixerGroup : nullptr;
}

void SoundVoice::ApplySpatialBlend() { GetAudioSource().SetSpatialBlend(0); }

void SoundVoice::Play(const SoundVoicePlayInfo& info) {
    // TODO(voices): build. Until then the clip only starts, so that the mix can be heard.
    playInfo_ = info;
    playInfo_.active = true;
    voiceState_ = VoiceState::Playing;
    playStartRealtime_ = engine::Time::UnscaledNow();
    GetGroup()->AddActiveVoice(instanceId_);
    GetAudioSource().Play();
}

void SoundVoice::Stop(const VoiceStopOptions& /*options*/) {
    // TODO(voices): build. Until then the clip only stops.
    playInfo_.active = false;
    voiceState_ = VoiceState::Idle;
    GetGroup()->RemoveActiveVoice(instanceId_);
    GetAudioSource().Stop();
}

void SoundVoice::SkipAndChainNext(const SoundVoicePlayInfo& /*info*/) {
    // TODO(voices): build
}

void SoundVoice::Pause() {
    // TODO(voices): build
}

void SoundVoice::Unpause() {
    // TODO(voices): build
}

void SoundVoice::FadeOutAndStop(float /*seconds*/, AudioCallback /*done*/) {
    // TODO(voices): build
}

void SoundVoice::AddPitch(float /*change*/, float /*seconds*/, AudioCallback /*done*/) {
    // TODO(voices): build
}

bool SoundVoice::IsReusable() const {
    // TODO(voices): build
    return !IsActive();
}

}
