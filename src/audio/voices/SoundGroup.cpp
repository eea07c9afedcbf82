#include "audio/voices/SoundGroup.h"
#include "audio/AudioManager.h"
#include "audio/mixing/AudioBuses.h"
#include "engine/scene/GameObject.h"

namespace game {

const std::string& SoundGroup::GetName() const {
    if (name_.empty()) name_ = GetGameObject().name;
    return name_;
}

Ref<SoundBus> SoundGroup::GetBus() const {
    auto manager = AudioManager::GetInstanceSilently();
    return manager ? manager->Buses().GetBusByIndex(busIndex) : nullptr;
}

void SoundGroup::AddActiveVoice(InstanceId voice) {
    activeVoiceIds_.Add(voice);
    if (auto bus = GetBus()) bus->playingVoiceIds.Add(voice);
}

void SoundGroup::RemoveActiveVoice(InstanceId voice) {
    activeVoiceIds_.Remove(voice);
    if (auto bus = GetBus()) bus->playingVoiceIds.Remove(voice);
}

bool SoundGroup::ShouldAvoidRepeat() const { return voiceChoiceMode == VoiceChoiceMode::Random && voices.size() >= 3 && avoidRepeat; }

bool SoundGroup::IsLoggingEnabled() const {
    // TODO(voices): build
    return loggingEnabled;
}

CullMode SoundGroup::GetEffectiveCullMode() const {
    // TODO(voices): build
    return CullMode::Never;
}

}
