#pragma once
#include <string_view>

namespace game {

class AudioManager;
class SoundGroup;
struct SoundGroupEntry;
struct VoiceEntry;

/// The volumes of the master, the music and the groups, and how they reach what is playing. Volumes are factors, and none is checked.
class AudioLevels {
public:
    explicit AudioLevels(AudioManager& manager) : manager_(manager) {}

    /// Scales every voice, but not the music.
    float GetMasterVolume() const;
    void SetMasterVolume(float volume);
    bool IsMasterMuted() const;
    /// Muting ends every group's solo, and unmuting ends every group's own mute.
    void SetMasterMuted(bool muted);

    float GetPlaylistMasterVolume() const;
    void SetPlaylistMasterVolume(float volume);
    bool ArePlaylistsMuted() const;
    void SetPlaylistsMuted(bool muted);

    /// For an unknown group, logs an error and returns 0.
    float GetGroupVolume(std::string_view groupName) const;
    void SetGroupVolume(std::string_view groupName, float volume);

    /// The product of the voice's own volume with its random offset, the group's volume, the bus's and the master's.
    float VolumeScale(const SoundGroup& group, const VoiceEntry& entry) const;
    /// Sets the voice's source to `VolumeScale` times the requested volume. Returns the scale.
    float ApplyVoiceVolume(const SoundGroup& group, VoiceEntry& entry) const;
    /// Applies the volume of the group's active voices.
    void RefreshPlayingVolumes(SoundGroupEntry& group) const;

private:
    AudioManager& manager_;
};

}
