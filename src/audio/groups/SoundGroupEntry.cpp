/*
 * Builds the manager's record of a group and its voices, and walks the voices so that they may be
 * deleted on the way.
 */
#include "audio/groups/SoundGroupEntry.h"
#include "audio/clips/ResourceClips.h"
#include "engine/audio/AudioSource.h"

namespace game {

VoiceEntry VoiceEntry::Enrol(SoundVoice& voice) {
    auto& source = voice.GetAudioSource();
    if (voice.clipSource == VoiceClipSource::Resource) ResourceClips::AddSourceForPath(voice.GetResourcePath(), source);
    // The volume is taken before any scaling, since `AudioLevels` later overwrites the source's
    // volume.
    return {.source = &source, .baseVolume = source.Volume(), .voice = &voice};
}

SoundGroupEntry::SoundGroupEntry(std::string name, Ref<SoundGroup> group, std::vector<VoiceEntry> voices)
    : name(std::move(name)), group(std::move(group)), voices(std::move(voices)) {
    // `this->` reaches the members, because the parameters of the same names have been moved from.
    cycle.Start(*this->group, int(this->voices.size()));
}

void SoundGroupEntry::ForEachVoice(FunctionRef<void(VoiceEntry&)> visit) {
    // The visitor may delete the group, and the loop still reads `voices` afterwards.
    Ref<SoundGroupEntry> keptAlive = this;
    for (std::size_t i = 0; i < voices.size();) {
        auto voice = voices[i].voice;
        if (engine::Alive(voice)) visit(voices[i]);
        // after a deletion the next voice has moved here
        if (i < voices.size() && voices[i].voice == voice) ++i;
    }
}

}
