#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <string>

namespace engine {
class AudioClip;
}

namespace game {

enum class SongClipSource : std::uint8_t { Clip, Resource };
enum class SongStartOffsetMode : std::uint8_t { None, Minimum, Random };

/// One song of a playlist.
struct PlaylistSong : Shared {
    std::string songName;   ///< optional
    SongClipSource clipSource = SongClipSource::Clip;
    Ref<engine::AudioClip> clip;
    std::string resourcePath;
    float volume = 1;
    float pitch = 1;
    bool loop = false;

    SongStartOffsetMode startOffsetMode = SongStartOffsetMode::None;
    float startOffsetMin = 0;   ///< in seconds
    float startOffsetMax = 0;

    bool fireStartEvent = false;
    std::string startEventName;
    bool fireEndEvent = false;
    std::string endEventName;

    // written by the player
    int index = 0;
    int savedTimeSamples = 0;
    bool hasSavedPosition = false;
};

}
