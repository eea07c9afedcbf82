#pragma once
#include "engine/scene/Transform.h"
#include <limits>

namespace game {

class SoundVoice;

enum class AmbientStopMode : std::uint8_t { Stop, FadeOut };
/// What happens to the last voice of an ambient sound if it still plays when the sound starts again.
enum class AmbientReplaceMode : std::uint8_t { Stop, FadeBackIn };

/// What a tracker plays, and how it ends. Times are in seconds.
struct AmbientSound {
    std::string groupName;
    std::string variationName;   ///< empty: the group chooses
    float volume = 0;
    bool follow = false;   ///< the voice moves with the target, instead of being placed at it once
    AmbientStopMode stopMode = AmbientStopMode::Stop;
    float fadeOutSeconds = 0;
    AmbientReplaceMode replaceMode = AmbientReplaceMode::Stop;
    float replaceFadeSeconds = 0;
};

/// Stays with the source of an ambient sound, and plays, replaces and stops that sound. The manager's companion ticks it.
class AmbientTracker : public engine::Component {
public:
    bool playPending = false;   ///< the sound starts with the next tick, unless it has started already
    bool stayInPlace = false;   ///< the tracker doesn't move to its target

    /// With `announce`, logs the target's name; without it, clears `stayInPlace`.
    void Initialise(engine::Transform& target, AmbientSound sound, bool announce = false);
    /// Destroys the tracker once its target is gone or inactive.
    void Tick();
    /// The tracker's turn in the manager's queue. Returns whether it had work to do, which it never has.
    bool Check() const { return false; }

    void StopSound();
    /// Also takes the tracker off the companion's list.
    void StopSoundAndLeave();
    void DestroySelf();

    bool HasStartedSound() const { return soundStarted_; }
    /// Where the occlusion driver, which stays with the listener, was at `Initialise`.
    const engine::Vector3& GetServicePosition() const { return servicePosition_; }

private:
    static constexpr float Nowhere = std::numeric_limits<float>::lowest();

    void StartSound(engine::Transform& target);

    WeakRef<engine::Transform> target_;
    AmbientSound sound_;
    bool soundStarted_ = false;
    engine::Vector3 servicePosition_{Nowhere, Nowhere, Nowhere};
    WeakRef<SoundVoice> currentVoice_;
    WeakRef<SoundVoice> previousVoice_;
};

}
