#pragma once
#include "engine/scene/World.h"

namespace engine {

/// A world's assets by name and by address, and the loads in progress.
class AssetSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Assets;
    static AssetSystem& Current() { return World::Current().GetSystem<AssetSystem>(); }

    /// Completes the loads requested in earlier frames and notifies their listeners.
    void OnFrameBegin() override;
};

}
