#pragma once
#include <cstdint>

namespace engine {

/// The systems of a world. Within each phase of a frame they run in this order; they are destroyed in the reverse order.
enum class SystemSlot : std::uint8_t { Graphics, Screen, Input, Assets, Physics, Effects, View, Interface, Audio, Count };

/// Owns the state of one area of the engine in one world. `World::GetSystem` creates it at first use, possibly in the middle of a frame;
/// it outlives the scene objects. A derived class has a default constructor and a `static constexpr SystemSlot Slot`.
/// An exception from a phase is logged and the frame continues.
class WorldSystem {
public:
    WorldSystem(const WorldSystem&) = delete;
    WorldSystem& operator=(const WorldSystem&) = delete;
    virtual ~WorldSystem() = default;

    /// After the clock has advanced, before any component is called.
    virtual void OnFrameBegin() {}
    /// In each fixed step, after the components' `FixedUpdate`.
    virtual void OnFixedStep() {}
    /// After the frame's fixed steps, even if there were none.
    virtual void OnBeforeUpdate() {}
    virtual void OnAfterLateUpdate() {}
    /// Before the coroutines that wait for the frame's end.
    virtual void OnRender() {}
    /// After the frame's destroyed objects have been torn down.
    virtual void OnFrameEnd() {}

protected:
    WorldSystem() = default;
};

}
