#include "audio/music/PlaylistControl.h"

namespace game {

Ref<MusicPlaylistPlayer> PlaylistControl::GetDefaultPlaylistPlayer() {
    // TODO(music): build
    return {};
}

void PlaylistControl::PauseAllPlaylists() {
    // TODO(music): build
}

void PlaylistControl::UnpauseAllPlaylists() {
    // TODO(music): build
}

void PlaylistControl::StopAllPlaylists() {
    // TODO(music): build
}

}
