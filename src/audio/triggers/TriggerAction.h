#pragma once
#include "audio/support/AudioNames.h"
#include "engine/audio/AudioMixer.h"
#include <optional>
#include <string>

namespace game {

/// What an action works on, and so which of its commands counts.
enum class ActionCategory : std::uint8_t {
    SoundOp,   ///< plays a group
    GroupOp,
    BusOp,
    PlaylistOp,
    EventOp,   ///< fires a custom event
    GlobalOp,
    SnapshotOp,   ///< blends a mixer's snapshots
    SettingsOp,
};

/// "OfTransform": the sounds that follow the trigger's object or were placed at it.
enum class GroupCommand : std::uint8_t {
    None,
    FadeVolume,
    FadeOut,
    Mute,
    Pause,
    Solo,
    Stop,
    Unmute,
    Unpause,
    Unsolo,
    StopAllOfTransform,
    PauseAllOfTransform,
    UnpauseAllOfTransform,
    StopOfTransform,
    PauseOfTransform,
    UnpauseOfTransform,
    FadeOutOfTransform,
    RefillVariationCycle,
    AssignToBus,
    GlidePitch,
    TogglePlaying,   ///< fades the group out if it plays, else plays it
    PlayOnce,        ///< unless the group plays at the trigger's object already
    FadeOutAllOfTransform,
    StopOlderThan,
    FadeOutOlderThan,
};

enum class BusCommand : std::uint8_t {
    None,
    FadeVolume,
    Mute,
    Pause,
    Solo,
    Unmute,
    Unpause,
    Unsolo,
    Stop,
    SetPitch,
    ToggleMute,
    StopOfTransform,
    PauseOfTransform,
    UnpauseOfTransform,
    GlidePitch,
    StopOlderThan,
    FadeOutOlderThan,
};

enum class PlaylistCommand : std::uint8_t {
    None,
    Change,
    FadeToVolume,
    PlaySong,
    PlayRandomSong,
    PlayNextSong,
    Pause,
    Unpause,
    Stop,
    Mute,
    Unmute,
    ToggleMute,
    Restart,
    ChangeAndPlay,
    EndCurrentSongLoop,
    StopAfterCurrentSong,
    QueueSong,
};

enum class GlobalCommand : std::uint8_t {
    None,
    PauseAllGroups,
    UnpauseAllGroups,
    StopAllGroups,
    StopEverything,
    PauseEverything,
    UnpauseEverything,
    MuteEverything,
    UnmuteEverything,
    SetMasterVolume,
    SetPlaylistMasterVolume,
    PauseListener,
    UnpauseListener,
};

/// These change what the player has saved, and with it the present value.
enum class SettingsCommand : std::uint8_t {
    None,
    SaveBusVolume,
    SaveGroupVolume,
    SaveMasterVolume,
    SavePlaylistMasterVolume,
    ToggleMasterMuted,
    TogglePlaylistsMuted,
};

struct WeightedSnapshot {
    Ref<engine::AudioMixerSnapshot> snapshot;   ///< may be empty
    float weight = 1;
    bool operator==(const WeightedSnapshot&) const = default;
};

/// One thing that an event does to the scene's sound. It names its category, that category's command, and the values that the command reads:
///
///     TriggerAction{.groupName = "Splash"}
///     TriggerAction{.category = ActionCategory::BusOp, .busCommand = BusCommand::FadeVolume, .busName = "Effects", .targetVolume = 0.2f}
///
/// Times are in seconds.
struct TriggerAction {
    ActionCategory category = ActionCategory::SoundOp;
    GroupCommand groupCommand = GroupCommand::None;
    BusCommand busCommand = BusCommand::None;
    PlaylistCommand playlistCommand = PlaylistCommand::None;
    GlobalCommand globalCommand = GlobalCommand::None;
    SettingsCommand savedSettingsCommand = SettingsCommand::None;

    // what it acts on
    std::string groupName{AudioNames::None};
    std::string variationName;   ///< empty: any
    std::string busName;
    std::string playerName;   ///< empty: the scene's only playlist player
    std::string playlistName;
    std::string songName{AudioNames::None};
    std::string customEventName{AudioNames::None};
    bool allGroups = false;   ///< for commands that don't play and don't name the trigger's object
    bool allBuses = false;
    bool allPlaylists = false;   ///< not for commands that choose a playlist or a song

    // how it plays
    float volume = 1;             ///< also what is set or saved as a volume
    std::optional<float> pitch;   ///< replaces the voice's own pitch
    float pitchChange = 0;        ///< added to the pitch of what plays; negative lowers it
    float pitchChangeSeconds = 1;
    float delaySeconds = 0;
    bool startPlaying = true;   ///< with a change of the playlist

    // fades and ages
    float targetVolume = 0;
    float fadeSeconds = 1;
    bool stopWhenFaded = false;
    bool restoreWhenFaded = false;
    float ageSeconds = 1;

    std::vector<WeightedSnapshot> weightedSnapshots;   ///< of one mixer
    float snapshotSeconds = 1;

    bool ignoreEventValue = false;   ///< a slider's event sets the action's own volume, not the slider's value

    bool operator==(const TriggerAction&) const = default;
    /// Whether the command takes `fadeSeconds` to reach a volume.
    bool UsesFade() const;
};

}
