#pragma once
#include "engine/scene/World.h"

namespace engine {

/// The state behind `Screen`: the display's modes and the mode that the game has asked for.
class ScreenSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Screen;
    static ScreenSystem& Current() { return World::Current().GetSystem<ScreenSystem>(); }

    /// Resizes the screen texture to a resolution that was set in the previous frame.
    void OnFrameBegin() override;
};

}
