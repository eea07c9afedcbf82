#pragma once
#include "audio/music/PlaylistSong.h"
#include <optional>

namespace engine {
class AudioSource;
}

namespace game {

/// One of a playlist player's two audio sources, and the song on it. Times are seconds on the audio clock.
class SongDeck {
public:
    Ref<engine::AudioSource> source;

    /// Empty while the deck is unloaded.
    const Ref<PlaylistSong>& Song() const { return song_; }
    /// Empty while the deck is unloaded.
    std::string ClipName() const;

    /// Replaces the song, and registers the source's object as a user of the clip. A clip that `twin` holds stays in memory.
    void Load(Ref<PlaylistSong> song, Ref<engine::AudioClip> clip, const SongDeck& twin);
    /// Stops the source and releases the clip. Returns the clip's name.
    std::string Unload(const SongDeck& twin);

    /// Plays from the source's present position, beginning exactly at this time.
    void StartAt(double time);
    void Pause();
    /// A start that was still to come moves later by the length of the pause.
    void Resume();

    bool IsPlaying() const;
    bool IsPaused() const;
    bool HasEnded() const { return song_ && !IsPlaying() && !IsPaused(); }
    bool HasBegun() const;
    double StartTime() const { return startTime_; }
    /// When the clip reaches its end at the present pitch. Only for a loaded deck.
    double EndTime() const;

private:
    void Release(const Ref<engine::AudioClip>& clip, bool isResource, const SongDeck& twin) const;

    Ref<PlaylistSong> song_;
    bool holdsResource_ = false;
    double startTime_ = 0;
    std::optional<double> pausedAt_;
};

}
