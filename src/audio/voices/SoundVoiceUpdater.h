#pragma once
#include "engine/scene/Component.h"

namespace game {

/// Does the work of the voice beside it over time. It is enabled only while it has some, and the manager ticks it then.
class SoundVoiceUpdater : public engine::Component {
public:
    void Tick();
    /// Ends a pitch glide where it is, and runs its callback.
    void StopGlide();

    /// The group's own values if it has any, otherwise the manager's.
    float GetOcclusionAmount() const;
    float GetOccludedCutoff() const;
};

}
