#pragma once
#include "audio/AudioManagerSettings.h"
#include <string>

namespace game {

enum class GroupPlayMode : std::uint8_t {
    Normal,
    Chained,      ///< each voice, when it ends, starts the next play of the group
    OneAtATime,   ///< a new play interrupts the present one if it is at least as important
};
enum class ChainLimitMode : std::uint8_t { Endless, Counted };
enum class VoiceChoiceMode : std::uint8_t { Random, InTurn };
enum class LinkedGroupMode : std::uint8_t { All, OneAtRandom };
enum class RetriggerLimitMode : std::uint8_t { None, Frames, Seconds };
/// What a voice does when the object that it follows disappears.
enum class FollowLostAction : std::uint8_t { None, Stop, FadeOut };

/// What the designer chooses for a sound group. Times are in seconds.
struct SoundGroupSettings {
    int busIndex = -1;   ///< see `AudioBuses`
    float volume = 1;
    bool soloed = false;
    bool muted = false;
    bool ignoreListenerPause = false;
    bool loggingEnabled = false;
    bool resetVoiceEvents = true;   ///< a voice drops its listeners when it starts and when it stops

    GroupPlayMode playMode = GroupPlayMode::Normal;
    int retriggerPercent = 100;   ///< the fraction of its clip that a voice must have played before it is taken again
    // only in the normal mode
    RetriggerLimitMode retriggerLimitMode = RetriggerLimitMode::None;
    int retriggerMinFrames = 1;
    float retriggerMinSeconds = 0.1f;
    bool limitVoices = false;
    int maxVoices = 1;
    // only in the chained mode
    float chainDelayMin = 0;
    float chainDelayMax = 0;
    ChainLimitMode chainLimitMode = ChainLimitMode::Endless;
    int chainMaxCount = 0;
    // only in the mode one at a time
    bool fadeInterrupted = false;
    float interruptFadeTime = 0.5f;

    VoiceChoiceMode voiceChoiceMode = VoiceChoiceMode::Random;
    bool avoidRepeat = true;          ///< for a random choice among at least three voices
    bool resetTurnWhenIdle = false;   ///< a choice in turn starts a new cycle after `resetTurnDelay` without a play
    float resetTurnDelay = 5;

    int importance = 5;   ///< a bus at its limit may take the voice of the least important group
    bool protectedFromStealing = false;
    bool alwaysHighPriority = false;
    bool ageAwarePriority = false;
    float cullFactor = 1;                       ///< requests are tested for their range only while this is above 0
    CullMode groupCullMode = CullMode::Never;   ///< counts when the manager leaves the choice to each group
    FollowLostAction followLostAction = FollowLostAction::FadeOut;
    float followLostFadeTime = 0.3f;

    std::vector<std::string> linkedStartGroups;   ///< played together with this group
    LinkedGroupMode linkedStartMode = LinkedGroupMode::All;
    std::vector<std::string> linkedEndGroups;   ///< played when a voice of this group ends
    LinkedGroupMode linkedEndMode = LinkedGroupMode::All;
    bool fireEventOnPlay = false;
    std::string playEventName;

    bool occlusionEnabled = false;
    bool customRayDistance = false;
    float rayDistance = 0;
    bool customOcclusionFilter = false;
    float occlusionAmount = 0;
    float occludedCutoff = 22000;   ///< in hertz

    bool operator==(const SoundGroupSettings&) const = default;
};

}
