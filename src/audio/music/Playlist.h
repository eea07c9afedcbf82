#pragma once
#include "audio/music/PlaylistSong.h"
#include "audio/support/IdList.h"

namespace game {

/// Where in its clip a song begins.
enum class SongPositionMode : std::uint8_t {
    FromStartOffset = 1,
    ResumeSongs = 3,    ///< where it was last left
    KeepPosition = 5,   ///< where the previous song stands, so that songs act as layers of one piece
};

struct Playlist : Shared {
    std::string name;
    SongPositionMode positionMode = SongPositionMode::FromStartOffset;
    std::vector<Ref<PlaylistSong>> songs;
    bool useOwnCrossFadeTime = false;
    float crossFadeTime = 1;   ///< in seconds
    bool fadeInFirstSong = false;
    bool fadeOutAtEnd = false;
    bool isTemporary = false;   ///< created at run time
    std::vector<SongParameter> parameters;
    IdList creatorIds;

    explicit Playlist(std::string name = "Playlist") : name(std::move(name)) {}
};

}
