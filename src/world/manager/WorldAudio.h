#pragma once
#include "audio/stock/SoundId.h"
#include "base/Ref.h"
#include <optional>

namespace game {

class MusicPlaylistPlayer;
class SceneHost;
class SoundVoice;
class WorldManager;

enum class MusicMode : std::uint8_t { Always, Never, InFrontView };

struct WorldAudioValues {
    float masterLevel = 0;
    float soundLevel = 0;   ///< of the effects and the dive's loop
    float musicLevel = 0;
    float ambientLevel = 0;   ///< of the tank's loop
    MusicMode musicMode = MusicMode::Always;
    bool tankLoopOn = false;
    bool diveLoopOn = false;

    bool operator==(const WorldAudioValues&) const = default;
};

/// The world's levels, sound effects, music and its two loops. Each setter stores its value and applies all of them.
/// Nothing is heard or changed before a playlist player has been found, which `ApplyDefaultAudio` does.
class WorldAudio {
public:
    /// At this level the effects are off. It is above 0 because the tank's loop passes through the same volume.
    static constexpr float MinSoundLevel = 0.01f;

    explicit WorldAudio(WorldManager& world);
    ~WorldAudio();

    const WorldAudioValues& Values() const { return values_; }

    /// Sets the values of a first run, has the shell save them, and finds the playlist player. Calling it again does nothing.
    /// The values take effect with the next `ApplyAudioLevels`.
    void ApplyDefaultAudio();
    bool GetAudioDefaultsApplied() const { return audioDefaultsApplied_; }
    void SetAudioDefaultsApplied(bool applied) { audioDefaultsApplied_ = applied; }
    /// Logs an error if the scene has an audio manager but no player. A scene without a manager is silent on purpose.
    void FindPlaylistPlayer();

    /// Not clamped.
    void SetMasterLevel(float level);
    /// Clamped to `MinSoundLevel` and 1.
    void SetSoundLevel(float level);
    /// `SetMusicLevel` and `SetAmbientLevel` are clamped to 0 and 1.
    void SetMusicLevel(float level);
    void SetAmbientLevel(float level);
    void SetMusicMode(MusicMode mode);
    void SetTankLoopOn(bool on);
    void SetDiveLoopOn(bool on);
    /// While something else covers the scene, nothing that happens in it is heard.
    void SetSceneCovered(bool covered);
    /// Sets the volumes, and starts or stops music and loops as the values, the camera's mode and the current host ask.
    void ApplyAudioLevels();
    /// Lets the dive's loop become deeper and louder, or return, within half a second. Does nothing while it isn't playing.
    void SetDiveLoopMuffled(bool muffled);

    void PlaySound(SoundId sound) { PlaySoundAtLevel(sound, 1); }
    void PlaySoundAtLevel(SoundId sound, float level);
    /// Plays the sound at the start of the next frame, unless one with a larger number is requested until then.
    void RequestSound(SoundId sound);
    void PlayPendingSound();

private:
    bool CanPlay() const;
    /// Returns null while there is nothing to see.
    const SceneHost* VisibleHost() const;
    bool AreEffectsAudible() const;
    bool IsMusicWanted() const;
    void ApplyMusic();
    /// Both take the visible host, or null.
    void ApplyTankLoop(const SceneHost* host);
    void ApplyDiveLoop(const SceneHost* host);
    void FadeDiveLoop(float seconds);

    WorldManager& world_;
    WorldAudioValues values_;
    bool audioDefaultsApplied_ = false;
    bool isSceneCovered_ = false;
    WeakRef<MusicPlaylistPlayer> playlistPlayer_;
    WeakRef<SoundVoice> tankLoopVoice_;
    WeakRef<SoundVoice> diveLoopVoice_;
    bool diveLoopMuffled_ = false;
    std::optional<SoundId> pendingSound_;
};

}
