/*
 * Chooses the next song from a queue, the playlist's order or a random pool, and remembers which
 * choices failed. `Load` has to come first, since it numbers the songs, and `MoveTo` relies on
 * these numbers. A random draw is only pending until it is confirmed with `RemoveDrawnFromPool`.
 */
#include "audio/music/SongOrder.h"
#include "engine/scene/Random.h"

namespace game {

void SongOrder::Load(Ref<Playlist> playlist) {
    playlist_ = std::move(playlist);
    FillPool();
}

void SongOrder::ClearPool() {
    pool_.clear();
    pendingPoolIndex_.reset();
}

void SongOrder::FillPool() {
    ClearPool();
    for (int i = 0; i < SongCount(); ++i) {
        auto& song = playlist_->songs[i];
        song->index = i;
        if (song->HasSomethingToPlay()) pool_.push_back(song);
    }
}

void SongOrder::Rewind() {
    songIndex_ = 0;
    hasStarted_ = false;
    nextAlreadyAdvanced_ = false;
    pendingPoolIndex_.reset();
    ForgetFailures();
}

Ref<PlaylistSong> SongOrder::TakeQueued() {
    if (queue_.empty()) return {};
    auto song = queue_.front();
    queue_.erase(queue_.begin());
    MoveTo(*song);
    return song;
}

Ref<PlaylistSong> SongOrder::TakeNextInOrder(bool repeat) {
    pendingPoolIndex_.reset();
    if (hasStarted_ && !nextAlreadyAdvanced_) AdvanceSongIndex(repeat);
    // The count of tries ends the search when all songs have failed and `repeat` keeps wrapping
    // the index.
    for (int tried = 0; tried < SongCount() && !IsPastEnd(); ++tried) {
        if (!HasFailed(playlist_->songs[songIndex_])) return playlist_->songs[songIndex_];
        AdvanceSongIndex(repeat);
    }
    return {};
}

Ref<PlaylistSong> SongOrder::DrawFromPool(bool repeat) {
    // When only failed songs are left in the pool, a refill brings back the others. The failures
    // are kept, so the failed ones stay excluded.
    if (repeat && !failed_.empty() && DrawablePoolPositions().empty()) FillPool();
    auto positions = DrawablePoolPositions();
    if (positions.empty()) return {};
    // With four songs in the pool and the one at 1 failed, the positions are 0, 2 and 3; drawing
    // the second gives pool position 2.
    pendingPoolIndex_ = positions[engine::Random::Range(0, int(positions.size()))];
    return pool_[*pendingPoolIndex_];
}

void SongOrder::MoveTo(const PlaylistSong& song) {
    songIndex_ = song.index;
    // Drops a pending draw, so a drawn song must be removed from the pool before this call.
    pendingPoolIndex_.reset();
}

void SongOrder::AdvanceSongIndex(bool repeat) {
    ++songIndex_;
    if (IsPastEnd()) songIndex_ = repeat ? 0 : SongCount();
}

void SongOrder::RemoveDrawnFromPool(bool repeat) {
    if (!pendingPoolIndex_) return;
    pool_.erase(pool_.begin() + *pendingPoolIndex_);
    pendingPoolIndex_.reset();
    if (repeat && pool_.empty()) FillPool();
}

void SongOrder::NoteStarted() {
    hasStarted_ = true;
    ForgetFailures();
}

bool SongOrder::HasFailed(const Ref<PlaylistSong>& song) const { return std::ranges::find(failed_, song) != failed_.end(); }

std::vector<int> SongOrder::DrawablePoolPositions() const {
    std::vector<int> positions;
    for (int i = 0; i < PoolCount(); ++i)
        if (!HasFailed(pool_[i])) positions.push_back(i);
    return positions;
}

}
