#pragma once
#include "audio/voices/SoundGroup.h"
#include "audio/voices/SoundVoice.h"

namespace engine {
class AudioClip;
}

/// Builds the scene objects of groups and voices.
namespace game::SoundObjects {

/// The sound of a voice, as its audio source is set up.
struct SourceSetup {
    Ref<engine::AudioClip> clip;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
};

/// The manager registers the group if it wakes afterwards.
Ref<SoundGroup> CreateGroup(engine::Transform& manager, std::string name, SoundGroupSettings settings = {});
Ref<SoundVoice> CreateVoice(SoundGroup& group, std::string name, const SourceSetup& setup, SoundVoiceSettings settings = {});
/// Adds a voice to the group that has the audio source and the filters of the model object.
Ref<SoundVoice> CreateVoiceLike(SoundGroup& group, std::string name, const engine::GameObject& model, SoundVoiceSettings settings);
/// Adds a copy of weight 1 to the voice's group.
Ref<SoundVoice> CopyVoice(const SoundVoice& voice);

}
