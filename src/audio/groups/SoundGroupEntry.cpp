#include "audio/groups/SoundGroupEntry.h"

namespace game {

SoundGroupEntry::SoundGroupEntry(std::string name, Ref<SoundGroup> group, std::vector<VoiceEntry> voices)
    : name(std::move(name)), group(std::move(group)), voices(std::move(voices)) {
    cycle.Start(*this->group, int(this->voices.size()));
}

void SoundGroupEntry::ForEachVoice(FunctionRef<void(VoiceEntry&)> visit) {
    Ref<SoundGroupEntry> keptAlive = this;
    for (std::size_t i = 0; i < voices.size();) {
        auto voice = voices[i].voice;
        if (engine::Alive(voice)) visit(voices[i]);
        // after a deletion the next voice has moved here
        if (i < voices.size() && voices[i].voice == voice) ++i;
    }
}

}
