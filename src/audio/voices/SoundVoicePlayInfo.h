#pragma once
#include "engine/scene/Component.h"
#include <optional>

namespace game {

/// One play of a voice.
struct SoundVoicePlayInfo {
    float requestedVolume = 1;
    float volumeScale = 1;   ///< see `AudioLevels::VolumeScale`
    std::optional<float> pitchOverride;
    WeakRef<engine::Transform> origin;
    bool followOrigin = false;
    float delay = 0;                        ///< in seconds
    std::optional<double> scheduledStart;   ///< on the audio clock
    bool chainNext = false;                 ///< the group plays again when this play ends
    bool forceNoLoop = false;
    bool active = false;   ///< set by the voice, from its play to its stop

    float Volume() const { return volumeScale * requestedVolume; }
};

}
