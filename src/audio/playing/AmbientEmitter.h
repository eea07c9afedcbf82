#pragma once
#include "audio/playing/AmbientTracker.h"
#include "audio/playing/IAmbientEmitter.h"
#include "audio/support/AudioNames.h"
#include "audio/support/SoundRange.h"

namespace game {

/// Names an ambient sound that belongs to its object, and ends the group's sounds there when it is disabled.
/// Ambient sounds can't be started at present (see `AudioManagerCompanion::IsAmbientAvailable`), so each start only logs a warning.
class AmbientEmitter : public engine::Component, public IAmbientEmitter {
public:
    AmbientSound sound{.groupName = std::string(AudioNames::None), .volume = 1, .fadeOutSeconds = 0.5f, .replaceFadeSeconds = 0.5f};

    /// Called by the manager, in the frame after the emitter was enabled.
    void StartSound() override;
    /// Stops or fades out the group's voices that follow the object or were placed at it.
    void StopSound();

    /// Shows how far the sound can be heard.
    void OnDrawGizmos(SoundRange::GizmoPass pass) const;

    void OnEnable() override;
    void OnDisable() override;

private:
    bool HasRealGroup() const { return !AudioNames::IsNoGroup(sound.groupName); }
};

}
