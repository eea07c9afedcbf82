#pragma once
#include "audio/music/Playlist.h"

namespace game {

class AudioManager;

/// The playlists that the players choose from.
class PlaylistLibrary {
public:
    explicit PlaylistLibrary(AudioManager& manager) : manager_(manager) {}

    std::vector<Ref<Playlist>> playlists = {New<Playlist>()};

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
