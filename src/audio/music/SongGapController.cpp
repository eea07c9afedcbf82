/*
 * Reacts to a player's stopped songs by waiting for a random time and then asking for the next
 * song. The subscription made at the start is undone on destruction, so the player doesn't call a
 * destroyed component.
 */
#include "audio/music/SongGapController.h"
#include "audio/AudioManager.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Random.h"

namespace game {

void SongGapController::Start() {
    player_ = MusicPlaylistPlayer::FindByName(playerName);
    if (auto player = player_.Lock()) player->songStopped.Add(Bind<&SongGapController::OnSongStopped>(this));
}

void SongGapController::OnDestroy() {
    if (auto player = player_.Lock()) player->songStopped.Remove(Bind<&SongGapController::OnSongStopped>(this));
}

void SongGapController::OnSongStopped(const std::string& /*clipName*/) {
    // A new stop replaces a wait that is still running, so at most one is pending.
    StopAllCoroutines();
    if (!GetGameObject().IsActiveInHierarchy()) return;
    // Runs twice: the first call returns the drawn wait, the second acts after it and finishes.
    StartCoroutine([this, hasWaited = false]() mutable {
        if (!hasWaited) {
            hasWaited = true;
            return DrawGap();
        }
        // a song that was started meanwhile goes on: stopping it would begin another gap, and so on
        if (auto player = player_.Lock(); engine::Alive(player) && !player->CurrentSong()) player->PlayNextSong();
        return engine::Wait::Done();
    });
}

engine::Wait SongGapController::DrawGap() const {
    auto seconds = engine::Random::Range(minGap, maxGap);
    auto manager = AudioManager::GetInstanceSilently();
    // Without a manager the gap runs in game time.
    return manager && manager->settings.useRealtimeWaits ? engine::Wait::RealSeconds(seconds) : engine::Wait::Seconds(seconds);
}

}
