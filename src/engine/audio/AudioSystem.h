#pragma once
#include "engine/scene/World.h"

namespace engine {

/// A world's voices and their mix. The mixer is opened by the first sound that plays.
class AudioSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Audio;
    static AudioSystem& Current() { return World::Current().GetSystem<AudioSystem>(); }

    /// Mixes up to the clock's unscaled time.
    void OnFrameEnd() override;
};

}
