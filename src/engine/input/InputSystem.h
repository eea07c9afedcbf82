#pragma once
#include "engine/scene/World.h"

namespace engine {

/// The state of keys, buttons, wheel and pointer, fed by the window or by a test.
class InputSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Input;
    static InputSystem& Current() { return World::Current().GetSystem<InputSystem>(); }

    /// Applies the events fed since the previous frame, so that the state is constant during a frame.
    void OnFrameBegin() override;
};

}
