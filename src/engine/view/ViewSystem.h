#pragma once
#include "engine/scene/World.h"

namespace engine {

/// A world's cameras, renderers, lights, probes and projectors, and its render settings.
class ViewSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::View;
    static ViewSystem& Current() { return World::Current().GetSystem<ViewSystem>(); }

    /// Renders the enabled cameras by depth. They cull and make their calls even when `World::DrawsThisFrame` is false.
    void OnRender() override;
};

}
