#pragma once
#include "base/Ref.h"

namespace game {

class AudioManager;
class MusicPlaylistPlayer;

/// Controls playlist players by name, or all of them.
class PlaylistControl {
public:
    explicit PlaylistControl(AudioManager& manager) : manager_(manager) {}

    /// The scene's first player. Without one, logs an error and returns an empty reference.
    static Ref<MusicPlaylistPlayer> GetDefaultPlaylistPlayer();

    void PauseAllPlaylists();
    void UnpauseAllPlaylists();
    void StopAllPlaylists();

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
