/*
 * Keeps the list of playlists and edits it and the songs in it. The editing methods look a
 * playlist up by name first and leave everything as it is if the lookup comes back empty. Songs
 * are shared objects, so a change made here is seen by whoever holds the same song.
 */
#include "audio/music/PlaylistLibrary.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioNames.h"
#include "engine/audio/AudioClip.h"
#include "engine/system/Debug.h"

namespace game {

Ref<Playlist> PlaylistLibrary::FindPlaylist(std::string_view name, const MissingName& ifMissing) const {
    return name == AudioNames::None ? nullptr : FindByName(playlists, name, ifMissing);
}

void PlaylistLibrary::CreatePlaylist(const Ref<Playlist>& playlist, bool errorIfExists) {
    if (!FindPlaylist(playlist->name, IfMissing::Silent)) playlists.push_back(playlist);
    else if (errorIfExists) engine::Debug::LogError("A playlist named " + AudioLog::Quoted(playlist->name) + " exists already.");
}

void PlaylistLibrary::DeletePlaylist(std::string_view name) {
    auto playlist = FindPlaylist(name);
    if (!playlist) return;
    auto players = MusicPlaylistPlayer::GetAll();
    // The player is stopped before the playlist leaves the list. Destroyed players are passed
    // over, since asking them for a name would touch a dead object.
    auto playing = std::ranges::find_if(players, [&](auto& player) { return engine::Alive(player) && player->PlaylistName() == name; });
    if (playing != players.end()) (*playing)->Stop();
    std::erase(playlists, playlist);
}

void PlaylistLibrary::AddSongToPlaylist(std::string_view playlistName, Ref<engine::AudioClip> clip, bool loop, float pitch, float volume,
                                        std::string songName) {
    auto song = New<PlaylistSong>();
    song->clip = std::move(clip);
    song->songName = std::move(songName);
    song->volume = volume;
    song->pitch = pitch;
    song->loop = loop;
    AddSongEntryToPlaylist(playlistName, song);
}

void PlaylistLibrary::AddSongEntryToPlaylist(std::string_view playlistName, const Ref<PlaylistSong>& song) {
    auto playlist = FindPlaylist(playlistName);
    if (!playlist) return;
    for (auto& parameter : playlist->parameters)
        if (parameter.addToNewSongs) song->AddOverride(parameter);
    // Taken before the song is appended, so it equals the song's position: the fourth song gets 3.
    // A `SongOrder` that already holds this playlist counts the song at once, but its pool gets it
    // only at the next fill.
    song->index = int(playlist->songs.size());
    playlist->songs.push_back(song);
}

void PlaylistLibrary::SetPlaylistSongPitch(std::string_view playlistName, float pitch, std::string_view songName) {
    auto playlist = FindPlaylist(playlistName);
    if (!playlist) return;
    // Changes each song that answers to the name, not just the first. `SongDeck::Load` hands the
    // pitch to the source, so the new value counts from the next load.
    for (auto& song : playlist->songs)
        if (songName.empty() || song->IsNamed(songName)) song->pitch = pitch;
}

}
