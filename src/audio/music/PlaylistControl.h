#pragma once
#include "base/FunctionRef.h"
#include "base/Ref.h"
#include <optional>
#include <string_view>
#include <vector>

namespace game {

class AudioManager;
class MusicPlaylistPlayer;

/// Controls playlist players by name. An unknown name is logged and changes nothing.
class PlaylistControl {
public:
    /// As a player's name: the one player of the scene. It is an error if the scene has none or several.
    static constexpr std::string_view OnlyPlayer = "(the only player)";
    /// As a player's name: every player of the scene.
    static constexpr std::string_view AllPlayers = "(all players)";

    explicit PlaylistControl(AudioManager& manager) : manager_(manager) {}

    /// The scene's first player. Without one, logs an error and returns an empty reference.
    static Ref<MusicPlaylistPlayer> GetDefaultPlaylistPlayer();

    void PausePlaylist(std::string_view playerName = OnlyPlayer);
    void UnpausePlaylist(std::string_view playerName = OnlyPlayer);
    void StopPlaylist(std::string_view playerName = OnlyPlayer);
    void PauseAllPlaylists() { PausePlaylist(AllPlayers); }
    void UnpauseAllPlaylists() { UnpausePlaylist(AllPlayers); }
    void StopAllPlaylists() { StopPlaylist(AllPlayers); }

    /// `MutePlaylist` and `UnmutePlaylist` also set the manager's `playlistsMuted` if they reach every player of the scene.
    void MutePlaylist(std::string_view playerName = OnlyPlayer) { SetMuted(playerName, true); }
    void UnmutePlaylist(std::string_view playerName = OnlyPlayer) { SetMuted(playerName, false); }
    void ToggleMutePlaylist(std::string_view playerName = OnlyPlayer);
    /// Logs an error for a volume outside 0 to 1.
    void FadePlaylistToVolume(float volume, float seconds, std::string_view playerName = OnlyPlayer);

    void PlayNextSong(std::string_view playerName = OnlyPlayer);
    void PlayRandomSong(std::string_view playerName = OnlyPlayer);
    /// Returns whether a player started the song.
    bool PlayPlaylistSong(std::string_view songName, std::string_view playerName = OnlyPlayer);
    void QueuePlaylistSong(std::string_view songName, std::string_view playerName = OnlyPlayer);
    void EndCurrentSongLoop(std::string_view playerName = OnlyPlayer);
    void StopAfterCurrentSong(std::string_view playerName = OnlyPlayer);

    void ChangePlaylist(std::string_view playlistName, bool play, std::string_view playerName = OnlyPlayer);
    void ChangePlaylistAndPlay(std::string_view playlistName, std::string_view firstSongName = {},
                               std::string_view playerName = OnlyPlayer);
    void RestartCurrentPlaylist(std::string_view playerName = OnlyPlayer);

private:
    using Players = std::vector<Ref<MusicPlaylistPlayer>>;

    /// Returns an empty list for an unknown name, and nothing if `OnlyPlayer` doesn't fit the scene.
    static std::optional<Players> ResolvePlaylistPlayer(std::string_view playerName, std::string_view operation);
    static void ForEachPlayer(std::string_view playerName, std::string_view operation, FunctionRef<void(MusicPlaylistPlayer&)> visit);
    void SetMuted(std::string_view playerName, bool muted);

    AudioManager& manager_;
};

}
