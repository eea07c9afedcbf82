#pragma once
#include "audio/support/SnapshotList.h"
#include "engine/scene/Component.h"

namespace engine {
class AudioMixerGroup;
}

namespace game {

class SoundVoice;
struct MusicDuckGroup;

enum class PlayerState : std::uint8_t { NotReady, Stopped, Playing, Paused, CrossFading };

/// Plays the songs of one playlist, in turn on the two audio sources of its scene object. It is addressed by that object's name.
class MusicPlaylistPlayer : public engine::Component {
public:
    std::string playlistName;
    bool autoPlayOnStart = true;
    bool shuffle = false;
    bool autoAdvance = true;
    bool repeatPlaylist = true;
    float volume = 1;
    bool isMuted = false;
    int syncGroup = -1;   ///< players with the same number from 1 up keep the same position
    bool ignoreListenerPause = false;
    Ref<engine::AudioMixerGroup> outputMixerGroup;

    /// The players of the scene. Cached until a player is enabled or disabled.
    static SnapshotList<Ref<MusicPlaylistPlayer>> GetAll();
    static void ForgetAll();

    const std::string& GetName() const;

    /// Sets the sources to the product of the playlist master volume, the player's and the song's.
    void ApplyVolume();
    void SetMute(bool muted);
    /// Lowers the music for a sound whose clip has this length, in seconds, and plays at this pitch.
    void Duck(SoundVoice& sound, float clipLength, float pitch, const MusicDuckGroup& rule);
    void OnDuckingSoundEnded(const SoundVoice& sound);

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
};

}
