/*
 * Turns the playlist, event, global, snapshot and saved-settings parts of a trigger action into
 * calls on the manager, AudioPrefs and the engine. The command methods switch over the value
 * stored in the action, where None leads to no call. RunPlaylistCommand first settles which player
 * is meant and whether the needed playlist or song is named. Volumes pass through Volume() and
 * FadeTarget(), so a slider's value can replace the action's own.
 */
#include "audio/AudioManager.h"
#include "audio/control/PlaybackControl.h"
#include "audio/events/CustomEvents.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/music/PlaylistControl.h"
#include "audio/support/AudioLog.h"
#include "audio/triggers/ActionRun.h"
#include "engine/audio/AudioListener.h"
#include "engine/scene/GameObject.h"

// The actions on music, events, the mix as a whole and the player's settings.

namespace game {

/// These commands choose the music of one player.
static bool ChoosesMusic(PlaylistCommand command) {
    using enum PlaylistCommand;
    // For these four, allPlaylists is disregarded and the action's own player is used.
    return command == Change || command == ChangeAndPlay || command == PlaySong || command == QueueSong;
}

// Returns whether the name is filled in, so that HasChosenMusic can pass the answer straight on.
bool ActionRun::IsNamed(const std::string& name, std::string_view thing) const {
    if (name.empty()) engine::Debug::Log(TriggerName() + " names no " + std::string(thing) + ".");
    return !name.empty();
}

bool ActionRun::HasChosenMusic() const {
    switch (action_.playlistCommand) {
        using enum PlaylistCommand;
        case Change: return IsNamed(action_.playlistName, "playlist");
        // The None choice ends this command without a log entry, whereas Change above logs an
        // empty name.
        case ChangeAndPlay: return action_.playlistName != AudioNames::None;
        case PlaySong:
        case QueueSong: return IsNamed(action_.songName, "song");
        // The remaining commands work on whatever the player already has, so they need no name.
        default: return true;
    }
}

void ActionRun::RunPlaylistCommand() const {
    // This writes to the action itself, so the default is still there on later runs.
    if (action_.playerName.empty()) action_.playerName = PlaylistControl::OnlyPlayer;
    // With allPlaylists set, Pause goes to all players, but PlaySong still goes to playerName
    // alone.
    auto reachesAll = action_.allPlaylists && !ChoosesMusic(action_.playlistCommand);
    std::string_view player = reachesAll ? PlaylistControl::AllPlayers : action_.playerName;
    // HasChosenMusic is asked first, so a missing name is logged even if the player is None.
    if (!HasChosenMusic() || player == AudioNames::None) return;
    auto& music = manager_.Music();
    switch (action_.playlistCommand) {
        using enum PlaylistCommand;
        case None: return;
        case Change: return music.ChangePlaylist(action_.playlistName, action_.startPlaying, player);
        case ChangeAndPlay: return music.ChangePlaylistAndPlay(action_.playlistName, {}, player);
        case PlaySong: music.PlayPlaylistSong(action_.songName, player); return;
        case QueueSong: return music.QueuePlaylistSong(action_.songName, player);
        case FadeToVolume: return music.FadePlaylistToVolume(FadeTarget(), action_.fadeSeconds, player);
        case PlayRandomSong: return music.PlayRandomSong(player);
        case PlayNextSong: return music.PlayNextSong(player);
        case Pause: return music.PausePlaylist(player);
        case Unpause: return music.UnpausePlaylist(player);
        case Stop: return music.StopPlaylist(player);
        case Mute: return music.MutePlaylist(player);
        case Unmute: return music.UnmutePlaylist(player);
        case ToggleMute: return music.ToggleMutePlaylist(player);
        case Restart: return music.RestartCurrentPlaylist(player);
        case EndCurrentSongLoop: return music.EndCurrentSongLoop(player);
        case StopAfterCurrentSong: return music.StopAfterCurrentSong(player);
    }
}

void ActionRun::FireEvent() const {
    // Otherwise two triggers could set each other off without end.
    if (kind_ == TriggerEventKind::CustomEvent)
        return engine::Debug::LogError(TriggerName() + " can't fire an event when it receives one.");
    manager_.Events().RaiseCustomEvent(action_.customEventName, &Own(), IfRepeated::Warn);
}

void ActionRun::RunGlobalCommand() const {
    auto& control = manager_.Control();
    switch (action_.globalCommand) {
        using enum GlobalCommand;
        case None: return;
        case PauseAllGroups: return control.PauseAllGroups();
        case UnpauseAllGroups: return control.UnpauseAllGroups();
        case StopAllGroups: return control.StopAllGroups();
        case StopEverything: return control.StopEverything();
        case PauseEverything: return control.PauseEverything();
        case UnpauseEverything: return control.UnpauseEverything();
        case MuteEverything: return manager_.Muting().MuteEverything();
        case UnmuteEverything: return manager_.Muting().UnmuteEverything();
        // A slider event can set the master volume directly this way, since its value takes the
        // place of the action's volume.
        case SetMasterVolume: return manager_.Levels().SetMasterVolume(Volume());
        case SetPlaylistMasterVolume: return manager_.Levels().SetPlaylistMasterVolume(Volume());
        // This goes to the engine's listener and not through the manager, unlike PauseEverything.
        case PauseListener: return engine::AudioListener::SetPaused(true);
        case UnpauseListener: return engine::AudioListener::SetPaused(false);
    }
}

// Collects the living snapshots that share a mixer, then starts one transition to all of them.
// Both lists grow together, so equal positions hold a snapshot and its weight; a snapshot that is
// skipped takes its weight with it.
void ActionRun::BlendSnapshots() const {
    std::vector<Ref<engine::AudioMixerSnapshot>> snapshots;
    std::vector<float> weights;
    for (auto& [snapshot, weight] : action_.weightedSnapshots) {
        if (!engine::Alive(snapshot)) continue;
        // The first living snapshot decides the mixer. The first one from elsewhere ends the
        // collection: of A1, A2, B1, A3, where B1 has another mixer, only A1 and A2 are blended.
        if (!snapshots.empty() && snapshot->GetAudioMixer() != snapshots.front()->GetAudioMixer()) {
            engine::Debug::LogError("The snapshot " + AudioLog::Quoted(snapshot->name) +
                                    " belongs to another mixer than those before it. " + TriggerName() + " blends only these.");
            break;
        }
        snapshots.push_back(snapshot);
        weights.push_back(weight);
    }
    // Without this return, front() below would be called on an empty list.
    if (snapshots.empty()) return;
    auto& mixer = *snapshots.front()->GetAudioMixer();
    // Set before the transition starts, so that it runs in the manager's update mode.
    mixer.updateMode = manager_.settings.mixerUpdateMode;
    mixer.TransitionToSnapshots(snapshots, weights, action_.snapshotSeconds);
}

void ActionRun::SaveSettings() const {
    switch (action_.savedSettingsCommand) {
        using enum SettingsCommand;
        case None: return;
        case SaveBusVolume:
            // With allBuses set, the same volume is saved for each bus under its own name.
            for (auto& bus : Buses()) AudioPrefs::SaveBusVolume(bus, Volume());
            return;
        case SaveGroupVolume:
            for (auto& group : Groups()) AudioPrefs::SaveGroupVolume(group, Volume());
            return;
        case SaveMasterVolume: return AudioPrefs::SaveMasterVolume(Volume());
        case SavePlaylistMasterVolume: return AudioPrefs::SavePlaylistMasterVolume(Volume());
        // If nothing was saved yet, the state counts as not muted, so the first toggle saves true.
        case ToggleMasterMuted: return AudioPrefs::SaveMasterMuted(!AudioPrefs::GetSavedMasterMuted().value_or(false));
        case TogglePlaylistsMuted: return AudioPrefs::SavePlaylistsMuted(!AudioPrefs::GetSavedPlaylistsMuted().value_or(false));
    }
}

}
