#pragma once
#include "audio/groups/VariationCycle.h"
#include "audio/voices/SoundGroup.h"
#include "audio/voices/SoundVoice.h"
#include "base/FunctionRef.h"

namespace game {

/// What the manager keeps of one voice of a group.
struct VoiceEntry {
    Ref<engine::AudioSource> source;
    float baseVolume = 1;           ///< the source's volume when the voice was registered
    float requestedVolume = 1;      ///< of the request that last started the voice
    float randomVolumeOffset = 0;   ///< drawn for that request
    Ref<SoundVoice> voice;

    /// Returns the voice's entry. A voice with a resource clip is also listed as a user of its path.
    static VoiceEntry Enrol(SoundVoice& voice);
};

/// The quiet time after which a group starts a new cycle of variations. In unscaled seconds.
struct GroupIdleWindow {
    float lastPlayTime = 0;
    float idleSeconds = 0;
};

/// What the manager keeps of one sound group.
struct SoundGroupEntry : Shared {
    const std::string name;
    Ref<SoundGroup> group;   ///< its object may have been destroyed
    std::vector<VoiceEntry> voices;
    VariationCycle cycle;
    std::optional<GroupIdleWindow> idleWindow;
    int lastPlayFrame = -50;
    float lastPlayTime = -50;     ///< unscaled
    bool wasStartingUp = false;   ///< the last request came during the manager's start-up
    bool isRegistered = false;

    /// Starts the first cycle of variations.
    SoundGroupEntry(std::string name, Ref<SoundGroup> group, std::vector<VoiceEntry> voices);

    /// Visits the living voices in order. The visitor may delete voices or the group, but must not use the entry after that.
    void ForEachVoice(FunctionRef<void(VoiceEntry&)> visit);
};

}
