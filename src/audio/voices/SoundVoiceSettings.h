#pragma once
#include <cstdint>
#include <string>

namespace game {

enum class VoiceClipSource : std::uint8_t {
    Clip,       ///< the clip that is set on the audio source
    Resource,   ///< loaded by name for each play
};
/// What a random pitch or volume does to the voice's own.
enum class RandomValueMode : std::uint8_t { Add, Replace };

/// What the designer chooses for one variation of a sound. Times are in seconds.
struct SoundVoiceSettings {
    int weight = 1;   ///< how many voices the group gets of this variation
    int playChancePercent = 100;
    std::string alternativeName;   ///< a second name by which a request may ask for this variation
    // for a group that plays one voice at a time
    int interruptImportance = 5;
    bool uninterruptible = false;

    VoiceClipSource clipSource = VoiceClipSource::Clip;
    std::string resourceName;
    bool localizedResource = false;

    // 0 until they are read from the audio source
    float basePitch = 0;
    float baseVolume = 0;

    bool useRandomPitch = false;
    RandomValueMode randomPitchMode = RandomValueMode::Add;
    float randomPitchMin = 0;
    float randomPitchMax = 0;

    bool useRandomVolume = false;
    RandomValueMode randomVolumeMode = RandomValueMode::Add;
    float randomVolumeMin = 0;
    float randomVolumeMax = 0;

    bool useRandomDelay = false;
    float randomDelayMin = 0;
    float randomDelayMax = 0;

    bool useFades = false;
    float fadeInTime = 0;
    float fadeOutTime = 0;

    bool limitLoops = false;
    int minLoops = 1;
    int maxLoops = 5;

    bool useCustomPositions = false;   ///< plays only a part of the clip
    float startPercentMin = 0;
    float startPercentMax = 100;
    float endPercent = 100;

    bool operator==(const SoundVoiceSettings&) const = default;
};

}
