/*
 * Passes music commands on to the players that a name selects. A command first turns the name into
 * a list of players and then applies the same operation to that list, so no playback state is kept
 * here. Most commands take this path through `ForEachPlayer`. Muting and fading resolve the list
 * themselves, because they have to tell a failed lookup from an empty list before they go on.
 */
#include "audio/music/PlaylistControl.h"
#include "audio/AudioManager.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/support/AudioLog.h"
#include "base/StoredText.h"
#include "engine/system/Debug.h"

namespace game {

// Names the operation in the error about a missing or ambiguous player. Pausing, muting and
// toggling share it.
static constexpr std::string_view PausingOrMuting = "Pausing or muting a playlist";

Ref<MusicPlaylistPlayer> PlaylistControl::GetDefaultPlaylistPlayer() {
    auto players = MusicPlaylistPlayer::GetAll();
    if (!players.empty()) return *players.begin();
    engine::Debug::LogError("The scene has no playlist player.");
    return {};
}

// With two players in the scene, `OnlyPlayer` gives nothing, `AllPlayers` gives both, and another
// name gives a list of one or none. Behind the check, `OnlyPlayer` can return the whole list,
// since that list then holds exactly one player.
std::optional<PlaylistControl::Players> PlaylistControl::ResolvePlaylistPlayer(std::string_view playerName, std::string_view operation) {
    auto all = MusicPlaylistPlayer::GetAll();
    if (playerName == OnlyPlayer && !AudioLog::ValidateSingleMatch(all.size(), operation)) return std::nullopt;
    if (playerName == OnlyPlayer || playerName == AllPlayers) return Players(all.begin(), all.end());
    auto named = MusicPlaylistPlayer::FindByName(playerName);
    return named ? Players{named} : Players{};
}

void PlaylistControl::ForEachPlayer(std::string_view playerName, std::string_view operation,
                                    FunctionRef<void(MusicPlaylistPlayer&)> visit) {
    // A failed lookup becomes an empty list here, so the visitor just isn't called. Each player is
    // tested right before its visit, because an earlier visit may have destroyed it.
    for (auto& player : ResolvePlaylistPlayer(playerName, operation).value_or(Players()))
        if (engine::Alive(player)) visit(*player);
}

void PlaylistControl::PausePlaylist(std::string_view playerName) {
    ForEachPlayer(playerName, PausingOrMuting, [](auto& player) { player.Pause(); });
}

void PlaylistControl::UnpausePlaylist(std::string_view playerName) {
    ForEachPlayer(playerName, "Resuming a playlist", [](auto& player) { player.Resume(); });
}

void PlaylistControl::StopPlaylist(std::string_view playerName) {
    ForEachPlayer(playerName, "Stopping a playlist", [](auto& player) { player.Stop(); });
}

void PlaylistControl::SetMuted(std::string_view playerName, bool muted) {
    auto players = ResolvePlaylistPlayer(playerName, PausingOrMuting);
    if (!players) return;
    // Compares counts, not names: in a scene with one player, `OnlyPlayer` or that player's own
    // name also goes through the manager (1 of 1), while one named player out of three is muted by
    // itself.
    if (players->size() == MusicPlaylistPlayer::GetAll().size()) return manager_.Levels().SetPlaylistsMuted(muted);
    for (auto& player : *players) player->SetMute(muted);
}

void PlaylistControl::ToggleMutePlaylist(std::string_view playerName) {
    ForEachPlayer(playerName, PausingOrMuting, [](auto& player) { player.ToggleMute(); });
}

void PlaylistControl::FadePlaylistToVolume(float volume, float seconds, std::string_view playerName) {
    auto players = ResolvePlaylistPlayer(playerName, "Fading a playlist");
    if (!players) return;
    // Written as a negated range test so that NaN is refused too: both comparisons are false for
    // it. The limits 0 and 1 pass. The test stands before the loop, so a bad volume is reported
    // once and not per player.
    if (!(volume >= 0 && volume <= 1))
        return engine::Debug::LogError("A playlist can't fade to " + StoredText::FromNumber(volume) + ": a volume lies between 0 and 1.");
    for (auto& player : *players)
        if (engine::Alive(player)) player->FadeToVolume(volume, seconds);
}

void PlaylistControl::PlayNextSong(std::string_view playerName) {
    ForEachPlayer(playerName, "Playing the next song", [](auto& player) { player.PlayNextSong(); });
}

void PlaylistControl::PlayRandomSong(std::string_view playerName) {
    ForEachPlayer(playerName, "Playing a random song", [](auto& player) { player.PlayRandomSong(); });
}

bool PlaylistControl::PlayPlaylistSong(std::string_view songName, std::string_view playerName) {
    auto started = false;
    // `|=` evaluates its right side each time, so the remaining players are asked even after one
    // has started the song. A short-circuiting `||` would skip them.
    ForEachPlayer(playerName, "Playing a song by name", [&](auto& player) { started |= player.PlaySongByName(songName); });
    return started;
}

void PlaylistControl::QueuePlaylistSong(std::string_view songName, std::string_view playerName) {
    ForEachPlayer(playerName, "Queueing a song", [&](auto& player) { player.QueueSong(songName); });
}

void PlaylistControl::EndCurrentSongLoop(std::string_view playerName) {
    ForEachPlayer(playerName, "Ending a song's loop", [](auto& player) { player.EndCurrentSongLoop(); });
}

void PlaylistControl::StopAfterCurrentSong(std::string_view playerName) {
    ForEachPlayer(playerName, "Stopping after the current song", [](auto& player) { player.StopAfterCurrentSong(); });
}

void PlaylistControl::ChangePlaylist(std::string_view playlistName, bool play, std::string_view playerName) {
    ForEachPlayer(playerName, "Changing the playlist", [&](auto& player) { player.ChangePlaylist(playlistName, play); });
}

void PlaylistControl::ChangePlaylistAndPlay(std::string_view playlistName, std::string_view firstSongName, std::string_view playerName) {
    ForEachPlayer(playerName, "Starting a playlist", [&](auto& player) { player.ChangePlaylistAndPlay(playlistName, firstSongName); });
}

void PlaylistControl::RestartCurrentPlaylist(std::string_view playerName) {
    ForEachPlayer(playerName, "Restarting a playlist", [](auto& player) { player.RestartCurrentPlaylist(); });
}

}
