#pragma once
#include "audio/music/Playlist.h"
#include <optional>

namespace game {

/// Decides which song of a playlist comes next: a queued one, the next of the list, or one drawn from the pool of those not yet
/// played. A choice returns an empty reference when no song is left. `repeat` says whether the playlist starts over at its end.
class SongOrder {
public:
    /// May be empty.
    const Ref<Playlist>& GetPlaylist() const { return playlist_; }
    /// Numbers the songs and fills the pool. The playlist may be empty.
    void Load(Ref<Playlist> playlist);
    void ClearPool();
    /// Makes the first song of the list the next one.
    void Rewind();

    void Enqueue(Ref<PlaylistSong> song) { queue_.push_back(std::move(song)); }
    void ClearQueue() { queue_.clear(); }
    bool HasQueuedSongs() const { return !queue_.empty(); }

    Ref<PlaylistSong> TakeQueued();
    Ref<PlaylistSong> TakeNextInOrder(bool repeat);
    /// The song stays in the pool until `RemoveDrawnFromPool`.
    Ref<PlaylistSong> DrawFromPool(bool repeat);
    /// Makes the list go on behind this song.
    void MoveTo(const PlaylistSong& song);
    void AdvanceSongIndex(bool repeat);
    void RemoveDrawnFromPool(bool repeat);

    /// While this is set, the last choice has not begun to play, and the list doesn't move past it.
    void SetAlreadyAdvanced(bool advanced) { nextAlreadyAdvanced_ = advanced; }
    /// A song was started or scheduled. Forgets the failures.
    void NoteStarted();
    /// The choices pass the song over until the failures are forgotten.
    void NoteFailed(Ref<PlaylistSong> song) { failed_.push_back(std::move(song)); }
    void ForgetFailures() { failed_.clear(); }

    /// Whether a song was started since the last `Rewind`.
    bool HasStarted() const { return hasStarted_; }
    bool IsPastEnd() const { return songIndex_ >= SongCount(); }
    int SongCount() const { return playlist_ ? int(playlist_->songs.size()) : 0; }
    int PoolCount() const { return int(pool_.size()); }

private:
    void FillPool();
    bool HasFailed(const Ref<PlaylistSong>& song) const;
    std::vector<int> DrawablePoolPositions() const;

    Ref<Playlist> playlist_;
    std::vector<Ref<PlaylistSong>> pool_;
    std::vector<Ref<PlaylistSong>> queue_;
    std::vector<Ref<PlaylistSong>> failed_;
    std::optional<int> pendingPoolIndex_;
    int songIndex_ = 0;
    bool hasStarted_ = false;
    bool nextAlreadyAdvanced_ = false;
};

}
