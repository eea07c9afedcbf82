#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/support/ObjectNameCache.h"
#include "engine/scene/World.h"
#include <optional>

namespace game {

static std::optional<SnapshotList<Ref<MusicPlaylistPlayer>>> allPlayers;

SnapshotList<Ref<MusicPlaylistPlayer>> MusicPlaylistPlayer::GetAll() {
    if (!allPlayers) allPlayers.emplace(engine::FindObjectsOfType<MusicPlaylistPlayer>());
    return *allPlayers;
}

void MusicPlaylistPlayer::ForgetAll() { allPlayers.reset(); }

const std::string& MusicPlaylistPlayer::GetName() const { return ObjectNameCache::Get(GetGameObject()); }

void MusicPlaylistPlayer::OnEnable() {
    ForgetAll();
    // TODO(music): build
}

void MusicPlaylistPlayer::OnDisable() {
    ForgetAll();
    // TODO(music): build
}

void MusicPlaylistPlayer::OnDestroy() { ForgetAll(); }

void MusicPlaylistPlayer::ApplyVolume() {
    // TODO(music): build
}

void MusicPlaylistPlayer::SetMute(bool muted) {
    isMuted = muted;
    // TODO(music): mute the sources
}

void MusicPlaylistPlayer::Duck(SoundVoice& /*sound*/, float /*clipLength*/, float /*pitch*/, const MusicDuckGroup& /*rule*/) {
    // TODO(music): build
}

void MusicPlaylistPlayer::OnDuckingSoundEnded(const SoundVoice& /*sound*/) {
    // TODO(music): build
}

}
