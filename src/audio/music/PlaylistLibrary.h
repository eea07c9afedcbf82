#pragma once
#include "audio/music/Playlist.h"
#include "audio/support/MissingName.h"

namespace game {

/// The playlists that the players choose from.
class PlaylistLibrary {
public:
    std::vector<Ref<Playlist>> playlists = {New<Playlist>()};

    /// Returns an empty reference for `AudioNames::None`, and reports nothing then.
    Ref<Playlist> FindPlaylist(std::string_view name, const MissingName& ifMissing = IfMissing::PlaylistError) const;
    /// Adds nothing if the name is taken.
    void CreatePlaylist(const Ref<Playlist>& playlist, bool errorIfExists = true);
    /// Stops the first player that plays it.
    void DeletePlaylist(std::string_view name);

    void AddSongToPlaylist(std::string_view playlistName, Ref<engine::AudioClip> clip, bool loop = false, float pitch = 1, float volume = 1,
                           std::string songName = {});
    /// Gives the song an override for each parameter that asks for it.
    void AddSongEntryToPlaylist(std::string_view playlistName, const Ref<PlaylistSong>& song);
    /// An empty song name means every song. A song that is playing keeps its pitch.
    void SetPlaylistSongPitch(std::string_view playlistName, float pitch, std::string_view songName = {});
};

}
