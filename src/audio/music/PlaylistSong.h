#pragma once
#include "audio/music/SongParameter.h"
#include "base/Ref.h"
#include <vector>

namespace engine {
class AudioClip;
}

namespace game {

struct Playlist;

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

    std::vector<SongParameterOverride<Ref<Shared>>> referenceOverrides;
    std::vector<SongParameterOverride<bool>> boolOverrides;
    std::vector<SongParameterOverride<std::int32_t>> integerOverrides;
    std::vector<SongParameterOverride<float>> floatOverrides;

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

    /// In seconds. Each call draws a new random offset.
    float GetStartOffset() const;
    /// Whether the song has the clip or the path that its `clipSource` asks for.
    bool HasSomethingToPlay() const;
    /// Whether this is the song's own name, its resource path or its clip's name.
    bool IsNamed(std::string_view name) const;

    bool HasParameterOverrides() const { return CountParameterOverrides() > 0; }
    int CountParameterOverrides() const;
    /// The override starts with the default value of its kind.
    void AddOverride(const SongParameter& parameter);
    /// The copy has no start offset and no saved position. An override whose parameter the playlist lacks loses its name.
    Ref<PlaylistSong> CloneFor(const Playlist& playlist) const;
};

}
