#pragma once
#include "engine/scene/World.h"

namespace engine {

/// A world's particle systems and clip players.
class EffectSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Effects;
    static EffectSystem& Current() { return World::Current().GetSystem<EffectSystem>(); }

    /// Advances particles and clips by the frame's time, before the cameras render.
    void OnAfterLateUpdate() override;
};

}
