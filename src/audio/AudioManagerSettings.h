#pragma once
#include "audio/clips/ClipLanguage.h"
#include "base/Ref.h"
#include "engine/audio/AudioMixer.h"
#include "engine/math/Color.h"
#include <vector>

namespace engine {
class Prefab;
}

namespace game {

/// When in a frame the manager ticks the voices.
enum class VoiceTickPhase : std::uint8_t { LateUpdate, Update };
/// Whether a play request is skipped when its origin is out of the listener's range.
enum class CullMode : std::uint8_t { Never, Always, PerGroup };
enum class OcclusionSelection : std::uint8_t { AllVoices, ChosenGroupsAndBuses };
/// Only `Rays` lets voices be occluded.
enum class OcclusionCastMode : std::uint8_t { Unset, Off, Rays };

/// What the scene's designer chooses for the audio manager. Times are in seconds.
struct AudioManagerSettings {
    // start-up and lifetime
    bool persistAcrossScenes = false;        ///< the manager and the playlist players survive scene loads
    bool logDuplicateRemoval = false;        ///< only with `persistAcrossScenes`
    bool removeListenerAudioSource = true;   ///< destroys an audio source beside the listener
    bool runStartupSequence = true;          ///< warms up a voice, fires the start-up event and applies the groups' mutes and solos
    VoiceTickPhase updateMode = VoiceTickPhase::LateUpdate;
    bool useRealtimeWaits = false;           ///< routines wait in real time instead of game time
    Ref<engine::Prefab> groupTemplate;       ///< for groups created at run time; empty: a plain group
    Ref<engine::Prefab> variationTemplate;   ///< for voices added at run time; empty: a plain voice

    // Once sounds play, change these four through `AudioLevels`.
    float masterVolume = 1;
    bool masterMuted = false;
    float playlistMasterVolume = 1;
    bool playlistsMuted = false;

    // logging
    bool loggingDisabled = false;
    bool logAllPlays = false;
    bool logVoiceShortage = true;   ///< logs a play that is refused for lack of a voice, even while plays aren't logged
    bool logCustomEvents = false;

    // fades and interruptions
    bool duckingEnabled = true;
    bool keepResourceClipsOnPause = false;   ///< otherwise pausing stops a voice whose clip isn't preloaded
    bool stopGroupWhenFadedToZero = false;
    bool stopBusWhenFadedToZero = false;
    bool stopPlaylistWhenFadedToZero = false;
    float stolenVoiceFadeTime = 0.3f;   ///< for a voice that a bus's limit takes away; 0 stops it at once
    float defaultCrossFadeTime = 1;
    bool allowGaplessScheduling = false;
    bool verifyScheduledSongs = false;   ///< schedules the next song again when the end of the present one drifts

    // distance and priority
    CullMode cullOutOfRangeMode = CullMode::Never;
    bool manageVoicePriority = false;
    bool agePriorityForAllGroups = false;
    int updaterIntervalStep = 1;   ///< see `AudioManager::GetUpdaterInterval`
    int trackerChecksPerFrame = 4;
    bool useSpatializer = false;
    bool spatializePostEffects = false;
    bool busesMayForceTwoD = false;
    engine::AudioMixerUpdateMode mixerUpdateMode = engine::AudioMixerUpdateMode::UnscaledTime;   ///< for mixers that triggers switch

    // occlusion; a group may have its own amount, cutoff and distance
    bool occlusionEnabled = false;
    OcclusionSelection occlusionSelection = OcclusionSelection::AllVoices;
    OcclusionCastMode occlusionCastMode = OcclusionCastMode::Unset;
    float occlusionAmount = 0;
    float occludedCutoff = 22000;     ///< in hertz
    float occlusionRayDistance = 0;   ///< how far the tested point moves from the voice towards the listener
    bool drawOcclusionRays = true;
    int occlusionChecksPerFrame = 4;

    // clips that exist once for each language
    ClipLanguageMode languageMode = ClipLanguageMode::System;
    ClipLanguage fixedLanguage = ClipLanguage::English;
    ClipLanguage fallbackLanguage = ClipLanguage::English;
    std::vector<ClipLanguage> supportedLanguages = {ClipLanguage::English};

    // the spheres that show the range of emitters and triggers
    bool drawRangeGizmos = true;
    engine::Color rangeGizmoColour = {0, 1, 0, 1};
    bool drawSelectedRangeGizmos = true;
    engine::Color selectedRangeGizmoColour = {0, 1, 1, 1};
};

}
