#pragma once
#include "engine/scene/Component.h"

namespace game {

class MusicPlaylistPlayer;

/// Puts a silence of random length between songs: each time a song of the player stops, it waits and then asks for the next.
/// Meant for a player that doesn't advance by itself.
class SongGapController : public engine::Component {
public:
    float minGap = 1;   ///< in seconds of game time, or of real time if the manager's `useRealtimeWaits` is set
    float maxGap = 2;
    std::string playerName = "Music";

    void Start() override;
    void OnDestroy() override;

private:
    void OnSongStopped(const std::string& clipName);
    engine::Wait DrawGap() const;

    WeakRef<MusicPlaylistPlayer> player_;
};

}
