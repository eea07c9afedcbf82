#pragma once
#include "audio/support/IdList.h"
#include "engine/audio/AudioMixer.h"
#include "engine/math/Color.h"

namespace game {

/// What a bus at its limit does for a new voice.
enum class VoiceLimitAction : std::uint8_t { DoNothing, StopOldest, StopFarthest, StopLeastImportant };

/// A channel that sound groups are routed to. While sounds play, change it through `AudioBuses` and `MuteAndSolo`.
struct SoundBus : Shared {
    std::string name;
    float volume = 1;
    float initialVolume = 1;   ///< the designer's volume, whatever the player has saved
    bool isSoloed = false;
    bool isMuted = false;
    int voiceLimit = -1;   ///< 0 or less: no limit
    VoiceLimitAction limitAction = VoiceLimitAction::DoNothing;
    Ref<engine::AudioMixerGroup> outputMixerGroup;
    bool useOcclusion = false;
    bool forceTwoD = false;
    engine::Color color = {1, 1, 1, 1};   ///< only for display
    bool refersToExistingBus = false;     ///< in a creator's definitions: the bus is expected, not created
    bool isTemporary = false;             ///< created at run time
    IdList playingVoiceIds;
    IdList creatorIds;

    explicit SoundBus(std::string name) : name(std::move(name)) { playingVoiceIds.Reserve(UsualMaxVoices); }

    bool IsAtLimit() const { return voiceLimit > 0 && playingVoiceIds.Count() >= voiceLimit; }

private:
    static constexpr int UsualMaxVoices = 50;
};

}
