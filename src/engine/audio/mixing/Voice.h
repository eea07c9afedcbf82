#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/math/Vector.h"
#include <optional>

namespace engine {

class MixingDevice;

/// How a 3D source gets quieter from its minimum to its maximum distance.
enum class AudioRolloffMode : std::uint8_t {
    Logarithmic,   ///< with 1 / distance
    Linear,        ///< down to silence
};

enum class PlayDirection : std::uint8_t { Forwards, Backwards };

struct VoicePlacement {
    Vector3 position;   ///< relative to the listener, in its axes
    AudioRolloffMode rolloff = AudioRolloffMode::Logarithmic;
    float minDistance = 1;
    float maxDistance = 1;
    bool operator==(const VoicePlacement&) const = default;
};

/// The defaults pass the clip's samples unchanged.
struct VoiceSettings {
    float gain = 1;
    float pitch = 1;   ///< above 0
    bool loop = false;
    float highFrequencyGain = 1;
    std::optional<VoicePlacement> placement;   ///< empty for a flat voice
};

/// An OpenAL source that sounds from its construction until the clip ends or the voice is destroyed.
/// Positions count from the clip's beginning in both directions.
class Voice {
public:
    /// At least one sample must lie ahead of `position`.
    Voice(MixingDevice& device, std::shared_ptr<const AudioClipData> data, PlayDirection direction, int position);
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;
    ~Voice();

    /// Sends what has changed since the last call. Before the first render the gain applies without a ramp.
    void Apply(const VoiceSettings& settings);

    PlayDirection Direction() const { return direction_; }
    int Position() const;
    bool HasEnded() const;

private:
    void SetHighFrequencyGain(float gain);
    void SetPlacement(const std::optional<VoicePlacement>& placement);
    int Query(int parameter) const;
    /// Converts a position in the clip to an offset in the buffer, or back.
    int Mirrored(int index) const { return direction_ == PlayDirection::Forwards ? index : data_->format.samples - index; }

    MixingDevice& device_;
    const std::shared_ptr<const AudioClipData> data_;   ///< keeps the buffer on the device
    const PlayDirection direction_;
    unsigned id_ = 0;
    VoiceSettings applied_;
};

}
